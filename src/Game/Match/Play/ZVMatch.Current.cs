namespace Ostrelle.Game;

/// <summary>What the pitch asks of matches against others.</summary>
public abstract partial class ZVMatch
{
    /// <summary>The one that this game's own player takes part in.</summary>
    public static ZVMatch mLocalMatch;

    public static ZVMatch pCurrentMatch => mLocalMatch;
}
