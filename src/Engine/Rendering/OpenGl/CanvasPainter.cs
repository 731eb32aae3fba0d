using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Draws canvases. Their corners stay on the card until the contents change.</summary>
internal sealed unsafe class CanvasPainter
{
    /// <summary>So that a picture keeps its sharpness until it is drawn a little smaller than half its size.</summary>
    private const float Sharpness = -0.65f;

    /// <summary>The share of the screen from which on a picture is missed at once.</summary>
    private const float Cover = 1 / 4f;

    /// <summary>In bytes: what is smaller is there at once.</summary>
    private const int Large = 1 << 20;

    private readonly GL gl;
    private readonly GpuTrash trash;
    private readonly TextureStore textures;
    private readonly CanvasProgram full, flat;
    private readonly QuadIndices indices;

    /// <summary>They read one of a texture's smaller copies instead of a mixture of two; by its <see cref="Texture.Wrap"/>.</summary>
    private readonly uint[] samplers;

    public CanvasPainter(GL gl, GpuTrash trash, TextureStore textures, QuadIndices indices)
    {
        this.gl = gl;
        this.trash = trash;
        this.textures = textures;
        this.indices = indices;
        full = new CanvasProgram(gl, "", "Canvas.frag");
        flat = new CanvasProgram(gl, "#define FLAT\n", "Canvas.flat");
        samplers = [NewSampler(GLEnum.Repeat), NewSampler(GLEnum.ClampToEdge)];
    }

    public void Begin()
    {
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

        // Those that nobody has drawn for long are unpacked anew, side by side.
        for (var i = 0; i < canvas.Runs.Count; i++)
            if (canvas.Runs[i].Texture is { Gpu: null } picture) picture.Prepare(isWhole: true);
        var matrix = canvas.Transform.WorldMatrix * viewProjection;
        var much = AreaOfCover(matrix);
        CanvasProgram? program = null;
        for (var i = 0; i < canvas.Runs.Count; i++)
        {
            var run = canvas.Runs[i];
            if (!run.Texture || !textures.HasTimeFor(run.Texture, gpu.Kinds[i].LargestArea > much)) continue;
            var next = gpu.Kinds[i].IsFlat ? flat : full;
            if (program != next) (program = next).Use(matrix, canvas.Tint);
            if (program == full) program.ClipTo(run.Clip);
            textures.Bind(run.Texture, 0, isNear: true);
            gl.BindSampler(ShaderProgram.FirstTextureUnit, run.Texture.HasMips && !Quality.MixesCopies ? samplers[(int)run.Texture.Wrap] : 0);
            indices.Draw(run.FirstQuad, run.QuadCount);
        }
        gl.BindSampler(ShaderProgram.FirstTextureUnit, 0);
    }

    /// <summary>Brings a large picture that would be missed at once to the card.</summary>
    /// <returns>Whether there was none: that is enough for a frame.</returns>
    public bool HasCovers(Canvas canvas, in Matrix4x4 viewProjection)
    {
        if (canvas.Tint.A <= 0) return true;
        for (var i = 0; i < canvas.Runs.Count; i++)
        {
            var run = canvas.Runs[i];
            if (run.Texture is not { Gpu: null, SizeInBytes: > Large } picture || picture is RenderTexture || !picture) continue;
            if (run.LargestArea(canvas.Vertices) <= AreaOfCover(canvas.Transform.WorldMatrix * viewProjection)) continue;
            picture.Prepare(isWhole: true);
            textures.Bring(picture, isNear: true, hasTime: true);
            return false;
        }
        return true;
    }

    /// <summary>As seen from the camera, where the screen has an area of 4.</summary>
    private static float AreaOfCover(in Matrix4x4 matrix) => Cover * 4 / MathF.Abs(matrix.M11 * matrix.M22 - matrix.M12 * matrix.M21);

    private uint NewSampler(GLEnum wrap)
    {
        var id = gl.GenSampler();
        gl.SamplerParameter(id, SamplerParameterI.MinFilter, (int)GLEnum.LinearMipmapNearest);
        gl.SamplerParameter(id, SamplerParameterI.MagFilter, (int)GLEnum.Linear);
        gl.SamplerParameter(id, SamplerParameterI.WrapS, (int)wrap);
        gl.SamplerParameter(id, SamplerParameterI.WrapT, (int)wrap);
        gl.SamplerParameter(id, SamplerParameterF.LodBias, Sharpness);
        return id;
    }

    private sealed class CanvasProgram
    {
        private readonly GL gl;
        private readonly uint id;
        private readonly int place, tint, clip, fade;

        public CanvasProgram(GL gl, string settings, string fragment)
        {
            this.gl = gl;
            id = ShaderProgram.Link(gl, fragment, ShaderProgram.Head + settings + SurfaceShader.ReadText("Shaders/Canvas.vert.glsl"),
                ShaderProgram.Head + SurfaceShader.ReadText($"Shaders/{fragment}.glsl")).Id;
            place = gl.GetUniformLocation(id, "uPlace");
            tint = gl.GetUniformLocation(id, "uTint");
            clip = gl.GetUniformLocation(id, "uClip");
            fade = gl.GetUniformLocation(id, "uFade");
            gl.Uniform1(gl.GetUniformLocation(id, "uMap"), ShaderProgram.FirstTextureUnit);
        }

        public void Use(Matrix4x4 matrix, Color color)
        {
            gl.UseProgram(id);
            gl.UniformMatrix4(place, 1, false, (float*)&matrix);
            gl.Uniform4(tint, color.R, color.G, color.B, color.A);
        }

        public void ClipTo(CanvasClip value)
        {
            var center = value.Area.Center;
            gl.Uniform4(clip, center.X, center.Y, value.Area.Width / 2, value.Area.Height / 2);
            gl.Uniform1(fade, 1 / MathF.Max(value.Fade, 1e-4f));
        }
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

        /// <summary>What each run of the canvas is like, see <see cref="CanvasRun"/>.</summary>
        public (bool IsFlat, float LargestArea)[] Kinds { get; private set; } = [];

        public void Bind(GL gl, Canvas canvas)
        {
            gl.BindVertexArray(array);
            if (version == canvas.Version) return;
            version = canvas.Version;
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
            gl.BufferData(BufferTargetARB.ArrayBuffer, MemoryMarshal.AsBytes(canvas.Vertices), BufferUsageARB.DynamicDraw);
            if (Kinds.Length < canvas.Runs.Count) Kinds = new (bool, float)[canvas.Runs.Count * 2];
            for (var i = 0; i < canvas.Runs.Count; i++) Kinds[i] = (canvas.Runs[i].IsFlat(canvas.Vertices), canvas.Runs[i].LargestArea(canvas.Vertices));
        }
    }
}
