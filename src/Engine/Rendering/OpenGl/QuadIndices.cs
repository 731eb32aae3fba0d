using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>All quads are cut into triangles alike, so everything made of quads shares one list of indices.</summary>
internal sealed unsafe class QuadIndices(GL gl)
{
    private readonly uint buffer = gl.GenBuffer();
    private int quads;

    /// <summary>Gives the list to the bound vertex array.</summary>
    public void Attach() => gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, buffer);

    public void Draw(int first, int count) =>
        gl.DrawElements(PrimitiveType.Triangles, (uint)count * 6, DrawElementsType.UnsignedInt, (void*)(first * 6 * sizeof(int)));

    /// <summary>Makes sure that the list reaches so far. Call it with no vertex array bound.</summary>
    public void Reach(int count)
    {
        if (count <= quads) return;
        quads = Math.Max(count * 2, 1024);
        var list = new int[quads * 6];
        for (var i = 0; i < quads; i++)
        {
            var corner = i * 4;
            (list[i * 6], list[i * 6 + 1], list[i * 6 + 2]) = (corner, corner + 1, corner + 2);
            (list[i * 6 + 3], list[i * 6 + 4], list[i * 6 + 5]) = (corner, corner + 2, corner + 3);
        }
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, buffer);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, list, BufferUsageARB.StaticDraw);
    }
}
