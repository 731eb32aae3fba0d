using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// Leads new players through their first shots: a welcome, a flick, a bent flick, three goals. A shot that misses comes
/// again. It runs over the state "Home", which waits for the pitch behind the loading screen.
/// </summary>
public sealed partial class BasicsTutorialFlowManager : Singleton<BasicsTutorialFlowManager>
{
    /// <summary>The profile's custom value that says that the player knows all this.</summary>
    public const string _RestartBasicsTutorialKey = "RestartBasicTutorials";

    private const string Welcome = "TutorialWelcomeGuest", Swipe = "TutorialSwipe", Curl = "TutorialCurl";
    private const string Missed = "TutorialMissed", Goals = "TutorialIntroduceGoals", End = "TutorialvsBot";
    private const string CurlShot = "ScenarioCurl", FirstGoalShot = "Scenario_Goal1";

    /// <summary>Nobody wants to wait here as long as between the shots of a level, but long enough to see his mates come running after a goal.</summary>
    internal const float Pause = 3.4f;

    private static readonly string[] goalShots = [FirstGoalShot, "Scenario_Goal2", "Scenario_Goal3"];

    /// <summary>The pitch of the tutorial stands.</summary>
    public static readonly Signal OnTutorialStageLoaded = new();

    /// <summary>A flick, a bent one, and three at the goal, in this order.</summary>
    public List<ScenarioData> _Shots = [];
    public Stage _Stage;
    public MatchLogic _MatchLogic;

    /// <summary>Shows the player's footballer before the stands.</summary>
    public SceneObject _Portrait;

    private string mCurrentScenario = "";
    private float usualPause;
    private bool isTeaching;

    /// <summary>The last shot went into the wall: the hand shows the way round it.</summary>
    private bool isBlocked;

    private static ZVAnalyticEventsData Names => ZVAnalyticEventsData.pInstance;

    private static TutorialPanel Panel => GuiManager.Instance.tutorialPanel;

    private ScenarioLogic Shots => _MatchLogic.scenarioLogic;

    public void InitiateBasicsTutorials()
    {
        (isTeaching, mCurrentScenario, usualPause) = (true, "", _MatchLogic.nextSequenceDelay);
        _MatchLogic.nextSequenceDelay = Pause;
        if (UiCommonBackground.HasInstance()) UiCommonBackground.Instance.Hide(true);
        StageManager.CurrentMatchType = MatchData.Type.FTUE;
        _MatchLogic.Initialize(SetMatch(_Shots), "");
    }

    protected override void OnWake()
    {
        RegisterSingleton(this);
        TutorialManager.OnTutorialStarted.Add(HandleOnTutorialStarted);
        TutorialManager.OnTutorialFinsihed.Add(HandleOnTutorialFinished);
        ScenarioLogic.OnScenarioStart.Add(HandleOnScenarioStart);
        ScenarioLogic.OnAcceptingSwipes.Add(HandleOnAcceptingSwipes);
        ScenarioLogic.OnKick.Add(HandleOnKick);
        ScenarioLogic.OnGoal.Add(HandleOnGoal);
        ScenarioLogic.OnMiss.Add(HandleOnMiss);
        MatchLogic.StageLoaded.Add(HandleOnStageDataReady);
        MatchLogic.OnMatchEnded.Add(HandleOnMatchEnded);
    }

    private MatchData SetMatch(List<ScenarioData> shots)
    {
        var match = new MatchData { id = -1, type = MatchData.Type.FTUE, stage = _Stage, stageModel = $"{_Stage}.gpak/{_Stage}", scenarios = shots };
        StageManager.SetCustomMatchData(match);
        return match;
    }

    private void HandleOnStageDataReady()
    {
        if (!isTeaching) return;
        Shots.IsBriefing = true;
        Panel.Show(true);
        Panel._ShotfeedbackPanel.Show(true);
        Present();
        if (PlayerModelAligner.HasInstance()) PlayerModelAligner.Instance.PlayWarmingUpForFTUE();
        StartRoutine(Greet());
        OnTutorialStageLoaded.Raise();
    }

    private static IEnumerator Greet()
    {
        yield return Wait.Seconds(1);
        ZVAnalyticsManager.SendStep(Names._TutorialStepStarted, 0);
        TutorialManager.StartTutorial(Welcome);
    }

    /// <summary>The kicker runs up once the player knows what to do.</summary>
    private void HandleOnScenarioStart(string scenarioId, bool isClimax)
    {
        if (!isTeaching) return;
        var isNew = scenarioId != mCurrentScenario;
        mCurrentScenario = scenarioId;
        if (!isNew) return;
        isBlocked = false;
        if (scenarioId == CurlShot) TutorialManager.StartTutorial(Curl);
        else if (scenarioId == FirstGoalShot)
        {
            // The ball lies ready: who flicks while he is being told has flicked.
            Panel.ShowGoalsPanel();
            ZVAnalyticsManager.SendStep(Names._TutorialStepStarted, 3);
            TutorialManager.StartTutorial(Goals);
        }
        else if (Array.IndexOf(goalShots, scenarioId) is > 0 and var goal) ZVAnalyticsManager.SendStep(Names._TutorialStepStarted, goal + 4);
    }

