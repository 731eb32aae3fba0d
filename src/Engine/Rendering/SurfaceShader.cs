using System.Globalization;

namespace Ostrelle.Engine;

/// <summary>
/// What a material looks like: its named properties with their defaults, how it mixes with the picture, and the
/// GLSL functions that work out its surface. Read from the texts in Shaders; the drawing code compiles them.
/// </summary>
internal sealed class SurfaceShader
{
    private const string Fallback = "Lit";

    private static readonly Lazy<Dictionary<string, SurfaceShader>> all = new(ReadAll);

    private readonly HashSet<int> numbers = [];

    private SurfaceShader(string text)
    {
        var parts = text.Split("\n---\n", 3);
        Code = parts[1];
        var header = LinesOf(parts[0]).ToList();
        for (var i = 0; i < header.Count; i++)
        {
            var line = header[i];
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            switch (words[0])
            {
                case "shader": Name = line[7..]; break;
                case "value":
                    Slots[words[1]] = Defaults.Count;
                    Defaults.Add(ReadVector(words.AsSpan(2)));
                    if (words.Length == 3) numbers.Add(Slots[words[1]]);
                    break;
                case "texture": Textures.Add((words[1], words.Length > 2 ? words[2] : "white")); break;
                case "with":
                    // They may need others, which have to stand before them.
                    var shared = ReadText($"Shaders/{words[1]}.glsl").Split("\n---\n");
                    header.AddRange(LinesOf(shared[0]));
                    Code = shared[1] + Code;
                    break;
                case "transparent": IsTransparent = true; break;
                case "unlit": IsLit = false; break;
                case "two-sided": IsTwoSided = true; break;
                case "no-shadow": CastsShadow = false; break;
                case "no-depth": TestsDepth = false; break;
                case "cutout": IsCutout = true; break;
                case "//": break;
                default: throw new FormatException($"Shader '{Name}': unknown line '{line}'.");
            }
        }
        VertexCode = parts.Length > 2 ? parts[2] : "";
        if (IsTransparent) CastsShadow = false;
    }

    public string Name { get; } = "";

    /// <summary>Mixes with what lies behind; drawn after the opaque things, from far to near.</summary>
    public bool IsTransparent { get; }

    public bool IsLit { get; } = true;

    public bool IsTwoSided { get; }

    public bool CastsShadow { get; } = true;

    public bool TestsDepth { get; } = true;

    /// <summary>Has holes where its alpha is low, also in its shadow.</summary>
    public bool IsCutout { get; }

    /// <summary>Works out the surface of a pixel.</summary>
    public string Code { get; }

    /// <summary>Moves a vertex before it is placed in the world; mostly empty.</summary>
    public string VertexCode { get; }

    /// <summary>The first values of the properties, in the order of their slots.</summary>
    public List<Vector4> Defaults { get; } = [];

    public List<(string Name, string Default)> Textures { get; } = [];

    /// <summary>Gone through in each frame: an interface would allocate for that.</summary>
    public Dictionary<string, int> Slots { get; } = [];

    /// <summary>Whether a property is a single number rather than a colour.</summary>
    public bool IsNumber(int slot) => numbers.Contains(slot);

    public static IEnumerable<string> Names => all.Value.Keys;

    public static SurfaceShader Find(string name)
    {
        if (all.Value.TryGetValue(name, out var shader)) return shader;
        Log.Warning($"There is no shader '{name}'.");
        return all.Value[Fallback];
    }

    private static Dictionary<string, SurfaceShader> ReadAll()
    {
        const string folder = "Shaders/Surfaces/";
        var shaders = new Dictionary<string, SurfaceShader>();
        var assembly = typeof(SurfaceShader).Assembly;
        foreach (var resource in assembly.GetManifestResourceNames())
        {
            if (!resource.StartsWith(folder, StringComparison.Ordinal)) continue;
            var shader = new SurfaceShader(ReadText(resource));
            shaders[shader.Name] = shader;
        }
        return shaders;
    }

    public static string ReadText(string resource)
    {
        using var reader = new StreamReader(typeof(SurfaceShader).Assembly.GetManifestResourceStream(resource)!);
        return reader.ReadToEnd().ReplaceLineEndings("\n");
    }

    private static string[] LinesOf(string header) => header.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    private static Vector4 ReadVector(ReadOnlySpan<string> words)
    {
        var v = Vector4.Zero;
        for (var i = 0; i < words.Length; i++) v[i] = float.Parse(words[i], CultureInfo.InvariantCulture);
        return v;
    }
}
