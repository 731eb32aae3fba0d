/*
 * Checks how objects become JSON text and come back, through ToJson, FromJson and the key searches
 * of JSONDeserializer. The private Note class supplies a text, an enum, a date, a map and a list,
 * with defaults that show whether a field was read or left alone. The tests share no state and can
 * run in any order.
 */
namespace Ostrelle.Game.Tests;

public class JsonTests : GameTest
{
    private sealed class Note
    {
        public string Name = "none";
        public GameType Kind = GameType.TwoRounds;
        public DateTime When;
        public Dictionary<string, object> Extra = null;
        public List<int> Numbers = [1];
        public int Sum => Numbers.Count;
    }

    /// <summary>
    /// Sum has only a getter and is absent from the expected text, while fields that are null are
    /// written. The 123 milliseconds of the date are dropped.
    /// </summary>
    [Fact]
    public void Records_are_written_by_name_in_order_with_nothing_left_out() =>
        Assert.Equal("""{"Name":null,"Kind":"TwoRounds","When":"2024-05-31T18:30:00Z","Extra":null,"Numbers":[1]}""",
            new Note { Name = null, When = new DateTime(2024, 5, 31, 18, 30, 0, 123, DateTimeKind.Utc) }.ToJson());

    [Fact]
    public void Unknown_keys_are_passed_over_and_missing_ones_keep_their_defaults()
    {
        var note = """{"Other":{"a":[1]},"Kind":"WithFriends","When":"2024-05-31T18:30:00"}""".FromJson<Note>();
        Assert.Equal(("none", GameType.WithFriends, DateTimeKind.Unspecified), (note.Name, note.Kind, note.When.Kind));
    }

    [Fact]
    public void Values_of_any_kind_come_back_as_plain_ones()
    {
        var written = new Dictionary<string, object>
        {
            ["int"] = 3, ["long"] = 5_000_000_000, ["whole"] = 5.0f, ["text"] = "Zoë", ["flag"] = true, ["none"] = null,
            ["list"] = new List<object> { 1, "a" }, ["map"] = new Dictionary<string, object> { ["b"] = 2.5 },
        };
        var text = written.ToJson();
        // The ë of "Zoë" is outside ASCII, so it has to leave as an escape.
        Assert.All(text, c => Assert.True(char.IsAscii(c)));
        var read = text.FromJson<Dictionary<string, object>>();
        // The float 5.0f returns as the double 5.0. Take(6) relies on the keys coming back in the
        // order in which they were written.
        Assert.Equal([3, 5_000_000_000, 5.0, "Zoë", true, null], read.Values.Take(6));
        Assert.Equal([1, "a"], Assert.IsType<List<object>>(read["list"]));
        Assert.Equal(2.5, JSONDeserializer.Search(read, "b"));
    }

    /// <summary>
    /// In the last case "x" is a value in a list and not a key, so the search ends with null.
    /// </summary>
    [Theory]
    [InlineData("""{"a":{"b":{"x":1}}}""", 1)]
    [InlineData("""{"a":[{"c":0},{"x":2}]}""", 2)]
    [InlineData("""{"a":[3,"x"]}""", null)]
    public void A_key_is_found_at_any_depth(string json, object expected) =>
        Assert.Equal(expected, JSONDeserializer.FindInJSON(json, "x"));
}
