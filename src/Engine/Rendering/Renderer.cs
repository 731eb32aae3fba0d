namespace Ostrelle.Engine;

/// <summary>Something that a camera draws with a list of materials.</summary>
public abstract class Renderer : Component
{
    [Authored] private Material[] materials = [];
    private ModelWidget? home;
    private int seenHomes = -1;

    /// <summary>Read as a copy, set as a whole. An empty list draws nothing.</summary>
    public Material[] Materials
    {
        get => [.. materials];
        set => materials = [.. value];
    }

    /// <summary>The first material as it is, shared with others.</summary>
    public Material? SharedMaterial
    {
        get => materials.Length > 0 ? materials[0] : null;
        set => materials = value is null ? [] : [value, .. materials.Skip(1)];
    }

    /// <summary>The first material as this renderer's own: the first read makes a copy named "… (Instance)".</summary>
    public Material? Material
    {
        get => SharedMaterial is not { } shared ? null
            : shared.Owner == this ? shared
            : materials[0] = shared.CopyFor(this);
        set => SharedMaterial = value;
    }

    /// <summary>
    /// The place among the canvases and renderers that one camera sees, smaller ones first. Things of a higher order
    /// cover all lower ones, however far away they are; the world's own things keep 0. Below a <see cref="ModelWidget"/>
    /// it is the widget's.
    /// </summary>
    public int DrawOrder
    {
        get => Home is { } widget ? widget.Place : field;
        set;
    }

    /// <summary>The layer that cameras look at: that of the widget where it is shown, or its object's own.</summary>
    internal int ViewLayer => (Home is { } widget ? widget.Object : Object).Layer;

    /// <summary>As for <see cref="ModelWidget.Viewer"/>.</summary>
    internal Camera? Viewer => Home is { } widget ? widget.Viewer : null;

    /// <summary>As for <see cref="ModelWidget.Window"/>.</summary>
    internal Rect? Window => Home is { } widget ? widget.Window : null;

    public bool CastsShadows { get; set; } = true;

    public bool ReceivesShadows { get; set; } = true;

    /// <summary>Which of the scene's <see cref="Lightmaps"/> belongs to the renderer; below 0 none does.</summary>
    public int LightmapIndex { get; set; } = -1;

    /// <summary>Scale and offset of its place on that map.</summary>
    public Vector4 LightmapPlace { get; set; } = new(1, 1, 0, 0);

    public abstract Bounds Bounds { get; }

    /// <summary>In the world, in metres. The bounds may reach farther.</summary>
    internal virtual Vector3 MeshSize => Bounds.Size;

    internal Material[] MaterialList => materials;

    internal virtual Mesh? DrawnMesh => null;

    /// <summary>Whose size in the picture decides how many triangles this is worth.</summary>
    internal virtual Renderer Yardstick => this;

    /// <summary>The widget in which the renderer is shown; none in the world.</summary>
    private ModelWidget? Home
    {
        get
        {
            if (seenHomes == RenderWorld.Homes) return home;
            seenHomes = RenderWorld.Homes;
            return home = GetInParents<ModelWidget>();
        }
    }

    protected override void OnSwitchedOn() => RenderWorld.Renderers.Add(this);

    protected override void OnSwitchedOff() => RenderWorld.Renderers.Remove(this);
}
