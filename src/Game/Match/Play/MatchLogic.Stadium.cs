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

    /// <summary>The pitch stands, but its keeper has yet to come from here.</summary>
    private Bundle keeperSource;

    /// <summary>The stadium of the present match can be seen, and its opening with it.</summary>
    [Runtime] public bool IsInSight { get; private set; }

    private SceneObject Lights => mLoadedStage ? mLoadedStage.Find("Moods") : null;

    private bool HasOpening => !string.IsNullOrEmpty(mCutSceneName) && GameDataConfig.GetBool("EnableCutscene", false);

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

    /// <summary>Answers once: with none after a failure, and not at all once the match has gone.</summary>
    private void Load<T>(string path, Action<T> onLoaded) where T : class
    {
        var caller = visit;
        ResourceManager.Load(path, (inEvent, _, loaded, _) =>
        {
            if (inEvent != ResourceEvent.PROGRESS && caller == visit && !IsDestroyed) onLoaded(loaded as T);
        });
    }

    /// <summary>Pitch, outfits, stadium and opening are much to build: each has a frame of its own.</summary>
    private void InNextFrame(Action step)
    {
        StartRoutine(Run());

        IEnumerator Run()
        {
            yield return null;
            step();
        }
    }

    private void OnPlayersLoaded(Bundle players)
    {
        if (!players)
        {
            Abandon("match_missing");
            return;
        }
        TakePitch(PracticePitch.BuildPitch(new Vector3(0, PracticeBall.Radius, -20), players));
        PracticePitch.AddFlight(scenarioLogic.cam);
        scenarioLogic.Object.Add<ShotReactions>(r => r.logic = scenarioLogic);
        // There is nothing to see before the stadium stands.
        mainCamera.Enabled = false;
        keeperSource = players;
        InNextFrame(DressAll);
    }

    private void DressAll()
    {
        if (keeperSource)
        {
            PracticePitch.AddKeeper(scenarioLogic, keeperSource);
            keeperSource = null;
            InNextFrame(DressAll);
            return;
        }
        DressKicker();
        DressDefenders();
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

    private void LoadStadium()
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
        var isThere = mLoadedStage && mLoadedStage.Name == mMatchData.stage.ToString();
        if (HasOpening || !isThere) QualityManager.BeginMatch();
        if (isThere)
        {
            OpenStadium();
            return;
        }
        DestroyStage(null);
        Delay(GiveBackRoom, LeavingTime);
        if (Mode.HasRounds && mMatchData._QuestData is { } quest) scenarioLogic.PrepareCollectibles(quest._RoundData);
        mLoadedStagePath = mMatchData.stageModel?.ToLowerInvariant();
        Load<SceneObject>(mLoadedStagePath, template =>
        {
            if (template) InNextFrame(() => BuildStadium(template));
            else Abandon("stadium_missing");
        });
    }

    /// <summary>Who waits for an online match sees men move until kick-off, and would see the pause: there the way back to the menu has to do.</summary>
    private static void GiveBackRoom()
    {
        if (GuiManager.IsDark) Rendering.GiveBackRoom();
    }

    private void BuildStadium(SceneObject template)
    {
        // What comes so quickly needs the room itself, and soon there is no cover any more.
        CancelDelayed(nameof(GiveBackRoom));
        mLoadedStage = template.Clone(null, mMatchData.stage.ToString());
        SwitchLights(false);
        if (HasOpening) Load<SceneObject>(CutsceneMatchStart.Opening, _ => InNextFrame(() => Rehearse(OpenStadium)));
        else InNextFrame(() => Rehearse(OpenStadium));
    }

    /// <summary>The first look at a whole stadium would hold up the picture.</summary>
    private void Rehearse(Action show)
    {
        var caller = visit;
        Rendering.Rehearse(mainCamera, () =>
        {
            if (caller != visit || IsDestroyed) return;
            Quality.BeginRoughly();
            show();
        }, hidden: [Lights, scenarioLogic._CollectibleParent ? scenarioLogic._CollectibleParent.Object : null]);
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
        if (!Mode.HasOwnOpening) PlayOpening();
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

    /// <summary>Either way the mode answers with <see cref="OnCutsceneFinished"/>.</summary>
    private void PlayOpening()
    {
        if (string.IsNullOrEmpty(mCutSceneName)) OnCutsceneFinished();
        else if (HasOpening) InNextFrame(StartOpening);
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
        InNextFrame(RehearseOpening);
    }

    /// <summary>The film's men are new as well: it waits for them, or it would be over behind the cover of a slow machine.</summary>
    private void RehearseOpening()
    {
        var film = CutsceneManager.IsMovieAlive() ? CutsceneManager.mCurrentCutscene : null;
        Component[] moving = film ? [film, film.GetInChildren<AimedCamera>(), .. film.GetAllInChildren<Animated>()] : [];
        SwitchOn(false);
        Rehearse(() =>
        {
            SwitchOn(true);
            ShowStadium();
        });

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
