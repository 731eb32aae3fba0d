namespace Ostrelle.Game.Tests;

/// <summary>Online matches against bots with all that ships, from the menu to the menu. No service is running.</summary>
public sealed class DuelFlowTests : FlowTest
{
    private const int Fee = 10, Prize = 18;

    private string errors = "";

    private static ScenarioLogic Shots => Scenes.FindFirst<ScenarioLogic>();

    private static KOTournamentStageMatch Match => ZVMatch.mLocalMatch as KOTournamentStageMatch;

    private static UiOneVsOnePostMatch Result => UiOneVsOnePostMatch.Instance;

    private static UiStageSelection Arenas => UiStageSelection.Instance;

    private static bool IsPlaying => Match?.GetStatus() == ZVMatch.Status.Started;

    private static bool IsResultShown => Result is { } result && result && result.isShown && result.isInteractive;

    [Fact]
    public void A_match_is_played_its_prize_paid_once_and_the_next_one_begins()
    {
        EnterFromTheMenu();
        Reach(static () => IsPlaying, 40);
        Assert.Equal(100 - Fee, UserData.pInstance.SoftCurrency);
        while (IsPlaying) ShootWhenPossible();
        Reach(static () => IsResultShown, 20);
        var hasWon = Match.GetWinner().IsLocal;
        Assert.True(Player.GetLocalPlayer().Score > 0);
        Assert.Equal(100 - Fee + (hasWon ? Prize : 0), UserData.pInstance.SoftCurrency);

        Result.OnNewMatchClicked();
        Result.OnNewMatchClicked();
        Reach(static () => IsPlaying, 40);
        PauseGroup.Instance.OnQuitMatch();
        ReturnToTheMenu();
        StepSeconds(30);
        Assert.False(ZVMultiplayerManager.pIsInRoom);
        Assert.True(errors.Length == 0, errors);
    }

    [Fact]
    public void A_draw_goes_into_extra_time_and_the_first_goal_there_wins()
    {
        EnterFromTheMenu();
        Reach(static () => IsPlaying, 40);
        KeepBotFromScoring();
        Reach(static () => Match.IsPlayingUnderExtraTime && IsPlaying, 100);
        KeepBotFromScoring();
        while (IsPlaying) ShootWhenPossible();
        Reach(static () => IsResultShown, 20);
        Assert.True(Match.GetWinner().IsLocal);
        Result.OnBackButtonClicked();
        ReturnToTheMenu();
        Assert.True(errors.Length == 0, errors);
    }

    [Fact]
    public void The_first_match_is_free_and_only_one_is_the_first()
    {
        EnterFromTheMenu(isFirst: true);
        Reach(static () => IsPlaying, 40);
        Assert.Equal(100, UserData.pInstance.SoftCurrency);
        Reach(static () => IsResultShown, 140);
        Assert.True(BasicsTutorialFlowManager.IsFirstMatchOver);
        Result.OnNewMatchClicked();
        Reach(static () => IsPlaying, 40);
        Assert.Equal(100 - Fee, UserData.pInstance.SoftCurrency - (MenuLessons.HasWonFirstMatch ? Prize : 0));
        Assert.True(errors.Length == 0, errors);
    }

    private void EnterFromTheMenu(bool isFirst = false)
    {
        Launch("", () => Clock.Device = Wall);
        Log.Written.Add((text, details, kind) => errors += kind == LogKind.Exception ? text + details : "");
        Reach(static () => IsAtMenu, 20);
        TutorialManager._TutorialsComplete = !isFirst;
        UserData.pInstance.SoftCurrency = 100;
        UiMainMenu.Instance.OnModeSelect(States.OneVsOne);
        ChooseArena();
    }

    /// <summary>The one that the screen proposes, with a double click.</summary>
    private void ChooseArena()
    {
        Reach(static () => Arenas && Arenas.isShown && Arenas.isInteractive && Arenas._Grid.Object.Children.Count > 0, 10);
        var card = Arenas._Grid.Get<CenterOnChild>().Centered;
        Arenas.OnSelectingMode(card);
        Arenas.OnSelectingMode(card);
    }

    /// <summary>Over the arenas.</summary>
    private void ReturnToTheMenu()
    {
        Reach(static () => Arenas.isShown && Arenas.isInteractive, 10);
        Arenas.OnBack();
        Reach(static () => IsAtMenu, 10);
    }

    private static void KeepBotFromScoring() =>
        Match.GetPlayersInMatch<KOTournamentBotPlayer>()[0].SetProperty(KOTournamentBotPlayer.ScoringSequenceKey, "[]");

    private static string Describe() => $"{GraskFSM.pInstance.current.name}, match {Match?.GetStatus()}, {string.Join(' ', PlayerManager.Players.Select(static player => $"{player.Name}: {player.pStatus} {player.Score}"))}";

    private void ShootWhenPossible()
    {
        if (Shots && Shots.AcceptingSwipes)
            Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(Chance.Range(0, 2) == 0 ? 3.2f : -3.2f, 2, 0) });
        Pass(0.5f);
    }

    private void Reach(Func<bool> place, float seconds)
    {
        for (var left = seconds; left > 0 && !place(); left -= FrameTime) Pass(FrameTime);
        Assert.True(place(), errors + Describe());
    }

    /// <summary>Rooms and matches go by the clock on the wall.</summary>
    private void Pass(float seconds)
    {
        for (var left = seconds; left > 0; left -= FrameTime)
        {
            Wall.Now += TimeSpan.FromSeconds(FrameTime);
            Step();
        }
    }
}
