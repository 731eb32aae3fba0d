using System.Collections;

namespace Ostrelle.Game;

/// <summary>From the call for a match to its first shot.</summary>
public sealed partial class MatchLogic
{
    /// <summary>Seconds of the way into the stadium before panels cover it.</summary>
    public const float FreeSight = 1.3f;

    /// <summary>Until then the screen before may still be fading away, and a long frame would be seen in it.</summary>
    private const float LeavingTime = 0.3f;

    private SceneObject mLoadedStage;
    private string mLoadedStagePath;

    /// <summary>The stadium of the present match can be seen, and its opening with it.</summary>
    [Runtime] public bool IsInSight { get; private set; }

    private SceneObject Lights => mLoadedStage ? mLoadedStage.Find("Moods") : null;

    private bool HasOpening => !string.IsNullOrEmpty(mCutSceneName) && GameDataConfig.GetBool("EnableCutscene", false);

    private bool HasStadium => mLoadedStage && mLoadedStage.Name == mMatchData.stage.ToString();

    /// <summary>Whoever left early may have left a pitch with a kicker and no keeper.</summary>
    private bool HasPitch => scenarioLogic && (scenarioLogic.goalieController || !scenarioLogic.player);

    /// <summary>Removes the stadium unless the match is played in it.</summary>
    /// <param name="inData">None removes it in any case.</param>
    public void DestroyStage(MatchData inData)
    {
        if (mainCamera) mainCamera.Object.SetActive(false);
        if (!mLoadedStage || inData && mLoadedStage.Name == inData.stage.ToString()) return;
        mLoadedStage.DestroyNow();
        ResourceManager.Unload(mLoadedStagePath);
        ResourceManager.UnloadUnusedAssets();
    }

    /// <summary>
    /// All that comes before the first shot, in its order. Each step is much to build and has a frame of its own. Whoever leaves the match
    /// stops it.
    /// </summary>
    private IEnumerator Prepare()
    {
        if (!HasPitch) yield return BuildPitch();
        DressKicker();
        yield return DressDefenders();
        SetUp();
        if (!HasStadium) yield return BuildStadium();
        OpenStadium();
        if (!HasOpening || Mode.HasOwnOpening) yield break;
        yield return null;
        StartOpening();
        yield return null;
        yield return RehearseOpening();
        ShowStadium();
    }

    private IEnumerator BuildPitch()
    {
        var players = new AssetLoad<Bundle>(Footballer.Bundle);
        yield return players;
        if (!players.Asset)
        {
            Abandon("match_missing");
            yield break;
        }
        if (!scenarioLogic)
        {
            TakePitch(PracticePitch.BuildPitch(new Vector3(0, PracticeBall.Radius, -20), players.Asset));
            PracticePitch.AddFlight(scenarioLogic.cam);
            scenarioLogic.Object.Add<ShotReactions>(r => r.logic = scenarioLogic);
            // There is nothing to see before the stadium stands.
            mainCamera.Enabled = false;
            yield return null;
        }
        PracticePitch.AddKeeper(scenarioLogic, players.Asset);
        yield return null;
    }

    private void TakePitch(ScenarioLogic pitch)
    {
        scenarioLogic = pitch;
        pitch._MatchLogic = this;
        pitch.OnScenarioComplete.Add(HandleOnScenarioComplete);
        pitch.Get<FlickAdvice>().OnRefused.Add(this, reason =>
        {
            if (pitch.AcceptingSwipes && hud) hud.shotFeedBackPanel.Advise(reason);
        });
        mainCamera = Camera.Main;
        matchCrowdAudio = pitch.matchCrowdAudio = Object.GetOrAdd<CrowdAudioController>();
        matchCrowdAudio.crowdManager = CrowdManager.Instance;
        animationAudio = pitch.player.Get<AudioToolkitAnimationEvents>();
        (pitch._ObjectivePanel, pitch._Countdown, pitch._ObjectiveCompletePanel) = (_ObjectivePanel, _Countdown, _ObjectiveCompletePanel);
        pitch._ClimaxEffects = _ClimaxEffects;
        if (!hud) return;
        (pitch.hud, pitch._LifeCountPanel, pitch.shotFeedbackPanel) = (hud, hud.lifeCountPanel, hud.shotFeedBackPanel);
        _ObjectivePanel._ScenarioLogic = hud._TargetObjective._ScenarioLogic = pitch;
    }

