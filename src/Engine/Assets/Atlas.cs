namespace Ostrelle.Engine;

/// <summary>Many small pictures by name.</summary>
public sealed class Atlas : Asset
{
    private readonly Dictionary<string, AtlasSprite> sprites = new(StringComparer.OrdinalIgnoreCase);

    /// <param name="sprites">They belong to this atlas from now on.</param>
    public Atlas(IEnumerable<AtlasSprite> sprites)
    {
        foreach (var sprite in sprites)
        {
            this.sprites[sprite.Name] = sprite;
            sprite.Atlas = this;
        }
    }

    public IReadOnlyCollection<AtlasSprite> Sprites => sprites.Values;

    public IEnumerable<AtlasSheet> Sheets => sprites.Values.Select(static sprite => sprite.Sheet).Distinct();

    public AtlasSprite? Find(string name) => sprites.GetValueOrDefault(name);
}

/// <summary>
/// The texture that some of an atlas's pictures lie in, in two sizes. An atlas has several, so that one enlarged icon doesn't bring
/// all others along.
/// </summary>
/// <param name="findTexture">Gives the texture with 1 or 2 pixels a unit.</param>
public sealed class AtlasSheet(string name, Func<int, Texture?> findTexture)
{
    private Texture? plain, fine;

    public string Name { get; } = name;

    /// <summary>
    /// The texture that is sharp at a scale of pixels a unit; each is read when it is first needed. The fine one takes four times the room: where
    /// the processor draws, the plain one may be enlarged.
    /// </summary>
    public Texture? TextureFor(float pixelsPerUnit) => pixelsPerUnit > (Quality.IsHurried ? 2 : 1.05f) ? fine ??= findTexture(2) : plain ??= findTexture(1);
}

/// <summary>A picture in an atlas. Lengths are in units of the screen design, whatever the texture's resolution.</summary>
public sealed class AtlasSprite(AtlasSheet sheet) : Asset
{
    private const float PlainSize = 16;

    /// <summary>None until the sprite is part of an atlas.</summary>
    public Atlas? Atlas { get; internal set; }

    public AtlasSheet Sheet { get; } = sheet;

    /// <summary>Its place on the sheet from 0 to 1, from the top left corner down.</summary>
    public Rect Uv { get; init; }

    public Vector2 Size { get; init; }

    /// <summary>The parts at the edges that keep their size when the sprite is stretched.</summary>
    public Border Border { get; init; }

    /// <summary>So small between its edges that it is one colour, there to be stretched: a finer texture shows nothing more.</summary>
    internal bool IsPlain => !Border.IsEmpty && MathF.Max(Size.X, Size.Y) <= PlainSize;

    /// <summary>The point that is placed, from 0,0 at the lower left to 1,1.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);
}

/// <summary>Widths at the four edges.</summary>
public readonly record struct Border(float Left, float Top, float Right, float Bottom)
{
    public bool IsEmpty => this == default;

    public static Border operator *(Border border, float factor) =>
        new(border.Left * factor, border.Top * factor, border.Right * factor, border.Bottom * factor);
}
