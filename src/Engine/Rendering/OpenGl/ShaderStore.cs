using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Compiles surface shaders when something is first drawn with them.</summary>
internal sealed class ShaderStore(GL gl)
{
    /// <summary>In milliseconds. Where the processor draws, the driver keeps a megabyte for each shader, and an hour of play needs fifty.</summary>
    private const long Life = 600_000;

    private readonly Dictionary<(SurfaceShader, ShaderForm, QualityLevel?), ShaderProgram> programs = [];

    /// <summary>What the shaders of the present draws are compiled for.</summary>
    public QualityLevel? Level { get; set; }

    /// <summary>The frame's time, in milliseconds that pass only while pictures are seen.</summary>
    public long Now { get; set; }

    /// <summary>Those that are compiled.</summary>
    public IEnumerable<(SurfaceShader, ShaderForm, QualityLevel?)> Keys => programs.Keys;

    public static ShaderForm FormOf(Renderer renderer, Mesh? mesh) => renderer switch
    {
        InstancedRenderer => ShaderForm.Swarm,
        SkinnedRenderer when mesh?.Shapes.Length > 0 => ShaderForm.Skinned | ShaderForm.Shaped,
        SkinnedRenderer => ShaderForm.Skinned,
        _ => ShaderForm.Plain,
    };

    public (SurfaceShader, ShaderForm, QualityLevel?) KeyOf(SurfaceShader shader, ShaderForm form) => (shader, form, shader.IsLit ? Level : null);

    public ShaderProgram Find(SurfaceShader shader, ShaderForm form)
    {
        var key = KeyOf(shader, form);
        if (!programs.TryGetValue(key, out var program)) programs[key] = program = Compile(shader, form);
        program.LastUse = Now;
        return program;
    }

    public void LetGoOfUnused()
    {
        foreach (var (key, program) in programs)
        {
            if (Now - program.LastUse <= Life) continue;
            gl.DeleteProgram(program.Id);
            programs.Remove(key);
        }
    }

    /// <summary>What a driver won't compile is drawn plainly, so that the game goes on.</summary>
    private ShaderProgram Compile(SurfaceShader shader, ShaderForm form)
    {
        const string plain = "Unlit";
        try
        {
            return ShaderProgram.Compile(gl, shader, form, Level);
        }
        catch (InvalidOperationException e) when (shader.Name != plain)
        {
            Log.Error(e.Message);
            return Find(SurfaceShader.Find(plain), form);
        }
    }
}
