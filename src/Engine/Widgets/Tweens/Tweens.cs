namespace Ostrelle.Engine;

/// <summary>Moves the local position.</summary>
[Element("move", Joins = true)]
public sealed class MoveTween : Tween
{
    [Markup("from")] public Vector3 From { get; set; }

    [Markup("to")] public Vector3 To { get; set; }

    public static MoveTween Begin(SceneObject target, float duration, Vector3 to)
    {
        var tween = Begin<MoveTween>(target, duration);
        tween.To = to;
        return tween;
    }

    protected override void Apply(float factor, bool isFinished) => Transform.LocalPosition = Vector3.Lerp(From, To, factor);

    protected override void StartFromPresent() => From = Transform.LocalPosition;
}

[Element("scale", Joins = true)]
public sealed class ScaleTween : Tween
{
    [Markup("from")] public Vector3 From { get; set; } = Vector3.One;

    [Markup("to")] public Vector3 To { get; set; } = Vector3.One;

    public static ScaleTween Begin(SceneObject target, float duration, Vector3 to)
    {
        var tween = Begin<ScaleTween>(target, duration);
        tween.To = to;
        return tween;
    }

    protected override void Apply(float factor, bool isFinished) => Transform.LocalScale = Vector3.Lerp(From, To, factor);

    protected override void StartFromPresent() => From = Transform.LocalScale;
}

/// <summary>Turns by angles in degrees, so that full turns count.</summary>
[Element("turn", Joins = true)]
public sealed class TurnTween : Tween
{
    [Markup("from")] public Vector3 From { get; set; }

    [Markup("to")] public Vector3 To { get; set; }

    public static TurnTween Begin(SceneObject target, float duration, Vector3 to)
    {
        var tween = Begin<TurnTween>(target, duration);
        tween.To = to;
        return tween;
    }

    protected override void Apply(float factor, bool isFinished) => Transform.LocalEuler = Vector3.Lerp(From, To, factor);

    protected override void StartFromPresent() => From = Transform.LocalEuler;
}

/// <summary>Changes the alpha of the object's panel, and with it of all below, or else of its widget.</summary>
[Element("fade", Joins = true)]
public sealed class FadeTween : Tween
{
    [Markup("from")] public float From { get; set; } = 1;

    [Markup("to")] public float To { get; set; } = 1;

    public float Value
    {
        get => Get<Panel>() is { } panel ? panel.Alpha : Get<Widget>() is { } widget ? widget.Alpha : 1;
        set
        {
            if (Get<Panel>() is { } panel) panel.Alpha = value;
            else if (Get<Widget>() is { } widget) widget.Alpha = value;
        }
    }

    public static FadeTween Begin(SceneObject target, float duration, float to)
    {
        var tween = Begin<FadeTween>(target, duration);
        tween.To = to;
        return tween;
    }

    protected override void Apply(float factor, bool isFinished) => Value = Maths.Lerp(From, To, factor);

    protected override void StartFromPresent() => From = Value;
}

[Element("tint", Joins = true)]
public sealed class TintTween : Tween
{
    [Markup("from")] public Color From { get; set; } = Color.White;

    [Markup("to")] public Color To { get; set; } = Color.White;

    public static TintTween Begin(SceneObject target, float duration, Color to)
    {
        var tween = Begin<TintTween>(target, duration);
        tween.To = to;
        return tween;
    }

    /// <summary>The present colour, for things that are no widgets.</summary>
    [Runtime] public Color Value { get; private set; } = Color.White;

    protected override void Apply(float factor, bool isFinished)
    {
        Value = Color.Lerp(From, To, factor);
        if (Get<Widget>() is { } widget) widget.Color = Value;
    }

    protected override void StartFromPresent() => From = Get<Widget>() is { } widget ? widget.Color : Color.White;
}

/// <summary>Changes width and height.</summary>
[Element("resize", Joins = true)]
public sealed class ResizeTween : Tween
{
    [Markup("from")] public Vector2 From { get; set; }

    [Markup("to")] public Vector2 To { get; set; }

    public static ResizeTween Begin(SceneObject target, float duration, Vector2 to)
    {
        var tween = Begin<ResizeTween>(target, duration);
        tween.To = to;
        return tween;
    }

    protected override void Apply(float factor, bool isFinished)
    {
        if (Transform is WidgetTransform area) area.Size = Vector2.Lerp(From, To, factor);
    }

    protected override void StartFromPresent() => From = Transform is WidgetTransform area ? area.Size : Vector2.Zero;
}

/// <summary>Changes the fill amount of a sprite or the value of a progress bar.</summary>
[Element("fill", Joins = true)]
public sealed class FillTween : Tween
{
    [Markup("from")] public float From { get; set; }

    [Markup("to")] public float To { get; set; } = 1;

    public float Value
    {
        get => Get<ProgressBar>() is { } bar ? bar.Value : Get<SpriteWidget>() is { } sprite ? sprite.FillAmount : 0;
        set
        {
            if (Get<ProgressBar>() is { } bar) bar.Value = value;
            else if (Get<SpriteWidget>() is { } sprite) sprite.FillAmount = value;
        }
    }

    public static FillTween Begin(SceneObject target, float duration, float to)
    {
        var tween = Begin<FillTween>(target, duration);
        tween.To = to;
        return tween;
    }

    protected override void Apply(float factor, bool isFinished) => Value = Maths.Lerp(From, To, factor);

    protected override void StartFromPresent() => From = Value;
}
