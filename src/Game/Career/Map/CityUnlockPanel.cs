/*
 * Opens the panel for a city, shows the city's name with the gate effects, and runs the caller's
 * action when the showing ends. Announce stores the translated name and hooks up the action, and
 * OnShown puts the name into the title and starts the timing. OnClose, called early or by OnFrame,
 * raises the signal and hides the panel.
 */
namespace Ostrelle.Game;

/// <summary>Says for a moment that a city has opened. A click ends it earlier.</summary>
public sealed class CityUnlockPanel : GuiPanel
{
    private const string Template = "unlockgate.gpak/Panel - CityUnlocked";

    /// <summary>The player has seen it.</summary>
    public readonly Signal OnCityUnlocked = new();

    public ZVWidget _TitleWidget;
    public ZVWidget _DescriptionWidget;

    /// <summary>Seconds that it stays.</summary>
    public float _LifeTime = 2;

    private string city = "";
    /// <summary>
    /// The clock time of the showing, not a duration: shown at 10 with _LifeTime 2, the panel
    /// closes in the first frame at 12 or later.
    /// </summary>
    private float mLifeTime;
    private bool mIsShown;

    /// <param name="onOver">Called also if there was nothing to see.</param>
    public static void Announce(Stage city, Action onOver) => GuiManager.Open<CityUnlockPanel>(
        Template,
        panel =>
        {
            panel.city = Localization.Get(StageManager.Instance.Database.GetDisaplayName(city));
            panel.OnCityUnlocked.AddForNext(onOver);
        },
        GuiManager.Instance._StatePanels.Object,
        onFailed: onOver);

    public void OnClose()
    {
        if (!mIsShown) return;
        // Lowered before the signal is raised, so a second call, even from a listener, returns
        // above.
        mIsShown = false;
        OnCityUnlocked.Raise();
        Hide(true);
    }

    protected override void OnShown()
    {
        base.OnShown();
        _TitleWidget.SetText(string.Format(Localization.Get("unlockCityTitle"), city));
        _DescriptionWidget.SetText(Localization.Get("unlockCityText").Replace(';', ','));
        (mLifeTime, mIsShown) = (Clock.Time, true);
        if (GuiManager.Instance._EffectsPanel) GuiManager.Instance._EffectsPanel.ShowUnlockGateEffects();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (GuiManager.Instance._EffectsPanel) GuiManager.Instance._EffectsPanel.Hide(true);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (mIsShown && Clock.Time >= mLifeTime + _LifeTime) OnClose();
    }
}
