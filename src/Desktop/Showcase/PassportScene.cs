using System.Collections;
using System.Runtime.CompilerServices;
using Ostrelle.Backend.World;

namespace Ostrelle.Desktop;

/// <summary>
/// Takes the pictures of the players whom the service makes up, as the game takes the player's own, and writes them into the
/// service's folder: <c>./play --scene passports --seconds 60 --png /tmp/last.png</c>.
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
        for (var number = 0; number < Looks.Count; number++)
        {
            var (name, isTaken) = ($"{number:000}", false);
            var profile = new UserData { CustomizationData = Looks.Of(number).Dress().ToDictionary(static slot => slot.Key, static slot => (string)slot.Value!) };
            sky.Set("_Color", Color.Parse(skies[number % skies.Length]));
            ChallengerMannequin.Instance.Dress(name, profile, figure => photographer.TakeAvatarPic(figure, picture =>
            {
                File.WriteAllBytes(Path.Combine(Folder(), name + ".webp"), Picture.EncodeFilm([Photograph.Reduce(picture)], TimeSpan.Zero, Quality));
                ChallengerMannequin.Instance.RemoveChallenger(name);
                isTaken = true;
            }, number % 3 == 0 ? "Smile" : "Joy"));
            yield return Wait.Until(() => isTaken);
        }
        Log.Message($"Pictures taken: {Looks.Count}");
    }

    private static string Folder([CallerFilePath] string here = "") => Path.GetFullPath("../../../Backend/World/Faces", here);
}
