namespace Ostrelle.Baker;

/// <summary>Makes garments and balls of their styles: a texture, and the material or the model that the game puts on.</summary>
internal static class Tailor
{
    private static readonly Color shade = new(0.34f, 0.34f, 0.40f);

    public static void Make(Source source, string name, ShirtStyle style)
    {
        var colors = FanColors(style).Select((c, i) => $"_FanColor{i + 1}=\"{SeenFromAfar(c)}\" ");
        var back = $"_Back1=\"{style.Base}\" _Back2=\"{(style.IsHalved ? style.Second : style.Base)}\" ";
        Add(source, ShirtPainter.Paint(name, style), Folded(source, "Shirt_Folds") + back + string.Concat(colors));
    }

    /// <summary>
    /// What the fans of its wearer put on, of the shirt's five colours those that one sees across a pitch: a stand in white, black or
    /// grey would be a wall, so a real colour comes first, and then one that differs from it.
    /// </summary>
    private static Color[] FanColors(ShirtStyle style)
    {
        Color[] worn = [style.Base, style.Pattern == ShirtPattern.Plain ? style.Trim : style.Second, style.Trim, style.Sleeves, style.Crest];
        var seen = worn.Where(c => Strongest(c) > 0.35f).DefaultIfEmpty(style.Base).ToArray();
        var first = seen.MaxBy(c => MathF.Min(Strongest(c) - MathF.Min(MathF.Min(c.R, c.G), c.B), 0.4f));
        Color[] fans = [first, .. seen.Except([first]).OrderByDescending(c => MathF.Min(Color.Distance(c, first), 0.45f)), .. Enumerable.Repeat(first * 0.45f, worn.Length)];
        return fans[..worn.Length];
    }

    /// <summary>Across a pitch a dark colour is only a shadow, so the fans' shirts are brighter than the player's.</summary>
    private static Color SeenFromAfar(Color color) => (color * Math.Clamp(0.72f / MathF.Max(Strongest(color), 0.01f), 1, 1.3f)).WithAlpha(1);

    private static float Strongest(Color color) => MathF.Max(MathF.Max(color.R, color.G), color.B);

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
