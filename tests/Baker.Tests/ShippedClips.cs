/*
 * Loads the shipped skeleton and clips once for the tests that share them, and poses a figure with
 * them. ShippedClips reads the content folder when it is first used; a ClipOnFigure builds its own
 * skeleton, plays a single clip on it and is moved by At before its bones are read.
 */
using System.Runtime.CompilerServices;

namespace Ostrelle.Baker.Tests;

/// <summary>The footballers' clips as the content has them.</summary>
internal static class ShippedClips
{
    /// <summary>
    /// Initializers run in the order of the text: Skeleton needs Folder, and All needs both.
    /// </summary>
    public static readonly string Folder = Path.Combine(Path.GetDirectoryName(Here())!, "../../content/match/players.gpak");

    public static Skeleton Skeleton { get; } = Skeleton.Parse(File.ReadAllText(Path.Combine(Folder, "skeleton.txt")));

    public static Dictionary<string, Clip> All { get; } = Read();

    private static Dictionary<string, Clip> Read()
    {
        var book = new ClipBook();
        foreach (var file in Directory.GetFiles(Path.Combine(Folder, "clips"))) book.Add(File.ReadAllText(file), Path.GetFileName(file));
        // Two clips of one name make ToDictionary throw.
        var clips = book.Build(Skeleton).ToDictionary(c => c.Name);
        Assert.Empty(book.Messages);
        return clips;
    }

    private static string Here([CallerFilePath] string path = "") => path;
}

/// <summary>A figure that shows any moment of a clip.</summary>
internal sealed class ClipOnFigure
{
    private readonly SceneObject figure = new("Figure");
    private readonly ClipPlayer player;
    private readonly ClipState state;

    public ClipOnFigure(Clip clip)
    {
        ShippedClips.Skeleton.Build(figure);
        player = figure.Add<ClipPlayer>();
        // Clamp replaces the clip's own wrap, so that At with the full length shows the end of a
        // loop and not its start again.
        state = player.Add(clip);
        (state.Enabled, state.Weight, state.Wrap) = (true, 1, WrapMode.Clamp);
    }

    public void At(float time)
    {
        // The bones move only with Sample.
        state.Time = time;
        player.Sample();
    }

    public Transform Bone(string name) => figure.FindDeep(name)!.Transform;

    public Vector3 Place(string bone) => Bone(bone).Position;

    /// <summary>The angle about a joint's x axis.</summary>
    public float Bend(string bone) => Maths.DeltaAngle(0, figure.FindDeep(bone)!.Transform.LocalEuler.X);

    /// <summary>How far a bone is turned out of its parent's axes, in degrees.</summary>
    public float Turn(string bone, float time)
    {
        At(time);
        // W is the cosine of half the angle: 0.7071 gives 2 * 45 = 90 degrees. Its sign is dropped
        // because a quaternion and its negative are the same turn, and the clamp keeps rounding
        // above 1 from giving NaN.
        return 2 * MathF.Acos(Math.Clamp(MathF.Abs(figure.FindDeep(bone)!.Transform.LocalRotation.W), 0, 1)) * Maths.RadiansToDegrees;
    }
}
