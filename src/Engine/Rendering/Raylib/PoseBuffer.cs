using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>
/// The poses of all things and bones of one view, sent to the card in one go. A record is the pose of a thing (three
/// rows) and four numbers of its own; a skinned one is followed by its blend shapes and bones.
/// </summary>
internal sealed class PoseBuffer
{
    private readonly GL gl;
    private readonly uint buffer;
    private readonly uint texture;
    private Vector4[] rows = new Vector4[4096];
    private int count;
    private int pass;

    public PoseBuffer(GL gl)
    {
        this.gl = gl;
        buffer = gl.GenBuffer();
        texture = gl.GenTexture();
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        gl.BufferData(BufferTargetARB.TextureBuffer, 16, ReadOnlySpan<byte>.Empty, BufferUsageARB.StreamDraw);
        gl.BindTexture(TextureTarget.TextureBuffer, texture);
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, buffer);
    }

    public void Begin()
    {
        count = 0;
        pass++;
    }

    public int Add(Renderer renderer)
    {
        if (renderer is SkinnedRenderer skinned) return AddSkinned(skinned);
        var record = Reserve(4);
        Write(rows.AsSpan(record), renderer is QuadRenderer ? Matrix4x4.Identity : renderer.Transform.WorldMatrix);
        rows[record + 3] = new Vector4(0, 0, 0, renderer.ReceivesShadows ? 1 : 0);
        return record;
    }

    public void Send()
    {
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        gl.BufferData(BufferTargetARB.TextureBuffer, MemoryMarshal.AsBytes(rows.AsSpan(0, count)), BufferUsageARB.StreamDraw);
        Bind();
    }

    public void Bind()
    {
        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.PoseUnit);
        gl.BindTexture(TextureTarget.TextureBuffer, texture);
    }

    /// <summary>A figure is drawn more than once in a pass, with its shadow and with several materials: its bones are written once.</summary>
    private int AddSkinned(SkinnedRenderer skinned)
    {
        if (skinned.RecordPass == pass) return skinned.Record;
        var mesh = skinned.Mesh!;
        var shapes = 0;
        for (var i = 0; i < mesh.Shapes.Length; i++)
            if (skinned.GetShape(i) != 0) shapes++;
        var record = Reserve(4 + shapes + mesh.BindPoses.Length * 3);
        rows[record + 3] = new Vector4(shapes, 0, 0, skinned.ReceivesShadows ? 1 : 0);
        var next = record + 4;
        for (var i = 0; i < mesh.Shapes.Length; i++)
            if (skinned.GetShape(i) is var weight and not 0) rows[next++] = new Vector4(i, weight / 100, 0, 0);
        for (var i = 0; i < mesh.BindPoses.Length; i++, next += 3)
            Write(rows.AsSpan(next), i < skinned.Bones.Length && skinned.Bones[i] ? mesh.BindPoses[i] * skinned.Bones[i].WorldMatrix : Matrix4x4.Identity);
        (skinned.RecordPass, skinned.Record) = (pass, record);
        return record;
    }

    private int Reserve(int length)
    {
        var start = count;
        count += length;
        if (count > rows.Length) Array.Resize(ref rows, Math.Max(count, rows.Length * 2));
        return start;
    }

    /// <summary>Three rows that, multiplied with a place, give its x, y and z in the world.</summary>
    public static void Write(Span<Vector4> rows, in Matrix4x4 m)
    {
        rows[0] = new Vector4(m.M11, m.M21, m.M31, m.M41);
        rows[1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
        rows[2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
    }
}
