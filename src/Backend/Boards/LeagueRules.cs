using System.Globalization;
using System.Xml.Linq;

namespace Ostrelle.Backend.Boards;

/// <summary>The leagues from the lowest up, the winnings that a player needs to leave each, and how many leave it in a week.</summary>
public sealed record LeagueRules(IReadOnlyList<string> Names, IReadOnlyList<long> WinningsToAdvance, int Promoted)
{
    public static readonly LeagueRules Default = new(["Beginner", "Novice"], [5, 1000], 3);

    /// <summary>What the first of all levels together get at the end of a week.</summary>
    public IReadOnlyList<int> Prizes { get; init; } = [1000, 500, 250];

    public string DailyBoard { get; init; } = "daily_top_players";
    public string WeeklyBoard { get; init; } = "weekly_top_players";
    public string AllTimeBoard { get; init; } = "alltime_top_players";

    private string[] BoardNames => [DailyBoard, WeeklyBoard, AllTimeBoard];

    /// <summary>Whether the game has such a board. Beside each of the world's there is one for every country.</summary>
    internal bool Has(Board board) => board.Zone.Length > 0 ? Names.Contains(board.Zone) && Array.Exists(BoardNames, name => board == Board.Zoned(name, board.Zone))
        : board.IsLevel || board == Board.AllLevels || Array.Exists(BoardNames, name => board == Board.Global(name)) || IsCountrys(board);

    internal bool IsCountrys(Board board) => Array.Exists(BoardNames, name => IsCountrys(board.Name, Board.Global(name).Name));

    internal bool CountsMedals(Board board) => board == Board.Global(AllTimeBoard);

    /// <summary>Those of the game that this service was built with.</summary>
    public static LeagueRules Shipped => Read(GameData.Read("GameDataConfig.xml"));

    /// <summary>Reads the game's own settings, "GameDataConfig.xml": both sides draw the same line.</summary>
    public static LeagueRules Read(string file)
    {
        // By its name it might be taken for a web address.
        using var data = File.OpenRead(file);
        return Read(XDocument.Load(data));
    }

    /// <summary>"alltime_top_players_in"</summary>
    private static bool IsCountrys(string board, string world) =>
        board.StartsWith(world + "_", StringComparison.Ordinal) && board[(world.Length + 1)..] is "nocountry" or [>= 'a' and <= 'z', >= 'a' and <= 'z'];

    private static LeagueRules Read(XDocument data)
    {
        var settings = GameData.ReadSettings(data);
        return new LeagueRules(
            settings.TryGetValue("LeagueNames", out var names) ? names.Split(';') : Default.Names,
            settings.TryGetValue("LeagueMinScoreToAdvance", out var winnings)
                ? [.. winnings.Split(';').Select(static score => long.Parse(score, CultureInfo.InvariantCulture))]
                : Default.WinningsToAdvance,
            settings.TryGetValue("LBPromotionZoneCount", out var count) ? int.Parse(count, CultureInfo.InvariantCulture) : Default.Promoted)
        {
            Prizes = settings.TryGetValue("LBWeekPrizes", out var prizes) ? [.. prizes.Split(',').Select(static prize => int.Parse(prize, CultureInfo.InvariantCulture))] : Default.Prizes,
            DailyBoard = settings.GetValueOrDefault("DailyLBName", Default.DailyBoard),
            WeeklyBoard = settings.GetValueOrDefault("WeeklyLBName", Default.WeeklyBoard),
            AllTimeBoard = settings.GetValueOrDefault("AllTimeLBName", Default.AllTimeBoard),
        };
    }
}
