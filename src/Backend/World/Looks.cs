using System.Text.Json.Nodes;

namespace Ostrelle.Backend.World;

/// <summary>
/// What an invented player looks like, by the names of the game's wardrobe: the same on his picture and on the pitch. There
/// are only so many, for each has been photographed.
/// </summary>
internal sealed record Looks(int Number, string Face, string Skin, string Hair, string Kit)
{
    public const int Count = 160;

    private static readonly string[] kits = ["Royal", "Ember", "Harbour", "Meadow", "Domino", "Foundry", "Night", "Vale", "Copper"];

    private static readonly (string Face, string Skin)[] men =
    [
        ("Enzo", "skinMedium"), ("Lukas", "skinLight"), ("Kofi", "skinDark"), ("Rui", "skinMedium"),
        ("Callum", "skinLight"), ("Haruto", "skinLight"), ("Malik", "skinDark_02"), ("Santi", "skinMedium"),
    ];

    private static readonly (string Face, string Skin)[] women =
        [("Ida", "skinLight"), ("Nia", "skinDark"), ("Nia", "skinLight"), ("Nia", "skinMedium"), ("Ida", "skinMedium"), ("Nia", "skinDark_02")];

    private static readonly string[] shortHair = ["Crop", "Quiff", "SidePart", "Curls", "Buzz", "hairDapper", "Spikes", "Knot", "Afro", "Mohawk", "Long"];
    private static readonly string[] longHair = ["Long", "Bob", "Knot", "Curls", "Afro"];

    public static Looks Of(string person, bool isWoman) => Of((2 * new Chance(person + " looks").Next(0, Count / 2)) + (isWoman ? 0 : 1));

    /// <summary>Women have even numbers. No two have the same face below the same hair, as long as there are others.</summary>
    public static Looks Of(int number)
    {
        var (faces, cuts) = number % 2 == 0 ? (women, longHair) : (men, shortHair);
        var (place, row) = (number / 2 % faces.Length, number / 2 / faces.Length);
        return new Looks(number, faces[place].Face, faces[place].Skin, cuts[(place + row) % cuts.Length], kits[((number * 5) + row) % kits.Length]);
    }

    /// <summary>As his profile keeps what he wears.</summary>
    public JsonObject Dress() => new()
    {
        ["SkinKey"] = Skin, ["HairKey"] = Hair, ["FaceStyleKey"] = Face,
        ["ShirtKey"] = Kit + "_Shirt_01", ["ShortsKey"] = Kit + "_Shorts_01", ["SocksKey"] = Kit + "_Socks_01", ["ShoesKey"] = Kit + "_Shoes_01",
    };
}
