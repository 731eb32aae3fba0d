namespace Ostrelle.Game.Tests;

/// <summary>One match after the other, from the menu to the menu.</summary>
public sealed class DuelFlowTests : LiveMatchFlowTest
{
    private const int Prize = 18;

    private static UiOneVsOnePostMatch Result => UiOneVsOnePostMatch.Instance;

    private static bool IsResultShown => Result is { } result && result && result.isShown && result.isInteractive;

    [Fact]
    public void A_match_is_played_its_prize_paid_once_and_the_next_one_begins()
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => IsPlaying, 40);
        Assert.Equal(Cash - Fee, UserData.pInstance.SoftCurrency);
        while (IsPlaying) ShootWhenPossible();
        Reach(static () => IsResultShown, 20);
        var hasWon = Match.GetWinner().IsLocal;
        Assert.True(Player.GetLocalPlayer().Score > 0);
        Assert.Equal(Cash - Fee + (hasWon ? Prize : 0), UserData.pInstance.SoftCurrency);

        Result.OnNewMatchClicked();
        Result.OnNewMatchClicked();
        Reach(static () => IsPlaying, 40);
        PauseGroup.Instance.OnQuitMatch();
        ReturnToTheMenu();
        StepSeconds(30);
        Assert.False(ZVMultiplayerManager.pIsInRoom);
        Assert.True(Errors.Length == 0, Errors);
    }

    [Fact]
    public void A_draw_goes_into_extra_time_and_the_first_goal_there_wins()
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => IsPlaying, 40);
        KeepBotsFromScoring();
        Reach(static () => Match.IsPlayingUnderExtraTime && IsPlaying, 100);
        KeepBotsFromScoring();
        while (IsPlaying) ShootWhenPossible();
        Reach(static () => IsResultShown, 20);
        Assert.True(Match.GetWinner().IsLocal);
        Result.OnBackButtonClicked();
        ReturnToTheMenu();
        Assert.True(Errors.Length == 0, Errors);
    }

    [Fact]
    public void A_rematch_is_played_against_the_same_opponent_for_another_fee()
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => IsPlaying, 40);
        var opponent = Match.GetPlayersInMatch<KOTournamentBotPlayer>()[0].UserID;
        Reach(static () => IsResultShown, 100);
        Result.OnRematchRequested();
        Reach(static () => IsPlaying, 60);
        Assert.Equal(opponent, Match.GetPlayersInMatch<KOTournamentBotPlayer>()[0].UserID);
        Assert.Equal(0, Player.GetLocalPlayer().Score);
        Assert.Equal(Cash - 2 * Fee, UserData.pInstance.SoftCurrency);
        Assert.True(Errors.Length == 0, Errors);
    }

    [Fact]
    public void The_first_match_is_free_and_only_one_is_the_first()
    {
        EnterFromTheMenu(States.OneVsOne, isFirst: true);
        Reach(static () => IsPlaying, 40);
        Assert.Equal(Cash, UserData.pInstance.SoftCurrency);
        Reach(static () => IsResultShown, 140);
        Assert.True(BasicsTutorialFlowManager.IsFirstMatchOver);
        Assert.InRange(Match.GetPlayersInMatch<KOTournamentBotPlayer>()[0].Score, 100, 400); // somebody to beat
        Result.OnNewMatchClicked();
        Reach(static () => IsPlaying, 40);
        Assert.Equal(Cash - Fee, UserData.pInstance.SoftCurrency - (MenuLessons.HasWonFirstMatch ? Prize : 0));
        Assert.True(Errors.Length == 0, Errors);
    }
}
