/*
 * Tries out a ScrollView 500 high over a grid of 20 rows of 100, each with a button 90 high. The
 * constructor builds the scene for each test, and most tests then move the view by pointer, wheel
 * or code, let frames pass and read Top. Top is 250 at the beginning of the list and -250 + 2000 =
 * 1750 at its end, and it grows as the content moves up. The later tests add a CenterOnChild to
 * the grid, mostly through AddCenter, which brings one child to the middle of the view.
 */
namespace Ostrelle.Engine.Tests;

public sealed class ScrollTests : WidgetTest
{
    private const float Row = 100;

    private readonly ScrollView view;
    private readonly Grid grid;

    public ScrollTests()
    {
        view = Add<ScrollView>(new Vector2(400, 500));
        grid = Add<Grid>(view.Object, default, default, g => g.Cell = new Vector2(400, Row));
        grid.Area.SizeRule = WidgetSize.Content;
        grid.Area.Anchor = Anchor.Top;
        for (var i = 0; i < 20; i++) Add<Button>(grid.Object, new Vector2(380, 90)).Object.Add<TextureWidget>();
        // The tests read places at once, so the layout has to be done before they begin.
        Step(2);
    }

    /// <summary>
    /// Starts from the beginning each time, so way is a distance from there and calls don't add up.
    /// The two steps let the panel take over the new edges before they are read.
    /// </summary>
    private Border SoftEdgesAt(float way)
    {
        view.ResetPosition();
        view.MoveBy(new Vector2(0, way));
        Step(2);
        return view.Panel.SoftEdges;
    }

    /// <summary>
    /// The upper edge of the grid, worked out from its middle and half its height.
    /// </summary>
    private float Top => grid.Area.Position.Y + grid.Area.Size.Y / 2;

    [Fact]
    public void A_drag_moves_the_content_and_clicks_nothing()
    {
        var clicks = 0;
        foreach (var button in grid.GetAllInChildren<Button>()) button.Clicked.Add(_ => clicks++);
        var started = 0;
        view.DragStarted.Add(() => started++);
        // Without momentum the content stays where the pointer left it, so the 120 of the drag can
        // be checked exactly.
        view.HasMomentum = false;
        Pointer.Press(Middle).Move(Middle + new Vector2(0, 120), 6).Wait(2).Release();
        Play();
        Assert.Equal(250 + 120, Top, 0.01f);
        Assert.Equal((0, 1), (clicks, started));
    }

    [Fact]
    public void A_throw_goes_on_and_the_ends_spring_back()
    {
        // The release follows the last movement without a wait, so the pointer still has speed and
        // the content goes on by itself.
        Pointer.Press(Middle).Move(Middle + new Vector2(0, 100), 4).Release();
        Play();
        var atRelease = Top;
        StepSeconds(0.5f);
        Assert.True(Top > atRelease + 100);

        view.ResetPosition();
        Assert.Equal(250, Top);
        Pointer.Press(Middle).Move(Middle - new Vector2(0, 200), 4).Wait(5);
        Play();
        // The pointer pulls 200 past the beginning, but the content follows only in part: by 50 at
        // least and 199 at most.
        Assert.InRange(Top, 250 - 199, 250 - 50);
        Pointer.Release();
        StepSeconds(2);
        Assert.Equal(250, Top, 0.5f);

        Pointer.Scroll(-100);
        // The wheel goes smoothly, and stops at the end: nothing springs back.
        var lastTop = Top;
        for (var i = 0; i < 40; i++, lastTop = Top)
        {
            Step();
            // The lower bound is the Top of the frame before, so a single step back would fail, as
            // would going more than half a unit past the end.
            Assert.InRange(Top, lastTop, -250 + 20 * Row + 0.5f);
        }
        Assert.Equal(-250 + 20 * Row, Top, 0.5f);
    }

