/*
 * Leads a visit from loading the screens to the return to the menu. InitializeFreeKick loads the
 * set once and hands over to BeginVisit, which subscribes the handlers, picks one of the two games
 * and begins its match. Closing settles the run, covers the screen and lets ShowMap tear the visit
 * down through EndVisit before it changes the state. A state change from elsewhere reaches
 * EndVisit directly.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>The way in, and the way back to the menu.</summary>
public sealed partial class FreeKickManager
{
    private const float CurtainTime = 0.2f;

    private static readonly string[] hiddenThings = ["GoalPost", "SideAds_04", "SideAds_06"];

    private readonly List<SceneObject> hidden = [];
    private SceneObject mBackground;
    private bool isLeaving;
    private bool awaitsStage;

    /// <summary>Begins a visit, or another game within one. The screen is covered until the stadium stands.</summary>
    public void InitializeFreeKick()
    {
        if (isLoading || isLeaving) return;
        FriendManager.pCanShowNotification = false;
        if (!isVisiting) UiLoadingCursor.Show(true, this);
        if (set)
        {
            BeginVisit();
            return;
        }
        isLoading = true;
        ResourceManager.Load<SceneObject>(SetPath, template =>
        {
            // EndVisit clears isLoading, so a state change while the set loads calls the visit
            // off.
            if (IsDestroyed || !isLoading) return;
            isLoading = false;
            if (template) Unpack(template);
            else DamagedData.Report(ResourceManager.GetBundleName(SetPath));
            if (set) BeginVisit();
            else UiLoadingCursor.Show(false, this);
        });
    }

    /// <summary>The close buttons of all screens.</summary>
    public void HandleOnCloseClicked()
    {
        if (isLeaving || !isVisiting) return;
        isLeaving = true;
        StopRoutine(nextStep);
        // The share depends on the state, so it is taken before EndVisit resets that to NONE.
        // After a miss at stage 2 it is 0.5, after a hit 1, and at stage 0 it is 0.
        run.End(SafeShare);
        GuiManager.CoverWayToMenu(true);
        StartRoutine(ShowMap());
    }

    /// <summary>
    /// Runs only while set is empty, so the buttons are followed once and later visits reuse the
    /// same panels.
    /// </summary>
    private void Unpack(SceneObject template)
    {
        set = template.Clone(Object).Get<FreeKickSet>();
        if (!GuiManager.HasInstance()) return;
        var screens = GuiManager.Instance._StatePanels.Object;
        _FreeKickPanel = set._FreeKickPanel.Clone(screens).Get<FreeKickPanel>();
        _MiniGamePanel = set._MiniGamePanel.Clone(screens).Get<FreeKickMiniGamePanel>();
        _GamePanel = set._GamePanel.Clone(screens).Get<MiniGamePanel>();
        FollowButtons();
    }

    private void BeginVisit()
    {
        Reset();
        TutorialManager.OnTutorialStarted.AddOnce(HandleOnTutorialStarted);
        TutorialManager.OnTutorialFinsihed.AddOnce(HandleOnTutorialFinsihed);
        TutorialManager.OnTutorialSkipped.AddOnce(HandleOnTutorialSkipped);
        PauseGroup.OnQuit.AddOnce(OnQuitClicked);
        // Must be set before the match begins: HandleOnStageLoaded ignores a stadium outside a
        // visit, and awaitsStage makes it open the game.
        isVisiting = awaitsStage = true;
        StageManager.shouldIntroduceStage = false;
        // pIsMiniGame is read here, so changing it during a visit counts only from the next
        // BeginVisit.
        game = pIsMiniGame
            ? new(HasDeck: true, HandleOnMiniGameClicked, OfferCards, HitCard, MiniGameUsed, JudgeCard)
            : new(HasDeck: false, HandleOnPlayFreeKickClicked, OfferFreeKick, HitPrize, FreeKickUsed, JudgeFreeKick);
        game.BeginMatch();
    }

    private static void SetWayOut(bool isOpen)
    {
        if (PauseGroup.Instance) PauseGroup.Instance._BackButton.Enabled = isOpen;
    }

    /// <summary>The cards hang where the goal stood.</summary>
    private void DressStage()
    {
        foreach (var name in hiddenThings)
            if (Scenes.Find(name) is { } thing)
            {
                thing.SetActive(false);
                hidden.Add(thing);
            }
        if (!mBackground) mBackground = set._Background.Clone();
        mBackground.SetActive(true);
    }

    /// <summary>
    /// May be called repeatedly: the list is emptied, and things destroyed with their stadium are
    /// skipped.
    /// </summary>
    private void UndressStage()
    {
        foreach (var thing in hidden)
            if (thing) thing.SetActive(true);
        hidden.Clear();
        if (mBackground) mBackground.SetActive(false);
    }

    private IEnumerator ShowMap()
    {
        yield return Wait.Seconds(GuiManager.HasInstance() ? GuiManager.Instance._TransitionDeay : 0);
        UndressStage();
        yield return Wait.Seconds(CurtainTime);
        // Comes before the state change, whose handler calls EndVisit again and then finds no
        // visit left to end.
        EndVisit();
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        OnDeinitializingFreeKick.Raise();
    }

    /// <summary>
    /// Doesn't settle the run. If another state cuts the visit short, what OnLateFrame last kept is
    /// left for CardRun.PayOut.
    /// </summary>
    private void EndVisit()
    {
        isLoading = false;
        UiLoadingCursor.Show(false, this);
        if (!isVisiting) return;
        // The flags fall first, so handlers that are called during the teardown below see no visit
        // and do nothing.
        isVisiting = isLeaving = awaitsStage = isShotWanted = isStageReady = false;
        StopRoutine(nextStep);
        StopRoutine(deck);
        TutorialManager.OnTutorialStarted.Remove(HandleOnTutorialStarted);
        TutorialManager.OnTutorialFinsihed.Remove(HandleOnTutorialFinsihed);
        TutorialManager.OnTutorialSkipped.Remove(HandleOnTutorialSkipped);
        PauseGroup.OnQuit.Remove(OnQuitClicked);
        pFreeKickState = FreeKickState.NONE;
        UndressStage();
        SetWayOut(true);
        foreach (var screen in new GuiPanel[] { _FreeKickPanel, _MiniGamePanel, _GamePanel, PauseGroup.Instance })
            if (screen && screen.isShown) screen.Hide(true);
        _MatchLogic.DeInitialize();
        _MatchLogic.DestroyStage(null);
        StageManager.ClearCustomMatchData();
        // What the menus tell is about the career.
        StageManager.CurrentMatchType = MatchData.Type.Career;
        // Undoes the hiding in HandleOnStageLoaded, in case the visit ends before a shot has
        // begun.
        ShowKicker(true);
    }
}
