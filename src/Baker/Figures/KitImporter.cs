/*
 * Picks the style class that fits the file's ending, reads the recipe into it and hands it to
 * Tailor, where the style's type selects the overload of Make.
 */
namespace Ostrelle.Baker;

/// <summary>A single garment, or a ball, from its few colours.</summary>
[Imports(".shirt .shorts .socks .shoes .gloves .footwear .ball", With = "Art Fonts")]
public sealed class KitImporter : Importer
{
    public override void Import(Source source)
    {
        switch (source.Ending)
        {
            case ".shirt": Tailor.Make(source, source.Name, Recipe.Read<ShirtStyle>(source)); break;
            case ".shorts": Tailor.Make(source, source.Name, Recipe.Read<ShortsStyle>(source)); break;
            case ".socks": Tailor.Make(source, source.Name, Recipe.Read<SocksStyle>(source)); break;
            case ".gloves": Tailor.Make(source, source.Name, Recipe.Read<GlovesStyle>(source)); break;
            case ".shoes": Tailor.Make(source, source.Name, Recipe.Read<ShoesStyle>(source)); break;
            case ".ball": Tailor.Make(source, source.Name, Recipe.Read<BallStyle>(source)); break;
            // Of the endings listed above only .footwear comes here. A new ending without a case
            // of its own would be read as footwear too.
            default: Tailor.Model(source, source.Name, Recipe.Read<FootwearStyle>(source)); break;
        }
    }
}
