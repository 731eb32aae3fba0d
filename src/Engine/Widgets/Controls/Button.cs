namespace Ostrelle.Engine;

/// <summary>
/// Something to click. It tints its sprite while the pointer is over it or presses it, and reacts to the message
/// "OnClick" whoever sends it. Switched off it takes no touches.
/// </summary>
[Element("button", With = [typeof(SpriteWidget), typeof(WidgetCollider)])]
public class Button : Component
{
    [Authored] private Color? normal;
    [Authored] private Color? hover;
    [Authored] private Color? pressed;
    [Authored] private Color? disabled;

    private readonly ControlFeel feel;
    private AtlasSprite? restingSprite;
    private Color? shown;

    public Button() => feel = new ControlFeel(this);

    /// <summary>While set, no button anywhere reacts to a click.</summary>
    public static bool AreBlocked { get; set; }

    /// <summary>Raised with the name of a sound that a button or switch wants to be heard.</summary>
    public static readonly Signal<string> SoundWanted = new();

    /// <summary>The button whose click is being announced.</summary>
    public static Button? Current { get; private set; }

    /// <summary>The colour at rest; that of the widget if none is given.</summary>
    [Markup("normal")]
    public Color Normal
    {
        get => normal ?? Color.White;
        set => SetState(ref normal, value);
    }

    [Markup("hover")]
    public Color Hover
    {
        get => hover ?? Normal;
        set => SetState(ref hover, value);
    }

    [Markup("pressed")]
    public Color Pressed
    {
        get => pressed ?? Shade(Normal, 0.78f);
        set => SetState(ref pressed, value);
    }

    /// <summary>The button turns grey as well, unless this is its usual colour.</summary>
    [Markup("disabled")]
    public Color Disabled
    {
        get => disabled ?? Normal.WithAlpha(Normal.A * 0.6f);
        set => SetState(ref disabled, value);
    }

    /// <summary>How much smaller the button gets while it is down; 1 keeps its size.</summary>
    [Markup("squeeze")] public float Squeeze { get; set; } = 0.94f;

    /// <summary>How the button lights up under the pointer: the alpha is the strength, the colour is for what is white.</summary>
    [Markup("sheen")] public Color Sheen { get; set; } = ControlFeel.DefaultSheen;

    /// <summary>How many units larger the button gets while the pointer is over it.</summary>
    [Markup("rise")] public float Rise { get; set; } = ControlFeel.DefaultRise;

    /// <summary>Another picture while the button is down.</summary>
    [Markup("img-pressed")] public AtlasSprite? PressedSprite { get; set; }

    [Markup("sfx")] public string Sound { get; set; } = "";

    /// <summary>A press on it costs the player something: right after a popup has closed over it none counts.</summary>
    [Markup("costs")] public bool Costs { get; set; }

    /// <summary>Stands for a click on it, for players at a desk.</summary>
    [Markup("key")] public Key? Key { get; set; }

    /// <summary>The widget that shows the state; that of the same object if none is given.</summary>
    [Optional] public Widget? Target;

    [Markup("click")] public ListenerList Clicked = new();

    /// <summary>Raised when the button goes down, before it is known whether a click will come of it.</summary>
    [Markup("press")] public ListenerList PressBegan = new();

    protected override void OnWake()
    {
        if (!Target) Target = Get<Widget>();
        FollowSwitch();
    }

    protected override void OnSwitchedOn() => FollowSwitch();

    protected override void OnStaysOff() => FollowSwitch();

    protected override void OnSwitchedOff()
    {
        feel.End(Target);
        if (Object.Active) FollowSwitch();
    }

    private void OnClick()
    {
        if (!IsOn || AreBlocked) return;
        if (Sound.Length > 0) SoundWanted.Raise(Sound);
        var before = Current;
        Current = this;
        Clicked.Raise(Object);
        Current = before;
    }

    private void OnPress(bool down)
    {
        if (!IsOn) return;
        feel.Press(down, Squeeze);
        ShowState();
        if (down && !AreBlocked) PressBegan.Raise(Object);
    }

    private void OnHover(bool over)
    {
        if (!IsOn) return;
        feel.Hover(over, Target, Sheen, Rise);
        ShowState();
    }

    private void FollowSwitch()
    {
        Object.GetOrAdd<WidgetCollider>().Enabled = Enabled;
        ShowState();
    }

    private void SetState(ref Color? state, Color value)
    {
        state = value;
        if (IsOn) ShowState();
    }

    private void ShowState()
    {
        if (!Target) return;
        AdoptColor(Target.Color);
        shown = Target.Color = !Enabled ? Disabled : feel.IsPressed ? Pressed : feel.IsHovered ? Hover : Normal;
        Target.IsGrey = !Enabled && Disabled != Normal;
        if (!PressedSprite || Target is not SpriteWidget sprite) return;
        if (feel.IsPressed && sprite.Sprite != PressedSprite) (restingSprite, sprite.Sprite) = (sprite.Sprite, PressedSprite);
        else if (!feel.IsPressed && sprite.Sprite == PressedSprite) sprite.Sprite = restingSprite;
    }

    /// <summary>What others have done to the widget's colour since the last state counts as the colour at rest; a fade is only alpha.</summary>
    private void AdoptColor(Color now)
    {
        if (shown is not { } last) normal ??= now;
        else
        {
            if (now.WithAlpha(1) != last.WithAlpha(1)) normal = now.WithAlpha(Normal.A);
            if (now.A != last.A) normal = Normal.WithAlpha(now.A);
        }
    }

    private static Color Shade(Color color, float light) => new(color.R * light, color.G * light, color.B * light, color.A);
}
