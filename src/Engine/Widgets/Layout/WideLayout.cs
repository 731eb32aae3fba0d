namespace Ostrelle.Engine;

/// <summary>
/// What is different about an object in a wide window. Templates write it as attributes, <c>wide-size</c> beside <c>size</c>.
/// </summary>
public sealed class WideLayout : Component
{
    [Authored] private readonly List<Value> values = [];

    /// <summary>A copy begins with the values that its original has at the time.</summary>
    [Authored] private bool isWide;
    private bool isAwake;

    internal void Set(Component target, MarkupMember member, object? wide)
    {
        values.RemoveAll(value => value.Target == target && value.Member == member);
        values.Add(new Value { Target = target, Member = member, Wide = wide });
    }

    /// <summary>Takes the values of the window's present shape.</summary>
    internal void Follow()
    {
        if (!isAwake || isWide == Screen.IsWide) return;
        isWide = Screen.IsWide;
        foreach (var value in values) value.Member.Set!(value.Target, isWide ? value.Wide : value.Upright);
        if (Object.Get<Arrangement>() is { IsOn: true } arrangement) arrangement.RepositionLater();
    }

    /// <summary>What code has changed on a copy before it woke counts for upright windows.</summary>
    protected override void OnWake()
    {
        isAwake = true;
        if (!isWide)
            foreach (var value in values) value.Upright = value.Member.Get(value.Target);
        Follow();
    }

    private sealed class Value
    {
        public Component Target = null!;
        public MarkupMember Member = null!;
        public object? Upright;
        public object? Wide;
    }
}
