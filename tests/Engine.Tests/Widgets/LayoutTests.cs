/*
 * Checks where widgets end up: by anchor and size rule against their parent, in tables and grids,
 * and under a root whose size follows the shape of the screen. Expected places are in units,
 * measured from the middle of the parent with y upwards; the starting screen is 864 x 1536, so its
 * edges lie at 432 and 768. Tables and grids place their children during a frame, which is why
 * tests call Step between a change and its assertion.
 */
namespace Ostrelle.Engine.Tests;

public sealed class LayoutTests : WidgetTest
{
    /// <summary>
    /// Positions are centres. At the top, 768 - 50 = 718; "50%" of 864 is 432, whose centre lies at
    /// 432 - 216 = 216. "fill-64" leaves 800, and "fill..700" stops at 700, while "fill..900" ends
    /// at the parent's 864. "fill-24/500" has 1512 to fill and takes whole steps of 500, so 1500,
    /// which gives 768 - 750 = 18.
    /// </summary>
    [Theory]
    [InlineData("center", "200,100", 0, 0)]
    [InlineData("top", "200,100", 0, 718)]
    [InlineData("bottom-left", "200,100", -332, -718)]
    [InlineData("right", "50%,100", 216, 0)]
    [InlineData("top-right", "fill-64,100", 32, 718)]
    [InlineData("right", "fill..700,100", 82, 0)]
    [InlineData("right", "fill..900,100", 0, 0)]
    [InlineData("top", "200,fill-24/500", 0, 18)]
    public void A_widget_keeps_to_its_side_of_the_parent(string at, string size, float x, float y)
    {
        var widget = Add<TextureWidget>(default).Area;
        Assert.True(Anchor.TryParse(at, out var anchor));
        Assert.True(WidgetSize.TryParse(size, out var rule));
        (widget.Anchor, widget.SizeRule) = (anchor, rule);
        Assert.Equal(new Vector3(x, y, 0), widget.Position);

        // For an anchored widget LocalPosition is an offset from the place the anchor gives, not
        // from the parent's middle.
        widget.LocalPosition = new Vector3(-10, 5, 0);
        Assert.Equal(new Vector3(x - 10, y + 5, 0), widget.Position);
    }

    [Fact]
    public void The_root_follows_the_shape_of_the_screen()
    {
        var corner = Add<TextureWidget>(new Vector2(100)).Area;
        corner.Anchor = Anchor.TopRight;
        Step();
        (Screen.Width, Screen.Height) = (1200, 1600);
        Step();
        // The height stays at 1536 units, and the width becomes 1536 * 1200 / 1600 = 1152.
        Assert.Equal(1152, Root.Width, 0.01f);
        Assert.Equal(1152 / 2 - 50, corner.Position.X, 0.01f);
    }

    /// <summary>Two columns that fit beside each other on one monitor fit on all.</summary>
    [Theory]
    [InlineData(2560, 1440, 2731, 1536)]
    [InlineData(3440, 1440, 3669, 1536)]
    [InlineData(1440, 1080, 2731, 2048)]
    [InlineData(1000, 1000, 1536, 1536)]
    public void A_wide_screen_is_at_least_as_wide_as_a_monitor(int width, int height, float wide, float high)
    {
        (Screen.Width, Screen.Height) = (width, height);
        Step();
        // At 16:9 and wider the height is 1536 and the width follows. A 4:3 screen keeps the 2731
        // of a 16:9 one and grows to 2048 high instead. A square screen isn't treated as wide.
        Assert.Equal(wide, Root.Width, 0.5f);
        Assert.Equal(high, Root.Area.Size.Y, 0.5f);
    }

    /// <summary>Shelves whose headlines and goods stand below each other upright go side by side so.</summary>
    [Fact]
    public void A_table_may_fill_its_columns_first()
    {
        var table = Add<Table>(default, default, t => (t.Rows, t.Gap, t.ChildAnchor) = (2, new Vector2(20, 10), Anchor.Top));
        var cells = new[] { 40f, 300, 40, 100, 40 }.Select(height => Add<TextureWidget>(table.Object, new Vector2(200, height))).ToArray();
        Step();
        // With two rows the children go down first: 40 and 300, then 40 and 100, then 40. The rows
        // are 40 and 300 high with a gap of 10, 350 in all, so the top is at 175. The first row
        // centres on 155; the second begins at 125, which puts the child of 300 at -25 and that of
        // 100 at 75.
        Assert.Equal([(-220, 155), (-220, -25), (0, 155), (0, 75), (220, 155)], cells.Select(c => ((int)c.Transform.LocalPosition.X, (int)c.Transform.LocalPosition.Y)));
    }

