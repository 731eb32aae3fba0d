namespace Ostrelle.Game;

/// <summary>Passes the click of a button on, and shows or hides what the button looks like.</summary>
public sealed class ButtonClickAnouncer : Component
{
    public readonly Signal OnPress = new();

    [Optional] public Button button;
    [Optional] public Label label;
    [Optional] public SpriteWidget bg;

    public void Enable() => SetEnabled(true);

    public void Disable() => SetEnabled(false);

    public void OnClick() => OnPress.Raise();

    protected override void OnWake()
    {
        if (!button) button = Get<Button>();
    }

    private void SetEnabled(bool on)
    {
        if (label) label.Enabled = on;
        if (bg) bg.Enabled = on;
    }
}
