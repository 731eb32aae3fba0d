namespace Ostrelle.Game;

/// <summary>One language to choose.</summary>
public sealed class LanguageButton : Component
{
    [Runtime] public LanguageSelectPanel languagePanel;
    public CheckBox _Toggle;
    public Label label;

    /// <summary>Shown while the language is chosen; the switch sees to it.</summary>
    public SpriteWidget _Tick;

    public void OnClick() => languagePanel.LanguageChanged(this);

    public void SetSelected(bool state) => _Toggle.Value = state;
}
