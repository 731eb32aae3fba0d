using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Draws canvases. Their corners stay on the card until the contents change.</summary>
internal sealed unsafe class CanvasPainter
{
    private readonly GL gl;
    private readonly GpuTrash trash;
    private readonly TextureStore textures;
    private readonly ShaderProgram program;
    private readonly int place, tint, clip, fade;
    private readonly QuadIndices indices;

    public CanvasPainter(GL gl, GpuTrash trash, TextureStore textures, QuadIndices indices)
    {
        this.gl = gl;
        this.trash = trash;
        this.textures = textures;
        program = ShaderProgram.Link(gl, "Canvas",
            ShaderProgram.Head + SurfaceShader.ReadText("Shaders/Canvas.vert.glsl"), ShaderProgram.Head + SurfaceShader.ReadText("Shaders/Canvas.frag.glsl"));
        place = gl.GetUniformLocation(program.Id, "uPlace");
        tint = gl.GetUniformLocation(program.Id, "uTint");
        clip = gl.GetUniformLocation(program.Id, "uClip");
        fade = gl.GetUniformLocation(program.Id, "uFade");
        gl.Uniform1(gl.GetUniformLocation(program.Id, "uMap"), ShaderProgram.FirstTextureUnit);
        this.indices = indices;
    }

    public void Begin()
    {
        gl.UseProgram(program.Id);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
    }

    public void Draw(Canvas canvas, in Matrix4x4 viewProjection)
    {
        if (canvas.VertexCount == 0 || canvas.Tint.A <= 0) return;
        gl.BindVertexArray(0);
        indices.Reach(canvas.VertexCount / 4);
        if (canvas.Gpu is not GpuCanvas gpu) canvas.Gpu = gpu = new GpuCanvas(gl, trash, indices);
        gpu.Bind(gl, canvas);

        var matrix = canvas.Transform.WorldMatrix * viewProjection;
        gl.UniformMatrix4(place, 1, false, (float*)&matrix);
        gl.Uniform4(tint, canvas.Tint.R, canvas.Tint.G, canvas.Tint.B, canvas.Tint.A);
        var lastClip = default(CanvasClip);
        foreach (var run in (List<CanvasRun>)canvas.Runs)
        {
            if (!run.Texture) continue;
            if (lastClip != run.Clip) SetClip(lastClip = run.Clip);
            textures.Bind(run.Texture, 0);
            indices.Draw(run.FirstQuad, run.QuadCount);
        }
    }

    private void SetClip(CanvasClip value)
    {
        var center = value.Area.Center;
        gl.Uniform4(clip, center.X, center.Y, value.Area.Width / 2, value.Area.Height / 2);
        gl.Uniform1(fade, 1 / MathF.Max(value.Fade, 1e-4f));
    }

    private sealed class GpuCanvas
    {
        private readonly GpuTrash trash;
        private readonly uint array;
        private readonly uint buffer;
        private int version = -1;

        public GpuCanvas(GL gl, GpuTrash trash, QuadIndices indices)
        {
            this.trash = trash;
            array = gl.GenVertexArray();
            buffer = gl.GenBuffer();
            gl.BindVertexArray(array);
            indices.Attach();
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
            var stride = (uint)sizeof(CanvasVertex);
            gl.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, false, stride, (void*)0);
            gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, stride, (void*)8);
            gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, stride, (void*)16);
            gl.VertexAttribIPointer(3, 4, VertexAttribIType.UnsignedByte, stride, (void*)20);
            gl.VertexAttribPointer(4, 4, VertexAttribPointerType.UnsignedByte, true, stride, (void*)24);
            for (uint i = 0; i < 5; i++) gl.EnableVertexAttribArray(i);
        }

        ~GpuCanvas()
        {
            trash.Add(GpuKind.VertexArray, array);
            trash.Add(GpuKind.Buffer, buffer);
        }

        public void Bind(GL gl, Canvas canvas)
        {
            gl.BindVertexArray(array);
            if (version == canvas.Version) return;
            version = canvas.Version;
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
            gl.BufferData(BufferTargetARB.ArrayBuffer, MemoryMarshal.AsBytes(canvas.Vertices), BufferUsageARB.DynamicDraw);
        }
    }
}
