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

    private static LBEntry Entry(int rank) => new() { rank = rank, member = "p" + rank };

    private static LBEntry Line(string text) => new() { rank = BoardRows.Separator, member = text };
}
