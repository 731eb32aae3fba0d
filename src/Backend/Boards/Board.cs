namespace Ostrelle.Backend.Boards;

/// <summary>
/// A list of members by their scores. The boards of the whole world have no zone. A zoned board consists of one list for
/// each league, and a member stands in one of them only.
/// </summary>
internal readonly record struct Board
{
    private const string ZonedPrefix = "zoned/";
    private const string LevelPrefix = "global/ostrelle_special_mission_lb_";

    private Board(string name, string zone) => (Name, Zone) = (name, zone);

    /// <summary>Adds up what its members have reached on the levels' boards.</summary>
    public static Board AllLevels { get; } = new(LevelPrefix + "overall", "");

    /// <summary>Matches the names of all levels' boards, in SQL.</summary>
    public static string LevelPattern => LevelPrefix + "[0-9]*";

    /// <summary>Both kinds may use the same names.</summary>
    public string Name { get; }

    public string Zone { get; }

    /// <summary>A level's board keeps the best score, for the game sends that of every replay.</summary>
    public bool IsLevel => Name.StartsWith(LevelPrefix, StringComparison.Ordinal) && Name.Length > LevelPrefix.Length && char.IsAsciiDigit(Name[LevelPrefix.Length]);

    public static Board Global(string name) => new("global/" + name, "");

    public static Board Zoned(string name, string zone) => new(ZonedPrefix + name, zone);

    public static bool IsZoned(string name) => name.StartsWith(ZonedPrefix, StringComparison.Ordinal);

    public static Board Level(int index) => new(LevelPrefix + index, "");
}
