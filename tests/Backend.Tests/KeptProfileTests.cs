/*
 * Sends pairs of profiles to the service and checks which one it keeps, what it answers and what
 * it puts aside. The deciding mark is the lineage, a text such as "a:5 b:2" of named stretches
 * with a number each, which shows whether one profile was played on from another. Check runs one
 * such pair from start to end, while the longer tests post step by step. Both look into the
 * database directly, as the answers don't tell what lies aside.
 */
using System.Text.Json.Nodes;

namespace Ostrelle.Backend.Tests;

/// <summary>Which of two profiles counts, and what becomes of the other.</summary>
public sealed class KeptProfileTests : ServiceTest
{
    private const string Social = "1000000000000017";

    /// <param name="past">None for a game that doesn't tell the lineage yet.</param>
    private static string Profile(string past, int goals = 0, int sessions = 1, string code = "ann", string player = "d1")
    {
        // The new Id makes any two profiles differ as texts, even with the same lineage and goals,
        // so a comparison can't mistake one for the other.
        var profile = new JsonObject { ["UUID"] = player, ["FBID"] = Social, ["BuddyCode"] = code, ["SessionCount"] = sessions, ["TotalGoals"] = goals, ["Id"] = Guid.NewGuid() };
        if (past.Length > 0) profile["CustomData"] = new JsonObject { ["Lineage"] = past };
        return profile.ToJsonString();
    }

    /// <summary>
    /// Kept "a:5" gives way to "a:7 b:1", which went on from it. Sent "a:5" is merely behind "a:5
    /// b:2" and is dropped without a trace. If both went on separately, the loser is put aside;
    /// with "a:5" in common, the sent one wins by 4 goals to 3, but without a common stretch more
    /// goals don't help it.
    /// </summary>
    [Theory]
    [InlineData("a:5", "a:6", "sent", "")]
    [InlineData("a:5", "a:5", "sent", "")]
    [InlineData("a:5", "a:7 b:1", "sent", "")]
    [InlineData("a:5 b:2", "a:5", "kept", "")] // played on elsewhere, and here not at all
    [InlineData("a:5", "a:4 b:9", "kept", "sent")] // the disk had lost the last save
    [InlineData("a:5 b:2", "a:5 c:9", "kept", "sent")]
    [InlineData("a:5 b:2", "a:5 c:1", "sent", "kept", 3, 4)]
    [InlineData("a:5 b:2", "c:9", "kept", "sent", 3, 4)] // a damaged profile had to begin anew
    public async Task A_profile_takes_the_kept_ones_place_if_it_was_played_on_from_it(string kept, string sent, string counts, string aside, int keptGoals = 0, int sentGoals = 0)
    {
        // Each path serves as player and friend code as well, so the three runs share a database
        // without meeting each other's profiles.
        foreach (var path in (string[])["/syncGuest", "/save", "/initGuest"])
            await Check(path, Profile(kept, keptGoals, code: path, player: path), Profile(sent, sentGoals, code: path, player: path), path, counts, aside);
    }

    /// <summary>Older games tell neither: there the same player with more sessions is believed if his game has been here before.</summary>
    [Theory]
    [InlineData("/syncGuest", "", "", 2, "ann", "sent", "")]
    [InlineData("/save", "a:5", "", 2, "ann", "sent", "")]
    [InlineData("/syncGuest", "", "a:1", 2, "ann", "sent", "")]
    [InlineData("/syncGuest", "a:5", "", 0, "ann", "kept", "sent")]
    [InlineData("/syncGuest", "", "", 2, "new", "kept", "sent")]
    [InlineData("/initGuest", "", "a:1", 2, "ann", "kept", "sent")]
    public async Task Older_games_go_on_working(string path, string kept, string sent, int sessions, string code, string counts, string aside) =>
        await Check(path, Profile(kept), Profile(sent, 0, sessions, code), "d1", counts, aside);

    /// <summary>A game that had lost its preferences came back as the guest that it had been before, and brought that to the account.</summary>
    [Fact]
    public async Task A_guest_who_has_connected_an_account_plays_on_its_profile_whoever_his_game_takes_him_for()
    {
        await Post("/initGuest", "d1", Profile("a:1"));
        await Post("/connect", Social, Profile("a:2"), key: "the key of d1");
        // This save is made under the account only. The guest's old id must lead to it from now
        // on, although the game calls itself d1 again.
        var latest = Profile("a:2 b:7");
        await Post("/save", Social, latest, key: "the key of d1");
        Assert.Equal(latest, (await Post("/initGuest", "d1", Profile("new:1")))["data"]!.ToJsonString());
        var next = Profile("a:2 b:7 c:1");
        // A save under the guest's id must reach the account's profile, which the next connect
        // shows by returning it. There the data is a text holding JSON, not an object as with
        // /initGuest.
        await Post("/save", "d1", next);
        Assert.Equal(next, (string)(await Post("/connect", Social, next, key: "the key of d1"))["data"]!);
        // Only the unrelated "new" profile was put aside, and under the account's id. The others
        // each went on from the one before.
        Assert.Equal(["new"], ReadAside(Social).Select(static row => row.Branch));
    }

    /// <summary>His profile had begun anew, and the service heard of the account first.</summary>
    [Fact]
    public async Task A_new_account_begins_with_what_was_kept_for_the_guest()
    {
        var kept = Profile("a:9");
        await Post("/initGuest", "d1", kept);
        // The lineage "new:1" has nothing in common with "a:9", so the guest's profile is carried
        // over to the account and returned.
        Assert.Equal(kept, (string)(await Post("/connect", Social, Profile("new:1"), key: "the key of d1"))["data"]!);
    }