    /// <summary>Boosters lay on one another in the level after one that has none.</summary>
    [Fact]
    public void A_table_that_was_asked_while_it_was_off_places_its_children_when_it_returns()
    {
        var table = Add<Table>(default, default, static t => t.Gap = new Vector2(0, 10));
        table.Object.SetActive(false);
        var cells = new[] { 40f, 60 }.Select(height => Add<TextureWidget>(table.Object, new Vector2(200, height))).ToArray();
        // The request falls in a time when the table is off, and it must not be lost. The distance
        // is half of 40, the gap of 10 and half of 60, so 60.
        table.RepositionLater();
        Step();
        table.Object.SetActive(true);
        Step();
        Assert.Equal(60, cells[0].Transform.LocalPosition.Y - cells[1].Transform.LocalPosition.Y, 0.01f);
    }

    [Theory]
    [InlineData(3, 50, 100)]
    [InlineData(4, 0, 100)]
    [InlineData(1, 0, 0)]
    public void The_last_row_of_a_grid_may_stand_in_the_middle(int count, int x, int y)
    {
        var grid = Add<Grid>(default, default, g => (g.Cell, g.Columns, g.IsCentred) = (new Vector2(100), 2, true));
        var cells = Enumerable.Range(0, count).Select(_ => Add<TextureWidget>(grid.Object, new Vector2(80))).ToArray();
        Step();
        // The index picks the first child of the last row: 2 of three or four, 0 of one. Three
        // children leave one for the last row, which moves half a cell to 50. A lone child stays
        // at 0, as there is no wider row to centre it under.
        Assert.Equal(new Vector3(x, -y, 0), cells[count / 2 * 2 == count ? count - 2 : count - 1].Transform.LocalPosition);
    }

    [Theory]
    [InlineData(4, "0,0 100,0 0,-100 100,-100")]
    [InlineData(5, "0,0 100,0 200,0 50,-100 150,-100")]
    public void No_row_of_a_centred_grid_is_left_to_a_single_child(int count, string places)
    {
        var grid = Add<Grid>(default, default, g => (g.Cell, g.Columns, g.IsCentred) = (new Vector2(100), 3, true));
        var cells = Enumerable.Range(0, count).Select(_ => Add<TextureWidget>(grid.Object, new Vector2(80))).ToArray();
        Step();
        // Four children in three columns would leave one alone, so they stand two by two. Five
        // make three and two, with the shorter row moved in by half a cell.
        Assert.Equal(places, string.Join(' ', cells.Select(static c => $"{c.Transform.LocalPosition.X:0},{c.Transform.LocalPosition.Y:0}")));
    }

    /// <summary>Shelves with two, three or four goods have the same edges.</summary>
    [Theory]
    [InlineData(1, "100:290")]
    [InlineData(2, "25:140 175:140")]
    [InlineData(4, "25:140 175:140 25:140 175:140")]
    [InlineData(5, "0:90 100:90 200:90 25:140 175:140")]
    public void The_children_of_a_row_may_share_its_width(int count, string places)
    {
        var grid = Add<Grid>(default, default, g => (g.Cell, g.Columns, g.IsCentred, g.SharedGap) = (new Vector2(100), 3, true, 10));
        grid.Area.SizeRule = WidgetSize.Content;
        var cells = Enumerable.Range(0, count).Select(_ => Add<TextureWidget>(grid.Object, new Vector2(80))).ToArray();
        Step();
        // Three cells of 100 make a row 300 wide, from -50 to 250. Each of n children gets 300 / n
        // less the gap of 10: two are 140 wide with centres at 25 and 175, and one is 290 wide at
        // 100.
        Assert.Equal(places, string.Join(' ', cells.Select(static c => $"{c.Transform.LocalPosition.X:0}:{c.Width:0}")));
    }

    [Fact]
    public void Goods_take_the_room_of_a_wide_window_beside_an_offer_and_without_it()
    {
        var table = Add<Table>(default, default, static t => (t.Columns, t.IsFilled, t.Gap) = (2, true, new Vector2(40, 0)));
        table.Area.SizeRule = new WidgetSize(Extent.Fill, Extent.Content);
        var offer = Add<TextureWidget>(table.Object, new Vector2(200, 100));
        var shelves = Add<Table>(table.Object, default);
        shelves.Area.SizeRule = new WidgetSize(Extent.Fill, Extent.Content);
        var goods = Add<Grid>(shelves.Object, default, default, static g => (g.Cell, g.Columns, g.SharedGap) = (new Vector2(100), 2, 20));
        goods.Area.SizeRule = new WidgetSize(Extent.Fill, Extent.Content);
        var cards = Enumerable.Range(0, 2).Select(_ => Add<TextureWidget>(goods.Object, new Vector2(80))).ToArray();
        (Screen.Width, Screen.Height) = (1000, 1536);
        // The offer of 200 and the gap of 40 leave 760 of 1000, from 240 on. Two cards share that,
        // 380 each, less the shared gap of 20.
        Check(240, 380 - 20);
        (Screen.Width, Screen.Height) = (1400, 1536);
        Check(240, 580 - 20);
        offer.Object.SetActive(false);
        // Without the offer its column and the gap go as well, so the cards share the full 1400.
        Check(0, 700 - 20);

        void Check(float left, float width)
        {
            Play();
            Step();
            Assert.Equal([width, width], cards.Select(static card => card.Width));
            // Half of the shared gap lies on either side of a card, hence 10 before the first and
            // 30 before the second. At a height of 1536 one pixel is one unit, so adding half the
            // screen's width turns centred positions into distances from the left edge.
            Assert.Equal([left + 10 + width / 2, left + 30 + width * 1.5f], cards.Select(static card => MathF.Round(card.Transform.Position.X + Screen.Width / 2f)));
        }
    }

