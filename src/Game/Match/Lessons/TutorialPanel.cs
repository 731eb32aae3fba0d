namespace Ostrelle.Game;

/// <summary>
/// Shows the running lesson over whatever is on the screen: somebody who explains it, and a light around what is to be
/// pressed. All else is dark then and takes no touches, so a lesson can't be lost.
/// </summary>
public sealed partial class TutorialPanel : GuiPanel
{
    private const string Come = "Show";
    private const string Go = "Go";

    /// <summary>Speaker and text; the host's number says which of them speaks.</summary>
    [Clips(Come, Go)] public Anim3D _MiniInstructionsWindow;
    public SceneObject[] _HostImages = [];
    public Label _MiniInstructionsLabel;
    public SceneObject _MiniWindowTapToContinueObj;

    /// <summary>Takes the tap that goes on, all over the screen.</summary>
    public SceneObject _BkgColliderObject;

    /// <summary>Keeps touches from the screen below, but for what is to be pressed.</summary>
    public SceneObject inputBlocker;

    public GoalsTutorialInfo _GoalsTutorialInfo = new();
    public ShotFeedbackPanel _ShotfeedbackPanel;
    public FlickHint _TutorialAnim;
    public SceneObject _TutorialCompleteAnim;

    /// <summary>Flies up from what has been pressed.</summary>
    public Label feedbackLabel;

    /// <summary>The text goes with its lesson. The first shots keep it until they succeed.</summary>
    [Runtime] public bool _HideOnTutorialComplete = true;

    private Tutorial _tutorial;
    private UITextPrinter mTextPrinter;
    private float _tutorialStartTime;
    private bool isTyping;

    internal override bool StaysOverTakeover => true;

    /// <summary>A press beside the target is for the lesson, not for the game below it.</summary>
    private bool TakesTaps => _tutorial.target || _tutorial._Skippable || _tutorial.time < 0;

    private bool IsNeeded => _tutorial || _ShotfeedbackPanel.isShown || feedbackLabel.Object.Active;

    /// <summary>Called by the screen manager when a scene starts.</summary>
    public void InitTutorialPanel()
    {
        TutorialManager.OnTutorialStarted.AddOnce(HandleTutorialManagerOnTutorialStarted);
        TutorialManager.OnTutorialFinsihed.AddOnce(HandleTutorialMangerOnTutorialFinished);
        TutorialManager.OnTutorialSkipped.AddOnce(HandleOnTutorialSkipped);
        _MiniInstructionsWindow._OnAnimationDone.Add(OnWindowDone);
    }

    /// <summary>A tap anywhere but on what is to be pressed.</summary>
    public void HandleOnSkipTutorial() => GoOn();

    /// <summary>The back key is the lesson's before all others'.</summary>
    public override bool ProcessBackButton() =>
        _tutorial && currentState != State.AnimateOut && pCurrentExclusiveUI == this && Input.WasPressed(Key.Escape) && !GuiManager.pProcessing;

    /// <summary>
    /// It does what a press beside the target does. Where that does nothing the lesson waits for another time, and so does one
    /// whose end would put a powerup in play.
    /// </summary>
    public override void ExecuteBackButton()
    {
        mLastExecutedFrameNumber = Clock.Frame;
        if (TutorialManager.IsAboutPowerup || !TakesTaps || !GoOn()) TutorialManager.Leave();
    }

    /// <summary>Takes the words away that have outlived their lesson.</summary>
    public void SetInstructionsPanel(bool inActive)
    {
        if (!inActive && _MiniInstructionsWindow.Object.Active && !_MiniInstructionsWindow.IsPlaying(Go)) _MiniInstructionsWindow.Play(Go);
    }

    public void SetTutorialCompleteAnim(bool inStatus) => _TutorialCompleteAnim.SetActive(inStatus);

    public void ShowGoalsPanel() => _GoalsTutorialInfo._GoalsPanel.SetActive(true);

    public void HideGoalsPanel() => _GoalsTutorialInfo._GoalsPanel.SetActive(false);

    /// <summary>One of the three goals has been scored.</summary>
    public void SetGoalStatusFor(int idx) => _GoalsTutorialInfo._ActiveAnims[idx].Play("Collect");

