using System.Globalization;

namespace Ostrelle.Rooms;

/// <summary>Keys of rooms' properties that say whose they are. All others belong to everybody.</summary>
public static class RoomKeys
{
    /// <summary>Before the number of a player's view, as in "PDATA0042scr".</summary>
    public const string Player = "PDATA";

    /// <summary>The player's place and whether he can be reached: the master's part of them.</summary>
    public const string Stage = "stg";
    public const string Group = "grp";
    public const string AppStatus = "appst";
    public const string AwaySince = "last_out_of_focus";

    /// <summary>How far the player is in his match.</summary>
    public const string Status = "pst";

    /// <summary>Where a public match takes place: it says what can be won.</summary>
    public const string Arena = "SI";

    /// <summary>The codes of all for whom a private room is meant, alike whoever makes it: "0815;4711". Nobody else gets in.</summary>
    public const string Circle = "CIRCLE";

    /// <summary>Of an invited player who can't come: the version of his game.</summary>
    public const string Version = "version";

    /// <summary>The master's own ones: who he is, what is played, who wins if nothing else decides, and whose turn it is.</summary>
    public const string Master = "MasterID";
    public const string ContentEnd = "md";
    public const string DrawBegin = "RndWnr";
    public const string TurnContent = "MatchData";
    public const string Turn = "Turn";

    /// <summary>"PDATA0042scr" is the property "scr" of the player 42. No player's key begins with a digit.</summary>
    public static bool TryReadPlayers(string roomKey, out int view, out string key)
    {
        (view, key) = (0, "");
        if (!roomKey.StartsWith(Player, StringComparison.Ordinal)) return false;
        var rest = roomKey.AsSpan(Player.Length);
        var end = rest.IndexOfAnyExceptInRange('0', '9');
        if (end < 0) end = rest.Length;
        key = rest[end..].ToString();
        return int.TryParse(rest[..end], NumberStyles.None, CultureInfo.InvariantCulture, out view);
    }

    internal static bool IsMasters(string key) =>
        key is Master or TurnContent or Turn || key.EndsWith(ContentEnd, StringComparison.Ordinal) || key.StartsWith(DrawBegin, StringComparison.Ordinal);
}
