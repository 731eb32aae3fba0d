/*
 * Plays challenges through /sendChallenge, /getChallenge and /deleteChallenge and checks which
 * copies the players then find. The records come from Challenge in SocialTest and carry the id
 * "c1" unless a test replaces it. See reduces a player's list to its states, and time is moved by
 * adding to Clock.Now. Where a list can't show what is stored, the database is read directly.
 */
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.World;

namespace Ostrelle.Backend.Tests.Social;

public sealed class ChallengeTests : SocialTest
{
    /// <summary>
    /// An empty list gives "" and two copies give two states with a space between. A refusal fails
    /// the test here, because Ask then returns a number and AsArray throws.
    /// </summary>
    private async Task<string> See(string player) => string.Join(' ', (await Ask("/getChallenge", player)).AsArray().Select(static copy => (string)copy!["State"]!));

    [Fact]
    public async Task A_challenge_is_played_and_its_result_comes_back_for_a_month()
    {
        await Join("ann", "bob");
        for (var i = 0; i < 2; i++) await Post("/sendChallenge", "ann", Challenge("ann", "bob"));
        // Single also proves that sending the same id twice left one copy.
        var copy = (await Ask("/getChallenge", "bob")).AsArray().Single()!;
        // The record itself says 11:00 on the 20th. The time expected here is 1440 minutes, its
        // ExpiryTime, after 10:00 on the 20th.
        Assert.Equal(("""{"_Stage":3,"_Scenarios":[{"MatchID":4,"ScenarioID":5}]}""", "2026-12-21T10:00:00Z"), (copy["MatchData"]!.ToJsonString(), (string)copy["ChallengeExpiryTime"]!));
        await Post("/deleteChallenge", "bob", """["c1"]""");
        await Post("/sendChallenge", "bob", Challenge("bob", "ann", "Accepted", 43200));
        await Post("/sendChallenge", "bob", Challenge("bob", "ann", "Completed", 43200));
        await Post("/sendChallenge", "bob", Challenge("bob", "ann", "Accepted", 43200)); // overtaken on its way
        // 43200 minutes are 30 days, so after 29 the result must still be there.
        Clock.Now += TimeSpan.FromDays(29);
        Assert.Equal("Completed", await See("ann"));
        await Post("/deleteChallenge", "ann", """["c1"]""");
        await Post("/sendChallenge", "bob", Challenge("bob", "ann", "Completed", 43200)); // its answer was lost
        Assert.Equal(("", ""), (await See("ann"), await See("bob")));
    }

    /// <summary>By the clock of her own device Ann had won while he still played, or took her stake back.</summary>
    [Fact]
    public async Task Who_has_accepted_a_challenge_has_time_to_play_it()
    {
        await Join("ann", "bob");
        await Post("/sendChallenge", "ann", Challenge("ann", "bob"));
        await Post("/sendChallenge", "bob", Challenge("bob", "ann", "Accepted", 43200));
        Clock.Now += TimeSpan.FromMinutes(4);
        // Four minutes after Bob accepted, Ann neither sees it nor can delete her challenge; the
        // fifth minute, added below, opens both.
        Assert.Equal(("", 508), (await See("ann"), (int)await Ask("/deleteChallenge", "ann", """["c1"]""")));
        Clock.Now += TimeSpan.FromMinutes(1);
        Assert.Equal(("Accepted", "true"), (await See("ann"), (await Ask("/deleteChallenge", "ann", """["c1"]""")).ToJsonString()));
    }

    /// <summary>Ann challenges herself all day, and has a result from Bob that she hasn't looked at.</summary>
    [Fact]
    public async Task Nobody_fills_the_disk_with_challenges_and_what_waits_for_her_stays()
    {
        await Join("ann", "bob");
        await Post("/sendChallenge", "ann", Challenge("ann", "bob"));
        await Post("/sendChallenge", "bob", Challenge("bob", "ann", "Completed"));
        for (var i = 0; i < 400; i++)
        {
            // A new id in each round, "d0" to "d399", because a repeated one would add no copy.
            Assert.Equal("true", (await Ask("/sendChallenge", "ann", Challenge("ann", "ann").Replace("c1", $"d{i}"))).ToJsonString());
            await Post("/deleteChallenge", "ann", $"[\"d{i}\"]");
        }
        using var database = TestDatabase.Open(Options.Database);
        // Counted in the table, since /getChallenge doesn't show deleted copies. More than ten
        // rows' worth of history may stay, but 400 rounds must not leave 400 rows.
        Assert.InRange(database.ReadAll("SELECT id FROM challenges", static row => row.GetString(0)).Count, 10, 302);
        Assert.Equal("Completed", await See("ann"));
    }

    [Fact]
    public async Task A_challenge_ends_with_its_time()
    {
        await Join("ann", "bob");
        await Post("/sendChallenge", "ann", Challenge("ann", "bob"));
        Clock.Now += TimeSpan.FromHours(24);
        Assert.Equal("", await See("bob"));
    }

    [Theory]
    [InlineData("ann", "Completed", 500)] // in another's name
    [InlineData("eve", "Completed", 500)] // was never challenged
    [InlineData("eve", "Won", 500)]
    public async Task Nobody_wins_what_he_was_not_challenged_to(string sender, string state, int code)
    {
        await Join("ann", "bob", "eve");
        await Post("/sendChallenge", "ann", Challenge("ann", "bob"));
        // The caller is Eve in all three cases; only the sender named in the record and the state
        // change.
        Assert.Equal(code, (int)await Ask("/sendChallenge", "eve", Challenge(sender, "ann", state)));
        Assert.Equal("", await See("ann"));
    }

    [Fact]
    public async Task Invented_players_play_the_match_some_better_and_some_worse()
    {
        await Join("ann");
        // The player's id doubles as the challenge's id, so that the twenty don't share "c1". This
        // Population must yield the same players as the one in the service.
        foreach (var player in new Population(LeagueRules.Default).Players.Take(20))
            await Post("/sendChallenge", "ann", Challenge("ann", player.Id).Replace("\"c1\"", $"\"{player.Id}\""));
        Assert.Equal("", await See("ann"));
        Clock.Now += TimeSpan.FromHours(1);
        var scores = (await Ask("/getChallenge", "ann")).AsArray().Select(static copy => (int)copy!["OpponentScore"]!).ToArray();
        Assert.Equal(20, scores.Length);
        Assert.All(scores, static score => Assert.InRange(score, 400, 1600));
        // 1200 is Ann's own score in Challenge, so of twenty opponents at least four beat her and
        // at least four don't.
        Assert.InRange(scores.Count(static score => score > 1200), 4, 16);
    }
}
