namespace Ostrelle.Engine;

/// <summary>
/// A switch with a tick. Those that share a group above 0 go off when another one goes on, and one that is on can't be
/// clicked off.
/// </summary>
[Element("check", With = [typeof(SpriteWidget), typeof(WidgetCollider)])]
public class CheckBox : Component
{
    private static readonly List<CheckBox> grouped = [];

    /// <summary>How small the tick is when it begins to spring up.</summary>
    private const float FirstTickSize = 0.6f;

    [Authored] private bool value;

    private readonly ControlFeel feel;

    public CheckBox() => feel = new ControlFeel(this);

    /// <summary>While set, no switch anywhere reacts to a click.</summary>
    public static bool AreBlocked { get; set; }

    /// <summary>The switch whose change is being announced.</summary>
    public static CheckBox? Current { get; private set; }

    [Markup("group")] public int Group { get; set; }

    /// <summary>How much smaller the switch gets while it is down; 1 keeps its size.</summary>
    [Markup("squeeze")] public float Squeeze { get; set; } = 0.96f;

    /// <summary>How the switch lights up under the pointer: the alpha is the strength, the colour is for what is white.</summary>
    [Markup("sheen")] public Color Sheen { get; set; } = ControlFeel.DefaultSheen;

    /// <summary>How many units larger the switch gets while the pointer is over it.</summary>
    [Markup("rise")] public float Rise { get; set; } = ControlFeel.DefaultRise;

    [Markup("sfx")] public string Sound { get; set; } = "";

    /// <summary>What shows, with all below it, only while the switch is on; the widget named "Tick" below the switch if none is given.</summary>
    [Optional] public Widget? Tick;

    /// <summary>Raised when the player clicks, after the value has changed.</summary>
    [Markup("click")] public ListenerList Clicked = new();

    /// <summary>Raised with the new value at every change, by whomever.</summary>
    [Markup("change")] public ListenerList Changed = new();

    /// <summary>The tick's picture; makes the tick if there is none.</summary>
    [Markup("tick")]
    public AtlasSprite? TickSprite
    {
        get => Tick is SpriteWidget sprite ? sprite.Sprite : null;
        set
        {
            if (!Tick) Tick = new SceneObject("Tick", Object, widget: true).Add<SpriteWidget>();
            if (Tick is SpriteWidget sprite) sprite.Sprite = value;
        }
    }

    [Markup("on")]
    public bool Value
    {
        get => value;
        set
        {
            if (this.value == value) return;
            SetSilently(value);
            var before = Current;
            Current = this;
            Changed.Raise(value);
            Current = before;
        }
    }

    /// <summary>Sets the value without telling anybody but the others of the group.</summary>
    public void SetSilently(bool on)
    {
        value = on;
        ShowTick();
        if (!on || Group <= 0) return;
        foreach (var other in grouped.ToArray())
            if (other != this && other.Group == Group) other.Value = false;
    }

    protected override void OnWake()
    {
        Object.GetOrAdd<WidgetCollider>().Enabled = Enabled;
        if (!Tick && Object.FindDeep("Tick") is { } tick) Tick = tick.Get<Widget>();
        ShowTick();
    }

    protected override void OnSwitchedOn()
    {
        grouped.Add(this);
        Object.GetOrAdd<WidgetCollider>().Enabled = true;
    }

    protected override void OnStaysOff() => Object.GetOrAdd<WidgetCollider>().Enabled = false;

    protected override void OnSwitchedOff()
    {
        grouped.Remove(this);
        feel.End(Get<Widget>());
        if (Object.Active) Object.GetOrAdd<WidgetCollider>().Enabled = false;
    }

    private void OnClick()
    {
        if (!IsOn || AreBlocked) return;
        if (Sound.Length > 0) Button.SoundWanted.Raise(Sound);
        if (Group <= 0 || !value)
        {
            Value = !value;
            if (value) LetTickSpring();
        }
        Clicked.Raise(Object);
    }

    private void OnPress(bool down)
    {
        if (IsOn) feel.Press(down, Squeeze);
    }

    private void OnHover(bool over)
    {
        if (IsOn) feel.Hover(over, Get<Widget>(), Sheen, Rise);
    }

    private void LetTickSpring()
    {
        if (!Tick || Tick.Transform is not WidgetTransform area) return;
        area.ShownZoom = FirstTickSize;
        StartRoutine(ControlFeel.SpringBack(area));
    }

    private void ShowTick()
    {
        if (Tick) Tick.Object.SetActive(value);
    }
}
