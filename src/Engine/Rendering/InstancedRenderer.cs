namespace Ostrelle.Engine;

/// <summary>
/// One mesh many times over, drawn in one call: the crowd, seats, tufts of grass. The copies stand relative to the
/// object and are sent to the graphics card once.
/// </summary>
public sealed class InstancedRenderer : Renderer
{
    [Authored] private Instance[] instances = [];

    private Bounds bounds;
    private (int, int) boundsOf = (-1, -1);

    public Mesh? Mesh { get; set; }

    public Instance[] Instances
    {
        get => instances;
        set
        {
            instances = value;
            Version++;
        }
    }

    internal int Version { get; private set; }

    /// <summary>What the drawing code keeps for the copies.</summary>
    internal object? Gpu { get; set; }

    internal override Mesh? DrawnMesh => instances.Length > 0 ? Mesh : null;

    public override Bounds Bounds
    {
        get
        {
            if (boundsOf == (Version, Transform.Version) || !Mesh || instances.Length == 0) return bounds;
            boundsOf = (Version, Transform.Version);
            var all = Mesh.Bounds.Moved(instances[0].Pose);
            foreach (var instance in instances) all = all.Including(Mesh.Bounds.Moved(instance.Pose));
            return bounds = all.Moved(Transform.WorldMatrix);
        }
    }
}

/// <param name="Traits">Three numbers for the shader, which reads them as <c>vExtra.xyz</c>: a colour's number, a phase …</param>
public readonly record struct Instance(Matrix4x4 Pose, Vector3 Traits = default);
