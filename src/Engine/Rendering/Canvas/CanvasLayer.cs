namespace Ostrelle.Engine;

/// <summary>Canvases, and the 3D things between them, that are drawn as one picture and then show through it all alike.</summary>
internal sealed class CanvasLayer
{
    public float Alpha { get; set; } = 1;

    /// <summary>The layer that this one is a part of.</summary>
    public CanvasLayer? Outer { get; set; }

    /// <summary>The part of the view that it can cover, in fractions from the lower left corner.</summary>
    public Rect Area { get; set; }

    /// <summary>How much of what lies in a layer can be seen.</summary>
    public static float Share(CanvasLayer? layer) => layer is null ? 1 : layer.Alpha * Share(layer.Outer);

    public bool Holds(CanvasLayer? other)
    {
        for (; other is not null; other = other.Outer)
            if (ReferenceEquals(other, this)) return true;
        return false;
    }
}
