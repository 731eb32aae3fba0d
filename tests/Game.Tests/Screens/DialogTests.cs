/*
 * DialogBoxBig is opened through its static ShowDBPageFor, as the game would do it, and then
 * looked at in the scene. WaitFor steps until the box is there, since it doesn't have to exist
 * when the call returns. The tests follow the arrows, the layout of the entries, the replacing of
 * pages, the translation and the memory used while idle. Page makes the data for them.
 */
namespace Ostrelle.Game.Tests;

public sealed class DialogTests : ShippedScreenTest
{
    /// <summary>
    /// With three pages, "RLL" from page 1 goes to 2, 1 and 0, where the left arrow disappears.
    /// With cycling on, "RR" goes from 1 to 2 and round to 0, and both arrows stay. A start of 7 is
    /// brought back to the last page, 2.
    /// </summary>
    [Theory]
    [InlineData(false, 1, "", 1, true, true)]
    [InlineData(false, 1, "R", 2, true, false)]
    [InlineData(false, 1, "RR", 2, true, false)]
    [InlineData(false, 1, "RLL", 0, false, true)]
    [InlineData(true, 1, "RR", 0, true, true)]
    [InlineData(true, 0, "L", 2, true, true)]
    [InlineData(false, 7, "", 2, true, false)]
    public void The_arrows_lead_through_the_pages(bool cycles, int start, string way, int page, bool left, bool right)
    {
        DialogBoxBig.ShowDBPageFor([Page("a"), Page("b"), Page("c")], start);
        var box = WaitFor<DialogBoxBig>();
        box._CyclePagesOnEnd = cycles;
        foreach (var step in way) box.ShowSubPageFor(isRight: step == 'R');
        Assert.Equal((left, right), (box._LeftArrow.ActiveSelf, box._RightArrow.ActiveSelf));
        Assert.Equal(page, box._ScrollViewParent.Object.Children.ToList().FindIndex(child => child.Active));
        Assert.Equal("abc"[page].ToString(), box.Object.FindDeep("Title")!.Get<Label>()!.Text);
        Assert.Empty(Logged);
    }

    [Fact]
    public void Entries_stand_below_each_other_and_leave_out_what_is_empty()
    {
        DialogBoxBig.ShowDBPageFor([Page("a", new("Title", string.Join(' ', Enumerable.Repeat("long", 60))), new("", "short"))], 0);
        var entries = WaitFor<DialogBoxBig>().GetAllInChildren<DialogBoxTemplate>();
        // The entries get their places in these frames; before that their bounds would say
        // nothing.
        Step(2);
        Assert.Equal([true, false], entries.Select(e => e._Header.Object.Active));
        // Y grows upwards here, so the lower edge of the long first entry must be above the upper
        // edge of the second.
        Assert.True(entries[0]._Content.Bounds.Min.Y > entries[1]._Content.Bounds.Max.Y);
    }

    [Fact]
    public void An_open_box_takes_the_next_pages()
    {
        DialogBoxBig.ShowDBPageFor([Page("a")], 0);
        var box = WaitFor<DialogBoxBig>();
        DialogBoxBig.ShowDBPageFor([Page("b"), Page("c")], 0);
        // Two pages and not three: the new ones replace page "a" in the same box.
        Assert.Equal(2, box._ScrollViewParent.Object.Children.Count);
        box.HandleOnRightArrowClick();
        Assert.Equal("c", box.Object.FindDeep("Title")!.Get<Label>()!.Text);
    }

    [Fact]
    public void Nothing_opens_without_pages()
    {
        DialogBoxBig.ShowDBPageFor([], 0);
        Step(10);
        Assert.Null(Root.GetInChildren<DialogBoxBig>());
        Assert.Single(Logged);
    }

    [Fact]
    public void A_builder_translates_its_pages()
    {
        // Page 5 doesn't exist, and the only page has to be shown all the same.
        var builder = Make<BigDialogBoxBuilder>(b => (b._Pages, b._CurrentPage) = ([Page("ok")], 5));
        builder.BuildDialogBox();
        Assert.Equal("OK", WaitFor<DialogBoxBig>().Object.FindDeep("Title")!.Get<Label>()!.Text);
    }

    [Fact]
    public void An_open_screen_allocates_nothing_while_nothing_happens()
    {
        DialogBoxBig.ShowDBPageFor([Page("a"), Page("b")], 0);
        WaitFor<DialogBoxBig>();
        StepSeconds(2);
        // Up to five of the hundred frames may allocate without failing the test.
        Assert.InRange(FramesThatAllocate(100), 0, 5);
    }

    private static DialogPage.DialogPageData Page(string name, params DialogPage.DialogPageData.DialogPageDisplayData[] entries) =>
        new() { _PageName = name, _DisplayData = [.. entries] };
}
