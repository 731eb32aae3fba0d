namespace Ostrelle.Engine;

/// <summary>A clip with the objects of one figure that it poses.</summary>
internal sealed class BoundClip
{
    private readonly Transform?[] bones;
    private readonly (SkinnedRenderer? Renderer, int Shape)[] shapes;

    public BoundClip(Clip clip, Limbs limbs)
    {
        Clip = clip;
        bones = [.. clip.Bones.Select(b => limbs.FindMoved(b.Target))];
        shapes = [.. clip.Shapes.Select(s => FindShape(s, limbs))];
    }

    public Clip Clip { get; }

    /// <summary>Poses the figure; a share below 1 mixes with the pose that it has.</summary>
    public void Apply(float phase, float share)
    {
        for (var i = 0; i < bones.Length; i++)
            if (bones[i] is { IsDestroyed: false } bone) Clip.Bones[i].Apply(bone, phase, share);
        for (var i = 0; i < shapes.Length; i++)
            if (shapes[i] is ({ IsDestroyed: false } renderer, var shape)) Clip.Shapes[i].Apply(renderer, shape, phase, share);
    }

    private static (SkinnedRenderer?, int) FindShape(ShapeTrack track, Limbs limbs)
    {
        var renderer = limbs.Find(track.Target)?.Get<SkinnedRenderer>();
        var shape = renderer && renderer.Mesh ? Array.FindIndex(renderer.Mesh.Shapes, s => s.Name == track.Shape) : -1;
        return shape < 0 ? (null, -1) : (renderer, shape);
    }
}
