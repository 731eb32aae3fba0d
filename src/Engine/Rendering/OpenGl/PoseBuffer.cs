using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>
/// The poses of all things and bones of one view, sent to the card in one go. A record is the pose of a thing (three
/// rows) and four numbers of its own; a skinned one is followed by its blend shapes and bones.
/// </summary>
internal sealed class PoseBuffer
{
    /// <summary>As many rows as a shader sees at once.</summary>
    private const int Window = 1024;

    private const int RecordLength = 4;

    /// <summary>The most copies of one mesh that a single call can draw.</summary>
    public const int MostCopies = Window / RecordLength;

    private readonly GL gl;
    private readonly uint buffer;
    private readonly int step;
    private Vector4[] rows = new Vector4[4096];
    private int count;
    private int pass;

    public PoseBuffer(GL gl)
    {
        this.gl = gl;
        buffer = gl.GenBuffer();
        step = gl.GetInteger(GLEnum.UniformBufferOffsetAlignment) / 16;
    }

    public void Begin()
    {
        count = 0;
        pass++;
    }

    /// <summary>Writes the records of neighbours that one call draws; gives the place to bind.</summary>
    public int Add(ReadOnlySpan<DrawItem> items)
    {
        if (items[0].Renderer is SkinnedRenderer skinned) return AddSkinned(skinned);
        var start = Reserve(items.Length * RecordLength);
        for (var i = 0; i < items.Length; i++)
        {
            var renderer = items[i].Renderer;
            var record = rows.AsSpan(start + i * RecordLength, RecordLength);
            Write(record, renderer is QuadRenderer ? Matrix4x4.Identity : renderer.Transform.WorldMatrix);
            record[3] = new Vector4(0, 0, 0, renderer.ReceivesShadows ? 1 : 0);
        }
        return start;
    }

    public void Send()
    {
        // The last record's window must not reach beyond the buffer.
        Reserve(Window);
        gl.BindBuffer(BufferTargetARB.UniformBuffer, buffer);
        gl.BufferData(BufferTargetARB.UniformBuffer, MemoryMarshal.AsBytes(rows.AsSpan(0, count)), BufferUsageARB.StreamDraw);
    }

    public void Bind(int record) =>
        gl.BindBufferRange(BufferTargetARB.UniformBuffer, ShaderProgram.PoseBinding, buffer, record * 16, Window * 16);

    /// <summary>A figure is drawn more than once in a pass, with its shadow and with several materials: its bones are written once.</summary>
    private int AddSkinned(SkinnedRenderer skinned)
    {
        if (skinned.RecordPass == pass) return skinned.Record;
        var mesh = skinned.Mesh!;
        var shapes = 0;
        for (var i = 0; i < mesh.Shapes.Length; i++)
            if (skinned.GetShape(i) != 0) shapes++;
        var record = Reserve(RecordLength + shapes + mesh.BindPoses.Length * 3);
        rows[record + 3] = new Vector4(shapes, 0, 0, skinned.ReceivesShadows ? 1 : 0);
        var next = record + RecordLength;
        for (var i = 0; i < mesh.Shapes.Length; i++)
            if (skinned.GetShape(i) is var weight and not 0) rows[next++] = new Vector4(i, weight / 100, 0, 0);
        for (var i = 0; i < mesh.BindPoses.Length; i++, next += 3)
            Write(rows.AsSpan(next), i < skinned.Bones.Length && skinned.Bones[i] ? mesh.BindPoses[i] * skinned.Bones[i].WorldMatrix : Matrix4x4.Identity);
        (skinned.RecordPass, skinned.Record) = (pass, record);
        return record;
    }

    private int Reserve(int length)
    {
        var start = (count + step - 1) / step * step;
        count = start + length;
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
