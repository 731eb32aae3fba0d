/*
 * Tests how recipes of levels are read and baked. Some tests give text straight to a LevelReader,
 * whose callback fails the test at any complaint; the others write a whole city with WriteCity,
 * bake it through the ContentFolder base and look at the errors or the baked files.
 */
using System.Xml.Linq;

namespace Ostrelle.Baker.Tests;

/// <summary>Recipes of levels, and the mistakes that the baker finds in them.</summary>
public sealed class LevelTests : ContentFolder
{
    /// <summary>
    /// The smallest level used here without a complaint, repeated to fill a city up to its 20.
    /// </summary>
    private const string Plain = "Plain\n  5 kicks: 2 goals\n    5 free 18\n";

    [Fact]
    public void A_value_that_goes_from_one_end_to_the_other_is_shared_out()
    {
        var reader = new LevelReader((line, text) => Assert.Fail($"{line}: {text}"));
        reader.ReadLevels("# a note\nFar # and wide\n  keeper 3\n  7 kicks: 3 goals, 2 studs\n    3 volley 20..30 side -4..4 wall 2..4 item 2,1..-2,2 # here\n    header 18");
        var level = Assert.Single(reader.Levels);
        var round = Assert.Single(level.Rounds);
        Assert.Equal(("Far", 3, 7, 3, ("STUDS", 2)), (level.Name, level.Keeper, round.Length, round.Goals, round.Items[0]));
        // Three volleys from 20 to 30 take both ends and the middle: 20, 25, 30, with side -4, 0,
        // 4 and wall 2, 3, 4. The header gives neither side nor wall and gets 0. ReadLevels
        // doesn't mind that 7 kicks have 4 shots here.
        Assert.Equal([(20, -4, 2), (25, 0, 3), (30, 4, 4), (18, 0, 0)], round.Shots.Select(static s => (s.Distance, s.Side, s.Wall)));
        Assert.Equal(new Vector3(0, 1.5f, -0.7f), round.Shots[1].Item);
        Assert.Equal(5, round.Shots[2].Line);
    }

    [Fact]
    public void Only_shots_that_ask_for_mates_and_a_pattern_say_so()
    {
        var reader = new LevelReader((line, text) => Assert.Fail($"{line}: {text}"));
        reader.ReadPool("free 18 wall 3 mates 2 trace 4,0.5\nfree 18 wall 3");
        // A null stands for an attribute that is absent from the record.
        string?[][] said = [.. reader.Pool.Select(static entry => ShotRecord.Of(entry.Shot, entry.Keeper)).Select(static record =>
            (string?[])[record.Attribute("mates")?.Value, record.Attribute("gesture")?.Value, record.Attribute("gestureDifficulty")?.Value])];
        Assert.Equal([["2", "4", "0.5"], [null, null, null]], said);
    }

    [Theory]
    [InlineData("Odd\n  5 kicks: 2 goals\n    5 free 18 sied 2", 3, "Shots have no 'sied'")]
    [InlineData("Odd\n  5 kicks: 2 goals\n    5 free 18..", 3, "is no value for the distance")]
    [InlineData("Odd\n  5 kicks: 2 apples\n    5 free 18", 2, "not for 'apple'")]
    [InlineData("Odd\n  5 free 18", 2, "below a round")]
    [InlineData("Odd\n  6 kicks: 2 goals\n    5 free 18", 2, "6 kicks need as many shots")]
    [InlineData("Odd\n  5 kicks: 6 goals\n    5 free 18", 2, "can't bring that much")]
    [InlineData("Odd\n  40 seconds: 2 goals\n    5 free 18", 2, "needs 60 seconds")]
    [InlineData("Odd\n  5 kicks: 2 studs\n    4 free 18\n    free 18 item 0,1", 2, "must have an 'item")]
    [InlineData("Odd\n  5 kicks: 1 goal, 10 points, 1 star, 1 stud\n    5 free 18 item 0,1", 2, "no room for more")]
    [InlineData("Odd\n  5 kicks: 2 goals\n    4 free 18\n    header 19 side 9", 4, "doesn't arrive")]
    [InlineData("Odd\n  balls 100 90\n  5 kicks: 2 goals\n    5 free 18", 1, "more points than the one before")]
    public void A_mistake_is_named_with_its_line(string level, int line, string complaint)
    {
        // The faulty level comes first, so its line numbers are those of the file. The 19 plain
        // ones complete the city, else its size would be a second error.
        WriteCity(level + "\n" + string.Concat(Enumerable.Repeat(Plain, 19)));
        var error = Assert.Single(Bake());
        Assert.Contains($"Indoor.levels({line}): error: ", error);
        Assert.Contains(complaint, error);
    }

    [Fact]
    public void A_city_becomes_matches_and_records_that_belong_together()
    {
        // 18 plain levels and the last make 19, one too few; the same text with 19 plain ones then
        // passes.
        WriteCity(string.Concat(Enumerable.Repeat(Plain, 18)) + "Last\n  gift 5 gold\n  5 kicks: 2 goals\n    5 free 18\n  60 seconds: 40 points\n    free 20\n");
        Assert.Contains("A city has 20 levels, this one 19", Assert.Single(Bake()));
        WriteCity(string.Concat(Enumerable.Repeat(Plain, 19)) + "Last\n  gift 5 gold\n  5 kicks: 2 goals\n    5 free 18\n  60 seconds: 40 points\n    free 20\n");
        Assert.Empty(Bake());
        // Shots are numbered on through the rounds of a level: five in the first, so the timed
        // round's is the sixth.
        Assert.Contains("Indoor 20 Shot 06", Open("stage2.gpak").Names);
        var last = XElement.Load(Shipped("QuestData.xml")).Elements("Quest").Last();
        Assert.Equal("20", last.Element("MatchID")!.Value);
        Assert.Equal(["SHOOT", "TIMER"], last.Descendants("QuestType").Select(static e => e.Value));
        Assert.Equal("5", last.Descendants("GiftRewards").Single().Element("BallReward")!.Value);
    }

    private void WriteCity(string text) => Write("levels/stage2.gpak/Indoor.levels", text);
}
