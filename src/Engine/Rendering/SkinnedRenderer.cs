namespace Ostrelle.Engine;

/// <summary>A mesh that follows bones and mixes blend shapes.</summary>
public sealed class SkinnedRenderer : Renderer
{
    /// <summary>How far skin reaches beyond its bones, in metres.</summary>
    private const float SkinReach = 0.3f;

    /// <summary>Where a joint bends, skin and cloth need more triangles than a stiff thing of their size.</summary>
    private const float Bend = 1.3f;

    [Authored] private float[] shapeWeights = [];

    /// <summary>Where the bones stand in the buffer of poses, and for which pass.</summary>
    internal int Record, RecordPass;

    public Mesh? Mesh
    {
        get;
        set
        {
            field = value;
            // The weights have their places from the start, or a first blink would make them in the middle of play.
            if (value?.Shapes.Length > shapeWeights.Length) Array.Resize(ref shapeWeights, value.Shapes.Length);
        }
    }

    /// <summary>In the order of the mesh's bone names.</summary>
    public Transform[] Bones { get; set; } = [];

    /// <summary>What this lies on, as hair on a head: it gets as many triangles, or the one would show through the other.</summary>
    public SkinnedRenderer? Below { get; set; }

    /// <summary>The weight of a blend shape, 0 to 100.</summary>
    public float GetShape(int index) => index < shapeWeights.Length ? shapeWeights[index] : 0;

    public void SetShape(int index, float weight)
    {
        if (index >= shapeWeights.Length) Array.Resize(ref shapeWeights, index + 1);
        shapeWeights[index] = weight;
    }

    internal override Mesh? DrawnMesh => Mesh;

    internal override Renderer Yardstick => Below && Below.Mesh ? Below : this;

    /// <summary>A shoe is no taller for the rest of the man.</summary>
    internal override Vector3 MeshSize => Mesh && Bones.Length > 0 ? Mesh.Bounds.Size * (Bend * Bones[0].Scale.Y) : Vector3.Zero;

    public override Bounds Bounds
    {
        get
        {
            if (Bones.Length == 0) return new Bounds(Transform.Position, Vector3.Zero);
            var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            foreach (var bone in Bones)
            {
                var position = bone.Position;
                (min, max) = (Vector3.Min(min, position), Vector3.Max(max, position));
            }
            var reach = new Vector3(SkinReach * Bones[0].Scale.Y);
            return Bounds.FromMinMax(min - reach, max + reach);
        }
    }
}
