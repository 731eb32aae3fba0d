namespace Ostrelle.Game;

/// <summary>Tells the player that there is a newer version of the game, and what is new in it.</summary>
public sealed class UiProductVersionController : GuiPanel
{
    public Label _ChangeLog;
    public Button _SkipBtn;
    public SceneObject _UpdateButton;
    private VersionUpdateInfo mVersionUpdateInfo;

    /// <summary>Raised when the player goes on with the old version.</summary>
    public readonly Signal OnSkipUpdate = new();

    public void UpdateVersionStatus(VersionUpdateInfo inInfo)
    {
        mVersionUpdateInfo = inInfo;
        Object.SetActive(true);
        _ChangeLog.Text = string.IsNullOrEmpty(inInfo.ChangeLog) ? string.Format(Localization.Get("update_available"), inInfo.Version) : inInfo.ChangeLog;
        _UpdateButton.SetActive(inInfo.HasStore);
        _SkipBtn.Enabled = !(inInfo.ForceUpdate && inInfo.HasStore);
    }

    public void OnUpdate() => mVersionUpdateInfo.OpenStore();

    /// <summary>The next popup comes only when this one is out of its way.</summary>
    public void OnSkip()
    {
        Hide(animate: true);
        OnSkipUpdate.Raise();
    }
}
