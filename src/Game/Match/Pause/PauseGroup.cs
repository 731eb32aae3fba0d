namespace Ostrelle.Game;

/// <summary>The pause of the side games and of matches against others: the way out, and the switches for the sound.</summary>
public sealed class PauseGroup : GuiSingleton<PauseGroup>
{
    public static readonly Signal OnQuit = new();
    public static readonly Signal OnResume = new();

    /// <summary>Unfolds below the button.</summary>
    public SceneObject _BackContent;

    /// <summary>On for silence.</summary>
    public CheckBox _MusicToggle;
    public CheckBox _SFXToggle;

    private bool mIsExitContentOn;
    private string question;

    /// <param name="warning">The key of what leaving would cost; none if nothing.</param>
    public static void ShowPause(string warning = null)
    {
        Instance.question = warning ?? "quit_confirmation";
        Instance.Show(true);
    }

    /// <summary>A screen covers the pitch: it has its own ways out, and the button would stay sharp above it.</summary>
    public void Cover(bool isCovered) => Object.SetActive(!isCovered);

    public void ToggleBackContent()
    {
        mIsExitContentOn = !mIsExitContentOn;
        _BackContent.SetActive(mIsExitContentOn);
        _BackButton.Object.SetActive(!mIsExitContentOn);
    }

    public void FoldUp()
    {
        if (mIsExitContentOn) ToggleBackContent();
    }

    public void OnExitClicked() => GuiManager.Instance.Popup.ShowPanel(new PopupData
    {
        title = "exit_tournament_title", message = question, okayText = "leave", cancelText = "keep_playing",
        showOk = true, showCancel = true, onOkayClicked = OnQuitMatch, onCancelClicked = OnResumeMatch,
    }, localize: true);

    public void OnQuitMatch() => OnQuit.Raise();

    public void OnResumeMatch() => OnResume.Raise();

    public void OnMusicClicked()
    {
        if (_MusicToggle.Value != AudioController.MusicMuted) AudioController.ToggleMusicMute();
    }

    public void OnSoundClicked()
    {
        if (_SFXToggle.Value != AudioController.SoundMuted) AudioController.ToggleSoundMute();
    }

    protected override void OnShown()
    {
        base.OnShown();
        (_MusicToggle.Value, _SFXToggle.Value) = (AudioController.MusicMuted, AudioController.SoundMuted);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        FoldUp();
        if (isShown && GuiManager.Instance.Popup.isShown) GuiManager.Instance.Popup.Hide(true);
    }

    /// <summary>A press beside the content folds it up, and so does the back key.</summary>
    protected override void OnFrame()
    {
        if (mIsExitContentOn && (WasBackPressed() || Input.WentDown && !IsOnContent(Input.Pointer))) ToggleBackContent();
        else base.OnFrame();
    }

    private static bool WasBackPressed()
    {
        if (!Input.WasPressed(Key.Escape) || pCurrentExclusiveUI || mLastExecutedFrameNumber == Clock.Frame) return false;
        mLastExecutedFrameNumber = Clock.Frame;
        return true;
    }

    private bool IsOnContent(Vector2 pixel)
    {
        var place = WidgetCamera.Current.Camera.ScreenToWorld(new Vector3(pixel, 0));
        var bounds = ((WidgetTransform)_BackContent.Transform).WorldBounds;
        return bounds.Contains(place with { Z = bounds.Center.Z });
    }
}
