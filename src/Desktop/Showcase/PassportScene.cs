using System.Collections;
using System.Numerics;
using System.Runtime.CompilerServices;
using Ostrelle.Backend.World;

namespace Ostrelle.Desktop;

/// <summary>
/// Takes the pictures of the players whom the service makes up, as the game takes the player's own, and writes them into the
/// service's folder: <c>./play --scene passports --seconds 60 --png /tmp/last.png</c>. With <c>--scene passports-hosts --seconds 9</c> those
/// who explain the game sit for it, and their pictures go into the game's content. So do those of <c>passports-backs</c>, who are seen from behind
/// where a player has no picture.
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
        if (Part == "backs") MakeRoomForLetters(photographer);
        var taken = 0;
        foreach (var (looks, file) in Part switch { "hosts" => Hosts(), "backs" => Backs(), _ => Players() })
        {
            var (name, isTaken) = (Path.GetFileNameWithoutExtension(file), false);
            var profile = new UserData { CustomizationData = looks.Dress().ToDictionary(static slot => slot.Key, static slot => (string)slot.Value!) };
            sky.Set("_Color", Color.Parse(skies[looks.Number % skies.Length]));
            ChallengerMannequin.Instance.Dress(name, profile, figure => photographer.TakeAvatarPic(figure, picture =>
            {
                Keep(Photograph.Reduce(picture), Path.GetFullPath(file, Sources()));
                ChallengerMannequin.Instance.RemoveChallenger(name);
                isTaken = true;
            }, Part == "backs" || looks.Number % 3 == 0 ? "Smile" : "Joy", turn: Part == "backs" ? 155 : 0));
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

    /// <summary>In shirts on which white letters can be read.</summary>
    private static IEnumerable<(Looks, string File)> Backs() =>
        new Looks[]
        {
            new(0, "Lukas", "skinLight", "Quiff", "Royal"), new(1, "Nia", "skinDark", "Knot", "Ember"), new(2, "Rui", "skinMedium", "Curls", "Harbour"),
            new(3, "Ida", "skinLight", "Bob", "Foundry"), new(4, "Kofi", "skinDark", "Buzz", "Copper"), new(5, "Callum", "skinLight", "SidePart", "Meadow"),
            new(6, "Malik", "skinDark_02", "Afro", "Vale"), new(7, "Ida", "skinLight", "Long", "Night"), new(8, "Santi", "skinMedium", "Mohawk", "Domino"),
            new(9, "Kofi", "skinDark", "Crop", "Meadow"), new(10, "Haruto", "skinLight", "Spikes", "Ember"), new(11, "Nia", "skinLight", "Knot", "Harbour"),
        }.Select(static looks => (looks, $"content/screens/common.gpak/art/backs/Back{looks.Number + 1}.svg"));

    /// <summary>More of the shirt is seen than on other pictures.</summary>
    private static void MakeRoomForLetters(AvPhotoManager photographer)
    {
        photographer._AvatarCam!.FieldOfView = 23;
        photographer._AvatarMarkerPostion!.LocalPosition += new Vector3(0, 0.06f, 0);
    }

    private static void Keep(Texture picture, string file)
    {
        if (file.EndsWith(".svg", StringComparison.Ordinal)) Photograph.PutInto(file, ("picture", picture));
        else File.WriteAllBytes(file, file.EndsWith(".png", StringComparison.Ordinal) ? Picture.EncodePng(picture) : Picture.EncodeFilm([picture], TimeSpan.Zero, Quality));
    }

    private static string Sources([CallerFilePath] string here = "") => Path.GetFullPath("../../../..", here);
}
