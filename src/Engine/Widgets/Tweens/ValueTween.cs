namespace Ostrelle.Engine;

/// <summary>Leads one property from a value to another. A kind says where the value lies and what stands between two.</summary>
public abstract class ValueTween<TSelf, T> : Tween where TSelf : ValueTween<TSelf, T>, new() where T : struct
{
    [Markup("from")] public T From { get; set; }

    [Markup("to")] public T To { get; set; }

    /// <summary>The property itself.</summary>
    [Runtime] public abstract T Value { get; set; }

    /// <summary>Leads the property of an object from where it stands to a new value.</summary>
    public static TSelf Begin(SceneObject target, float duration, T to)
    {
        var tween = Begin<TSelf>(target, duration);
        tween.To = to;
        return tween;
    }

    protected abstract T Between(T from, T to, float factor);

    protected override void Apply(float factor, bool isFinished) => Value = Between(From, To, factor);

    protected override void StartFromPresent() => From = Value;
}
