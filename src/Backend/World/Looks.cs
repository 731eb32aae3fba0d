using System.Text.Json.Nodes;

namespace Ostrelle.Backend.World;

/// <summary>What an invented player looks like: the same on his picture and on the pitch.</summary>
/// <param name="Skin">From the fairest, 0, to the darkest, 5.</param>
internal readonly record struct Looks(int Skin, Hair Hair, Beard Beard, Kit Kit)
{
    private static readonly string[] skins = ["skinLight", "skinLight", "skinMedium", "skinMedium", "skinDark", "skinDark_02"];
    private static readonly Kit[] kits =
    [
        new("Royal", Cut.Plain, "#2F62E0 #1E3A8A #B6F03C"), new("Ember", Cut.Plain, "#F0384B #A11D36 #FFFFFF"), new("Harbour", Cut.Stripes, "#0F2A4A #19A7A0 #F4F4F0"),
        new("Meadow", Cut.Halves, "#F8F8F4 #12884A #12884A"), new("Domino", Cut.Stripes, "#F7F7F5 #15161A #15161A"), new("Foundry", Cut.Halves, "#6A1B3A #8FD0F5 #FFFFFF"),
        new("Night", Cut.Plain, "#15171D #B6F03C #B6F03C"), new("Vale", Cut.Sash, "#F8F8F6 #7A3FD0 #3B1B73"), new("Copper", Cut.Halves, "#FF7A1A #10131A #10131A"),
    ];
    private static readonly string[] shaven = ["Lukas", "Callum", "Haruto", "Santi", "Santi", "Kofi"];

    public static Looks Of(string person, bool isWoman)
    {
        var chance = new Chance(person + " looks");
        var hair = isWoman && chance.Next() < 0.7 ? Hair.Long : (Hair)chance.Next(1, 6);
        var beard = isWoman || chance.Next() < 0.6 ? Beard.None : (Beard)chance.Next(1, 3);
        return new Looks(chance.Next(0, skins.Length), hair, beard, new Chance(person + " kit").Pick(kits));
    }

    /// <summary>As his profile keeps what he wears, by the game's names.</summary>
    public JsonObject Dress() => new()
    {
        ["SkinKey"] = skins[Skin], ["HairKey"] = Hair.ToString(), ["FaceStyleKey"] = Face,
        ["ShirtKey"] = Kit.Name + "_Shirt_01", ["ShortsKey"] = Kit.Name + "_Shorts_01", ["SocksKey"] = Kit.Name + "_Socks_01", ["ShoesKey"] = Kit.Name + "_Shoes_01",
    };

    private string Face => Beard switch { Beard.None => shaven[Skin], Beard.Goatee => "Enzo", _ => Skin > 3 ? "Malik" : "Rui" };
}

/// <summary>Haircuts that the game's shop has, too, under these names.</summary>
internal enum Hair
{
    Long, Crop, Quiff, Curls, Knot, Buzz,
}

internal enum Beard
{
    None, Goatee, Full,
}

/// <summary>Clothes that come with the game.</summary>
/// <param name="Colors">Of the cloth, of what is on it, and of the collar, as in the wardrobe.</param>
internal sealed record Kit(string Name, Cut Cut, string Colors);

/// <summary>What one sees of a shirt at the shoulders.</summary>
internal enum Cut
{
    Plain, Stripes, Halves, Sash,
}
