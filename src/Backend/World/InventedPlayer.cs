using System.Globalization;
using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Boards;

namespace Ostrelle.Backend.World;

/// <summary>
/// Somebody whom the service has made up, so that nobody plays alone. What he has reached follows from his name and the
/// time alone: nothing is stored, and nothing runs while nobody looks.
/// </summary>
public sealed partial record InventedPlayer
{
    private const int MostMatchesAWeek = 40;
    private const int WeeksOfCareer = 13;

    /// <summary>So far the best of them have come in the career.</summary>
    internal const int MostLevels = 60;

    /// <summary>A number for social accounts, as with real players.</summary>
    public required string Id { get; init; }

    public required string Name { get; init; }

    public bool IsWoman { get; init; }

    public required string BuddyCode { get; init; }

    /// <summary>The name of a flag.</summary>
    public required string Country { get; init; }

    /// <summary>The league in which he plays, by its name.</summary>
    public required string Zone { get; init; }

    /// <summary>From 0 to 1.</summary>
    public required double Skill { get; init; }

    /// <summary>What an average win pays in his league.</summary>
    public required int Prize { get; init; }

    public bool IsGuest => PlayerCard.IsGuestId(Id);

    /// <summary>What he has won at a moment since its week began, in the night to Sunday. It only rises until the next.</summary>
    public long Winnings(DateTime moment)
    {
        var start = WeekOf(moment);
        var chance = new Chance($"{Id} {Day(start)}");
        var passed = (moment - start) / TimeSpan.FromDays(7);
        var matches = chance.Next(2, 8 + (int)(Skill * (MostMatchesAWeek - 8)));
        var winnings = 0L;
        for (var i = 0; i < matches; i++)
        {
            var (when, isWon, prize) = (chance.Next(), chance.Next() < 0.25 + Skill / 2, chance.Next(1, 4));
            if (when < passed && isWon) winnings += Prize * prize / 2;
        }
        return winnings;
    }

    /// <summary>How many medals he has; he wins some and spends some.</summary>
    public int Medals(DateTime moment)
    {
        var chance = new Chance(Id + " medals");
        var (most, weeks, phase) = (20 + 600 * Skill * Skill, 5 + 6 * chance.Next(), chance.Next());
        return (int)(most * (0.85 + 0.15 * Math.Sin(2 * Math.PI * (phase + moment.Ticks / (double)TimeSpan.TicksPerDay / 7 / weeks))));
    }

    /// <summary>
    /// His best scores in the career's levels, from the first to the last that he has played. Each week he beats some of
    /// them. After a season he starts over, each player in a week of his own: they can't rise for ever. Where he misses the
    /// bonus shot he has little; that befalls him rarely in levels that he has left far behind.
    /// </summary>
    public IReadOnlyList<int> LevelScores(DateTime moment)
    {
        var chance = new Chance(Id + " levels");
        var week = (WeekOf(moment).Ticks / TimeSpan.TicksPerDay / 7 + chance.Next(0, WeeksOfCareer)) % WeeksOfCareer;
        var scores = new int[3 + (int)(Skill * (MostLevels - 3))];
        for (var i = 0; i < scores.Length; i++)
        {
            var (luck, isBeaten) = (0.3 * chance.Next(), chance.Next(0, WeeksOfCareer) <= week);
            if (!isBeaten) luck /= 2;
            var hasBonus = chance.Next() < 0.35 + 0.55 * (scores.Length - i) / (MostLevels - i);
            scores[i] = 10 * (int)(Career.GreatScores[i] * (hasBonus ? 0.3 + 0.45 * Skill + luck : 0.1 + luck / 5) / 10);
        }
        return scores;
    }

    /// <summary>One for 100 points.</summary>
    public static int CareerGoals(IReadOnlyList<int> levelScores) => levelScores.Sum() / 100;

    /// <summary>When a week began, in the night to Sunday.</summary>
    private static DateTime WeekOf(DateTime moment) => moment.Date.AddDays(-(int)moment.DayOfWeek);

    /// <summary>The same on machines that count their years from another one.</summary>
    private static string Day(DateTime moment) => moment.ToString("yyyyMMdd", CultureInfo.InvariantCulture);

    /// <summary>How long he takes to react to something; the same whenever it is asked, for requests may come twice.</summary>
    internal TimeSpan TimeFor(string what, int fromMinutes, int toMinutes) => TimeSpan.FromSeconds(new Chance(Id + what).Next(fromMinutes * 60, toMinutes * 60));

    /// <summary>
    /// What he scores when he plays the match in which another has made a score. It ends when he is ahead. Skill matters little, or players would
    /// only challenge the weakest.
    /// </summary>
    internal long ScoreAgainst(long score, string match)
    {
        const int Step = 50;
        var chance = new Chance(Id + match);
        var isWon = chance.Next() < 0.45 + Skill / 10;
        var reached = isWon ? score + Step * chance.Next(1, 8) : Math.Max(score, 0) * (0.35 + 0.6 * chance.Next());
        return (long)reached / Step * Step + (isWon && score % Step != 0 ? Step : 0);
    }
}
