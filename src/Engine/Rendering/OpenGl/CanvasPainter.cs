using System.Diagnostics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Draws canvases. Their corners stay on the card until the contents change.</summary>
internal sealed unsafe class CanvasPainter
{
    /// <summary>So that a picture keeps its sharpness until it is drawn a little smaller than half its size.</summary>
    private const float Sharpness = -0.65f;

    /// <summary>How many of a picture's pixels along a side one of the screen's may stand for before a smaller copy is read.</summary>
    private static readonly float mostPixels = MathF.Pow(2, 0.5f - Sharpness);

    /// <summary>The share of the screen from which on a picture is missed at once.</summary>
    private const float Cover = 1 / 4f;

    /// <summary>In bytes: what is smaller is there at once.</summary>
    private const int Large = 1 << 20;

    /// <summary>Four of pictures and the masks with the letters, see <see cref="RehearseKind"/>.</summary>
    private const int Kinds = 5;

    private readonly GL gl;
    private readonly GpuTrash trash;
    private readonly TextureStore textures;
    private readonly CanvasProgram full, flat;
    private readonly QuadIndices indices;

    /// <summary>Reads one of a texture's smaller copies instead of a mixture of two.</summary>
    private readonly uint copySampler;

    /// <summary>Doesn't look for smaller copies.</summary>
    private readonly uint wholeSampler;

    /// <summary>How many kinds have been rehearsed.</summary>
    private int rehearsed;

    /// <summary>The pixels of the picture that is drawn into.</summary>
    private int pixels;

    public CanvasPainter(GL gl, GpuTrash trash, TextureStore textures, QuadIndices indices)
    {
        this.gl = gl;
        this.trash = trash;
        this.textures = textures;
        this.indices = indices;
        full = new CanvasProgram(gl, "", "Canvas.frag");
        flat = new CanvasProgram(gl, "#define FLAT\n", "Canvas.flat");
        copySampler = NewSampler(GLEnum.LinearMipmapNearest);
        wholeSampler = NewSampler(GLEnum.Linear);
    }

    public void Begin(PictureBuffer target)
    {
        pixels = target.Width * target.Height;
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
        var (much, pixelSide) = (AreaOfCover(matrix), MathF.Sqrt(AreaOfScreen(matrix) / pixels));
        CanvasProgram? program = null;
        for (var i = 0; i < canvas.Runs.Count; i++)
        {
            var run = canvas.Runs[i];
            if (!run.Texture || !textures.HasTimeFor(run.Texture, gpu.Kinds[i].LargestArea > much)) continue;
            var next = gpu.Kinds[i].IsFlat ? flat : full;
            if (program != next) (program = next).Use(matrix, canvas.Tint);
            if (program == full) program.ClipTo(run.Clip);
            textures.Bind(run.Texture, 0, isNear: true);
            gl.BindSampler(ShaderProgram.FirstTextureUnit, SamplerFor(run.Texture, gpu.Kinds[i], pixelSide));
            indices.Draw(run.FirstQuad, run.QuadCount);
        }
        gl.BindSampler(ShaderProgram.FirstTextureUnit, 0);
    }

    /// <summary>
    /// Draws nothing, but with each kind of picture: a processor that draws compiles the programs for all of them, and the first screen with
    /// another would stand still for so long.
    /// </summary>
    /// <param name="time">After that, the rest waits for the next call.</param>
    /// <returns>Whether all have had their turn.</returns>
    public bool Rehearse(PictureBuffer target, TimeSpan time)
    {
        if (rehearsed == Kinds) return true;
        var start = Stopwatch.GetTimestamp();
        Begin(target);
        do RehearseKind(rehearsed++);
        while (rehearsed < Kinds && Stopwatch.GetElapsedTime(start) < time);
        gl.BindSampler(ShaderProgram.FirstTextureUnit, 0);
        return rehearsed == Kinds;
    }

