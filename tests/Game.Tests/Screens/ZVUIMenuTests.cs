/*
 * Tests a scrolling menu that shows many rows with few items, by moving those that leave the view
 * to the other end under a new index. NumberList is the menu under test: it writes each item's
 * index into its label, so a wrong or stale row can be read off. Open builds and fills it, the
 * tests then scroll, throw, resize or call its handlers, and CheckView compares the visible rows
 * with their expected places and texts. ResetCounter counts how often items are reset for another
 * use.
 */
namespace Ostrelle.Game.Tests;

public sealed class ZVUIMenuTests : UiTest
{
    private static readonly Vector2 Middle = new(432, 768);

    private NumberList list;

    [Fact]
    public void A_list_keeps_no_more_items_than_fit_and_a_buffer()
    {
        Open(rows: 1000);
        // The view is 600 high and a row 100, so 6 rows fit; the other 5 of the 11 items are the
        // buffer.
        Assert.Equal(Enumerable.Range(0, 11), Rows());
        Open(rows: 3);
        Assert.Equal([0, 1, 2], Rows());
        list.Fill(5);
        Assert.Equal([0, 1, 2, 3, 4], Rows());
        // Open has made a new list, so the count starts there. The three items that got a counter
        // in its first fill are reset once each when Fill runs again.
        Assert.Equal(3, list.Resets);
    }

    /// <summary>A fast wheel used to leave rows missing for good; labels inside the items used to be taken for rows.</summary>
    [Theory]
    [InlineData(1000, -40, 60)]
    [InlineData(1000, -1, 200)]
    [InlineData(14, -5, 20)]
    public void No_row_is_missing_however_fast_the_list_moves(int rows, float wheel, int frames)
    {
        Open(rows);
        for (var frame = 0; frame < frames; frame++)
        {
            // The wheel turns one way for two thirds of the frames and back for the rest, so items
            // have to change ends in both directions.
            Pointer.Move(Middle).Scroll(frame < frames * 2 / 3 ? wheel : -wheel);
            Step(2);
            CheckView(rows);
        }
    }

    [Fact]
    public void A_thrown_list_runs_on_without_gaps_and_comes_back()
    {
        Open(1000);
        for (var i = 0; i < 4; i++)
        {
            Pointer.Press(Middle - new Vector2(0, 200)).Move(Middle + new Vector2(0, 200), 3).Move(Middle + new Vector2(9, 200)).Release();
            for (var frame = 0; frame < 20; frame++)
            {
                Step();
                CheckView(1000);
            }
        }
        // Beyond 1500 more than 15 rows have passed, which 11 items can only show by being used
        // again.
        Assert.True(list._ScrollView.Offset.Y > 1500);
        list.Object.SetActive(false);
        Step(2);
        list.Object.SetActive(true);
        Step(3);
        CheckView(1000);
    }

    [Fact]
    public void A_wide_window_shows_two_columns_without_gaps_however_the_list_moves()
    {
        const int rows = 101;
        Open(rows);
        (Screen.Width, Screen.Height) = (1280, 720);
        Step(2);
        for (var frame = 0; frame < 80; frame++)
        {
            Pointer.Move(new Vector2(560, 360)).Scroll(frame < 60 ? -0.5f : 0.5f);
            Step(2);
            var top = (int)(list._ScrollView.Offset.Y / 100);
            var seen = list._Grid.Object.Children.ToDictionary(child => child.Get<ZVWidget>()!.GetIndex(), child => child.Transform.LocalPosition);
            // In two columns row 5 belongs at x = 5 % 2 * 400 = 400 and y = -5 / 2 * 100 = -200,
            // as integer division cuts towards zero. With 101 rows the last one stands alone on
            // the left.
            for (var row = 2 * Math.Max(0, top); row < Math.Min(rows, 2 * (top + 6)); row++)
                Assert.Equal(new Vector2(row % 2 * 400, -row / 2 * 100), seen.TryGetValue(row, out var place) ? new Vector2(place.X, place.Y) : default);
        }
        Assert.True(list._ScrollView.Offset.Y > 500);
        (Screen.Width, Screen.Height) = (864, 1536);
        Step(2);
        CheckView(rows);
    }

    [Fact]
    public void A_list_stays_at_its_place_when_the_window_becomes_wide()
    {
        Open(1000);
        list._ScrollView.GlideTo(new Vector2(0, 4000), strength: 80);
        Step(60);
        (Screen.Width, Screen.Height) = (1280, 720);
        Step(60);
        // Row 40 lies at 40 * 100 = 4000 in one column and at 20 * 100 = 2000 in two, so the
        // offset has to halve for the same row to stay in view.
        Assert.Equal(2000, list._ScrollView.Offset.Y, 1f);
        Assert.Contains(40, Rows());
        (Screen.Width, Screen.Height) = (864, 1536);
        Step(60);
        Assert.Equal(4000, list._ScrollView.Offset.Y, 1f);
        CheckView(1000);
    }

