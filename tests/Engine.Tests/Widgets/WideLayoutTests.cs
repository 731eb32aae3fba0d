/*
 * Checks that a layout takes its "wide-" values when the window is wider than high, and its plain
 * ones again when it is upright. Load turns markup into a template, which the tests clone under
 * Root, and Resize changes the window and runs a frame so that the layout follows. The window is
 * upright at the start, as WidgetTest sets it. The tests compare sizes and places before and after
 * a turn, for objects that are awake, asleep, copied or just created.
 */
namespace Ostrelle.Engine.Tests;

public sealed class WideLayoutTests : WidgetTest
{
    /// <summary>
    /// Fails on any message from the parts or from the text, so a typing error in the markup
    /// doesn't show up as a wrong size later. The result is a template, not yet part of the scene.
    /// </summary>
    private static SceneObject Load(string text, string parts = "<parts/>")
    {
        var library = new TemplateLibrary();
        Assert.Empty(library.Add(parts, "parts.ui.xml"));
        var template = TemplateLoader.Load(text, "test.ui.xml", static (_, _) => null, library);
        Assert.Empty(template.Messages);
        return template.Root!;
    }

    private static void Resize(int width, int height)
    {
        (Screen.Width, Screen.Height) = (width, height);
        // What is in the scene takes up the new shape during a frame, so without this the tests
        // would read old places.
        Step();
    }

    [Fact]
    public void A_screen_takes_its_wide_values_with_the_windows_shape_and_gives_them_back()
    {
        var template = Load("""
            <box size="400,300" wide-size="900,300">
              <grid name="Shelf" cols="1" cell="100,100" wide-cols="3"><box size="10"/><box size="10"/><box size="10"/></grid>
              <sprite name="Door" at="right" pos="-10,0" wide-at="left" wide-pos="20,5" size="50"/>
            </box>
            """);
        var screen = template.Clone(Root.Object);
        var (shelf, door) = (screen.Find("Shelf")!, screen.Find("Door")!);
        (Vector2, Vector3, Vector3) Look() =>
            (((WidgetTransform)screen.Transform).Size, shelf.Children[2].Transform.LocalPosition, door.Transform.Position);
        Step();
        var upright = Look();
        // In one column the third box is two cells down, at -200. The door's middle is at 200 - 25
        // - 10 = 165: half the screen's width, less half its own, less its offset.
        Assert.Equal((new Vector2(400, 300), new Vector3(0, -200, 0), new Vector3(165, 0, 0)), upright);

        Resize(1280, 720);
        // In three columns the third box is two cells to the right. The door now keeps to the
        // left, at -450 + 25 + 20 = -405.
        Assert.Equal((new Vector2(900, 300), new Vector3(200, 0, 0), new Vector3(-405, 5, 0)), Look());

        // A copy made meanwhile knows both sides, too, and so does what sleeps.
        var copy = screen.Clone(Root.Object);
        // Asleep while the window turns back, so it has to catch up when it wakes.
        screen.SetActive(false);
        Resize(720, 1280);
        screen.SetActive(true);
        Step();
        Assert.Equal(upright, Look());
        // The copy was made from a wide screen and still knows the upright size.
        Assert.Equal(upright.Item1, ((WidgetTransform)copy.Transform).Size);
    }

    /// <summary>A table of grids used to keep the room that they had before.</summary>
    [Fact]
    public void Tables_follow_what_is_in_them_back_and_forth()
    {
        // Three cells side by side are 300 by 100 when upright. In two columns of higher cells
        // they are 200 by 300, so the table has to measure its grids anew at each turn.
        const string goods = """<grid cell="100,100" cols="3" wide-cell="100,150" wide-cols="2"><box size="10"/><box size="10"/><box size="10"/></grid>""";
        var table = Load($"""
            <table wide-rows="2" align="top"><box size="500,50" wide-size="250,50"/>{goods}<box size="500,50" wide-size="250,50"/>{goods}</table>
            """).Clone(Root.Object);
        Vector3[] Places() => [.. table.Children.Select(static child => child.Transform.Position)];
        Step();
        var upright = Places();
        Resize(1280, 720);
        var wide = Places();
        // With two rows the children fill one column after the other, so the third begins the
        // second column. The first is as wide as its widest child, 250.
        Assert.Equal(250, wide[2].X - wide[0].X);
        // Turns twice each way and compares exactly, so a size kept from the other shape, or a
        // shift that adds up, would show.
        for (var i = 0; i < 2; i++)
        {
            Resize(720, 1280);
            Assert.Equal(upright, Places());
            Resize(1280, 720);
            Assert.Equal(wide, Places());
        }
    }

    [Fact]
    public void What_wakes_in_a_wide_window_is_wide_from_its_first_moment()
    {
        Resize(1280, 720);
        var woken = Load("""<sprite size="100" wide-size="300"><EarlyReader Limit="1" wide-Limit="3"/></sprite>""").Clone(Root.Object);
        // There is no step after Clone: the wide size must be there already, not only after the
        // first layout.
        Assert.Equal(new Vector2(300), ((WidgetTransform)woken.Transform).Size);
        Assert.Equal(3, woken.Get<EarlyReader>()!.Seen);
    }

    [Fact]
    public void An_elements_own_size_wins_over_the_wide_one_of_its_style_and_part()
    {
        const string parts = """
            <parts><style name="row" size="700,90" wide-size="1150,110"/><part name="card"><sprite size="200" wide-size="320"/></part></parts>
            """;
        // The window is wide in all five cases, so a plain size can win only by standing on the
        // element itself.
        Resize(1280, 720);
        Vector2 SizeOf(string element) => ((WidgetTransform)Load(element, parts).Clone(Root.Object).Transform).Size;
        Assert.Equal(new Vector2(1150, 110), SizeOf("""<sprite style="row"/>"""));
        Assert.Equal(new Vector2(500), SizeOf("""<sprite style="row" size="500"/>"""));
        Assert.Equal(new Vector2(320), SizeOf("<card/>"));
        Assert.Equal(new Vector2(500), SizeOf("""<card size="500"/>"""));
        // The element's own wide size comes first of all, before its plain one and those of the
        // part.
        Assert.Equal(new Vector2(600), SizeOf("""<card size="500" wide-size="600"/>"""));
    }

    [Fact]
    public void Who_has_placed_something_by_code_hears_when_the_shape_changes()
    {
        var heard = 0;
        // Settles the shape that the test begins with, so that only later changes are heard.
        Step();
        Screen.ShapeChanged.Add(() => heard++);
        // Twice 864 by 1536: larger, but of the same shape. Of the two squares below, too, only
        // the first is a change.
        Resize(1728, 3072);
        Assert.Equal(0, heard);
        Resize(1000, 1000);
        Resize(2000, 2000);
        Assert.Equal(1, heard);
    }

    public sealed class EarlyReader : Component
    {
        public int Limit { get; set; }

        public int Seen { get; private set; }

        /// <summary>
        /// Keeps what Limit was on waking. A wide value that came later would leave Seen at 1.
        /// </summary>
        protected override void OnWake() => Seen = Limit;
    }
}