    [Fact]
    public void Rows_fade_at_an_edge_as_far_as_there_is_more_behind_it()
    {
        // Five rows in, there is plenty hidden on both sides, so this gives the full width of the
        // fade to compare the others with.
        var widest = SoftEdgesAt(5 * Row).Bottom;
        Assert.InRange(widest, 20, Row);
        Assert.Equal(new Border(0, widest, 0, widest), SoftEdgesAt(5 * Row));
        Assert.Equal(new Border(0, 0, 0, widest), SoftEdgesAt(0));
        // Only 10 units are hidden above, so the upper fade is 10 wide and not the full width.
        Assert.Equal(new Border(0, 10, 0, widest), SoftEdgesAt(10));
        // The end: 2000 of content less 500 of view is 1500, with nothing more below.
        Assert.Equal(new Border(0, widest, 0, 0), SoftEdgesAt(15 * Row));
        grid.Object.Children[0].SetActive(false);
        // Rows 1 to 3 are left, 300 units in a view of 500. Nothing is hidden, so nothing fades.
        for (var i = 4; i < 20; i++) grid.Object.Children[i].SetActive(false);
        Assert.Equal(default, SoftEdgesAt(0));
    }

    [Fact]
    public void Where_whole_rows_fill_the_view_it_comes_to_rest_with_whole_rows()
    {
        // 570 has room for five whole rows of 100, and the view keeps to those.
        view.Area.SizeRule = view.Area.SizeRule with { Height = new Extent(570, Row: Row) };
        Assert.Equal(default, SoftEdgesAt(5 * Row));
        // At 530 row 5 has lost 30 units above and row 10 shows 30 below, so both fades are 30
        // wide.
        Assert.Equal(new Border(0, 30, 0, 30), SoftEdgesAt(5.3f * Row));
        view.ResetPosition();
        Pointer.Move(Middle).Scroll(-1);
        StepSeconds(1);
        // One turn of the wheel has to end on a multiple of 100 from the beginning, and the next
        // check makes sure that it moved at all.
        Assert.Equal(0, (Top - 250) % Row, 0.01f);
        Assert.True(Top > 250);
    }

    [Fact]
    public void Rows_know_whether_they_are_in_view()
    {
        var rows = grid.GetAllInChildren<TextureWidget>();
        // Rows 0 to 4 fill the 500 units exactly, so row 5, which only touches the edge, doesn't
        // count as visible.
        Assert.Equal(5, rows.Count(r => r.IsVisible));
        Assert.True(rows[4].IsVisible && !rows[5].IsVisible);
        view.MoveBy(new Vector2(0, 3 * Row));
        Step();
        Assert.True(!rows[2].IsVisible && rows[3].IsVisible && rows[7].IsVisible);
    }

    [Fact]
    public void A_long_way_is_carried_over_in_steps()
    {
        view.LongestStep = 2 * Row;
        view.Scroll(-5);
        Step();
        // The wheel asks for 800 in all, but one frame may carry only LongestStep, 200. The rest
        // follows in later frames and none of it is lost.
        Assert.Equal(250 + 200, Top, 0.01f);
        StepSeconds(0.5f);
        Assert.Equal(250 + 800, Top, 0.01f);
    }

    [Fact]
    public void A_child_is_brought_to_the_middle()
    {
        var center = grid.Object.Add<CenterOnChild>();
        Step();
        var finished = 0;
        // Added after the first step, so only the way to child 9 is counted.
        center.Finished.Add(() => finished++);
        center.CenterOn(grid.Object.Children[9]);
        StepSeconds(1.5f);
        Assert.Equal(0, grid.Object.Children[9].Transform.Position.Y, 0.01f);
        Assert.Equal(1, finished);
    }

    [Fact]
    public void A_child_chosen_before_the_first_frame_is_in_the_middle_from_then_on()
    {
        var center = grid.Object.Add<CenterOnChild>();
        center.CenterOn(grid.Object.Children[9]);
        // Ends the way before a frame has passed. The first frame after that must not choose
        // another child.
        center.Recenter();
        Step();
        Assert.Same(grid.Object.Children[9], center.Centered);
        Assert.Equal(0, grid.Object.Children[9].Transform.Position.Y, 0.01f);
    }

    [Fact]
    public void The_view_glides_to_a_row_and_tells_so()
    {
        var stops = 0;
        view.Stopped.Add(() => stops++);
        view.GlideTo(grid.Object.Children[8]);
        StepSeconds(0.1f);
        var soft = Top;
        Assert.True(view.IsGliding);
        StepSeconds(1.5f);
        // A button is 90 high in a cell of 100, so its upper edge lies 5 below that of the cell.
        // Row 8 is at the top of the view when Top is 250 + 800 + 5 = 1055.
        Assert.Equal((250 + 8 * Row + 5, false, 1), (MathF.Round(Top), view.IsGliding, stops));

        view.ResetPosition();
        view.GlideTo(grid.Object.Children[8], strength: 80);
        StepSeconds(0.1f);
        // In the same tenth of a second a strength of 80 gets more than 200 units further than the
        // default.
        Assert.True(Top > soft + 200);
        view.GlideTo(grid.Object.Children[19]);
        StepSeconds(2);
        // Row 19 at the top would need Top = 2155, but the glide stops at the end of the list,
        // 1750. It also takes over from the glide that was still under way.
        Assert.Equal((-250 + 20 * Row, false), (MathF.Round(Top), view.IsGliding));
    }

