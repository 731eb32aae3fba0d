namespace Ostrelle.Game;

public sealed partial class StageManager
{
    /// <summary>The blitz to be played next.</summary>
    public static BlitzData blitzData { get; set; }

    /// <summary>How the last match with these shots has ended; none before the first one.</summary>
    public static List<PostBlitzUserData> postBlitzUserData { get; set; }
}
