/*
 * Bakes a renderer's copies into a buffer of four vectors each, which shaders read through a
 * buffer texture. The renderer's world matrix is multiplied into the records, and nothing here
 * refills them, so they hold good only while Version and PoseVersion equal those of the renderer
 * and its transform.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>The copies of an instanced renderer as records on the graphics card, in the form of <see cref="PoseBuffer"/>.</summary>
internal sealed class GpuInstances
{
    private readonly GpuTrash trash;
    private readonly uint buffer;

    public GpuInstances(GL gl, GpuTrash trash, InstancedRenderer source)
    {
        this.trash = trash;
        Version = source.Version;
        PoseVersion = source.Transform.Version;
        var records = new Vector4[source.Instances.Length * 4];
        var pose = source.Transform.WorldMatrix;
        for (var i = 0; i < source.Instances.Length; i++)
        {
            PoseBuffer.Write(records.AsSpan(i * 4), source.Instances[i].Pose * pose);
            // Traits and the shadow flag fill the fourth vector: for the copy at index 2 that is 2
            // * 4 + 3 = 11.
            records[i * 4 + 3] = new Vector4(source.Instances[i].Traits, source.ReceivesShadows ? 1 : 0);
        }
        buffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        gl.BufferData(BufferTargetARB.TextureBuffer, MemoryMarshal.AsBytes(records.AsSpan()), BufferUsageARB.StaticDraw);
        Texture = gl.GenTexture();
        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.SwarmUnit);
        gl.BindTexture(TextureTarget.TextureBuffer, Texture);
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, buffer);
    }

    /// <summary>
    /// The collector's thread has no OpenGL context, so the names are only handed on.
    /// </summary>
    ~GpuInstances()
    {
        trash.Add(GpuKind.Texture, Texture);
        trash.Add(GpuKind.Buffer, buffer);
    }

    public int Version { get; }

    public int PoseVersion { get; }

    public uint Texture { get; }
}
