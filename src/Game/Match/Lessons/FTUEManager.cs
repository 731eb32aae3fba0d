using System.Collections;

namespace Ostrelle.Game;

/// <summary>Times the lessons of the first career levels, one idea a level, and reports those that were finished.</summary>
public sealed class FTUEManager : Singleton<FTUEManager>
{
    private const string ShowTime = "TutorialShowTime", KeepGoing = "TutorialKeepGoing";
    private const string Swipe = "TutorialSwipe_Saga", Bend = "TutorialBend";

    /// <summary>Seconds between the moment when the player may flick and the first word.</summary>
    private const float Pause = 0.1f;

    /// <summary>What the reports call the end of a lesson.</summary>
    private static readonly Dictionary<string, string> reportedSteps = new()
    {
        ["TutorialKick"] = "3A", ["TutorialObjective1"] = "3B", ["TutorialTargetOkay"] = "1B", ["TutorialObjective2"] = "1B", ["TutorialScoreOkay"] = "1B",
        ["TutorialTargetGood"] = "1C", ["TutorialScoreGood"] = "1C", ["TutorialFireBall"] = "1", ["TutorialMultiBall"] = "1", ["TutorialMagnetBall"] = "1",
        ["TutorialFreezeBall"] = "1", ["TutorialTimer"] = "1", ["TutorialEquipItem"] = "3", ["TutorialEquipShirt"] = "4", ["TutorialLeaveLocker"] = "5",
    };

    /// <summary>What a first level's second try need not explain again.</summary>
    private static readonly string[] firstLessons = [Swipe, Bend, KeepGoing, "TutorialKick", "TutorialEncourage"];

    /// <summary>The match is played as the very first one.</summary>
    public bool isActive;

    /// <summary>Charges with which the player tries what he is told of.</summary>
    public MatchData.FreePowerup[] _FireBallPowerUp = [];
    public MatchData.FreePowerup[] _MultiBallPowerUp = [];
    public MatchData.FreePowerup[] _FreezeBallPowerUp = [];
    public MatchData.FreePowerup[] _MagnetBallPowerUp = [];

    [Optional] public Hud _Hud;

    private bool mAcceptingSwipes;

    private static bool HasLessons => MatchMode.Current.HasLessons;

    private static BasicsTutorialFlowManager Hints => BasicsTutorialFlowManager.Instance;

    /// <summary>Dresses the player's footballer as the very first match would have him. Only the console asks for it.</summary>
    public static void LoadFTUEOutfit()
    {
        var articles = LockerRoomLogic.articleCat;
        if (LockerRoomLogic.outfitCat.outfits.Find(static outfit => outfit.ID == "Brazil") is not { } set)
            ZVDebug.LogError("Couldn't find the FTUE outfit in the database", priority: Priority.High);
        else new OutfitData
        {
            shirt = set.shirt, shorts = set.shorts, socks = set.socks, shoes = set.shoes, Ball = set.Ball,
            skin = (Skin)articles.GetArticle(ArticleType.skin, "skinDark_02"), hair = (Hair)articles.GetArticle(ArticleType.hair, "hairDapper"),
        }.WearOutfit(Mannequin.Instance, "TIZO", "10", CustomJerseyColor.BLACK);
    }

    /// <summary>The very first match is over.</summary>
    public void FinishFTUE()
    {
        ScenarioLogic.OnGoal.Remove(HandleOnGoalScored);
        Preferences.Set("FTUE_COMPLETE", "");
    }

    protected override void OnWake()
    {
        RegisterSingleton(this);
        ScenarioLogic.OnScenarioStart.Add(HandleOnScenarioStart);
        ScenarioLogic.OnGoal.Add(HandleOnGoalScored);
        ScenarioLogic.OnAcceptingSwipes.Add(HandleOnAcceptingSwipes);
        ScenarioLogic.OnKick.Add(() => mAcceptingSwipes = false);
        PauseMenu.OnRestarting.Add(HandleOnRestarting);
        PauseMenu.OnGivingUp.Add(HandleOnRestarting);
        TutorialManager.OnTutorialStarted.Add(HandleOnTutorialStarted);
        TutorialManager.OnTutorialFinsihed.Add(HandleOnTutorialFinsihed);
    }

    /// <summary>A lesson that is still to come belongs to the match in which it was due: no other may hear of it.</summary>
    protected override void OnBegin()
    {
        if (GraskFSM.pInstance) GraskFSM.pInstance.OnStateChange.Add(StopAllRoutines);
    }

