using System.Text;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>What sets the compiled forms of one surface shader apart.</summary>
[Flags]
internal enum ShaderForm
{
    Plain = 0, Skinned = 1, Shaped = 2, Shadow = 4, Backdrop = 8, Swarm = 16,
}

/// <summary>A compiled program with the places of its uniforms.</summary>
internal sealed class ShaderProgram
{
    public const uint FrameBinding = 0;
    public const uint MaterialBinding = 1;
    public const uint PoseBinding = 2;
    public const int SwarmUnit = 0;
    public const int ShadowUnit = 1;
    public const int ShapeUnit = 2;
    public const int FirstTextureUnit = 3;

    /// <summary>
    /// The first lines of every shader. A processor that draws works through both sides of a condition, but leaves out
    /// a loop that no pixel enters: costly code for few pixels goes into ONLY_WHERE.
    /// </summary>
    public const string Head = """
        #version 330 core
        #define ONLY_WHERE(condition) for (bool enters = condition; enters; enters = false)

        """;

    private readonly int vertexCount;
    private int lastVertexCount = -1;

    private ShaderProgram(GL gl, uint id, SurfaceShader? surface)
    {
        Id = id;
        gl.UseProgram(id);
        Bind("Frame", FrameBinding);
        Bind("Properties", MaterialBinding);
        Bind("Poses", PoseBinding);
        vertexCount = gl.GetUniformLocation(id, "uVertexCount");
        gl.Uniform1(gl.GetUniformLocation(id, "uPoses"), SwarmUnit);
        gl.Uniform1(gl.GetUniformLocation(id, "uShadowMap"), ShadowUnit);
        gl.Uniform1(gl.GetUniformLocation(id, "uShapes"), ShapeUnit);
        for (var i = 0; i < surface?.Textures.Count; i++)
            gl.Uniform1(gl.GetUniformLocation(id, surface.Textures[i].Name), FirstTextureUnit + i);

        void Bind(string block, uint binding)
        {
            var index = gl.GetUniformBlockIndex(id, block);
            if (index != uint.MaxValue) gl.UniformBlockBinding(id, index, binding);
        }
    }

    public uint Id { get; }

    /// <summary>When something was last drawn with it, in milliseconds.</summary>
    public long LastUse { get; set; }

    public void SetVertexCount(GL gl, int value)
    {
        if (lastVertexCount != value) gl.Uniform1(vertexCount, lastVertexCount = value);
    }

    /// <summary>Compiles a surface shader into the frame that lights, fogs and tone-maps it.</summary>
    /// <param name="level">The only level that it will be drawn at; none suits all.</param>
    public static ShaderProgram Compile(GL gl, SurfaceShader shader, ShaderForm form, QualityLevel? level)
    {
        var head = new StringBuilder(Head);
        if (form.HasFlag(ShaderForm.Skinned)) head.Append("#define SKINNED\n");
        if (form.HasFlag(ShaderForm.Swarm)) head.Append("#define SWARM\n");
        if (form.HasFlag(ShaderForm.Shaped)) head.Append("#define SHAPED\n");
        head.Append(level is null
            ? "#define TAPS uWork.x\n#define LAMPS int(uWork.y)\n#define DETAIL uWork.z\n"
            : $"#define TAPS {level.ShadowTaps}.0\n#define LAMPS {level.Lamps}\n#define DETAIL {level.Detail:0.0#}\n");
        if (shader.IsLit) head.Append("#define LIT\n");
        if (shader.IsTwoSided) head.Append("#define TWO_SIDED\n");
        if (shader.IsCutout) head.Append("#define CUTOUT\n");
        if (shader.VertexCode.Length > 0) head.Append("#define HAS_VERTEX\n");
        head.Append(SurfaceShader.ReadText("Shaders/Frame.glsl")).Append(Properties(shader));
        if (form.HasFlag(ShaderForm.Backdrop)) head.Append("#define NO_FOG\n");
        var vertex = SurfaceShader.ReadText(form.HasFlag(ShaderForm.Backdrop) ? "Shaders/Backdrop.vert.glsl" : "Shaders/World.vert.glsl").Replace("// VERTEX", shader.VertexCode);
        var fragment = SurfaceShader.ReadText(form.HasFlag(ShaderForm.Shadow) ? "Shaders/Shadow.frag.glsl" : "Shaders/World.frag.glsl")
            .Replace("// SURFACE", shader.Code);
        return Link(gl, shader.Name, head + vertex, head + fragment, shader);
    }

    public static ShaderProgram Link(GL gl, string name, string vertex, string fragment, SurfaceShader? surface = null)
    {
        var id = gl.CreateProgram();
        var stages = (Stage(gl, name, ShaderType.VertexShader, vertex), Stage(gl, name, ShaderType.FragmentShader, fragment));
        gl.AttachShader(id, stages.Item1);
        gl.AttachShader(id, stages.Item2);
        gl.LinkProgram(id);
        if (gl.GetProgram(id, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException($"Shader '{name}' does not link: {gl.GetProgramInfoLog(id)}");
        Free(stages.Item1);
        Free(stages.Item2);
        return new ShaderProgram(gl, id, surface);

        // Attached, it would keep all that the driver has read of it.
        void Free(uint stage)
        {
            gl.DetachShader(id, stage);
            gl.DeleteShader(stage);
        }
    }

    private static uint Stage(GL gl, string name, ShaderType kind, string code)
    {
        var id = gl.CreateShader(kind);
        gl.ShaderSource(id, code);
        gl.CompileShader(id);
        if (gl.GetShader(id, ShaderParameterName.CompileStatus) == 0)
            throw new InvalidOperationException($"Shader '{name}' does not compile: {gl.GetShaderInfoLog(id)}");
        return id;
    }

    /// <summary>One block holds the properties; its first entry is the scale and offset of the main texture.</summary>
    private static string Properties(SurfaceShader shader)
    {
        var text = new StringBuilder($"layout(std140) uniform Properties {{ vec4 uProperties[{shader.Defaults.Count + 1}]; }};\n");
        text.Append("#define uMain uProperties[0]\n");
        foreach (var (name, slot) in shader.Slots)
            text.Append($"#define {name} uProperties[{slot + 1}]{(shader.IsNumber(slot) ? ".x" : "")}\n");
        foreach (var (name, _) in shader.Textures) text.Append($"uniform sampler2D {name};\n");
        return text.ToString();
    }
}
