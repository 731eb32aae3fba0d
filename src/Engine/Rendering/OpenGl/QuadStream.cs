/*
 * Keeps one batch of quads in a vertex buffer of its own, drawn through the shared index list:
 * Send fills it, and Bind must come before Draw.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>The quads of one view on the graphics card.</summary>
internal sealed class QuadStream
{
    private readonly GL gl;
    private readonly QuadIndices indices;
    private readonly uint array;
    private readonly uint buffer;

    public QuadStream(GL gl, QuadIndices indices)
    {
        this.gl = gl;
        this.indices = indices;
        array = gl.GenVertexArray();
        buffer = gl.GenBuffer();
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        GpuMesh.DescribeVertices(gl);
        // The vertex array remembers this binding, so it must still be bound here.
        indices.Attach();
        gl.BindVertexArray(0);
    }

    public void Send(QuadBatch quads)
    {
        if (quads.QuadCount == 0) return;
        // Grows the same index buffer, so arrays already attached to it stay valid.
        indices.Reach(quads.QuadCount);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.BufferData(BufferTargetARB.ArrayBuffer, MemoryMarshal.AsBytes(quads.Vertices), BufferUsageARB.StreamDraw);
    }

    public void Bind() => gl.BindVertexArray(array);

    /// <summary>
    /// Counted in quads: first 2, count 3 reads 18 indices, starting 48 bytes in.
    /// </summary>
    public void Draw(int first, int count) => indices.Draw(first, count);
}
