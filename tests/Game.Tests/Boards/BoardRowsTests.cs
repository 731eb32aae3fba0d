using System.Globalization;

namespace Ostrelle.Game.Tests;

/// <summary>Boards are written as their members' scores or ranks, with "me" for the player; "-" is the line between top and neighbours.</summary>
public sealed class BoardRowsTests : GameTest
{
    public BoardRowsTests() => Utilities.GetUniqueID(); // a guest from now on

    /// <summary>The line to go up stands at 5, for three at most; one neighbour on each side is shown.</summary>
    [Theory]
    [InlineData("900 700 40 30 20 10 1", 0, 3, "900 700 40 - 30 20 10")] // the leader sees all who go up, and who is after them
    [InlineData("900 700 40 30 20 10 1", 3, 3, "900 700 40 - 30 20 10")]
    [InlineData("900 700 40 3 2", 3, 3, "900 700 40 - 3 2")]
    [InlineData("900 2 1", 1, 1, "900 - 2 1")]
    [InlineData("90 80 70 60 50 40 30 20 10 1", 6, 3, "90 80 70 - 40 30 20")]
    [InlineData("90 80 70 60 50 40 30 20 10 1", 9, 3, "90 80 70 - 20 10 1")] // nobody stands below him
    [InlineData("90 80 70 60 50 40 30", 5, 3, "90 80 70 - 50 40 30")] // everybody has reached it
    [InlineData("4 3 2 1", 1, 0, "4 3 2")]
    [InlineData("4 3 2 1 1 1 0 0", 6, 0, "4 3 2 - 1 0 0")] // nobody has
    [InlineData("900 700 40 3 2", -1, 3, "900 700 40 - 3 2")] // the player is on another page
    [InlineData("", -1, 0, "")]
    public void The_league_shows_who_goes_up_and_the_players_neighbours(string scores, int player, int up, string expected)
    {
        var rows = BoardRows.League(Board(scores, player), 5, places: 3, neighbours: 2, "up", static _ => "missing", out var promoted);
        Assert.Equal((expected, up), (Write(rows, static entry => entry.score), promoted));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(26)]
    public void Before_the_first_win_the_player_is_in_sight_and_nobody_has_a_rank(int player)
    {
        var entries = Board(string.Join(' ', Enumerable.Repeat(0, 30)), player);
        var rows = BoardRows.Unranked(entries, count: 4);
        Assert.Equal("0 0 0 0", string.Join(' ', rows.Select(static row => row.rank)));
        Assert.InRange(BoardRows.FindPlayer(rows), 0, 3);
    }

    /// <summary>The league asks for 5, and three go up.</summary>
    [Theory]
    [InlineData("900 700 40 3 2", 3, 38)] // more than the third
    [InlineData("900 700 40 40 2", 3, 1)]
    [InlineData("900 700 40 3 2", 2, 0)] // he goes up
    [InlineData("900 2 1", 1, 3)] // a place is free
    [InlineData("4 3 2 1 1 0", 5, 5)] // nobody has enough
    [InlineData("900 700 40 3 2", -1, 41)] // he is on another page, with nothing won
    public void The_league_says_what_is_missing_to_go_up(string scores, int player, int missing)
    {
        var entries = Board(scores, player);
        Assert.Equal(missing, BoardRows.FindWayUp(entries, player >= 0 ? entries[player].score : 0, 5, places: 3));
    }

    [Theory]
    [InlineData(1, "1 2 3")]
    [InlineData(4, "1 2 3 4 5")]
    [InlineData(6, "1 2 3 1 left out 5 6 7")]
    [InlineData(100, "1 2 3 95 left out 99 100 101")]
    [InlineData(101, "1 2 3 96 left out 100 101 102")]
    [InlineData(250, "1 2 3 245 left out 249 250 251")]
    public void The_world_shows_the_first_and_the_players_neighbours(int rank, string expected)
    {
        var pages = new[] { 1, BoardRows.GetPage(rank) }.Distinct();
        var entries = pages.SelectMany(static page => Enumerable.Range((page - 1) * 100 + 1, 102)).Distinct()
            .Select(number => new LBEntry { rank = number, member = number == rank ? UserData.GetPlayerID() : "p" }).ToList();
        var rows = BoardRows.World(entries, top: 3, around: 1, static count => $"{count} left out");
        Assert.Equal(expected, string.Join(' ', rows.Select(static row => row.rank < 0 ? row.member : $"{row.rank}")));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 1)]
    [InlineData(100, 1)]
    [InlineData(101, 2)]
    [InlineData(300, 3)]
    public void A_rank_stands_on_a_page(int rank, int page) => Assert.Equal(page, BoardRows.GetPage(rank));

    /// <summary>None when the answer is no board at all.</summary>
    [Theory]
    [InlineData("""[{"member":"a","rank":1},{"member":"b","rank":2},{"member":"a","rank":7}]""", "a1 b2")]
    [InlineData("""[null,{"rank":1},{"member":"b","rank":2}]""", "b2")]
    [InlineData("""["{\"member\":\"a\",\"rank\":1}",{"member":"b","rank":2},"c"]""", "a1 b2")] // some services send them as texts
    [InlineData("[]", "")]
    [InlineData("null", null)]
    [InlineData("<html>502</html>", null)]
    [InlineData("""[{"member":"a","rank":"first"},{"member":"b","rank":2,"member_data":{"goals":9000000000}},{"member":"c","rank":3}]""", "c3")] // other players' games wrote them
    public void Rows_that_come_empty_damaged_or_twice_are_left_out(string answer, string expected)
    {
        List<LBEntry> rows = [];
        BoardRows.Read(entries => rows = entries)(WebServiceEvent.COMPLETE, answer, null);
        Assert.Equal(expected, rows is null ? null : string.Join(' ', rows.Select(static row => row.member + row.rank)));
    }

    [Theory]
    [InlineData(18, "11 12 13 14 15 16 17 18 19")]
    [InlineData(2, "0 1 2 3 4 5 6 7 8")]
    [InlineData(10, "6 7 8 9 10 11 12 13 14")]
    [InlineData(-1, "0 1 2 3 4 5 6 7 8")]
    public void A_window_keeps_the_player_in_its_middle(int player, string expected) =>
        Assert.Equal(expected, Write(BoardRows.Around(Board(string.Join(' ', Enumerable.Range(0, 20)), player), 8), static entry => entry.score));

    [Theory]
    [InlineData("Novice", 1, 3)]
    [InlineData("Beginner", 1, 3)]
    [InlineData("Legend", 3, 3)]
    [InlineData("Legend", 1, 9)]
    public void A_ladder_begins_with_the_league_that_the_player_has_left(string zone, int start, int steps)
    {
        GameDataConfig.Use("LeagueNames:Beginner;Novice;Amateur;Professional;Legend", "LeagueMinScoreToAdvance:5;1000;5000;20000");
        Assert.Equal(start, Leagues.GetLadderStart(zone, steps));
    }

    private static List<LBEntry> Board(string scores, int player) =>
        [.. scores.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select((score, i) => new LBEntry
        {
            score = long.Parse(score, CultureInfo.InvariantCulture), rank = i + 1, member = i == player ? UserData.GetPlayerID() : "p" + i,
        })];

    private static string Write(List<LBEntry> rows, Func<LBEntry, long> value) =>
        string.Join(' ', rows.Select(row => row.rank == BoardRows.Separator ? "-" : $"{value(row)}"));
}
