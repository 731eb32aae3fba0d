using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

/// <summary>What a player pays and gets for an online match: once, whatever happens to it.</summary>
public class MatchStakeTests : GameTest
{
    private const int Cash = 100, Arena = 3;

    private static readonly ZVMatchArenaSettings.ZVMatchAreana arena = new() { _Id = Arena, _BetAmount = 30, _WinnerAmount = 54, _RunnerUpAmount = 7 };

    public MatchStakeTests()
    {
        ResourceManager.Init();
        UserData.Load();
        TutorialManager._TutorialsComplete = true;
        (User.SoftCurrency, User.CurrentMedals) = (Cash, 100);
        MedalSystemManager.Init();
        for (var i = 0; i < 100 && !MedalSystemManager.pIsReady; i++) Step();
    }

    private static UserData User => UserData.pInstance;

    /// <summary>The arena takes 4 medals for a loss and gives 10 for a win.</summary>
    [Theory]
    [InlineData(true, true, 124, 110, 1)]
    [InlineData(false, true, 77, 96, 0)]
    [InlineData(false, false, 70, 96, 0)]
    [InlineData(true, false, 70, 96, 0)]
    public void A_match_is_paid_for_and_settled_once(bool hasWon, bool isFinal, int cash, int medals, int wins)
    {
        var stake = new MatchStake(arena, GameType.TwoRounds);
        for (var i = 0; i < 2; i++) stake.Take();
        Assert.Equal((70, 96), (User.SoftCurrency, User.CurrentMedals));
        for (var i = 0; i < 2; i++) stake.Settle(hasWon, isFinal);
        Assert.Equal((cash, medals), (User.SoftCurrency, User.CurrentMedals));
        var record = User.GetTierInfoForMode(Arena, GameType.TwoRounds);
        Assert.Equal((1, wins, 1), (record.TotalMatches, record.TotalWins, record.TotalCompleated));
    }

    /// <summary>The runner-up's prize was his with the semi-final. He keeps that or his stake, whichever is more.</summary>
    [Theory]
    [InlineData(7, Cash)]
    [InlineData(50, Cash + 20)]
    public void A_final_that_is_called_off_costs_nothing(int prize, int cash)
    {
        var stake = new MatchStake(new() { _Id = Arena, _BetAmount = 30, _WinnerAmount = 54, _RunnerUpAmount = prize }, GameType.TwoRounds);
        stake.Take();
        stake.ReachFinal();
        stake.GiveBack();
        Assert.Equal((cash, 100), (User.SoftCurrency, User.CurrentMedals));
    }

    /// <summary>He used to be paid for his win less than he had been shown, for his last medals stayed away.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(7)]
    public void Who_has_few_medals_gets_back_what_was_taken(int medals)
    {
        User.CurrentMedals = medals;
        var stake = new MatchStake(arena, GameType.OneVsOne);
        stake.Take();
        Assert.Equal(Math.Max(0, medals - 4), User.CurrentMedals);
        stake.Settle(hasWon: true, isFinal: true);
        Assert.Equal(medals + 10, User.CurrentMedals);
    }

    [Theory]
    [InlineData(GameType.OneVsOne, 0)]
    [InlineData(GameType.WithFriends, 30)]
    [InlineData(GameType.TwoRounds, 30)]
    public void Only_the_first_duel_with_a_stranger_is_free(GameType game, int fee)
    {
        TutorialManager._TutorialsComplete = false;
        new MatchStake(arena, game).Take();
        Assert.Equal(Cash - fee, User.SoftCurrency);
    }

    [Fact]
    public void What_was_never_taken_is_not_given_back()
    {
        var stake = new MatchStake(arena, GameType.OneVsOne);
        stake.GiveBack();
        Assert.Equal((Cash, 100), (User.SoftCurrency, User.CurrentMedals));
        stake.Take();
        for (var i = 0; i < 2; i++) stake.GiveBack();
        stake.Settle(hasWon: true, isFinal: true);
        Assert.Equal((Cash, 100), (User.SoftCurrency, User.CurrentMedals));
        Assert.Equal(0, User.GetTierInfoForMode(Arena, GameType.OneVsOne).TotalMatches);
    }

