namespace Ostrelle.Baker;

/// <summary>Paints a garment from its few colours: a texture, and the material that the garment's article is.</summary>
[Imports(".shirt .shorts .socks .shoes .gloves")]
public sealed class KitImporter : Importer
{
    public override void Import(Source source)
    {
        var (texture, look) = source.Ending switch
        {
            ".shirt" => (ShirtPainter.Paint(source.Name, Recipe.Read<ShirtStyle>(source)), Folded("Shirt_Folds")),
            ".shorts" => (GarmentPainter.Paint(source.Name, Recipe.Read<ShortsStyle>(source)), Folded("Pants_Folds")),
            ".socks" => (GarmentPainter.Paint(source.Name, Recipe.Read<SocksStyle>(source)), ""),
            ".gloves" => (GarmentPainter.Paint(source.Name, Recipe.Read<GlovesStyle>(source)), ""),
            _ => (GarmentPainter.Paint(source.Name, Recipe.Read<ShoesStyle>(source)), "_Gloss=\"0.35\" _Polish=\"0.55\" "),
        };
        source.Add(texture);
        source.AddText(nameof(Material), $"""<material shader="Cloth" _MainTex="{source.Name}" {look}/>""");

        string Folded(string relief)
        {
            source.References.Add("players.gpak/" + relief);
            return $"_FoldMap=\"players.gpak/{relief}\" _Folds=\"1\" ";
        }
    }
}
