using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>Shirt, shorts, socks and shoes that belong together. They share a palette and what is printed on them.</summary>
internal sealed class KitSet
{
    /// <summary>That of its shirt; the others have their own word in the place of "Shirt".</summary>
    public string Id { get; set; } = "";
    public string Name { get; set; } = "";
    public string Rarity { get; set; } = "Common";

    /// <summary>The model comes with the program, and every new player may start in it.</summary>
    public bool Ships { get; init; }

    /// <summary>Sold as a whole under this id.</summary>
    public string Outfit { get; set; } = "";

    /// <summary>Hair or a hat that is worn with it. Balls are sold by themselves: one can cost ten times as much as an outfit.</summary>
    public string Hair { get; set; } = "";

    /// <summary>Motifs by their names, with their sizes in metres.</summary>
    public string Strewn { get; set; } = "";
    public float Size { get; set; } = 0.04f;
    public float Gap { get; set; } = 1.75f;
    public string Hem { get; set; } = "";
    public float HemSize { get; set; } = 0.13f;
    public string Chest { get; set; } = "";
    public float ChestSize { get; set; } = 0.16f;

    public ShirtStyle Shirt { get; } = new();
    public ShortsStyle Shorts { get; } = new();
    public SocksStyle Socks { get; } = new();
    public FootwearStyle Shoes { get; } = new();

    /// <summary>The shoes are cut differently from the usual boots.</summary>
    public bool HasOwnShoes { get; private init; }

    public string IdOf(string garment) => Id.Replace("Shirt", garment, StringComparison.Ordinal);

    /// <param name="report">Takes the element and what is wrong with it.</param>
    public static KitSet Read(XElement element, IReadOnlyDictionary<string, Motif> motifs, Action<XElement, string> report)
    {
        var cut = element.Element("shoes");
        var set = new KitSet { Ships = element.Attribute("ships") is not null, HasOwnShoes = cut?.Attribute("toe") is not null || cut?.Attribute("shaft") is not null };
        Color[] palette = [.. ((string?)element.Attribute("colors") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Color.Parse).Select(Dye)];
        if (palette.Length < 4)
        {
            report(element, "A set needs four colours or more: cloth, pattern, trim, shorts.");
            return set;
        }
        foreach (var attribute in element.Attributes().Where(a => a.Name != "colors" && a.Name != "ships")) Set(set, element, attribute);
        set.Colour(palette, new Print
        {
            Palette = palette,
            Strewn = Find(set.Strewn), Size = set.Size, Gap = set.Gap, Hem = Find(set.Hem), HemSize = set.HemSize, Chest = Find(set.Chest), ChestSize = set.ChestSize,
        });
        foreach (var part in element.Elements())
            foreach (var attribute in part.Attributes())
                Set(part.Name.LocalName switch { "shirt" => set.Shirt, "shorts" => set.Shorts, "socks" => set.Socks, _ => set.Shoes }, part, attribute);
        return set;

        Motif? Find(string name)
        {
            if (name.Length == 0 || motifs.TryGetValue(name, out var motif)) return name.Length == 0 ? null : motifs[name];
            report(element, $"There is no motif '{name}'.");
            return null;
        }

        void Set(object record, XElement place, XAttribute attribute)
        {
            // A colour may be given by its place in the palette.
            var text = attribute.Value.Length == 1 && record.GetType().GetProperty(char.ToUpperInvariant(attribute.Name.LocalName[0]) + attribute.Name.LocalName[1..])?.PropertyType == typeof(Color)
                ? palette[attribute.Value[0] - '1'].ToString() : attribute.Value;
            if (Recipe.Set(record, attribute.Name.LocalName, text) is { } wrong) report(place, wrong);
        }
    }

    /// <summary>Cloth is neither as black as a hole nor as white as a lamp: folds would be lost in both.</summary>
    private static Color Dye(Color color)
    {
        var (least, most) = (MathF.Min(MathF.Min(color.R, color.G), color.B), MathF.Max(MathF.Max(color.R, color.G), color.B));
        return Color.Lerp(Color.Lerp(color, Color.White, 0.1f * Shape.Fade(0.35f, 0.1f, most)), Color.Black, 0.09f * Shape.Fade(0.7f, 0.95f, least));
    }

    private void Colour(Color[] palette, Print print)
    {
        var (cloth, pattern, trim, dark) = (palette[0], palette[1], palette[2], palette[3]);
        (Shirt.Base, Shirt.Second, Shirt.Trim, Shirt.Letters, Shirt.Crest) = (cloth, pattern, trim, trim, palette.Length > 4 ? palette[4] : trim);
        (Shorts.Base, Shorts.Trim) = (dark, pattern);
        (Socks.Base, Socks.Top, Socks.Second) = (cloth, trim, pattern);
        (Shoes.Base, Shoes.Second, Shoes.Sole, Shoes.Laces) = (dark, pattern, trim, trim);
        Shirt.Print = Shorts.Print = Socks.Print = print;
    }
}