    private void SetUp()
    {
        IsInSight = false;
        if (scenarioLogic.goalieController && defenderOutfit) scenarioLogic.goalieController.DressBehind(defenderOutfit.shirt[0]);
        if (!QuickPlay.pInstance)
        {
            PowerupManager.FreePowerUps(mMatchData.powerupList, clear: true);
            PowerupManager.FetchBoosters();
        }
        StageManager.matchStateData = new MatchStateData(mMatchData.type);
        if (hud) Quests._UiTargetObjective = hud._TargetObjective;
        if (Quests) Quests.UpdateCurrentQuestList();
        if (HasOpening || !HasStadium) QualityManager.BeginMatch();
    }

    private IEnumerator BuildStadium()
    {
        DestroyStage(null);
        Delay(GiveBackRoom, LeavingTime);
        if (Mode.HasRounds && mMatchData._QuestData is { } quest) scenarioLogic.PrepareCollectibles(quest._RoundData);
        mLoadedStagePath = mMatchData.stageModel?.ToLowerInvariant();
        var template = new AssetLoad<SceneObject>(mLoadedStagePath);
        yield return template;
        if (!template.Asset)
        {
            Abandon("stadium_missing");
            yield break;
        }
        yield return null;
        // What comes so quickly needs the room itself, and soon there is no cover any more.
        CancelDelayed(nameof(GiveBackRoom));
        mLoadedStage = template.Asset.Clone(null, mMatchData.stage.ToString());
        SwitchLights(false);
        if (HasOpening) yield return new AssetLoad<SceneObject>(CutsceneMatchStart.Opening);
        yield return null;
        yield return Rehearse();
    }

    /// <summary>Who waits for an online match sees men move until kick-off, and would see the pause: there the way back to the menu has to do.</summary>
    private static void GiveBackRoom()
    {
        if (GuiManager.IsDark) Rendering.GiveBackRoom();
    }

    /// <summary>The first look at a whole stadium would hold up the picture.</summary>
    private IEnumerator Rehearse()
    {
        var isReady = false;
        Rendering.Rehearse(mainCamera, () => isReady = true, hidden: [Lights, scenarioLogic._CollectibleParent ? scenarioLogic._CollectibleParent.Object : null]);
        while (!isReady) yield return null;
        Quality.BeginRoughly();
    }