    /// <summary>The server is known to have ended after 100 seconds. The same stake may come again with an older copy of the profile.</summary>
    [Theory]
    [InlineData(101, 130, 104)]
    [InlineData(99, 100, 100)]
    public void A_stake_that_went_with_its_server_comes_back_once(double seatEnd, int cash, int medals)
    {
        RoomNetwork.Route = new DirectRoute(new RoomServer(Clock.Device, [new("old", 100)]));
        RoomNetwork.Connect();
        Step();
        for (var i = 0; i < 2; i++)
        {
            User.StakeInDoubt = new StakeInDoubt { Game = GameType.OneVsOne, Arena = Arena, Cash = 30, Medals = 4, Room = "room", Server = "old", SeatEnd = seatEnd };
            MatchStake.ClearDoubt();
            Assert.Equal((cash, medals, null), (User.SoftCurrency, User.CurrentMedals, User.StakeInDoubt));
        }
    }

    /// <summary>Cash and medals used to be gone at the next start, and nothing said why. Or they were back, if the game had been killed.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void Whose_game_ends_in_a_match_is_told_at_the_next_start_that_he_has_lost(bool isOver, bool closes)
    {
        var stake = new MatchStake(arena, GameType.OneVsOne);
        stake.Take(isSearching: true);
        stake.Take();
        if (isOver) stake.Settle(hasWon: false, isFinal: true);
        var cash = User.SoftCurrency;
        Assert.Equal(70, cash - (isOver ? 7 : 0));
        if (closes) stake.Leave();
        UserData.Load();
        Assert.Equal(isOver, User.StakeInDoubt is null);
        RoomNetwork.Route = new DirectRoute(new RoomServer(Clock.Device));
        RoomNetwork.Connect();
        Step();
        MatchStake.ClearDoubt();
        var news = new SceneObject("News").Add<UserNotifyMatch>();
        Assert.Equal((cash, !isOver, false), (User.SoftCurrency, news.CanShow(), User.StakeInDoubt is { IsSearching: true }));
    }

    /// <summary>Of several matches in a row the profile used to know only the last: the first may still bring money back, and the player has to hear of the last.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void Matches_that_are_open_and_the_next_one_are_all_remembered(int count)
    {
        User.SoftCurrency = Cash - 30 * (count - 1);
        for (var i = 0; i < count; i++)
        {
            MatchStake.MakeRoom();
            User.StakeInDoubt = new StakeInDoubt { Game = GameType.OneVsOne, Arena = Arena, Cash = 30, Room = "room" + i, Server = "old", SeatEnd = 101 };
        }
        new MatchStake(arena, GameType.OneVsOne).Take();
        UserData.Load();
        Assert.Equal((30, true), (User.StakeInDoubt.Cash, User.StakeInDoubt.HasLeft));
        RoomNetwork.Route = new DirectRoute(new RoomServer(Clock.Device, [new("old", 100)]));
        RoomNetwork.Connect();
        Step();
        MatchStake.ClearDoubt();
        Assert.Equal((Cash, null, true), (User.SoftCurrency, User.EarlierStake, User.StakeInDoubt.HasLeft));
    }

    /// <summary>The next match's note used to take its place. He was quicker than the popup that would have told him.</summary>
    [Theory]
    [InlineData(true, 124, 110, 4)]
    [InlineData(false, 70, 96, 0)]
    public void A_stake_that_should_come_back_comes_before_the_next_one_is_taken(bool wins, int cash, int medals, int streak)
    {
        User.TournamentWinStreak = 3;
        new MatchStake(arena, GameType.TwoRounds).Take(isSearching: true);
        UserData.Load();
        var next = new MatchStake(arena, GameType.TwoRounds);
        next.Take();
        next.Settle(wins, isFinal: wins);
        Assert.Equal((cash, medals, streak, null), (User.SoftCurrency, User.CurrentMedals, User.TournamentWinStreak, User.StakeInDoubt));
        Assert.Equal(1, User.GetTierInfoForMode(Arena, GameType.TwoRounds).TotalMatches);
    }

    [Fact]
    public void Friends_play_for_cash_only()
    {
        var stake = new MatchStake(arena, GameType.WithFriends);
        stake.Take();
        stake.Settle(hasWon: true, isFinal: true);
        Assert.Equal((124, 100, 54, 0, 0), (User.SoftCurrency, User.CurrentMedals, User.TotalSCWinningsFM, User.TotalSCWinningsMM, User.TotalWinningsLB));
    }
}
