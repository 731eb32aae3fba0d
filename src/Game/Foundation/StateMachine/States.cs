/*
 * Keeps the state names in one place for code that changes or compares states by name. GraskFSM
 * looks a state up by exact comparison, so case and spaces count: "Main Menu" would not find
 * "MainMenu".
 */
namespace Ostrelle.Game;

/// <summary>The names of the application's states.</summary>
public static class States
{
    public const string SinglePlayer = "Single Player";
    public const string Home = "Home";
    public const string StageSelect = "Stage Select";
    public const string MatchSelect = "Match Select";
    public const string Blitz = "Blitz";
    public const string PostMatch = "Post Match";
    public const string PostMatchFail = "Post Match Fail";
    public const string LockerRoom = "Locker Room";
    public const string Leaderboard = "Leaderboard";
    public const string BlitzPreMatch = "Blitz Pre Match";
    public const string CareerMap = "Career Map";
    public const string Achievements = "Achievements";
    public const string Multiplayer = "Multiplayer";
    public const string OneVsOne = "OneVsOne";
    public const string KOTournament = "KOTournament";
    /// <summary>
    /// GraskFSM.WayBack answers with this whenever the state before was not CareerMap, also when
    /// there was none.
    /// </summary>
    public const string MainMenu = "MainMenu";
    public const string ChallengeFriends = "ChallengeFriends";

    /// <summary>For developers: no button leads there.</summary>
    public const string TurnbasedMultiplayer = "TurnbasedMultiplayer";
}
