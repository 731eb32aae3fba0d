namespace Ostrelle.Engine;

/// <summary>Something that a camera draws with a list of materials.</summary>
public abstract class Renderer : Component
{
    [Authored] private Material[] materials = [];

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

    public bool CastsShadows { get; set; } = true;

    public bool ReceivesShadows { get; set; } = true;

    /// <summary>In the view of any camera in the last frame.</summary>
    public bool IsVisible { get; internal set; }

    public abstract Bounds Bounds { get; }

    internal Material[] MaterialList => materials;
}

public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    public override Bounds Bounds => throw new NotImplementedException();
}

/// <summary>A mesh that follows bones and mixes blend shapes.</summary>
public sealed class SkinnedRenderer : Renderer
{
    [Authored] private float[] shapeWeights = [];

    public Mesh? Mesh { get; set; }

    /// <summary>In the order of the mesh's bone names.</summary>
    public Transform[] Bones { get; set; } = [];

    public bool UpdatesOffScreen { get; set; }

    /// <summary>The weight of a blend shape, 0 to 100.</summary>
    public float GetShape(int index) => index < shapeWeights.Length ? shapeWeights[index] : 0;

    public void SetShape(int index, float weight)
    {
        if (index >= shapeWeights.Length) Array.Resize(ref shapeWeights, index + 1);
        shapeWeights[index] = weight;
    }

    public override Bounds Bounds => throw new NotImplementedException();
}
