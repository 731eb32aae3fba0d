namespace Ostrelle.Engine;

/// <summary>A shader with its properties, by name: "_MainTex", "_TintColor", "_Trans" …</summary>
public sealed class Material : Asset
{
    private readonly Dictionary<string, float> floats = [];
    private readonly Dictionary<string, Color> colors = [];
    private readonly Dictionary<string, Texture?> textures = [];

    public Material(string shader, string name = "")
    {
        Shader = shader;
        Name = name.Length > 0 ? name : shader;
    }

    public string Shader { get; set; }

    /// <summary>The renderer for which this copy was made.</summary>
    internal Renderer? Owner { get; private set; }

    public Texture? MainTexture
    {
        get => GetTexture("_MainTex");
        set => Set("_MainTex", value);
    }

    public Vector2 MainOffset { get; set; }

    public Vector2 MainScale { get; set; } = Vector2.One;

    public bool Has(string property) =>
        floats.ContainsKey(property) || colors.ContainsKey(property) || textures.ContainsKey(property);

    public float GetFloat(string property) => floats.GetValueOrDefault(property);

    public Color GetColor(string property) => colors.GetValueOrDefault(property, Color.White);

    public Texture? GetTexture(string property) => textures.GetValueOrDefault(property);

    public Material Set(string property, float value)
    {
        floats[property] = value;
        return this;
    }

    public Material Set(string property, Color value)
    {
        colors[property] = value;
        return this;
    }

    public Material Set(string property, Texture? value)
    {
        textures[property] = value;
        return this;
    }

    public Material Copy()
    {
        var copy = new Material(Shader, Name) { MainOffset = MainOffset, MainScale = MainScale };
        foreach (var (name, value) in floats) copy.floats[name] = value;
        foreach (var (name, value) in colors) copy.colors[name] = value;
        foreach (var (name, value) in textures) copy.textures[name] = value;
        return copy;
    }

    internal Material CopyFor(Renderer owner)
    {
        var copy = Copy();
        copy.Name += " (Instance)";
        copy.Owner = owner;
        return copy;
    }
}
