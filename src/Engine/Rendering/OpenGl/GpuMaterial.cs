using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>A material's properties in one block on the graphics card, sent anew only after a change.</summary>
internal sealed class GpuMaterial
{
    private readonly GpuTrash trash;
    private readonly uint block;
    private int version = -1;

    public GpuMaterial(GL gl, GpuTrash trash)
    {
        this.trash = trash;
        block = gl.GenBuffer();
    }

    ~GpuMaterial() => trash.Add(GpuKind.Buffer, block);

    /// <summary>In the order in which the shader names them; none stands for the shader's default.</summary>
    public Texture?[] Textures { get; private set; } = [];

    public void Bind(GL gl) => gl.BindBufferBase(BufferTargetARB.UniformBuffer, ShaderProgram.MaterialBinding, block);

    /// <summary>To be called before each use.</summary>
    public void Follow(GL gl, Material material)
    {
        if (version == material.Version) return;
        version = material.Version;
        var shader = material.Surface;
        Span<Vector4> values = stackalloc Vector4[shader.Defaults.Count + 1];
        values[0] = new Vector4(material.MainScale, material.MainOffset.X, material.MainOffset.Y);
        foreach (var (name, slot) in shader.Slots) values[slot + 1] = material.Packed(name, shader.Defaults[slot]);
        gl.BindBuffer(BufferTargetARB.UniformBuffer, block);
        gl.BufferData(BufferTargetARB.UniformBuffer, MemoryMarshal.AsBytes(values), BufferUsageARB.DynamicDraw);
        if (Textures.Length != shader.Textures.Count) Textures = new Texture?[shader.Textures.Count];
        for (var i = 0; i < Textures.Length; i++) Textures[i] = material.GetTexture(shader.Textures[i].Name);
    }
}
