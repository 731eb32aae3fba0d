namespace Ostrelle.Engine;

/// <summary>
/// Keeps touches from all widgets below it but one. That one gets them even where others have come over it, and no list may
/// carry it away meanwhile. It sits beside a collider.
/// </summary>
public sealed class Shade : Component
{
    private static readonly List<Shade> shades = [];

    /// <summary>What can still be pressed, or none.</summary>
    public BoxCollider? Opening { get; set; }

    /// <summary>Whether an object is what a shade leaves open.</summary>
    internal static bool Frames(SceneObject o)
    {
        foreach (var shade in shades)
            if (shade.Opening is { IsOn: true } opening && opening.Object == o) return true;
        return false;
    }

    protected override void OnSwitchedOn() => shades.Add(this);

    protected override void OnSwitchedOff() => shades.Remove(this);
}
