using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

/// <summary>Plays online matches against bots with all that ships, from the menu on. No service is running.</summary>
public abstract class LiveMatchFlowTest : FlowTest
{
    protected const int Cash = 100, Fee = 10;

    /// <summary>What was thrown in the game.</summary>
    protected string Errors { get; private set; } = "";

    protected static KOTournamentStageMatch Match => ZVMatch.mLocalMatch as KOTournamentStageMatch;

    protected static KOTournamentPlayer Own => (KOTournamentPlayer)Player.GetLocalPlayer();

    protected static bool IsPlaying => Match?.GetStatus() == ZVMatch.Status.Started;

    protected static UiStageSelection Arenas => UiStageSelection.Instance;

    protected static ScenarioLogic Shots => Scenes.FindFirst<ScenarioLogic>();

    /// <summary>Somebody else, with a game of his own.</summary>
    private protected GameClient Friend { get; set; }

    /// <param name="rooms">Those that others come to as well; otherwise the game's own.</param>
    private protected void Arrive(IRoute rooms = null)
    {
        Launch("", () => (Clock.Device, RoomNetwork.Route) = (Wall, rooms));
        Log.Written.Add((text, details, kind) => Errors += kind == LogKind.Exception ? text + details : "");
        Reach(static () => IsAtMenu, 20);
        TutorialManager._TutorialsComplete = true;
        (UserData.pInstance.SoftCurrency, UserData.pInstance.TotalMedals) = (Cash, 10);
    }

    private protected void EnterFromTheMenu(string state, bool isFirst = false, IRoute rooms = null)
    {
        Arrive(rooms);
        TutorialManager._TutorialsComplete = !isFirst;
        UiMainMenu.Instance.OnModeSelect(state);
        ChooseArena();
    }

    private protected void EnterMatchOfFour(IRoute rooms = null)
    {
        EnterTheSecondKind(States.OneVsOne, rooms);
        Reach(static () => IsPlaying && Match.pPlayersCountInMatch == 4, 60);
    }

    /// <summary>The matches of four, or the cups of three rounds.</summary>
    private protected void EnterTheSecondKind(string state, IRoute rooms = null)
    {
        Arrive(rooms);
        UserData.pInstance.TotalMedals = 12;
        UiMainMenu.Instance.OnModeSelect(state);
        Reach(static () => Arenas && Arenas.isInteractive, 10);
        Arenas._RightSelection._Toggle.SetSilently(true);
        Arenas.OnUpdatingToggle();
        StepSeconds(1);
        ChooseArena();
    }

    /// <summary>Over the arenas.</summary>
    protected void ReturnToTheMenu()
    {
        Reach(static () => Arenas.isShown && Arenas.isInteractive, 10);
        Arenas.OnBack();
        Reach(static () => IsAtMenu, 10);
    }

    /// <summary>From now on, and in this period.</summary>
    protected static void KeepBotsFromScoring()
    {
        foreach (var bot in Match.GetPlayersInMatch<KOTournamentBotPlayer>()) bot.SetProperty(KOTournamentBotPlayer.ScoringSequenceKey, "[]");
    }

    protected void ShootWhenPossible()
    {
        if (Shots && Shots.AcceptingSwipes)
            Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(Chance.Range(0, 2) == 0 ? 3.2f : -3.2f, 2, 0) });
        Pass(0.5f);
    }

    protected void Reach(Func<bool> place, float seconds)
    {
        for (var left = seconds; left > 0 && !place(); left -= FrameTime) Pass(FrameTime);
        Assert.True(place(), Errors + Describe());
    }

    /// <summary>The one that the screen proposes, with a double click.</summary>
    protected void ChooseArena()
    {
        Reach(static () => Arenas && Arenas.isShown && Arenas.isInteractive && Arenas._Grid.Object.Children.Count > 0, 10);
        var card = Arenas._Grid.Get<CenterOnChild>().Centered;
        Arenas.OnSelectingMode(card);
        Arenas.OnSelectingMode(card);
    }

    private static string Describe() => $"{GraskFSM.pInstance.current.name}, match {Match?.GetStatus()}, {string.Join(' ', PlayerManager.Players.Select(static player => $"{player.Name}: {player.pStatus} {player.Score}"))}";

    /// <summary>Rooms and matches go by the clock on the wall.</summary>
    private void Pass(float seconds)
    {
        for (var left = seconds; left > 0; left -= FrameTime)
        {
            Wall.Now += TimeSpan.FromSeconds(FrameTime);
            Step();
            Friend?.Step(FrameTime);
        }
    }
}
