using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// A scene's screens: what they hang on, and the panels that all of them share. <see cref="Open"/>
/// brings in all others.
/// </summary>
public sealed partial class GuiManager : Singleton<GuiManager>
{
    /// <summary>Full screens hang here.</summary>
    [Optional] public SceneObject _Root;

    /// <summary>What belongs to a state of the game hangs here.</summary>
    [Optional] public Transform _StatePanels;

    /// <summary>What lies over all screens hangs here.</summary>
    [Optional] public Transform _OverlayPanels;

    [Optional] public PopupPanel popupPanel;
    [Optional] public EffectsPanel _EffectsPanel;
    [Optional] public UiTransitionPanel _TransitionPanel;

    /// <summary>Seconds for which a change of state keeps the screen covered.</summary>
    public float _TransitionDeay = 0.1f;

    /// <summary>Something is being loaded: the back key waits.</summary>
    public static bool pProcessing =>
        UiLoadingCursor.IsActive() || (HasTransitionPanel && Instance._TransitionPanel.Object.Active);

    public PopupPanel Popup => popupPanel;

    private static bool HasTransitionPanel => HasInstance() && Instance._TransitionPanel;

    /// <summary>Starts tweens from their beginning.</summary>
    public static void PlayTweenArray(IReadOnlyList<Tween> tweens)
    {
        for (var i = 0; i < tweens.Count; i++)
        {
            tweens[i].ResetToBeginning();
            tweens[i].Enabled = true;
        }
    }

    /// <summary>Shows a copy of a label until its tween has ended.</summary>
    public static Label ShowFeedbackLabel(SceneObject parent, Label label, string text)
    {
        var copy = Utilities.AddChild(parent, label.Object).Get<Label>();
        copy.Text = text;
        copy.Object.SetActive(true);
        if (copy.Get<Tween>() is { } tween) tween.Finished.AddForNext(_ => copy.Object.Destroy());
        return copy;
    }

    /// <summary>Lets buttons and switches react again after some real seconds.</summary>
    public static IEnumerator UnblockClickAfterDelay(float delay)
    {
        yield return Wait.RealSeconds(delay);
        Button.AreBlocked = CheckBox.AreBlocked = false;
    }

    protected override void OnWake()
    {
        RegisterSingleton(this);
        Button.SoundWanted.AddOnce(PlayClick);
        Application.Unopened.Add(this, ShowAddress);
        foreach (var panel in Scenes.FindAll<GuiPanel>()) panel.Init();
        if (popupPanel) popupPanel.Init();
        InitCareerPanels();
    }

    private partial void InitCareerPanels();

    protected override void OnBegin() => ReachabilityVerifier.OnStatusChanged.Add(OnInternetStatusChanged);

    protected override void OnFrame()
    {
        if (popupPanel) popupPanel.CheckForPopup();
        DropGoneHolders();
    }

    private static void PlayClick(string sound) => AudioController.PlaySFX(sound, loop: false, "SFX", volume: 1, pitch: 1, delay: 0);

    /// <summary>Without a mail program or a browser the player can still use the address elsewhere.</summary>
    private void ShowAddress(string address)
    {
        if (!popupPanel) return;
        var plain = address.Split(':', '?') is ["mailto" or "sms", var receiver, ..] ? receiver : address;
        Application.Clipboard = plain;
        popupPanel.ShowPanel(
            new PopupData { showOk = true, title = Localization.Get("share_title"), message = string.Format(Localization.Get("address_copied"), plain) }, localize: false);
    }
}
