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
        Assert.True(HeightOf(1) < 0);
        Assert.Equal(HeightOf(0), HeightOf(1));
        table.Fill("league", [Entry(2), Line("5 more"), Entry(1)]);
        Assert.Equal((true, 0), (HeightOf(0) < 0, HeightOf(1)));

        float HeightOf(int place)
        {
            var row = table._Grid.Object.Children.Single(item => item.Active && item.Get<ZVWidget>().GetIndex() == place).Get<UiLeaderboardItem>();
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
        Assert.Equal((0, true, "30"), (MathF.Round(table._ScrollView.Offset.Y), table._OwnRow.Object.ActiveSelf, table._OwnRow._Rank.Text));
        table.ShowOwnPlace();
        StepSeconds(1);
        Assert.False(table._OwnRow.Object.ActiveSelf);
        Assert.InRange(29 * table._Grid.CellHeight - table._ScrollView.Offset.Y, 0, (table.RowsInSight - 1) * table._Grid.CellHeight);
    }

    private static LBEntry Entry(int rank) => new() { rank = rank, member = "p" + rank };

    private static LBEntry Line(string text) => new() { rank = BoardRows.Separator, member = text };
}