    private void HandleOnTutorialStarted(Tutorial tutorial)
    {
        if (!isTeaching) return;
        // The first two texts stay until the shot succeeds.
        Panel._HideOnTutorialComplete = tutorial.Name is not (Swipe or Curl);
        if (tutorial.Name is Swipe or Curl) ZVAnalyticsManager.SendStep(Names._TutorialStepStarted, tutorial.Name == Swipe ? 1 : 2);
        Panel.SetTutorialCompleteAnim(tutorial.Name == End);
    }

    private void HandleOnTutorialFinished(Tutorial tutorial)
    {
        if (!isTeaching) return;
        switch (tutorial.Name)
        {
            case Welcome:
                HidePortrait();
                Shots.SetupScenario(doApproach: true);
                Shots.IsBriefing = false;
                StartRoutine(Teach(Swipe));
                break;
            case Goals: ZVAnalyticsManager.SendStep(Names._TutorialStepStarted, 4); break;
            case End: StartRoutine(Leave()); break;
        }
    }

    /// <summary>A lesson can't begin while another one ends.</summary>
    private static IEnumerator Teach(string lesson)
    {
        yield return Wait.Seconds(0.15f);
        TutorialManager.StartTutorial(lesson);
    }

    private void HandleOnAcceptingSwipes(bool isAccepting)
    {
        if (isTeaching && isAccepting) ShowSwipeParticles(mCurrentScenario != CurlShot && !isBlocked);
    }

    private void HandleOnKick()
    {
        if (!isTeaching) return;
        SetActiveSwipeParticles(false);
        TutorialManager.FinishTutorial(Goals, sentEvent: true);
    }

    private void HandleOnGoal(ScenarioLogic shots, float multiplier, Vector2 place, int zone)
    {
        if (!isTeaching) return;
        if (Array.IndexOf(goalShots, mCurrentScenario) is >= 0 and var goal)
        {
            ZVAnalyticsManager.SendStep(Names._TutorialStepCompleted, goal + 4);
            Panel.SetGoalStatusFor(goal);
        }
        foreach (var lesson in (ReadOnlySpan<string>)[Swipe, Curl])
        {
            if (Data.Persistent.IsTutorialComplete(lesson)) continue;
            Data.Persistent.MarkTutorialComplete(lesson);
            ZVAnalyticsManager.SendStep(Names._TutorialStepCompleted, lesson == Swipe ? 1 : 2);
            Panel._HideOnTutorialComplete = true;
            Panel.SetInstructionsPanel(false);
            break;
        }
        Panel._ShotfeedbackPanel.HandleOnGoal();
    }

    /// <summary>The same shot comes again, and until then the host says what to change.</summary>
    private void HandleOnMiss(ScenarioLogic shots)
    {
        if (!isTeaching) return;
        isBlocked = Goal.End == ShotEnd.Blocked;
        Panel._ShotfeedbackPanel.HandleOnMiss("tryAgain");
        Panel._ShotfeedbackPanel.MarkMiss();
        TutorialManager.StartTutorial(Missed, inText: shots.Get<FlickAdvice>().AfterMiss);
        StageManager.matchStateData.currentScenario--;
    }

    private void HandleOnMatchEnded()
    {
        if (!isTeaching) return;
        Panel.HideGoalsPanel();
        Panel._ShotfeedbackPanel.Hide(true);
        _MatchLogic.DisableNPCnPlayer();
        Present();
        if (PlayerModelAligner.HasInstance()) PlayerModelAligner.Instance.PlayFTUEWinAnimation();
        StartRoutine(Teach(End));
    }

    private IEnumerator Leave()
    {
        isTeaching = false;
        SetActiveSwipeParticles(false);
        GuiManager.CoverWayToMenu(true);
        yield return Wait.Seconds(GuiManager.Instance._TransitionDeay);
        Panel.SetTutorialCompleteAnim(false);
        HidePortrait();
        _MatchLogic.DeInitialize();
        _MatchLogic.nextSequenceDelay = usualPause;
        StageManager.ClearCustomMatchData();
        ZVAnalyticsManager.SendStep(Names._FirstMatchMaking);
        UserData.AddData(_RestartBasicsTutorialKey, 1);
        UserData.Save();
        if (UiCommonBackground.HasInstance()) UiCommonBackground.Instance.Show(true);
        var isInMatch = false;
        EnterFirstMatch(ref isInMatch);
        if (!isInMatch) GraskFSM.pInstance.ChangeState(States.MainMenu);
    }

    /// <summary>Takes the player into his first match against somebody else if there are online matches; without them he goes to the menu.</summary>
    static partial void EnterFirstMatch(ref bool hasEntered);
}