    protected override void OnWake()
    {
        base.OnWake();
        mTextPrinter = _MiniInstructionsLabel.Get<UITextPrinter>();
        mTextPrinter._OnPrintingDone += HandleOnTextPrintingDone;
        HideGoalsPanel();
        HideTarget();
        _TutorialAnim.Object.SetActive(false);
        _MiniInstructionsWindow.Object.SetActive(false);
        SetTutorialCompleteAnim(false);
        feedbackLabel.Object.SetActive(false);
        Screen.ShapeChanged.Add(PlaceWords);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // Where the press led away from its screen, the word would hang in the dark, or over the next one.
        if (feedbackLabel.Object.Active && (GuiManager.IsDark || (praisedOn != Front && Clock.RealTime - praisedAt > Glance))) OnPraised();
        if (!_tutorial) return;
        if (IsPassedOver) TutorialManager.PassOver();
        else if (_tutorial.time > 0 && Clock.RealTime - _tutorialStartTime > _tutorial.time) TutorialManager.FinishTutorial(_tutorial.Name, sentEvent: true);
        else FollowTarget();
    }

    /// <summary>Whoever cleared the screen took the lesson along: unseen, it would keep all others away.</summary>
    protected override void OnAnimOutComplete()
    {
        base.OnAnimOutComplete();
        if (_tutorial) TutorialManager.Leave();
    }

    private void HandleTutorialManagerOnTutorialStarted(Tutorial tutorial)
    {
        if (!isShown) Show(true);
        (_tutorial, _tutorialStartTime) = (tutorial, Clock.RealTime);
        _BkgColliderObject.SetActive(tutorial.time < 0 || (tutorial._Skippable && !tutorial.target));
        ShowTarget();
        var text = LessonText.Of(tutorial);
        Say(text);
        // Who only sees a hand that shows how to flick may pause as always.
        if (tutorial.target || text.Length > 0) SetExclusive(this);
    }

    private void HandleTutorialMangerOnTutorialFinished(Tutorial tutorial)
    {
        if (_tutorial == tutorial && tutorial.target) PlayFeedbackAnimation();
        End(tutorial, keepsWords: tutorial.nextTutorial || !_HideOnTutorialComplete);
    }

    private void HandleOnTutorialSkipped(Tutorial tutorial) => End(tutorial, keepsWords: false);

    private void End(Tutorial tutorial, bool keepsWords)
    {
        if (_tutorial != tutorial) return;
        _tutorial = null;
        RemoveExclusive(this);
        HideTarget();
        _BkgColliderObject.SetActive(false);
        if (keepsWords) return;
        if (_MiniInstructionsWindow.Object.Active) SetInstructionsPanel(false);
        else if (!IsNeeded) Hide(true);
    }

    /// <summary>First to the end of the text, then to the end of the lesson, if a press can end it.</summary>
    private bool GoOn()
    {
        if (!_tutorial) return false;
        if (isTyping) mTextPrinter.Complete();
        else if (_tutorial._Skippable) TutorialManager.OnSkipTutorial();
        else if (_tutorial.time < 0) TutorialManager.FinishTutorial();
        else return false;
        return true;
    }

    private void Say(string text)
    {
        _MiniInstructionsWindow.Object.SetActive(text.Length > 0);
        if (text.Length == 0) return;
        var host = Preferences.GetInt(TutorialManager._HostGuideKey);
        for (var i = 0; i < _HostImages.Length; i++) _HostImages[i].SetActive(i == host);
        PlaceWords();
        _MiniInstructionsWindow.Play(Come);
        mTextPrinter.Print(text);
        isTyping = true;
        _MiniWindowTapToContinueObj.SetActive(false);
    }

    private void PlaceWords()
    {
        if (!_tutorial) return;
        // Windows of other shapes leave them less room.
        var room = new Vector3(Vector2.Max(HalfScreen - HalfWords, Vector2.Zero), 0);
        _MiniInstructionsWindow.Transform.LocalPosition = Vector3.Clamp(PlaceOfWords, -room, room);
    }

    private void HandleOnTextPrintingDone()
    {
        isTyping = false;
        if (!_tutorial || (_tutorial.time >= 0 && !_tutorial._Skippable)) return;
        _MiniWindowTapToContinueObj.Get<Label>().Text = Localization.Get(_tutorial._Skippable ? "later" : "tap_to_continue");
        _MiniWindowTapToContinueObj.SetActive(true);
    }

    private void OnWindowDone(Anim3D anim, string clip)
    {
        if (clip != Go || _tutorial) return;
        _MiniInstructionsWindow.Object.SetActive(false);
        if (!IsNeeded) Hide(true);
    }
}
