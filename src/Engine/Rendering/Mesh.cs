namespace Ostrelle.Engine;

/// <summary>
/// Triangles in a left-handed world, wound clockwise as seen from the front. Lists that a mesh does not use stay empty.
/// </summary>
public sealed class Mesh : Asset
{
    private static int made;

    private int[] triangleCounts = [];

    /// <summary>Groups draws of the same mesh.</summary>
    internal int Id { get; } = Interlocked.Increment(ref made);

    public Vector3[] Vertices
    {
        get;
        set
        {
            field = value;
            RecalculateBounds();
        }
    } = [];

    public Vector3[] Normals { get; set; } = [];

    /// <summary>From 0 to 1 from the texture's lower left corner.</summary>
    public Vector2[] Uvs { get; set; } = [];

    public Color[] Colors { get; set; } = [];

    /// <summary>One list of vertex numbers for each material.</summary>
    public int[][] Triangles { get; set; } = [];

    /// <summary>Fewer triangles over the same vertices for when the mesh is small in the picture, from finer to coarser.</summary>
    public int[][][] Coarser
    {
        get;
        set
        {
            field = value;
            triangleCounts = [.. value.Select(level => level.Sum(part => part.Length / 3))];
        }
    } = [];

    /// <summary>Up to four bones a vertex, with weights that add up to 1.</summary>
    public BoneWeights[] Weights { get; set; } = [];

    public string[] BoneNames { get; set; } = [];

    /// <summary>For each bone, the matrix from the mesh to the bone in the pose in which it was modelled.</summary>
    public Matrix4x4[] BindPoses { get; set; } = [];

    public BlendShape[] Shapes { get; set; } = [];

    /// <summary>A face falls apart before other meshes: a mouth of the fewest triangles looks like a moustache.</summary>
    public bool HasFace { get; set; }

    public Bounds Bounds { get; private set; }

    /// <summary>What the drawing code keeps for this mesh.</summary>
    internal object? Gpu { get; set; }

    internal int Version { get; private set; }

    /// <summary>Counts the calls of <see cref="MoveVertices"/>.</summary>
    internal int Moves { get; private set; }

    /// <summary>Call after writing new places into <see cref="Vertices"/>; cheap enough for every frame.</summary>
    public void MoveVertices()
    {
        RecalculateBounds();
        Moves++;
    }

    /// <summary>Call after changing the arrays of a mesh that has been drawn.</summary>
    public void Update()
    {
        RecalculateBounds();
        Version++;
    }

    public override long SizeInBytes => Vertices.Length * 32L + Weights.Length * 8L + Triangles.Sum(t => t.Length * 4L);

    /// <summary>The coarsest triangles, 0 for the full ones, that still look smooth on so many pixels.</summary>
    internal int LevelFor(float pixels, bool isShadow = false)
    {
        const float pixelsPerTriangle = 12;
        var level = Math.Max(0, Coarser.Length - (HasFace && !isShadow ? 1 : 0));
        while (level > 0 && triangleCounts[level - 1] * pixelsPerTriangle < pixels) level--;
        return level;
    }

    /// <summary>One mesh from the first parts of several, each put in its place.</summary>
    public static Mesh Merge(params ReadOnlySpan<(Mesh Mesh, Matrix4x4 Pose)> pieces)
    {
        var (vertices, normals, uvs, colors, triangles) = (new List<Vector3>(), new List<Vector3>(), new List<Vector2>(), new List<Color>(), new List<int>());
        foreach (var (mesh, pose) in pieces)
        {
            if (mesh.Triangles.Length == 0) continue;
            var first = vertices.Count;
            Matrix4x4.Invert(pose, out var back);
            var turn = Matrix4x4.Transpose(back);
            for (var i = 0; i < mesh.Vertices.Length; i++)
            {
                vertices.Add(Vector3.Transform(mesh.Vertices[i], pose));
                normals.Add(i < mesh.Normals.Length ? Maths.Direction(Vector3.TransformNormal(mesh.Normals[i], turn)) : Vector3.UnitY);
                uvs.Add(i < mesh.Uvs.Length ? mesh.Uvs[i] : default);
                colors.Add(i < mesh.Colors.Length ? mesh.Colors[i] : Color.White);
            }
            var corners = mesh.Triangles[0];
            // A mirroring pose turns the triangles inside out.
            var (second, third) = pose.GetDeterminant() < 0 ? (2, 1) : (1, 2);
            for (var i = 0; i < corners.Length; i += 3)
                triangles.AddRange([first + corners[i], first + corners[i + second], first + corners[i + third]]);
        }
        return new Mesh { Name = "Merged", Vertices = [.. vertices], Normals = [.. normals], Uvs = [.. uvs], Colors = [.. colors], Triangles = [[.. triangles]] };
    }

    private void RecalculateBounds()
    {
        if (Vertices.Length == 0) return;
        var (min, max) = (Vertices[0], Vertices[0]);
        foreach (var vertex in Vertices) (min, max) = (Vector3.Min(min, vertex), Vector3.Max(max, vertex));
        Bounds = Bounds.FromMinMax(min, max);
    }
}

public readonly record struct BoneWeights(byte Bone0, byte Bone1, byte Bone2, byte Bone3, Vector4 Weights);

/// <summary>Offsets of all vertices for a full weight of 100.</summary>
public sealed record BlendShape(string Name, Vector3[] Offsets);
