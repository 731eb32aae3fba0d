namespace Ostrelle.Baker;

/// <summary>Makes garments and balls of their styles: a texture, and the material or the model that the game puts on.</summary>
internal static class Tailor
{
    private static readonly Color shade = new(0.34f, 0.34f, 0.40f);

    public static void Make(Source source, string name, ShirtStyle style)
    {
        // What the fans of its wearer put on.
        var second = style.Pattern == ShirtPattern.Plain ? style.Trim : style.Second;
        var fans = new[] { style.Base, second, style.Trim, style.Sleeves.A > 0 ? style.Sleeves : style.Crest, style.Base * 0.45f };
        var colors = fans.Select((c, i) => $"_FanColor{i + 1}=\"{SeenFromAfar(c)}\" ");
        Add(source, ShirtPainter.Paint(name, style), Folded(source, "Shirt_Folds") + string.Concat(colors));
    }

    /// <summary>Across a pitch a dark colour is only a shadow, so the fans' shirts are brighter than the player's.</summary>
    private static Color SeenFromAfar(Color color)
    {
        var strongest = MathF.Max(MathF.Max(color.R, color.G), MathF.Max(color.B, 0.01f));
        return (color * Math.Clamp(0.72f / strongest, 1, 1.3f)).WithAlpha(1);
    }

    public static void Make(Source source, string name, ShortsStyle style) => Add(source, GarmentPainter.Paint(name, style), Folded(source, "Pants_Folds"));

    public static void Make(Source source, string name, SocksStyle style) => Add(source, GarmentPainter.Paint(name, style));

    public static void Make(Source source, string name, GlovesStyle style) => Add(source, GarmentPainter.Paint(name, style));

    /// <summary>The usual boots in other colours.</summary>
    public static void Make(Source source, string name, ShoesStyle style) =>
        Add(source, GarmentPainter.Paint(name, style), "_Gloss=\"0.35\" _Polish=\"0.55\"");

    public static void Make(Source source, string name, BallStyle style)
    {
        source.Add(BallPainter.Paint(name, style));
        source.AddText(nameof(Material), $"""<material shader="Ball" _MainTex="{name}" _Color="#FFFFFF" _PatternColor="{style.Panels}" _SeamColor="{style.Seams}"/>""", name);
    }

    /// <summary>Shoes with a shape of their own: a template to be worn in place of the usual boots.</summary>
    public static void Model(Source source, string name, FootwearStyle style)
    {
        var stance = new Stance(Skeleton.Parse(source.Text(ClipImporter.SkeletonFile)));
        var shoe = new ShoeShape(stance, style);
        var right = shoe.Make(600);
        var assembler = new PartAssembler(new Rig(stance), new Shade(p => shoe.Distance(Shape.Mirrored(p))));
        var mesh = assembler.Assemble(name, shade, right, right.Mirrored());
        source.Add(mesh);
        source.AddText(MarkupImporter.Template, FigureTemplate.WriteLoose(mesh, name), name);
        Make(source, name, (ShoesStyle)style);
    }

    private static void Add(Source source, Texture texture, string look = "")
    {
        source.Add(texture);
        source.AddText(nameof(Material), $"""<material shader="Cloth" _MainTex="{texture.Name}" {look}/>""", texture.Name);
    }

    private static string Folded(Source source, string relief)
    {
        lock (source.References) source.References.Add("players.gpak/" + relief);
        return $"_FoldMap=\"players.gpak/{relief}\" _Folds=\"1\" ";
    }
}