    /// <summary>What counts is whether a picture has smaller copies, and for each side whether it is a power of two.</summary>
    private void RehearseKind(int kind)
    {
        var isMask = kind == Kinds - 1;
        var (width, height) = (2 + (kind & 1), 2 + (kind >> 1 & 1));
        var picture = isMask ? new Texture(2, 2, new byte[4]) { HasMips = false, Wrap = TextureWrap.Clamp } : new Texture(width, height, new byte[width * height * 4]);
        var canvas = new Canvas();
        canvas.AddQuads(picture);
        gl.BindVertexArray(0);
        indices.Reach(1);
        new GpuCanvas(gl, trash, indices).Bind(gl, canvas);
        textures.Bind(picture, 0, isNear: true);
        foreach (var program in (CanvasProgram[])[flat, full])
        {
            program.Use(Matrix4x4.Identity, Color.White);
            gl.BindSampler(ShaderProgram.FirstTextureUnit, isMask ? 0 : copySampler);
            indices.Draw(0, 1);
            if (isMask || program == full) continue;
            gl.BindSampler(ShaderProgram.FirstTextureUnit, wholeSampler);
            indices.Draw(0, 1);
        }
    }

    /// <summary>Brings a large picture that would be missed at once to the card.</summary>
    /// <returns>Whether there was none: that is enough for a frame.</returns>
    public bool BringCover(Canvas canvas, in Matrix4x4 viewProjection)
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

    private static float AreaOfCover(in Matrix4x4 matrix) => Cover * AreaOfScreen(matrix);

    /// <summary>On the canvas; as seen from the camera, it is 4.</summary>
    private static float AreaOfScreen(in Matrix4x4 matrix) => 4 / MathF.Abs(matrix.M11 * matrix.M22 - matrix.M12 * matrix.M21);

    /// <param name="pixelSide">How much of the canvas a pixel of the screen shows.</param>
    private uint SamplerFor(Texture texture, in RunKind kind, float pixelSide)
    {
        if (!texture.HasMips || kind.IsRepeated || Quality.MixesCopies) return 0;
        return kind.IsFlat && kind.MostPixels * pixelSide < mostPixels ? wholeSampler : copySampler;
    }

    private uint NewSampler(GLEnum filter)
    {
        var id = gl.GenSampler();
        gl.SamplerParameter(id, SamplerParameterI.MinFilter, (int)filter);
        gl.SamplerParameter(id, SamplerParameterI.MagFilter, (int)GLEnum.Linear);
        gl.SamplerParameter(id, SamplerParameterI.WrapS, (int)GLEnum.ClampToEdge);
        gl.SamplerParameter(id, SamplerParameterI.WrapT, (int)GLEnum.ClampToEdge);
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
            var (area, width) = (value.Area, value.Fade);
            gl.Uniform4(clip, area.X, area.Y, area.Right, area.Top);
            gl.Uniform4(fade, Steepness(width.Left), Steepness(width.Bottom), Steepness(width.Right), Steepness(width.Top));
        }

        private static float Steepness(float width) => 1 / MathF.Max(width, 1e-4f);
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

        /// <summary>What each run of the canvas is like.</summary>
        public RunKind[] Kinds { get; private set; } = [];

        public void Bind(GL gl, Canvas canvas)
        {
            gl.BindVertexArray(array);
            if (version == canvas.Version) return;
            version = canvas.Version;
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
            gl.BufferData(BufferTargetARB.ArrayBuffer, MemoryMarshal.AsBytes(canvas.Vertices), BufferUsageARB.DynamicDraw);
            if (Kinds.Length < canvas.Runs.Count) Kinds = new RunKind[canvas.Runs.Count * 2];
            for (var i = 0; i < canvas.Runs.Count; i++)
            {
                var run = canvas.Runs[i];
                Kinds[i] = new RunKind(
                    run.IsFlat(canvas.Vertices), run.IsRepeated(canvas.Vertices), run.LargestArea(canvas.Vertices), run.MostPixels(canvas.Vertices));
            }
        }
    }

    /// <summary>See <see cref="CanvasRun"/>.</summary>
    private readonly record struct RunKind(bool IsFlat, bool IsRepeated, float LargestArea, float MostPixels);
}