    private void OpenStadium()
    {
        LightMapUtilities.RestoreAll(mLoadedStage);
        phase = MatchPhase.Opening;
        if (!QuickPlay.pInstance)
        {
            if (matchCrowdAudio) matchCrowdAudio.Initialize(StageManager.MatchInPlay);
            if (animationAudio) animationAudio.Init();
            CrowdManager.Instance.currentMatchType = StageManager.CurrentMatchType;
        }
        Match.timeRemaining = MatchStateData.MaxBlitzTime;
        if (!HasOpening) ShowStadium();
        if (!HasOpening && !Mode.HasOwnOpening) SkipOpening();
        if (Mode.HasRounds && StageManager.currentMatch <= 1) ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._LevelStarted, StageManager.currentMatch + 1);
        StageLoaded.Raise();
    }

    /// <summary>Until the film is there, they would fall on the screen before the match.</summary>
    private void SwitchLights(bool on)
    {
        if (Lights) Lights.SetActive(on);
    }

    private void ShowStadium()
    {
        UiLoadingCursor.Show(false, this);
        mLoadedStage.SetActive(true);
        SwitchLights(true);
        mainCamera.Enabled = true;
        mainCamera.Object.SetActive(true);
        IsInSight = true;
        if (UiCommonBackground.HasInstance()) UiCommonBackground.Instance.UncoverArena();
        foreach (var body in Scenes.FindAll<Body>()) body.Sleep();
    }

    /// <summary>Either way <see cref="OnCutsceneFinished"/> follows.</summary>
    private void SkipOpening()
    {
        if (string.IsNullOrEmpty(mCutSceneName)) OnCutsceneFinished();
        else CutsceneManager.StopMovie();
    }

    private void StartOpening()
    {
        var keeper = scenarioLogic.goalieController;
        DisableNPCnPlayer();
        if (scenarioLogic.player) scenarioLogic.player.Transform.Position = outOfSight;
        CutsceneManager.StartMovie(CutsceneMatchStart.Opening, Object,
        [
            StageManager.currentStage, Mannequin.Instance.GetOutfitData(), _DefenderOutfitdata is { Length: > 0 } opponents ? opponents : defenderOutfit,
            keeper ? keeper.GetOutfitData() : null, (_DefenderOutfitdata?.Length ?? 0) + 1,
        ]);
    }

    /// <summary>The film's men are new as well: it waits for them, or it would be over behind the cover of a slow machine.</summary>
    private IEnumerator RehearseOpening()
    {
        var film = CutsceneManager.IsMovieAlive() ? CutsceneManager.mCurrentCutscene : null;
        Component[] moving = film ? [film, film.GetInChildren<AimedCamera>(), .. film.GetAllInChildren<Animated>()] : [];
        SwitchOn(false);
        yield return Rehearse();
        SwitchOn(true);

        void SwitchOn(bool on)
        {
            foreach (var part in moving)
                if (part) part.Enabled = on;
        }
    }

    private void StartFirstShot()
    {
        if (scenarioLogic.goalieController) scenarioLogic.goalieController.Object.SetActive(true);
        if (Mode.HasRounds) ListShots();
        BeginShot(StageManager.Instance.GetScenarioData(), defenderOutfit, showObjectiveUI: Mode.HasRounds && StageManager.pCurrentRound > 0, climax: false);
    }

    /// <summary>The shots of the round, in the order in which they are played.</summary>
    private static void ListShots()
    {
        if (StageManager.GetRound(StageManager.MatchInPlay) is not { } round) return;
        round.pFailedScenarios.Clear();
        round.pSuccessfulScenarios.Clear();
        var shots = round._Scenarios;
        var count = round.Type == Quest_Type.SHOOT ? round.NumberOfShots : shots.Count;
        round.pScenariosData = [.. Enumerable.Range(0, shots.Count > 0 ? count : 0).Select(i => shots[i % shots.Count])];
        StageManager.pCurrentScenarioCount = count;
    }

    private void BeginShot(ScenarioData shot, DefenderOutfit outfit, bool showObjectiveUI, bool climax)
    {
        if (shot) scenarioLogic.Initialize(shot, outfit, showObjectiveUI, climax);
        else Abandon("match_missing");
    }

    /// <summary>Before the first round the player reads what is asked of him while the kicker runs up.</summary>
    private void Brief()
    {
        var panel = scenarioLogic._ObjectivePanel;
        if (!Mode.HasRounds || StageManager.pCurrentRound > 0 || !panel || Quests.GetRoundData() is null) return;
        scenarioLogic.IsBriefing = true;
        StartRoutine(TellTargets());
    }

    private IEnumerator TellTargets()
    {
        if (scenarioLogic.cam && scenarioLogic.cam.GetState() == FieldCameraController.State.MatchIntro) yield return Wait.Seconds(FreeSight);
        var news = scenarioLogic._ObjectiveCompletePanel;
        if (news && Quests.IsRoundBasedLevel())
        {
            var isRead = false;
            news.OnRoundBeginsShown.AddForNext(() => isRead = true);
            news.ShowRoundBegins();
            while (!isRead) yield return null;
        }
        scenarioLogic._ObjectivePanel.Show(true);
    }

    /// <summary>Whoever has left needn't read any more what he would have had to do.</summary>
    private void EndBriefing()
    {
        if (_ObjectivePanel) _ObjectivePanel.Close();
        if (_ObjectiveCompletePanel) _ObjectiveCompletePanel.Hide(true);
    }

    /// <summary>The match can't be played: the player is told so and comes back to where he chose it.</summary>
    private void Abandon(string reason)
    {
        Halt();
        phase = MatchPhase.Left;
        StartRoutine(Leave(reason));
    }

    /// <summary>A frame later, for the state may still be on its way in.</summary>
    private IEnumerator Leave(string reason)
    {
        yield return null;
        UiLoadingCursor.Show(false, this);
        if (GuiManager.HasInstance() && GuiManager.Instance.Popup) GuiManager.Instance.Popup.ShowPanel(reason, showCancel: false);
        if (GraskFSM.pInstance) GraskFSM.pInstance.ChangeState(SinglePlayerLogic.WayBack);
    }
}
