/*
 * Opens the shipped leaderboard screens and checks what a player would see there: heights, texts
 * and which objects are active. The tests of the table open the progress popup and fill its table
 * by hand with rows from Entry and Line. The tests of friends and leagues go through OpenLeagues,
 * which scripts the service's answer before it shows the screen, and then let some seconds pass
 * until the rows are in.
 */
namespace Ostrelle.Game.Tests;

public sealed class BoardTableTests : ShippedScreenTest
{
    /// <summary>The ribbon hung in the empty table, and the rows came up through it.</summary>
    [Fact]
    public void The_line_comes_with_the_first_rows_and_stays_while_others_pass_it()
    {
        UiLBProgressPopup.ShowPopUp(UiLBProgressPopup.LBType.MyLeague, [Entry(1)], 2, static () => { });
        var table = WaitFor<UiLBProgressPopup>()._Table;
        table.Fill("league", [Entry(1), Line("10 more"), Entry(2)]);
        // No step lies between Fill and these checks, so they see where the rows start. Heights
        // are measured within each row and 0 is its place: the line starts below it, by as much as
        // the row above.
        Assert.True(HeightOf(1) < 0);
        Assert.Equal(HeightOf(0), HeightOf(1));
        table.Fill("league", [Entry(2), Line("5 more"), Entry(1)]);
        // Now the second entry has moved to the top and starts below its place, while the line has
        // kept index 1 and rests at 0.
        Assert.Equal((true, 0), (HeightOf(0) < 0, HeightOf(1)));

        float HeightOf(int place)
        {
            // Rows are found by their index in the grid and not by the order of the children, and
            // inactive ones are passed over.
            var row = table._Grid.Object.Children.Single(item => item.Active && item.Get<ZVWidget>().GetIndex() == place).Get<UiLeaderboardItem>();
            // A row shows either its line or its entry, so the height is taken from the one that
            // is active.
            return (row._Line.ActiveSelf ? row._Line : row._Row.Object).Transform.LocalPosition.Y;
        }
    }

    /// <summary>It opened in the middle, and who led was out of sight.</summary>
    [Fact]
    public void A_long_board_opens_with_the_first_and_leads_to_the_players_place()
    {
        Utilities.GetUniqueID();
        UiLBProgressPopup.ShowPopUp(UiLBProgressPopup.LBType.MyLeague, [Entry(1)], 2, static () => { });
        var table = WaitFor<UiLBProgressPopup>()._Table;
        table.Fill("long", [.. Enumerable.Range(1, 40).Select(static rank => rank == 30 ? new() { rank = rank, member = UserData.GetPlayerID() } : Entry(rank))]);
        StepSeconds(1);
        // Offset 0 is the top of the board. The player's place is out of sight there, so his own
        // row is shown apart, with its rank.
        Assert.Equal((0, true, "30"), (MathF.Round(table._ScrollView.Offset.Y), table._OwnRow.Object.ActiveSelf, table._OwnRow._Rank.Text));
        table.ShowOwnPlace();
        StepSeconds(1);
        Assert.False(table._OwnRow.Object.ActiveSelf);
        // Rank 30 has index 29, so its upper edge lies 29 cells down. With 8 rows in sight the
        // offset would have to be between 22 and 29 cells for the row to be seen whole.
        Assert.InRange(29 * table._Grid.CellHeight - table._ScrollView.Offset.Y, 0, (table.RowsInSight - 1) * table._Grid.CellHeight);
    }