    /// <summary>The lesson comes when the kicker stands ready.</summary>
    private void HandleOnScenarioStart(string shot, bool isClimax)
    {
        if (!HasLessons) return;
        if (isClimax) Teach("TutorialClimax");
        if (isClimax || StageManager.matchStateData is not { currentScenario: 0 } || StageManager.pCurrentRound > 0) return;
        switch (StageManager.currentMatch)
        {
            case 0 when !TutorialManager.IsTutorialComplete(ShowTime) && StageManager.CurrentStageMatchInfo is null or []: Teach(ShowTime); break;
            case 2: Teach("TutorialScore"); break;
            case 3: Teach("TutorialCollect"); break;
            case 4: TeachPowerup(PowerupType.FireBall, _FireBallPowerUp); break;
            case 5: TeachPowerup(PowerupType.MultiBall, _MultiBallPowerUp); break;
            case 6: TeachPowerup(PowerupType.FreezeBall, _FreezeBallPowerUp); break;
            case 7: Teach("TutorialTimer"); break;
            case 8: Teach("TutorialGoalie"); break;
            case 11: TeachPowerup(PowerupType.MagnetBall, _MagnetBallPowerUp); break;
            case 21: Teach("TutorialSpeedFlick"); break;
        }
    }

    /// <summary>He is led to the button and presses it himself.</summary>
    private void TeachPowerup(PowerupType type, MatchData.FreePowerup[] charges)
    {
        var lesson = "Tutorial" + type;
        if (!TutorialManager.Teaches || TutorialManager.IsTutorialComplete(lesson)) return;
        PowerupManager.FreePowerUps(charges, clear: false);
        var button = _Hud ? _Hud.powerUpPanel.PowerUpSlots.FirstOrDefault(slot => slot.type == type) : null;
        Teach(lesson, button ? button.buttonCollider : null);
    }

    private void Teach(string lesson, BoxCollider target = null) => StartRoutine(TeachLater(lesson, target));

    private IEnumerator TeachLater(string lesson, BoxCollider target)
    {
        yield return Wait.Until(() => mAcceptingSwipes);
        yield return Wait.Seconds(Pause);
        // Who has just paused would see it over the menu.
        yield return Wait.Until(static () => GuiPanel._ExclusiveCount == 0);
        if (mAcceptingSwipes) TutorialManager.StartTutorial(lesson, target: target);
    }

    private void HandleOnGoalScored(ScenarioLogic sl, float multiplier, Vector2 pos, int inScoreRangeIdx)
    {
        if (!TutorialManager.IsTutorialComplete(ShowTime)) return;
        if (HasLessons && StageManager.currentMatch == 0 && !TutorialManager.IsTutorialComplete(KeepGoing)) StartRoutine(Encourage());
        Report(1, "1");
    }

    /// <summary>Before the next shot, if the round needs one.</summary>
    private IEnumerator Encourage()
    {
        yield return Wait.Until(() => mAcceptingSwipes);
        if (MatchLogic.Standing == RoundStanding.Open) yield return TeachLater(KeepGoing, null);
    }

    private void HandleOnAcceptingSwipes(bool isAccepting)
    {
        mAcceptingSwipes = isAccepting;
        ShowHint();
    }

    private void HandleOnTutorialStarted(Tutorial tutorial) => ShowHint();

    /// <summary>The hand draws only while the player may do the same.</summary>
    private void ShowHint()
    {
        if (mAcceptingSwipes && TutorialManager.GetActiveTutorialName() is (Swipe or Bend) and var lesson) Hints.ShowSwipeParticles(lesson == Swipe);
    }

    private void HandleOnTutorialFinsihed(Tutorial tutorial)
    {
        if (tutorial.Name is Swipe or Bend) Hints.SetActiveSwipeParticles(false);
        if (reportedSteps.TryGetValue(tutorial.Name, out var step)) Report(StageManager.currentMatch + 1, step);
    }

    /// <summary>Who begins again knows how it goes.</summary>
    private void HandleOnRestarting()
    {
        if (HasLessons && StageManager.currentMatch == 0)
            foreach (var lesson in firstLessons)
                if (!Data.Persistent.IsTutorialComplete(lesson)) Data.Persistent.MarkTutorialComplete(lesson);
        StopAllRoutines();
        Data.Instance.Save();
    }

    private static void Report(int level, string step) => ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._LevelTutorial, level, step);
}