    /// <summary>
    /// Row 4 is wholly in view at the start, so Top stays 250. Row 8 is not, and goes to the top of
    /// the view as with GlideTo.
    /// </summary>
    [Theory]
    [InlineData(4, 250)]
    [InlineData(8, 250 + 8 * Row + 5)]
    public void A_row_glides_into_view_unless_it_is_there(int row, float top)
    {
        view.Reveal(grid.Object.Children[row]);
        StepSeconds(2);
        Assert.Equal(top, MathF.Round(Top));
    }

    /// <summary>
    /// Child 0 is in the middle at Top = 50 and child 19 at 1950, both 200 past where the list
    /// would rest otherwise. Centring has to hold the view there against its ends.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(19)]
    public void The_first_and_the_last_child_reach_the_middle(int index)
    {
        var (center, finished) = AddCenter();
        center.CenterOn(grid.Object.Children[10]);
        StepSeconds(2);
        center.CenterOn(grid.Object.Children[index]);
        StepSeconds(3);
        Assert.Equal(0, grid.Object.Children[index].Transform.Position.Y, 0.5f);
        Assert.Equal(2, finished.Count);
    }

    [Fact]
    public void Recentering_ends_the_way_at_once()
    {
        var (center, finished) = AddCenter();
        center.CenterOn(grid.Object.Children[12]);
        center.Recenter();
        // Checked before any step: Recenter puts the child in place itself and doesn't wait for a
        // frame.
        Assert.Equal(0, grid.Object.Children[12].Transform.Position.Y, 0.01f);
        Step(2);
        Assert.Equal((grid.Object.Children[12], 1), (center.Centered, finished.Count));
    }

    /// <summary>
    /// At rest child 2 is in the middle. Code moves the view on to child 4, and the drag of 220
    /// goes back to child 2. That has to be told although it was the middle one before, and the
    /// move by code must not be.
    /// </summary>
    [Fact]
    public void Dragging_back_to_a_card_is_told_after_code_has_moved_the_view()
    {
        var (center, _) = AddCenter();
        var told = new List<SceneObject>();
        center.ChildCentered.Add(told.Add);
        view.MoveBy(new Vector2(0, 2 * Row));
        Step(2);
        Pointer.Press(Middle).Move(Middle - new Vector2(0, 220), 8).Wait(20).Release();
        Play();
        Assert.Equal([grid.Object.Children[2]], told);
    }

    [Fact]
    public void With_room_for_several_the_list_keeps_to_the_ends_and_a_drag_only_looks_round()
    {
        var (center, _) = AddCenter();
        (view.Margin, center.ShowsSeveral) = (30, true);
        center.CenterOn(grid.Object.Children[0]);
        center.Recenter();
        // With several in view the first child isn't pulled to the middle: the list begins 30
        // below the upper edge of the view, at 220.
        Assert.Equal(250 - 30, Top, 0.01f);
        Pointer.Press(Middle).Move(Middle + new Vector2(0, 220), 8).Wait(20).Release();
        Play();
        StepSeconds(2);
        Assert.True(Top > 250 + Row);
        // The drag has moved the content, but the chosen child is still the first one.
        Assert.Equal(grid.Object.Children[0], center.Centered);
        center.CenterOn(grid.Object.Children[19]);
        StepSeconds(2);
        Assert.Equal(-250 + 30 + 20 * Row, Top, 0.5f);
    }

    /// <summary>
    /// Lets two seconds pass before it listens, so whatever the component does on its own at the
    /// start isn't counted in Finished.
    /// </summary>
    private (CenterOnChild Center, List<bool> Finished) AddCenter()
    {
        var center = grid.Object.Add<CenterOnChild>();
        StepSeconds(2);
        var finished = new List<bool>();
        center.Finished.Add(() => finished.Add(true));
        return (center, finished);
    }
}