    [Fact]
    public void Rows_of_a_table_close_up_when_one_hides_or_grows()
    {
        var table = Add<Table>(default, default, t => t.Gap = new Vector2(0, 10));
        table.Area.SizeRule = WidgetSize.Content;
        table.Area.Anchor = Anchor.Top;
        var rows = Enumerable.Range(0, 3).Select(_ => Add<TextureWidget>(table.Object, new Vector2(400, 100))).ToArray();
        Step();
        Assert.Equal([718f, 608f, 498f], rows.Select(r => r.Transform.Position.Y));

        rows[1].Object.SetActive(false);
        rows[0].Height = 200;
        Step();
        Assert.Equal(768 - 100, rows[0].Transform.Position.Y);
        // The hidden row takes neither height nor gap: the third stands right below the first,
        // which is now 200 high, and the content is 200 + 10 + 100 = 310.
        Assert.Equal(768 - 200 - 10 - 50, rows[2].Transform.Position.Y);
        Assert.Equal(310, table.Area.Size.Y);
    }

    [Fact]
    public void A_table_that_hides_before_it_is_drawn_places_its_rows_when_it_returns()
    {
        var table = Add<Table>(Vector2.Zero);
        var rows = Enumerable.Range(0, 2).Select(_ => Add<TextureWidget>(table.Object, new Vector2(400, 100))).ToArray();
        // The table is off before its first frame, so the placing still due must happen on its
        // return.
        table.Object.SetActive(false);
        Step();
        table.Object.SetActive(true);
        Step();
        Assert.Equal([50f, -50f], rows.Select(r => r.Transform.LocalPosition.Y));
    }

    [Fact]
    public void Grid_rows_stand_at_multiples_of_the_cell_whatever_is_added_later()
    {
        var grid = Add<Grid>(default, default, g => g.Cell = new Vector2(300, 80));
        grid.Area.SizeRule = WidgetSize.Content;
        grid.Area.Anchor = Anchor.Top;
        for (var i = 0; i < 4; i++) Add<TextureWidget>(grid.Object, new Vector2(300, 70));
        Step();
        Assert.Equal([0f, -80f, -160f, -240f], grid.Object.Children.Select(c => c.Transform.LocalPosition.Y));
        // The step is the cell's 80, not the child's 70. The content is 320 high and hangs from
        // the top, so the first centre is at 768 - 40 and the fourth 240 lower.
        Assert.Equal(768 - 40 - 240, grid.Object.Children[3].Transform.Position.Y);

        // A child moved by hand stays where it was put, and the origin of the grid must not shift
        // because the child now lies below the others.
        grid.Object.Children[0].Transform.LocalPosition = new Vector3(0, -320, 0);
        Step(2);
        Assert.Equal(768 - 40 - 320, grid.Object.Children[0].Transform.Position.Y);
    }

    [Fact]
    public void What_a_low_heading_saves_the_rows_below_it_and_the_whole_list_save()
    {
        var grid = Add<Grid>(default, default, g => (g.Cell, g.HeadingSaves, g.Heading) = (new Vector2(300, 80), 50, 1));
        grid.Area.SizeRule = WidgetSize.Content;
        for (var i = 0; i < 4; i++) Add<TextureWidget>(grid.Object, new Vector2(300, 70));
        Step();
        // Heading counts from zero, so the second child is the heading. It keeps its place at -80,
        // and the rows after it move up by 50: -160 becomes -110. The whole list shrinks from 320
        // to 270.
        Assert.Equal([0f, -80f, -110f, -190f], grid.Object.Children.Select(c => c.Transform.LocalPosition.Y));
        Assert.Equal(270, grid.Area.Size.Y);
    }

    [Fact]
    public void A_clone_keeps_its_layout()
    {
        var card = Add<TextureWidget>(new Vector2(400, 300));
        var badge = Add<TextureWidget>(card.Object, new Vector2(40));
        badge.Area.Anchor = Anchor.TopRight;
        var copy = card.Object.Clone(Root.Object);
        copy.Transform.LocalPosition = new Vector3(10, 0, 0);
        // The badge sits at 200 - 20 and 150 - 20 in its card, and the copy's shift of 10 makes it
        // 190. This holds if the anchor was cloned along with the widget.
        Assert.Equal(new Vector3(190, 130, 0), copy.Children[0].Transform.Position);
    }
}
