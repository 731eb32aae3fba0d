/*
 * Checks the invented players that fill the leagues: who they are, what they win within a week and
 * how their level scores move over a year. The tests build a population from the default league
 * rules and ask it for numbers by date, counted in days or weeks from one fixed Sunday. Identity
 * and weekly winnings are checked exactly, while careers are checked by shares and ranges over the
 * whole crowd.
 */
using System.Globalization;
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.World;

namespace Ostrelle.Backend.Tests.World;

public sealed class PopulationTests
{
    /// <summary>
    /// Day 0 of a league week. AddDays(0) to AddDays(6) stay within one week and AddDays(7 * week)
    /// is a Sunday again, so another weekday here would break the tests that expect winnings of 0
    /// at the start.
    /// </summary>
    private static readonly DateTime sunday = new(2026, 12, 20);

    private readonly Population population = new(LeagueRules.Default);

    [Fact]
    public void There_is_somebody_in_every_league_and_of_both_kinds()
    {
        Assert.Equal(225, population.Players.Count);
        // Both sides are sorted, so this fails for a league without players as well as for a
        // player in a league that the rules don't name.
        Assert.Equal(LeagueRules.Default.Names.Order(), population.Players.Select(static player => player.Zone).Distinct().Order());
        Assert.Equal(75, population.Players.Count(static player => player.IsGuest));
        Assert.Equal(225, population.Players.Select(static player => player.BuddyCode).Distinct().Count());
        Assert.Equal(225, population.Players.Select(static player => player.Name).Distinct().Count());
    }

    /// <summary>The game shows a guest by his code: he used to have another name in the league than in his profile.</summary>
    [Fact]
    public void Nobody_has_two_names() => Assert.All(population.Players.Where(static player => player.IsGuest), static player => Assert.Equal("Guest-" + player.BuddyCode, player.Name));

    /// <summary>
    /// Compares only the first four bytes, the mark of a RIFF container such as WebP; the picture
    /// itself is not decoded.
    /// </summary>
    [Fact]
    public void Everybody_has_been_photographed() => Assert.All(population.Players, static player => Assert.Equal("RIFF"u8, Portraits.Of(player).AsSpan(0, 4)));

    [Fact]
    public void Winnings_rise_through_the_week_and_begin_anew_on_Sunday()
    {
        Assert.All(population.Players, static player =>
        {
            var days = Enumerable.Range(0, 7).Select(day => player.Winnings(sunday.AddDays(day))).ToArray();
            // Equal to its own sorted copy means that no day lies below the day before. Days
            // without a gain pass.
            Assert.Equal(days.Order(), days);
            Assert.Equal(0, days[0]);
        });
        // Compares Tuesday's leader of the Novice league with Saturday's, so winnings must not
        // grow in step for all players.
        Assert.True(Leader(2) != Leader(6), "the same player leads all week");

        string Leader(int day) => population.Players.Where(static player => player.Zone == "Novice").MaxBy(player => player.Winnings(sunday.AddDays(day)))!.Id;
    }

    [Fact]
    public void Winnings_are_the_same_on_a_machine_with_another_calendar()
    {
        // The Thai culture counts years by the Buddhist calendar, 2569 for 2026, so winnings that
        // depend on a date written in the current culture would differ here.
        Assert.Equal(WinningsIn("en-US"), WinningsIn("th-TH"));

        long[] WinningsIn(string country)
        {
            var culture = CultureInfo.CurrentCulture;
            CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo(country);
            try
            {
                // The spread runs the query before the culture is put back. A lazy query would be
                // evaluated only after that and prove nothing.
                return [.. population.Players.Select(static player => player.Winnings(sunday.AddDays(6)))];
            }
            finally
            {
                CultureInfo.CurrentCulture = culture;
            }
        }
    }

    /// <summary>Whoever won a level and missed the bonus shot used to be the last of all.</summary>
    [Fact]
    public void In_each_level_a_good_third_mostly_weaker_ones_have_missed_the_bonus_shot()
    {
        for (var level = 0; level < InventedPlayer.MostLevels - 10; level++)
        {
            // Index 0 is level 1, so only players with more than "level" scores have one to
            // compare.
            var all = population.Players.Where(player => player.LevelScores(sunday).Count > level).ToArray();
            // A score under a fifth of the level's great score counts as a missed bonus shot: with
            // a great score of 1000, anything below 200.
            var without = all.Where(player => player.LevelScores(sunday)[level] < 0.2 * Career.GreatScores[level]).ToArray();
            Assert.InRange(without.Length / (double)all.Length, 0.25, 0.5);
            Assert.True(without.Average(static player => player.Skill) < all.Average(static player => player.Skill), $"level {level + 1}");
        }
    }

    [Fact]
    public void Within_a_season_nobodys_score_falls()
    {
        Assert.All(population.Players, player =>
        {
            var seasons = 0;
            for (var week = 0; week < 26; week++)
            {
                var (before, after) = (player.LevelScores(sunday.AddDays(7 * week)), player.LevelScores(sunday.AddDays(7 * (week + 1))));
                // Zip pairs only the levels that both lists have, so newly won levels don't count.
                // One fallen score marks the step as a new season, and 26 steps may contain two at
                // most.
                if (before.Zip(after).Any(static scores => scores.Second < scores.First)) seasons++;
            }
            Assert.InRange(seasons, 0, 2);
        });
    }

    [Fact]
    public void From_week_to_week_most_careers_rise_and_a_few_start_over()
    {
        var weeksWithNewOrder = 0;
        for (var week = 0; week < 52; week++)
        {
            var (before, after) = (Careers(week), Careers(week + 1));
            // Of 225 players about half or more must rise, and at least one must not.
            Assert.InRange(population.Players.Count(player => after[player] > before[player]), 112, 224);
            Assert.InRange(population.Players.Count(player => after[player] < before[player]), 1, 30);
            // The order counts too: two of the first ten changing places is already a new order.
            if (!First(before).SequenceEqual(First(after))) weeksWithNewOrder++;
        }
        Assert.InRange(weeksWithNewOrder, 40, 52);

        Dictionary<InventedPlayer, int> Careers(int week) =>
            population.Players.ToDictionary(static player => player, player => player.LevelScores(sunday.AddDays(7 * week)).Sum());

        static IEnumerable<string> First(Dictionary<InventedPlayer, int> careers) =>
            careers.OrderByDescending(static career => career.Value).Take(10).Select(static career => career.Key.Id);
    }
}
