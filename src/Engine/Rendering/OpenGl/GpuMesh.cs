/*
 * Copies a mesh into buffers tied together by one vertex array, with the triangles of all detail
 * levels in a single index buffer. The constructor fills everything once; later only Follow writes
 * again, and only positions. A caller therefore calls Follow after vertices have moved, then Bind,
 * then Draw with a level and a part. The finalizer passes the names to the trash, as it runs on a
 * thread without an OpenGL context.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>A mesh in the memory of the graphics card.</summary>
internal sealed unsafe class GpuMesh
{
    private readonly GpuTrash trash;
    private readonly uint array;
    private readonly uint vertices;
    private readonly uint skin;
    private readonly uint indices;
    private readonly uint shapes;
    /// <summary>
    /// By level, then part: where its corners begin in the index buffer, counted in indices, not
    /// bytes. Level 0 is the mesh's own triangles, the coarser ones follow.
    /// </summary>
    private readonly (int Start, int Count)[][] parts;
    /// <summary>
    /// Stays null until the first move, so that a mesh that never moves keeps no second copy in
    /// memory.
    /// </summary>
    private MeshVertex[]? moved;
    private int moves;

    public GpuMesh(GL gl, GpuTrash trash, Mesh mesh)
    {
        this.trash = trash;
        Version = mesh.Version;
        moves = mesh.Moves;
        VertexCount = mesh.Vertices.Length;
        array = gl.GenVertexArray();
        gl.BindVertexArray(array);

        vertices = Fill<MeshVertex>(gl, BufferTargetARB.ArrayBuffer, Pack(mesh));
        // Attribute pointers take the array buffer bound at this moment, so this has to come
        // before the skin's buffer is bound.
        DescribeVertices(gl);
        if (mesh.Weights.Length > 0)
        {
            skin = Fill<Skin>(gl, BufferTargetARB.ArrayBuffer, PackSkin(mesh));
            // Bones reach the shader as whole numbers, weights as fractions from 0 to 1.
            gl.VertexAttribIPointer(4, 4, VertexAttribIType.UnsignedByte, 8, (void*)0);
            gl.VertexAttribPointer(5, 4, VertexAttribPointerType.UnsignedByte, true, 8, (void*)4);
            gl.EnableVertexAttribArray(4);
            gl.EnableVertexAttribArray(5);
        }
        if (mesh.Shapes.Length > 0)
        {
            shapes = Fill<Vector4>(gl, BufferTargetARB.TextureBuffer, ShapeOffsets.Of(mesh));
            ShapeTexture = gl.GenTexture();
            gl.BindTexture(TextureTarget.TextureBuffer, ShapeTexture);
            gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, shapes);
        }

        int[][][] levels = [mesh.Triangles, .. mesh.Coarser];
        var corners = new List<int>();
        foreach (var level in levels)
            foreach (var part in level) corners.AddRange(part);
        // The vertex array remembers this binding, so it must still be bound here, and is let go
        // only afterwards.
        indices = Fill<int>(gl, BufferTargetARB.ElementArrayBuffer, CollectionsMarshal.AsSpan(corners));
        var start = 0;
        // The running sum is already past the part when it is read, hence the subtraction: lengths
        // 6 and 3 give sums 6 and 9, and so starts 0 and 6.
        parts = [.. levels.Select(level => level.Select(part => (start += part.Length, part.Length)).Select(p => (p.Item1 - p.Length, p.Length)).ToArray())];
        gl.BindVertexArray(0);
    }

    /// <summary>
    /// Without weights or shapes some names are 0, which OpenGL ignores when deleting.
    /// </summary>
    ~GpuMesh()
    {
        trash.Add(GpuKind.VertexArray, array);
        trash.Add(GpuKind.Buffer, vertices);
        trash.Add(GpuKind.Buffer, skin);
        trash.Add(GpuKind.Buffer, indices);
        trash.Add(GpuKind.Texture, ShapeTexture);
        trash.Add(GpuKind.Buffer, shapes);
    }

    public int Version { get; }

    public int VertexCount { get; }

    /// <summary>Two texels a vertex, as <see cref="ShapeOffsets"/> lays them out.</summary>
    public uint ShapeTexture { get; }

    public void Bind(GL gl) => gl.BindVertexArray(array);

    /// <summary>Sends the vertices again if they have moved.</summary>
    public void Follow(GL gl, Mesh mesh)
    {
        if (moves == mesh.Moves) return;
        moves = mesh.Moves;
        moved ??= Pack(mesh);
        // Normals, coordinates and colours stay as they were packed at the first move. The mesh
        // must still have at least as many vertices as then.
        for (var i = 0; i < moved.Length; i++) moved[i].Position = mesh.Vertices[i];
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        gl.BufferData<MeshVertex>(BufferTargetARB.ArrayBuffer, moved, BufferUsageARB.StreamDraw);
    }

    /// <returns>How many corners it has sent.</returns>
    public int Draw(GL gl, int level, int part, int copies)
    {
        // Needs this mesh's vertex array bound, since the offset counts into its index buffer.
        var (start, count) = parts[level][part];
        var offset = (void*)(start * sizeof(int));
        if (copies == 1) gl.DrawElements(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, offset);
        else gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, offset, (uint)copies);
        return count * copies;
    }

    /// <summary>Tells the bound vertex array how the bound buffer holds its vertices.</summary>
    public static void DescribeVertices(GL gl)
    {
        // The offsets follow the fields of MeshVertex: 12 bytes of position, 8 of normal, 8 of
        // coordinates, then the colour. A change there has to be made here, too.
        var stride = (uint)sizeof(MeshVertex);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, stride, (void*)0);
        gl.VertexAttribPointer(1, 4, VertexAttribPointerType.Short, true, stride, (void*)12);
        gl.VertexAttribPointer(2, 2, VertexAttribPointerType.Float, false, stride, (void*)20);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, stride, (void*)28);
        for (uint i = 0; i < 4; i++) gl.EnableVertexAttribArray(i);
    }

    private static uint Fill<T>(GL gl, BufferTargetARB target, ReadOnlySpan<T> data) where T : unmanaged
    {
        var id = gl.GenBuffer();
        gl.BindBuffer(target, id);
        gl.BufferData(target, data, BufferUsageARB.StaticDraw);
        return id;
    }

    /// <summary>
    /// Arrays shorter than the vertices are allowed: what is missing becomes a normal straight up,
    /// coordinates of zero and opaque white.
    /// </summary>
    private static MeshVertex[] Pack(Mesh mesh)
    {
        var packed = new MeshVertex[mesh.Vertices.Length];
        for (var i = 0; i < packed.Length; i++)
            packed[i] = new MeshVertex
            {
                Position = mesh.Vertices[i],
                Normal = i < mesh.Normals.Length ? mesh.Normals[i] : Vector3.UnitY,
                Uv = i < mesh.Uvs.Length ? mesh.Uvs[i] : default,
                Color = i < mesh.Colors.Length ? mesh.Colors[i].ToRgba() : uint.MaxValue,
            };
        return packed;
    }

    /// <summary>The heaviest bone comes first and takes what rounding leaves, so that the weights add up.</summary>
    private static Skin[] PackSkin(Mesh mesh)
    {
        var packed = new Skin[mesh.Weights.Length];
        for (var i = 0; i < packed.Length; i++)
        {
            var w = mesh.Weights[i];
            Span<(float Weight, byte Bone)> bones = [(w.Weights.X, w.Bone0), (w.Weights.Y, w.Bone1), (w.Weights.Z, w.Bone2), (w.Weights.W, w.Bone3)];
            bones.Sort(static (a, b) => b.Weight.CompareTo(a.Weight));
            var rest = 255;
            for (var k = 3; k > 0; k--)
            {
                packed[i].Bones[k] = bones[k].Bone;
                // Weights 0.5, 0.25, 0.25 and 0 give 0, 64 and 64 here, which leaves 127 for the
                // heaviest; rounded by itself it would be 128, and the sum 256.
                packed[i].Weights[k] = (byte)(bones[k].Weight * 255 + 0.5f);
                rest -= packed[i].Weights[k];
            }
            packed[i].Bones[0] = bones[0].Bone;
            packed[i].Weights[0] = (byte)rest;
        }
        return packed;
    }

    private struct Skin
    {
        public fixed byte Bones[4];
        public fixed byte Weights[4];
    }
}
