using System.Collections.Concurrent;
using System.Diagnostics;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>
/// Objects on the graphics card whose owners the garbage collector has found dead. They may only be deleted on the
/// thread that draws.
/// </summary>
internal sealed class GpuTrash(GL gl)
{
    private static readonly TimeSpan patience = TimeSpan.FromMilliseconds(2);

    private readonly ConcurrentQueue<(GpuKind Kind, uint Id)> waiting = new();

    public bool IsEmpty => waiting.IsEmpty;

    public void Add(GpuKind kind, uint id)
    {
        if (id != 0) waiting.Enqueue((kind, id));
    }

    /// <summary>Called once a frame. A processor that draws takes milliseconds to give a large texture back: some wait for the next one.</summary>
    public void Empty()
    {
        var start = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(start) < patience && waiting.TryDequeue(out var item))
            switch (item.Kind)
            {
                case GpuKind.Buffer: gl.DeleteBuffer(item.Id); break;
                case GpuKind.VertexArray: gl.DeleteVertexArray(item.Id); break;
                case GpuKind.Texture: gl.DeleteTexture(item.Id); break;
                case GpuKind.Framebuffer: gl.DeleteFramebuffer(item.Id); break;
                case GpuKind.Renderbuffer: gl.DeleteRenderbuffer(item.Id); break;
            }
    }
}

internal enum GpuKind
{
    Buffer, VertexArray, Texture, Framebuffer, Renderbuffer,
}
