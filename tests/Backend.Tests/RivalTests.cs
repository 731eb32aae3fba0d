/*
 * Checks a service that runs with HasRivals on: its boards are filled before a player has posted,
 * and their entries change as Clock is set forward. The tests read whole lists as text, in the
 * form "1:a=1000000 2:...", and compare them at two times. Options is overridden because the base
 * class reads it when it starts the service, so the invented players are there when a test begins.
 */
namespace Ostrelle.Backend.Tests;

/// <summary>With the invented players, who stand on every board.</summary>
public sealed class RivalTests : BoardTest
{
    protected override ServiceOptions Options => base.Options with { HasRivals = true };

    [Fact]
    public async Task The_week_before_the_first_has_winners_too_and_they_have_played_on_since()
    {
        var winners = await List("a", "getPastWinners", Levels + "overall");
        Assert.Equal(100, winners.Split(' ').Length);
        Assert.NotEqual(winners, await List("a", "getTopUsers", Levels + "overall"));
    }

    /// <summary>A new service takes seconds to put them up, and a proxy gives it up meanwhile.</summary>
    [Fact]
    public void They_are_there_before_the_first_player()
    {
        using var database = TestDatabase.Open(Options.Database);
        Assert.NotEmpty(database.ReadAll("SELECT member FROM board_entries LIMIT 1", static row => row.GetString(0)));
    }

    [Fact]
    public async Task What_they_had_scored_in_older_levels_makes_way_for_what_they_score_now()
    {
        var before = await List("a", "getTopUsers", Levels + "0");
        // An entry reads place:player=score, so the second piece is the id of whoever leads:
        // "1:a=5" splits into 1, a and 5.
        await Ask(before.Split(':', '=')[1], new()
        {
            ["leaderboard_name"] = Levels + "0", ["name"] = "Ada", ["score"] = "3200", ["roundScore"] = "0", ["goals"] = "4", ["country"] = "IN", ["target"] = "rankUserSafeOff",
        }, OperatorKey);
        Assert.Contains("=3200", await List("a", "getTopUsers", Levels + "0"));
        Clock.Now += TimeSpan.FromMinutes(6);
        Assert.DoesNotContain("=3200", await List("a", "getTopUsers", Levels + "0"));
    }

    [Fact]
    public async Task They_move_through_the_week_begin_anew_with_the_next_and_get_no_awards()
    {
        await PostWinnings("a", "Beginner", 1_000_000);
        await PostScore("a", Levels + "0", 1);
        Clock.Now = new(2026, 12, 22, 0, 0, 0, TimeSpan.Zero);
        var tuesday = await Scores();
        Clock.Now = new(2026, 12, 26, 23, 59, 0, TimeSpan.Zero);
        var saturday = await Scores();
        Assert.Equal("1:a=1000000", saturday[0]);
        // Index 0 is a, so index 1 is the best of the others, whose entry has to differ between
        // the two days.
        Assert.NotEqual(tuesday[1], saturday[1]);
        Assert.True(saturday.Length > 50);
        Assert.Equal(100, (await List("a", "getTopUsers", Levels + "overall")).Split(' ').Length);

        Clock.Now = new(2027, 1, 20, 12, 0, 0, TimeSpan.Zero);
        var now = await Scores();
        // Over three weeks later all places are filled again but one: a has not posted in the new
        // week.
        Assert.Equal(saturday.Length - 1, now.Length);
        Assert.DoesNotContain(now, static entry => entry.Contains(":a="));
        Assert.Single((await Get("/requestAwardStatus", "a"))["data"]!.AsArray());
        Assert.Empty((await Get("/requestAwardStatus", now[0].Split(':', '=')[1], OperatorKey))["data"]!.AsArray());

        async Task<string[]> Scores() => (await List("a", "getTopUsers", Week, "Beginner")).Split(' ');
    }
}