    /// <summary>The next save undid it, and a lost answer did so, too.</summary>
    [Fact]
    public async Task What_an_operator_has_changed_stays_until_the_game_has_taken_it()
    {
        await Post("/initGuest", "d1", Profile("a:5"));
        // Writes the change and its mark straight into the table, as an operator's edit would
        // leave them.
        using (var database = TestDatabase.Open(Options.Database))
            await database.WriteAsync("UPDATE accounts SET profile = json_set(profile, '$.HardCurrency', 777), changed_by_operator = TRUE");
        // The game doesn't know of the change yet, so neither this save nor the syncs may
        // overwrite it, though "a:6" goes on from "a:5" and has more goals.
        await Post("/save", "d1", Profile("a:6", goals: 9));
        await Post("/syncGuest", "d1", Profile("a:6", goals: 9));
        var changed = (await Post("/syncGuest", "d1", Profile("a:6", goals: 9)))["data"]!;
        Assert.Equal(777, (int)changed["HardCurrency"]!);
        // Plays on from the profile that the service returned. That proves that the game has taken
        // the change, so from here its profiles are accepted again.
        changed["CustomData"]!["Lineage"] += " b:1";
        Assert.Equal("true", (await Post("/syncGuest", "d1", changed.ToJsonString()))["data"]!.ToJsonString());
        Assert.Equal("true", (await Post("/save", "d1", changed.ToJsonString()))["data"]!.ToJsonString());
    }

    /// <summary>A reset is one, and so is what a hostile service has made of a player's progress.</summary>
    [Theory]
    [InlineData(20, 2)]
    [InlineData(21, 1)]
    public async Task What_falls_short_of_the_profile_that_it_was_played_on_from_leaves_that_aside(int goals, int levels)
    {
        // The good profile ends with 21 goals and 2 won levels. The cases fall short of it in one
        // respect each: 20 goals, or 1 level.
        await Post("/initGuest", "d1", Win(Profile("a:5", goals: 20), 2));
        var good = Win(Profile("a:6", goals: 21), 2);
        await Post("/save", "d1", good);
        await Post("/save", "d1", Win(Profile("a:6 evil:1", goals), levels));
        // This one is no worse than the profile it replaces, so nothing more is put aside and the
        // good one remains the only row.
        await Post("/save", "d1", Win(Profile("a:6 evil:2", goals), levels));
        Assert.Equal([good], ReadAside("d1").Select(static row => row.Profile));
    }

    /// <summary>A changed game made the service keep a hundred of 1.9 MB.</summary>
    [Fact]
    public async Task What_lies_aside_has_a_size_and_later_profiles_never_push_out_the_best()
    {
        await Post("/initGuest", "d1", Profile("a:1", goals: 1000));
        // Shares nothing with the kept profile, so it goes aside. Its 900 goals are the most of
        // all that will lie there.
        await Post("/initGuest", "d1", Profile("best:1", goals: 900));
        // Together the fillings come to 20 * 10,000 + 20 * 60,000 = 1.4 million characters, far
        // above the limit of 524,288, so the service has to throw some out.
        foreach (var filling in (int[])[10_000, 60_000])
            for (var i = 0; i < 20; i++) await Post("/initGuest", "d1", Fill(Profile($"{filling}and{i}:1", goals: i), filling));
        var aside = ReadAside("d1");
        Assert.InRange(aside.Sum(static row => row.Profile.Length), 400_000, 512 * 1024);
        Assert.Contains("best", aside.Select(static row => row.Branch));
        // The last arrival must be there, too: room is made for it by dropping others, but not the
        // best.
        Assert.Contains("60000and19", aside.Select(static row => row.Branch));
    }

    /// <summary>
    /// Makes three matches and sets the first ball in as many of them as levels are to be won. With
    /// 2 these are the first two.
    /// </summary>
    private static string Win(string profile, int levels) =>
        Add(profile, "CareerProgress", new JsonArray([.. Enumerable.Range(0, 3).Select(i => new JsonObject { ["matchBalls"] = new JsonArray(i < levels, false, false) })]));

    private static string Fill(string profile, int length) => Add(profile, "Filling", new string('x', length));

    /// <summary>
    /// Sets the member in a parsed copy and returns a new text; the given profile stays as it was.
    /// </summary>
    private static string Add(string profile, string member, JsonNode value)
    {
        var changed = JsonNode.Parse(profile)!;
        changed[member] = value;
        return changed.ToJsonString();
    }

    /// <summary>
    /// The kept profile goes in through /initGuest, then the other through the path under test. If
    /// the sent one counts, the answer is true; if not, /save says false and the other paths return
    /// the kept profile. Stored and answered profiles are compared as texts, so the service must
    /// not reformat them.
    /// </summary>
    private async Task Check(string path, string kept, string sent, string player, string counts, string aside)
    {
        await Post("/initGuest", player, kept);
        var answer = (await Post(path, player, sent))["data"]!.ToJsonString();
        Assert.Equal(counts == "sent" ? "true" : path == "/save" ? "false" : kept, answer);
        using var database = TestDatabase.Open(Options.Database);
        Assert.Equal(counts == "sent" ? sent : kept, database.Read<string>("SELECT profile FROM accounts WHERE id = $0", player));
        Assert.Equal(aside.Length == 0 ? [] : [aside == "sent" ? sent : kept], ReadAside(player).Select(static row => row.Profile));
    }

    /// <summary>
    /// Gives the rows put aside for one player, in no promised order. The branch is the name of a
    /// stretch without its number, such as "new" for "new:1".
    /// </summary>
    private List<(string Branch, string Profile)> ReadAside(string player)
    {
        using var database = TestDatabase.Open(Options.Database);
        return database.ReadAll("SELECT stretch, profile FROM profiles_aside WHERE account = $0", static row => (row.GetString(0), row.GetString(1)), player);
    }
}
