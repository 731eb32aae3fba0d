namespace Ostrelle.Baker;

/// <summary>
/// Names a list of sets, whose garments it makes for its bundle: "shirt.gpak" gets the shirts and so on; what ships
/// with the game lies together in "defaultavataritems.gpak".
/// </summary>
[Imports(".garments", With = "Art Fonts")]
public sealed class GarmentsImporter : Importer
{
    public override void Import(Source source)
    {
        var kind = Path.GetFileNameWithoutExtension(Path.GetDirectoryName(source.Path)!);
        var ships = kind == "defaultavataritems";
        var sets = WardrobeFile.Read(source, source.Text().Trim()).Sets.Where(set => set.Ships == ships).ToArray();
        if (source.Errors.Count > 0) return;
        Parallel.ForEach(sets, set =>
        {
            if (ships || kind == "shirt") Tailor.Make(source, set.Id, set.Shirt);
            if (ships || kind == "shorts") Tailor.Make(source, set.IdOf("Shorts"), set.Shorts);
            if (ships || kind == "socks") Tailor.Make(source, set.IdOf("Socks"), set.Socks);
            if (!ships && kind != "shoes") return;
            if (set.HasOwnShoes) Tailor.Model(source, set.IdOf("Shoes"), set.Shoes);
            else Tailor.Make(source, set.IdOf("Shoes"), (ShoesStyle)set.Shoes);
        });
    }
}
