/*
 * Binds the shared tween machinery to concrete properties of an object: place, scale, angles,
 * alpha, colour, size and fill. While a tween runs, its base class passes the shaped factor to
 * Between along with From and To, and assigns the result to Value, whose setter changes the
 * object. Begin goes the other way and reads the present state into From before the tween is
 * enabled. Where the object lacks the part that a kind works on, the getters fall back to a fixed
 * or remembered value and the setters leave the object alone.
 */
namespace Ostrelle.Engine;

/// <summary>Moves the local position.</summary>
[Element("move", Joins = true)]
public sealed class MoveTween : ValueTween<MoveTween, Vector3>
{
    public override Vector3 Value
    {
        get => Transform.LocalPosition;
        set => Transform.LocalPosition = value;
    }

    protected override Vector3 Between(Vector3 from, Vector3 to, float factor) => Vector3.Lerp(from, to, factor);
}

[Element("scale", Joins = true)]
public sealed class ScaleTween : ValueTween<ScaleTween, Vector3>
{
    /// <summary>
    /// Without this both ends would be zero, and a tween given only one of them would shrink the
    /// object to nothing or grow it from there.
    /// </summary>
    public ScaleTween() => From = To = Vector3.One;

    public override Vector3 Value
    {
        get => Transform.LocalScale;
        set => Transform.LocalScale = value;
    }

    protected override Vector3 Between(Vector3 from, Vector3 to, float factor) => Vector3.Lerp(from, to, factor);
}

/// <summary>Turns by angles in degrees, so that full turns count.</summary>
[Element("turn", Joins = true)]
public sealed class TurnTween : ValueTween<TurnTween, Vector3>
{
    public override Vector3 Value
    {
        get => Transform.LocalEuler;
        set => Transform.LocalEuler = value;
    }

    /// <summary>
    /// Blends the three angles as plain numbers: from 0 to 720, a factor of 0.5 gives 360, whereas
    /// a blend of rotations would see no way to go.
    /// </summary>
    protected override Vector3 Between(Vector3 from, Vector3 to, float factor) => Vector3.Lerp(from, to, factor);
}

/// <summary>Changes the alpha of the object's panel, and with it of all below, or else of its widget.</summary>
[Element("fade", Joins = true)]
public sealed class FadeTween : ValueTween<FadeTween, float>
{
    /// <summary>
    /// With both ends at full alpha, setting only From to 0 makes a fade-in.
    /// </summary>
    public FadeTween() => From = To = 1;

    public override float Value
    {
        // Must look for the panel first, just as the setter does, or a tween begun from the
        // present would start at the alpha of one and change the other.
        get => Get<Panel>() is { } panel ? panel.Alpha : Get<Widget>() is { } widget ? widget.Alpha : 1;
        set
        {
            if (Get<Panel>() is { } panel) panel.Alpha = value;
            else if (Get<Widget>() is { } widget) widget.Alpha = value;
        }
    }

    protected override float Between(float from, float to, float factor) => Maths.Lerp(from, to, factor);
}

[Element("tint", Joins = true)]
public sealed class TintTween : ValueTween<TintTween, Color>
{
    /// <summary>
    /// Kept here because an object without a widget has no colour to read back.
    /// </summary>
    private Color reached = Color.White;

    public TintTween() => From = To = Color.White;

    /// <summary>The colour that the tween has reached, also for things that are no widgets.</summary>
    public override Color Value
    {
        get => reached;
        set
        {
            reached = value;
            if (Get<Widget>() is { } widget) widget.Color = value;
        }
    }

    /// <summary>
    /// Asks the widget rather than Value, since its colour may have been set by other code after
    /// this tween last wrote it. Without a widget it starts from white, not from the colour reached
    /// before.
    /// </summary>
    protected override void StartFromPresent() => From = Get<Widget>() is { } widget ? widget.Color : Color.White;

    protected override Color Between(Color from, Color to, float factor) => Color.Lerp(from, to, factor);
}

/// <summary>Changes width and height.</summary>
[Element("resize", Joins = true)]
public sealed class ResizeTween : ValueTween<ResizeTween, Vector2>
{
    public override Vector2 Value
    {
        get => Transform is WidgetTransform area ? area.Size : Vector2.Zero;
        set
        {
            if (Transform is WidgetTransform area) area.Size = value;
        }
    }

    protected override Vector2 Between(Vector2 from, Vector2 to, float factor) => Vector2.Lerp(from, to, factor);
}

/// <summary>Changes the fill amount of a sprite or the value of a progress bar.</summary>
[Element("fill", Joins = true)]
public sealed class FillTween : ValueTween<FillTween, float>
{
    /// <summary>
    /// From stays at 0, so an unconfigured tween fills from empty to full.
    /// </summary>
    public FillTween() => To = 1;

    public override float Value
    {
        // A progress bar goes before a sprite on the same object, in reading and in writing alike.
        get => Get<ProgressBar>() is { } bar ? bar.Value : Get<SpriteWidget>() is { } sprite ? sprite.FillAmount : 0;
        set
        {
            if (Get<ProgressBar>() is { } bar) bar.Value = value;
            else if (Get<SpriteWidget>() is { } sprite) sprite.FillAmount = value;
        }
    }

    protected override float Between(float from, float to, float factor) => Maths.Lerp(from, to, factor);
}
