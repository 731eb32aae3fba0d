using System.Globalization;

namespace Ostrelle.Backend.Boards;

/// <summary>
/// A list of members by their scores. The boards of the whole world have no zone. A zoned board consists of one list for
/// each league, and a member stands in one of them only.
/// </summary>
internal readonly record struct Board
{
    /// <summary>For boards that have no end, such as that of the medals.</summary>
    private const long MostEver = 1_000_000_000_000;

    private const string ZonedPrefix = "zoned/";
    private const string LevelPrefix = "global/ostrelle_special_mission_lb_";

    private Board(string name, string zone) => (Name, Zone) = (name, zone);

    /// <summary>Adds up what its members have reached on the levels' boards.</summary>
    public static Board AllLevels { get; } = new(LevelPrefix + "overall", "");

    /// <summary>Finds the names of all levels' boards, in SQL: a colon follows the digits.</summary>
    public static string AreLevels => $"board >= '{LevelPrefix}0' AND board < '{LevelPrefix}:'";

    /// <summary>Both kinds may use the same names.</summary>
    public string Name { get; }

    public string Zone { get; }

    /// <summary>A level's board keeps the best score, for the game sends that of every replay.</summary>
    public bool IsLevel => Number is not null;

    /// <summary>Of the career's level, from 0.</summary>
    private int? Number => Name.StartsWith(LevelPrefix, StringComparison.Ordinal) && int.TryParse(Name.AsSpan(LevelPrefix.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var level)
        && level < Career.Limits.Count && Name == Level(level).Name ? level : null;

    /// <summary>The most that anybody can have there.</summary>
    private long Most => Number is { } level ? Career.Limits[level] : MostEver;

    /// <summary>Whether somebody can have come by a score honestly.</summary>
    public bool CanHold(long score) => score >= -Most && score <= Most;

    public static Board Global(string name) => new("global/" + name, "");

    public static Board Zoned(string name, string zone) => new(ZonedPrefix + name, zone);

    public static bool IsZoned(string name) => name.StartsWith(ZonedPrefix, StringComparison.Ordinal);

    public static Board Level(int index) => new(LevelPrefix + index, "");
}
