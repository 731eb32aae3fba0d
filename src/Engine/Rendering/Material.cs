/*
 * Keeps a shader's name, the surface found for it and the property values that were set by name.
 * Reading a float or colour falls back on the surface's default, then on zero. Setting a property,
 * the offset, the scale or the shader raises Version, which tells the drawing code to look again.
 * Copy and CopyFor make materials with values of their own, the latter bound to one renderer.
 */
namespace Ostrelle.Engine;

/// <summary>A shader with its properties, by name: "_MainTex", "_TintColor", "_Trans" …</summary>
public sealed class Material : Asset
{
    /// <summary>
    /// One name can stand in several of these at once. Packed looks at colours first, then floats,
    /// so a float set under a colour's name does not reach the shader through it.
    /// </summary>
    private readonly Dictionary<string, float> floats = [];
    private readonly Dictionary<string, Color> colors = [];
    private readonly Dictionary<string, Texture?> textures = [];
    private static int made;

    private string shader;
    private Vector2 mainOffset;
    private Vector2 mainScale = Vector2.One;

    public Material(string shader, string name = "")
    {
        (this.shader, Surface) = (shader, SurfaceShader.Find(shader));
        Name = name.Length > 0 ? name : shader;
    }

    /// <summary>
    /// Values already set outlast a change of shader; the defaults come from the new one.
    /// </summary>
    public string Shader
    {
        get => shader;
        set
        {
            (shader, Surface) = (value, SurfaceShader.Find(value));
            Version++;
        }
    }

    internal SurfaceShader Surface { get; private set; }

    /// <summary>Groups draws of the same material.</summary>
    internal int Id { get; } = Interlocked.Increment(ref made);

    /// <summary>The renderer for which this copy was made.</summary>
    internal Renderer? Owner { get; private set; }

    /// <summary>Rises with every change, so that the drawing code knows when to look again.</summary>
    internal int Version { get; private set; }

    /// <summary>What the drawing code keeps for this material.</summary>
    internal object? Gpu { get; set; }

    /// <summary>
    /// Counts the entries' values, not the textures' pixels: two floats, a colour and a texture
    /// make 8 + 16 + 8 = 32.
    /// </summary>
    public override long SizeInBytes => 4L * floats.Count + 16L * colors.Count + 8L * textures.Count;

    public Texture? MainTexture
    {
        get => GetTexture("_MainTex");
        set => Set("_MainTex", value);
    }

    public Vector2 MainOffset
    {
        get => mainOffset;
        set
        {
            mainOffset = value;
            Version++;
        }
    }

    public Vector2 MainScale
    {
        get => mainScale;
        set
        {
            mainScale = value;
            Version++;
        }
    }

    /// <summary>Whether the shader reads such a property, or somebody has set it.</summary>
    public bool Has(string property) =>
        Surface.Slots.ContainsKey(property) || Surface.Textures.Exists(t => t.Name == property)
            || floats.ContainsKey(property) || colors.ContainsKey(property) || textures.ContainsKey(property);

    /// <summary>
    /// Ignores a colour set under the same name and takes the first component of the default.
    /// </summary>
    public float GetFloat(string property) => floats.TryGetValue(property, out var value) ? value : Default(property).X;

    public Color GetColor(string property)
    {
        if (colors.TryGetValue(property, out var value)) return value;
        var first = Default(property);
        return new Color(first.X, first.Y, first.Z, first.W);
    }

    /// <summary>
    /// Null both for a name never set and for one set to null; Has tells them apart unless the
    /// shader reads the name.
    /// </summary>
    public Texture? GetTexture(string property) => textures.GetValueOrDefault(property);

    public Material Set(string property, float value)
    {
        floats[property] = value;
        Version++;
        return this;
    }

    public Material Set(string property, Color value)
    {
        colors[property] = value;
        Version++;
        return this;
    }

    public Material Set(string property, Texture? value)
    {
        // Marks the texture on its way in. Copy can write to the dictionary directly, since its
        // textures have already come through here.
        if (value) value.IsOfWorld = true;
        textures[property] = value;
        Version++;
        return this;
    }

    public Material Copy()
    {
        // The copy gets its own Id and dictionaries but shares the textures. Owner and Gpu stay
        // empty, so the drawing code's data is not shared.
        var copy = new Material(Shader, Name) { MainOffset = MainOffset, MainScale = MainScale };
        foreach (var (name, value) in floats) copy.floats[name] = value;
        foreach (var (name, value) in colors) copy.colors[name] = value;
        foreach (var (name, value) in textures) copy.textures[name] = value;
        return copy;
    }

    internal IEnumerable<Texture> Pictures => textures.Values.Where(static picture => picture)!;

    internal Material CopyFor(Renderer owner)
    {
        var copy = Copy();
        copy.Name += " (Instance)";
        copy.Owner = owner;
        return copy;
    }

    /// <summary>The value of a property as the shader reads it.</summary>
    internal Vector4 Packed(string property, Vector4 first) =>
        colors.TryGetValue(property, out var color) ? new Vector4(color.R, color.G, color.B, color.A)
        : floats.TryGetValue(property, out var value) ? new Vector4(value)
        : first;

    /// <summary>
    /// Surface.Slots gives the index into Surface.Defaults; a name unknown to the shader gives
    /// zero.
    /// </summary>
    private Vector4 Default(string property) =>
        Surface.Slots.TryGetValue(property, out var slot) ? Surface.Defaults[slot] : Vector4.Zero;
}
