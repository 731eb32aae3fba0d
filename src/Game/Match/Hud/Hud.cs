namespace Ostrelle.Game;

/// <summary>What lies over the pitch while the player is alone in a match, and the ways into the pause.</summary>
public sealed partial class Hud : GuiPanel
{
    public PowerUpPanel powerUpPanel;
    public LifeCountPanel lifeCountPanel;
    public ShotFeedbackPanel shotFeedBackPanel;
    public MulliganPanel mulliganPanel;
    public UiTargetObjective _TargetObjective;
    public MultiplierPanel _MultiplierPanel;

    /// <summary>With the area that takes its touches.</summary>
    public SceneObject _PauseBtn;

    [Optional] public PauseMenu _PauseMenu;

    /// <summary>Darkens the sky behind the numbers.</summary>
    public SceneObject _TopBase;

    private static Hud mInstance;

    private static bool IsFirstMatch => FTUEManager.HasInstance() && FTUEManager.Instance.isActive;

    private bool CanPause => _PauseMenu && !_PauseMenu.isShown && _ExclusiveCount == 0 && MatchLogic.Standing != RoundStanding.Won;

    /// <summary>The player has read what the round asks for.</summary>
    public static void OnObjectivePanelClosed()
    {
        if (!mInstance) return;
        mInstance.lifeCountPanel.Object.SetActive(true);
        mInstance.powerUpPanel.Show(true);
    }

    public void HandleOnStartKicks() => _PauseBtn.SetActive(true);

    /// <summary>The pause begins with the press, before there is a click.</summary>
    public override void ExecuteBackButton()
    {
        mLastExecutedFrameNumber = Clock.Frame;
        Pause();
    }

    protected override void OnBegin()
    {
        mInstance = this;
        EventListener.Of(_PauseBtn).Pressed.Add(HandleOnPress);
        if (GraskFSM.pInstance) GraskFSM.pInstance.OnStateChange.Add(HandleOnStateChange);
        UiObjectivePanel.OnObjectiveUIClosed.AddOnce(OnObjectivePanelClosed);
        OutOfKicksPanel.OnStartKicks.Add(HandleOnStartKicks);
        UiRoundFail.OnStartKicks.Add(HandleOnStartKicks);
        MatchLogic.OnClimaxActivated.Add(HandleOnClimaxActivated);
        Application.FocusChanged.Add(HandleOnFocus);
    }

    protected override void OnShown()
    {
        base.OnShown();
        var hasRounds = MatchMode.Current.HasRounds;
        var showsTargets = !IsFirstMatch && hasRounds;
        _PauseBtn.SetActive(hasRounds);
        lifeCountPanel.Object.SetActive(showsTargets);
        _TargetObjective.Object.SetActive(showsTargets);
        shotFeedBackPanel.Object.SetActive(true);
        mulliganPanel.Object.SetActive(MatchMode.Current.HasRetakes);
        _TopBase.SetActive(true);
        powerUpPanel.Object.SetActive(showsTargets);
        powerUpPanel.BoosterPanel.RepositionLater();
        _TargetObjective.ResetShields();
        if (UiTopBar.HasInstance()) UiTopBar.Instance.Hide(true);
        if (showsTargets) _MultiplierPanel.Show(true);
        else _MultiplierPanel.Hide(true);
        _Multiplier._ParentGO.Parent.SetActive(true);
        ResetMultiplierInfo();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        shotFeedBackPanel.Deinit();
    }

    private void HandleOnPress(SceneObject button, bool isDown)
    {
        if (isDown) Pause();
    }

    /// <summary>What a lesson still had to say would stand over the menu.</summary>
    private void Pause()
    {
        if (!CanPause) return;
        TutorialManager.Leave();
        _PauseMenu.Show(true);
    }

    /// <summary>Who looks elsewhere must not lose time. While a lesson wants something pressed, time stands still by itself.</summary>
    private void HandleOnFocus(bool isFocused)
    {
        if (!isFocused && !PlatformUtilities.IsEditor() && isShown && _PauseBtn.Active && _ExclusiveCount == 0 && !MatchLogic.pIsMatchingEndingNow && !TutorialManager.IsBlockingInput) Pause();
    }

    /// <summary>A level that has been won can't be paused any more.</summary>
    private void HandleOnStateChange() => _PauseBtn.SetActive(GraskFSM.pInstance.current?.name != States.PostMatch);

    private void HandleOnClimaxActivated(bool isActive)
    {
        _PauseBtn.SetActive(!isActive && MatchLogic.Standing != RoundStanding.Won);
        powerUpPanel.Object.SetActive(!isActive);
        if (isActive) _Multiplier._ParentGO.Parent.SetActive(false);
    }
}