    /// <summary>A lesson that shows a row's button would lose it.</summary>
    [Fact]
    public void Each_row_keeps_its_item_when_the_window_becomes_wide()
    {
        Open(3);
        // The items themselves are kept here, not their indices, so the comparison fails if the
        // same rows are shown by other objects or in another order.
        SceneObject[] items = [.. list._Grid.Object.Children];
        (Screen.Width, Screen.Height) = (1280, 720);
        Step(2);
        Assert.Equal(items, list._Grid.Object.Children);
    }

    [Fact]
    public void A_leaving_item_sends_the_one_farthest_behind_it()
    {
        Open(100);
        // The drag only sets the direction; Leave then reports one row as hidden. Whichever row
        // that is, the item at the far end moves: row 0 becomes 11, and after the drag back 11
        // becomes 0 again.
        list.OnDrag(null, new Vector2(0, 5));
        list.Leave(5);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11], Rows());
        list.OnDrag(null, new Vector2(0, -5));
        list.Leave(6);
        Assert.Equal(Enumerable.Range(0, 11), Rows());
    }

    [Fact]
    public void Items_can_be_taken_out_of_the_pool_until_it_is_empty()
    {
        // Nine of the 11 items are in use, which leaves two in the pool, and the third request has
        // to give null.
        Open(rows: 9);
        var item = list.GetPoolItem();
        Assert.Equal((true, list._Grid.Object), (item.Object.Active, item.Object.Parent));
        Assert.NotNull(list.GetPoolItem());
        Assert.Null(list.GetPoolItem());
    }

    private void Open(int rows)
    {
        // The label carries a ZVWidget of its own, so there are widgets inside an item that aren't
        // rows. The wide sizes give the second column when the window is wider than high.
        list = Read<NumberList>("""
            <screen is="NumberList" _OptimizedMenu="true" _ScrollView="#_Panel">
              <sprite id="_TemplateWidget" size="400,100" hit="true" active="false"><label text="row"><ZVWidget/></label></sprite>
              <scroll id="_Panel" size="400,600" wide-size="800,600"><grid id="_Grid" cell="400,100" at="top" wide-cols="2"/></scroll>
            </screen>
            """);
        list.Fill(rows);
        Step(2);
    }

    private List<int> Rows() =>
        [.. list._Grid.Object.Children.Select(child => child.Get<ZVWidget>()!.GetIndex()).Order()];

    private void CheckView(int rows)
    {
        var top = list._ScrollView.Offset.Y / 100;
        // Rows that are partly in view count too: at an offset of 250, top is 2.5 and rows 2 to 8
        // are checked. Max guards against a list pulled beyond its start.
        for (var row = Math.Max(0, (int)top); row < Math.Min(rows, top + 6); row++)
        {
            var item = list._Grid.Object.Children.Select(child => child.Get<ZVWidget>()).FirstOrDefault(w => w!.GetIndex() == row);
            Assert.True(item, $"Row {row} is missing.");
            Assert.Equal((-100f * row, $"{row}"), (item!.transform.LocalPosition.Y, item._Label ? item._Label.Text : item.GetInChildren<Label>()!.Text));
        }
    }
}

/// <summary>Shows the numbers of its rows.</summary>
public sealed class NumberList : ZVUIMenu
{
    public int Resets { get; set; }

    /// <summary>
    /// Makes items for no more rows than the window holds; mMaxItems tells the menu how many rows
    /// there are in all. The index has to be set before Show, which writes it into the label.
    /// </summary>
    public void Fill(int rows)
    {
        mMaxItems = rows;
        ClearMenu();
        for (var row = 0; row < Math.Min(rows, Window); row++)
        {
            var item = AddTemplateWidget();
            item.GetOrAdd<ResetCounter>().List = this;
            item.Get<ZVWidget>()!.SetIndex(row);
            item.SetActive(true);
            Show(item.Get<ZVWidget>());
        }
        _Grid.Reposition();
    }

    /// <summary>
    /// Single throws unless exactly one item holds the row, so a test can't report a row that isn't
    /// there.
    /// </summary>
    public void Leave(int row) =>
        HandleOnVisibilityChanged(_Grid.Object.Children.Single(c => c.Get<ZVWidget>()!.GetIndex() == row).Get<Widget>(), false);

    protected override void FillRow(SceneObject item, int index) => Show(item.Get<ZVWidget>());

    protected override void SetNextItemInMenu(ZVWidget widget)
    {
        base.SetNextItemInMenu(widget);
        // Comes after the base call, because Show reads the index that the widget has by then.
        Show(widget);
    }

    private static void Show(ZVWidget item) => item.GetInChildren<Label>()!.Text = $"{item.GetIndex()}";
}

public sealed class ResetCounter : Component
{
    public NumberList List;

    private void Reset() => List.Resets++;
}
