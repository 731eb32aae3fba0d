using System.Diagnostics.CodeAnalysis;

namespace Ostrelle.Engine;

/// <summary>
/// Everything that the engine can destroy: scene objects, components and assets.
/// A reference to a destroyed one reads as none: <c>==</c> and the conversion to bool say so.
/// <c>?.</c>, <c>??</c> and <c>is null</c> go round that test and are forbidden on these types.
/// </summary>
public abstract class EngineObject
{
    private bool destroyed;

    public virtual string Name { get; set; } = "";

    /// <summary>True once the destruction has taken effect; plain fields stay readable.</summary>
    public bool IsDestroyed => destroyed;

    internal void MarkDestroyed() => destroyed = true;

    public static implicit operator bool([NotNullWhen(true)] EngineObject? o) => o is { destroyed: false };

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (!(bool)a && !(bool)b);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);

    public override string ToString() => $"{Name} ({GetType().Name})";
}
