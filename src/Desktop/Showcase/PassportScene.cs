using System.Collections;
using System.Runtime.CompilerServices;
using Ostrelle.Backend.World;

namespace Ostrelle.Desktop;

/// <summary>
/// Takes the pictures of the players whom the service makes up, as the game takes the player's own, and writes them into the
/// service's folder: <c>./play --scene passports --seconds 60 --png /tmp/last.png</c>. With <c>--scene passports-hosts --seconds 9</c> those
/// who explain the game sit for it, and their pictures go into the game's content.
/// </summary>
internal sealed class PassportScene : ScreenShow
{
    private const int Size = 256;
    private const int Quality = 82;

    /// <summary>The evening behind them has another colour for each.</summary>
    private static readonly string[] skies = ["#FFFFFF", "#FFB4CC", "#A8FFC8", "#FFC8A0", "#D8B8F0"];

    protected override IEnumerator Open()
    {
        yield return ScreenStage.Load();
        yield return AddFootballers();
        AddBackground();
        var photographer = AvPhotoManager.Instance;
        photographer._AvatarCam!.Target = new RenderTexture(Size * Photograph.Fineness, Size * Photograph.Fineness);
        var sky = photographer._AvatarLight!.GetInChildren<MeshRenderer>(includeInactive: true)!.Material!;
        var taken = 0;
        foreach (var (looks, file) in Part == "hosts" ? Hosts() : Players())
        {
            var (name, isTaken) = (Path.GetFileNameWithoutExtension(file), false);
            var profile = new UserData { CustomizationData = looks.Dress().ToDictionary(static slot => slot.Key, static slot => (string)slot.Value!) };
            sky.Set("_Color", Color.Parse(skies[looks.Number % skies.Length]));
            ChallengerMannequin.Instance.Dress(name, profile, figure => photographer.TakeAvatarPic(figure, picture =>
            {
                File.WriteAllBytes(Path.GetFullPath(file, Sources()), Encode(Photograph.Reduce(picture), Path.GetExtension(file)));
                ChallengerMannequin.Instance.RemoveChallenger(name);
                isTaken = true;
            }, looks.Number % 3 == 0 ? "Smile" : "Joy"));
            yield return Wait.Until(() => isTaken);
            taken++;
        }
        Log.Message($"Pictures taken: {taken}");
    }

    private static IEnumerable<(Looks, string File)> Players() =>
        Enumerable.Range(0, Looks.Count).Select(static number => (Looks.Of(number), $"src/Backend/World/Faces/{number:000}.webp"));

    /// <summary>As they look in lessons.</summary>
    private static IEnumerable<(Looks, string File)> Hosts() =>
    [
        (new Looks(0, "Kofi", "skinDark", "Buzz", "Ember"), "content/pictures/hostportraits.gpak/Oruna.png"),
        (new Looks(1, "Enzo", "skinMedium", "Curls", "Domino"), "content/pictures/hostportraits.gpak/Tavik.png"),
    ];

    private static byte[] Encode(Texture picture, string format) =>
        format == ".png" ? Picture.EncodePng(picture) : Picture.EncodeFilm([picture], TimeSpan.Zero, Quality);

    private static string Sources([CallerFilePath] string here = "") => Path.GetFullPath("../../../..", here);
}
