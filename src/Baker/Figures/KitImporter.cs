namespace Ostrelle.Baker;

/// <summary>Paints a garment from its few colours: a texture, and the material that the garment's article is.</summary>
[Imports(".shirt .shorts .socks .shoes .gloves")]
public sealed class KitImporter : Importer
{
    public override void Import(Source source)
    {
        var (texture, look) = source.Ending switch
        {
            ".shirt" => Shirt(Recipe.Read<ShirtStyle>(source)),
            ".shorts" => (GarmentPainter.Paint(source.Name, Recipe.Read<ShortsStyle>(source)), Folded("Pants_Folds")),
            ".socks" => (GarmentPainter.Paint(source.Name, Recipe.Read<SocksStyle>(source)), ""),
            ".gloves" => (GarmentPainter.Paint(source.Name, Recipe.Read<GlovesStyle>(source)), ""),
            _ => (GarmentPainter.Paint(source.Name, Recipe.Read<ShoesStyle>(source)), "_Gloss=\"0.35\" _Polish=\"0.55\" "),
        };
        source.Add(texture);
        source.AddText(nameof(Material), $"""<material shader="Cloth" _MainTex="{source.Name}" {look}/>""");

        (Texture, string) Shirt(ShirtStyle style)
        {
            // What the fans of its wearer put on.
            var second = style.Pattern == ShirtPattern.Plain ? style.Trim : style.Second;
            var fans = new[] { style.Base, second, style.Trim, style.Sleeves.A > 0 ? style.Sleeves : style.Crest, style.Base * 0.45f };
            var colors = fans.Select((c, i) => $"_FanColor{i + 1}=\"{c.WithAlpha(1)}\" ");
            return (ShirtPainter.Paint(source.Name, style), Folded("Shirt_Folds") + string.Concat(colors));
        }

        string Folded(string relief)
        {
            source.References.Add("players.gpak/" + relief);
            return $"_FoldMap=\"players.gpak/{relief}\" _Folds=\"1\" ";
        }
    }
}
