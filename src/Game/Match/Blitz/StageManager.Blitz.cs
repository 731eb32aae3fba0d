namespace Ostrelle.Game;

public sealed partial class StageManager
{
    /// <summary>The blitz to be played next.</summary>
    public static BlitzData blitzData { get; set; }

    /// <summary>How the last blitz has ended.</summary>
    public static List<PostBlitzUserData> postBlitzUserData { get; set; }
}
