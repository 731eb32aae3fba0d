namespace Ostrelle.Game;

/// <summary>The kinds of online match; the profile stores their names.</summary>
public enum GameType
{
    OneVsOne = 0, OneVsThree = 1, TwoRounds = 2, ThreeRounds = 3, WithFriends = 4,
}

/// <summary>What a kind of online match answers to those who offer, play and count it. A new one is its name above and its line in the list.</summary>
/// <param name="State">The application's state that plays it.</param>
/// <param name="Arenas">The data with its arenas.</param>
/// <param name="Name">The text that names it.</param>
public abstract partial record OnlineMode(GameType Game, string State, string Arenas, string Name)
{
    /// <summary>Of two with the same state the second one has to be earned.</summary>
    private static readonly OnlineMode[] all =
    [
        new Duel(GameType.OneVsOne, "onevsonedata.gpak/OneVsOne", "onevsone"),
        new Duel(GameType.OneVsThree, "onevsonedata.gpak/OneVsThree", "onevsthree"),
        new Cup(GameType.TwoRounds, "tournamentsettings.gpak/KOTournament2Rounds", "2rounds"),
        new Cup(GameType.ThreeRounds, "tournamentsettings.gpak/KOTournament3Rounds", "3rounds"),
        new Friendly(GameType.WithFriends, "onevsonedata.gpak/OneVsOne", "play_with_friends"),
    ];

    /// <summary>Its winner has won several matches.</summary>
    public virtual bool IsCup => false;

    /// <summary>It brings medals, bags and a place in the league. Friends play for cash alone.</summary>
    public virtual bool IsForMedals => true;

    public static OnlineMode Of(GameType game) => Array.Find(all, mode => mode.Game == game);

    public static OnlineMode[] In(string state) => Array.FindAll(all, mode => mode.State == state);

    public abstract ref int WinsOf(UserData player);

    public abstract ref int StreakOf(UserData player);

    private sealed record Duel(GameType Game, string Arenas, string Name) : OnlineMode(Game, States.OneVsOne, Arenas, Name)
    {
        public override ref int WinsOf(UserData player) => ref player.TotalOnevsXWon;

        public override ref int StreakOf(UserData player) => ref player.VsGlobalWinStreak;
    }

    private sealed record Cup(GameType Game, string Arenas, string Name) : OnlineMode(Game, States.KOTournament, Arenas, Name)
    {
        public override bool IsCup => true;

        public override ref int WinsOf(UserData player) => ref player.TotalTournamentsWon;

        public override ref int StreakOf(UserData player) => ref player.TournamentWinStreak;
    }

    private sealed record Friendly(GameType Game, string Arenas, string Name) : OnlineMode(Game, States.ChallengeFriends, Arenas, Name)
    {
        public override bool IsForMedals => false;

        public override ref int WinsOf(UserData player) => ref player.TotalPWFWon;

        public override ref int StreakOf(UserData player) => ref player.PWFWinStreak;
    }
}