    /// <summary>Without friends a crown hung over nothing.</summary>
    [Theory]
    [InlineData("me", "me - -", "")]
    [InlineData("a me", "a me -", "a me")] // no table stays empty
    [InlineData("a b c me d", "a b c", "me d")]
    public void The_best_friends_stand_in_large_and_whoever_has_none_is_asked_to_invite_some(string friends, string first, string others)
    {
        var leagues = OpenLeagues(friends.Split(' ').Select(static (name, i) => new LBEntry { rank = i + 1, member = name == "me" ? UserData.GetPlayerID() : name }));
        leagues.OnTabSwitched(leagues._FriendsLeague, isTabEnabled: true);
        StepSeconds(2);
        var tab = leagues._FriendsLeague;
        // The first three stand in large and the table takes the rest. If nobody is left over, as
        // with "a me", it lists them all again, and only a player without friends gets the
        // invitation.
        Assert.Equal((first, others), (Write(tab._First), Write(tab._Table._Grid.Object.Children.Select(static row => row.Get<UiLeaderboardItem>()))));
        Assert.Equal((others.Length == 0, others.Length > 0), (tab._Nobody.ActiveSelf, tab._Board.ActiveSelf));

        static string Write(IEnumerable<UiLeaderboardItem> places) => string.Join(' ', places.Where(static place => place.Object.ActiveSelf)
            .Select(static place => place.mLeaderboardItem.member switch { "" => "-", var member when Utilities.IsLocalPlayerID(member) => "me", var member => member }));
    }

    /// <summary>Who had won enough was told to win more, beside the sum that he had long passed.</summary>
    [Theory]
    [InlineData(0, "8,001 more cash to go up", false, false)]
    [InlineData(6000, "2,001 more cash to third place", true, false)]
    [InlineData(8200, "Promotion zone", true, true)]
    public void My_league_ticks_off_what_is_reached_and_says_what_is_missing(int own, string line, bool hasWonEnough, bool isAmongFirst)
    {
        (UserData.pInstance.Zone, WeeklyLeague.pWinnings) = ("Novice", own);
        // The player is recognised by his score, so it must differ from the other four. What is
        // missing is counted to one more than the third: 8001 - 6000 = 2001. With 8200 he is third
        // himself.
        var league = OpenLeagues(new[] { 9000, 8500, 8000, 500, own }.OrderDescending()
            .Select((score, i) => new LBEntry { rank = i + 1, score = score, member = score == own ? UserData.GetPlayerID() : "p" + i }))._MyLeague;
        StepSeconds(2);
        Assert.Equal((line, hasWonEnough, isAmongFirst), (
            league._Table._Grid.Object.Children.Select(static row => row.Get<UiLeaderboardItem>()).Single(static row => row._Line.ActiveSelf)._LineText.Text,
            league._WayUp._WinningsReached.ActiveSelf, league._WayUp._PlaceReached.ActiveSelf));
    }

    /// <summary>Others led a week in which nobody had won anything.</summary>
    [Theory]
    [InlineData(0, "–")]
    [InlineData(1, "1")]
    public void Nobody_has_a_place_in_his_league_until_somebody_has_won_something(int winnings, string place)
    {
        UserData.pInstance.Zone = "Novice";
        var league = OpenLeagues([new() { rank = 1, score = winnings, member = "a" }, new() { rank = 2, member = "b" }])._MyLeague;
        StepSeconds(2);
        // The row with the line may have no entry, hence the question mark.
        Assert.Equal(place, league._Table._Grid.Object.Children.Select(static row => row.Get<UiLeaderboardItem>()).Single(static row => row.mLeaderboardItem?.member == "a")._Rank.Text);
    }

    /// <param name="board">What the service answers to every question.</param>
    private UiLeaderboard OpenLeagues(IEnumerable<LBEntry> board)
    {
        Utilities.GetUniqueID();
        ProductConfig.ServiceAddress = "http://service";
        WebServiceConfig.SetDefaults();
        // Tests may pass a lazy sequence, so GetPlayerID runs only in this ToList, which must come
        // after GetUniqueID above.
        var answer = Utilities.EncryptAndEncode(Json.Write(board.ToList()));
        // Only web addresses get the scripted answer; null lets other transfers go their usual
        // way.
        Transfer.Script = request => Transfer.IsWeb(request.Address) ? new TransferReply($$"""{"code":200,"message":"Success","data":"{{answer}}"}""") : null;
        UiLeaderboard.ShowUI();
        return WaitFor<UiLeaderboard>();
    }

    private static LBEntry Entry(int rank) => new() { rank = rank, member = "p" + rank };

    /// <summary>
    /// A line is an entry whose rank is the separator and whose member holds the text to show.
    /// </summary>
    private static LBEntry Line(string text) => new() { rank = BoardRows.Separator, member = text };
}
