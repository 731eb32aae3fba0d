using System.Text.Json.Nodes;

namespace Ostrelle.Backend.World;

/// <summary>What an invented player looks like: the same on his picture and on the pitch.</summary>
/// <param name="Skin">From the fairest, 0, to the darkest, 5.</param>
internal readonly record struct Looks(int Skin, Hair Hair, Beard Beard)
{
    private static readonly string[] skins = ["skinLight", "skinLight", "skinMedium", "skinMedium", "skinDark", "skinDark_02"];
    private static readonly string[] kits = ["Royal", "Ember", "Harbour", "Meadow", "Domino", "Foundry", "Night", "Vale", "Copper"];
    private static readonly string[] shaven = ["Lukas", "Callum", "Haruto", "Santi", "Santi", "Kofi"];

    public static Looks Of(string person, bool isWoman)
    {
        var chance = new Chance(person + " looks");
        var hair = isWoman && chance.Next() < 0.7 ? Hair.Long : (Hair)chance.Next(1, 6);
        var beard = isWoman || chance.Next() < 0.6 ? Beard.None : (Beard)chance.Next(1, 3);
        return new Looks(chance.Next(0, skins.Length), hair, beard);
    }

    /// <summary>As his profile keeps what he wears, by the game's names.</summary>
    public JsonObject Dress(string person)
    {
        var kit = new Chance(person + " kit").Pick(kits);
        return new JsonObject
        {
            ["SkinKey"] = skins[Skin], ["HairKey"] = Hair.ToString(), ["FaceStyleKey"] = Face,
            ["ShirtKey"] = kit + "_Shirt_01", ["ShortsKey"] = kit + "_Shorts_01", ["SocksKey"] = kit + "_Socks_01", ["ShoesKey"] = kit + "_Shoes_01",
        };
    }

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
