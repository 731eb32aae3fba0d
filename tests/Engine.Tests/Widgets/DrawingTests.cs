/*
 * Checks what the widget system hands to the renderer: how widgets are grouped into canvases and
 * runs, their order among models, clipping, fading, glyph pages and the choice of texture density.
 * Tests build widgets under Root, step a frame so that the canvases are rebuilt, and read Runs,
 * Vertices, Layer and similar results from them; nothing is compared as a rendered image. Two
 * tests also measure allocations over frames, after a first round that lets everything settle.
 */
namespace Ostrelle.Engine.Tests;

public sealed class DrawingTests : WidgetTest
{
    /// <summary>
    /// 64 bytes are 4 x 4 pixels of four bytes. The two textures have equal content and are told
    /// apart as objects.
    /// </summary>
    private readonly Texture red = new(4, 4, new byte[64]);
    private readonly Texture blue = new(4, 4, new byte[64]);

    private TextureWidget AddPicture(SceneObject parent, Texture texture, Vector2 size, Vector2 at = default) =>
        Add<TextureWidget>(parent, size, at, t => t.Texture = texture);

    /// <summary>
    /// Steps before reading, since changes reach the canvases during a frame. The result has one
    /// texture per run, canvas after canvas, so its length is the number of draw calls.
    /// </summary>
    private List<Texture> Runs()
    {
        Step();
        return [.. Root.Object.GetAll<Canvas>().SelectMany(c => c.Runs).Select(r => r.Texture)];
    }

    [Fact]
    public void Widgets_of_one_texture_share_a_draw_call_where_depth_allows()
    {
        // Rows are 80 high and 100 apart, so no red picture covers the blue one of another row,
        // and twenty widgets fit into two runs. The large red one added later lies over the blue
        // ones and can't join the first run.
        for (var i = 0; i < 10; i++)
        {
            var row = AddPicture(Root.Object, red, new Vector2(400, 80), new Vector2(0, i * 100 - 400));
            AddPicture(row.Object, blue, new Vector2(40), new Vector2(-150, 0));
        }
        Assert.Equal([red, blue], Runs());
        AddPicture(Root.Object, red, new Vector2(800));
        Assert.Equal([red, blue, red], Runs());
    }

    /// <summary>A backdrop used to be missing until something else on the screen changed.</summary>
    [Fact]
    public void What_lies_behind_a_panels_middle_is_there_from_the_first_frame()
    {
        var panel = Add<Panel>(new Vector2(800));
        // The negative depth puts this picture behind the panel's own middle. Runs steps a single
        // frame, so both pictures must be there at once.
        AddPicture(panel.Object, blue, new Vector2(800)).Depth = -20;
        AddPicture(panel.Object, red, new Vector2(100));
        Assert.Equal([blue, red], Runs());
    }

    [Fact]
    public void Models_stand_between_widgets()
    {
        AddPicture(Root.Object, red, new Vector2(100));
        var model = Add<ModelWidget>(new Vector2(100));
        AddPicture(Root.Object, red, new Vector2(100));
        var ball = new SceneObject("Ball", model.Object).Add<MeshRenderer>();
        Step();
        var canvases = Root.Object.GetAll<Canvas>();
        // The model splits what would be one red run into two canvases. The ball has order 0 like
        // the first canvas and stays below the second one's 1.
        Assert.Equal([0, 1], canvases.Select(c => c.DrawOrder));
        Assert.Equal([1, 1], canvases.Select(c => c.Runs.Count));
        Assert.Equal(0, ball.DrawOrder);

        // Neither a picture put ahead of the ball nor a new place of the model among its siblings
        // may change the ball's order.
        AddPicture(model.Object, red, new Vector2(100)).Transform.Object.SetSiblingIndex(0);
        model.Object.SetSiblingIndex(5);
        Step();
        Assert.Equal(0, ball.DrawOrder);
    }

    [Fact]
    public void A_panel_cuts_off_figures_as_it_does_pictures()
    {
        var panel = Add<Panel>(new Vector2(300, 200), new Vector2(0, 100));
        var ball = new SceneObject("Ball", Add<ModelWidget>(panel.Object, new Vector2(800)).Object).Add<MeshRenderer>();
        Step();
        Assert.Null(ball.Window);

        panel.Clips = true;
        Step();
        // The panel's centre is 100 above the middle and its half height is 100, so its lower edge
        // runs through the middle of the screen. Window is given in fractions of the screen, hence
        // the division by 2 * Middle.
        var (window, lowest) = (ball.Window!.Value, Middle - new Vector2(150, 0));
        Assert.Equal(lowest / (2 * Middle), new Vector2(window.X, window.Y));
        Assert.Equal(new Vector2(300, 200) / (2 * Middle), new Vector2(window.Width, window.Height));
    }

    [Fact]
    public void A_figure_is_seen_where_it_stands_also_in_a_screen_that_was_loaded()
    {
        var ui = Root.Object.Layer;
        var screen = SceneObject.Template("Screen", widget: true);
        new SceneObject("Stage", screen, widget: true).Add<ModelWidget>();
        var stage = screen.Clone(Root.Object).Find("Stage")!;
        var world = new SceneObject("Camera").Add<Camera>();
        var figure = new SceneObject("Figure").Add<MeshRenderer>(r => r.DrawOrder = 5);
        // The second round repeats the first assertion after the figure has left the stage, which
        // proves that its own layer and draw order 5 come back.
        foreach (var _ in (int[])[1, 2])
        {
            Assert.Equal((Layers.Default, 5, true), (figure.ViewLayer, figure.DrawOrder, Sees(world)));
            figure.Object.SetParent(stage);
            Step();
            Assert.Equal((ui, 0, false), (figure.ViewLayer, figure.DrawOrder, Sees(world)));
            Assert.True(Sees(Root.Get<Camera>()!));
            figure.Object.SetParent(null);
        }

        // The shift binds tighter than &, so this tests the one bit of the figure's layer in the
        // camera's mask.
        bool Sees(Camera camera) => (camera.Layers & 1 << figure.ViewLayer) != 0;
    }

    [Fact]
    public void A_frame_without_changes_draws_and_allocates_nothing()
    {
        for (var i = 0; i < 100; i++)
            Add<Button>(new Vector2(200, 40), new Vector2(0, i * 7)).Object.Add<Label>(l => l.Text = $"Row {i}");
        // The first 60 frames build the canvases, so that the measured ones find nothing left to
        // do. The measured lambda is static and captures nothing.
        Step(60);
        var changes = WidgetSystem.Changes;
        Assert.Equal(0, Allocations.Of(static () => Step(60)));
        Assert.Equal(changes, WidgetSystem.Changes);
    }

    [Fact]
    public void Scrolling_allocates_nothing()
    {
        var view = Add<ScrollView>(new Vector2(300));
        for (var i = 0; i < 20; i++) Add<Label>(view.Object, new Vector2(200, 40), new Vector2(0, i * -50), l => l.Text = $"Row {i}");
        // An unmeasured run over the same path comes first, so that what is allocated once isn't
        // counted. Move resets the position, which makes both runs cover the same 600 units.
        Move(60);
        Assert.Equal(0, Allocations.Of(() => Move(60)));

        void Move(int frames)
        {
            view.ResetPosition();
            for (var i = 0; i < frames; i++)
            {
                view.Offset += new Vector2(0, 10);
                Step();
            }
        }
    }

    [Fact]
    public void A_full_glyph_page_is_replaced_for_all_texts()
    {
        // Forty sizes from 100 to 217 with eight letters each make the page give way to another.
        // Afterwards one run on the current page must hold all texts, with four vertices per
        // letter, including those laid out before the change.
        for (var i = 0; i < 40; i++) Add<Label>(default, new Vector2(0, i * 10), l => (l.FontSize, l.Text) = (100 + i * 3, "ABCDEFGH"));
        Assert.Same(Assert.Single(Runs()), GlyphAtlas.Page);
        Assert.True(GlyphAtlas.Generation > 0);
        Assert.Equal(40 * 8 * 4, Root.Object.Get<Canvas>()!.VertexCount);
    }

    [Fact]
    public void Letters_that_pile_up_over_time_need_no_larger_page_and_stay_as_they_are()
    {
        // This label is never touched again. Its "Q" is quad 0, and the sixteen letters that grow
        // are quads 1 to 16.
        Add<Label>(default, Vector2.Zero, static l => l.Text = "Q");
        Step();
        var letter = PictureOf(0);
        int[] grown = [.. Enumerable.Range(1, 16)];
        double[] inked = [];
        var label = Add<Label>(default, Vector2.Zero, static l => l.Text = "ABCDEFGHIJKLMNOP");
        // Each frame asks for sixteen letters in a new size, until the page has been replaced
        // twice since the start.
        for (var (size, first) = (100, GlyphAtlas.Generation); GlyphAtlas.Generation < first + 2; size++)
        {
            label.FontSize = size;
            Step();
            // Also the one for which there was no room.
            double[] now = [.. grown.Select(i => PictureOf(i).Average(static value => (double)value))];
            // From one size to the next the mean ink of a letter may change by at most 12 percent;
            // a blank or foreign picture would stand out. In the first round inked is empty, so
            // nothing is compared.
            Assert.All(inked.Zip(now), static pair => Assert.InRange(pair.Second / pair.First, 0.88, 1.12));
            inked = now;
        }
        Assert.Equal(2048, GlyphAtlas.Page.Width);
        // Makes sure that the next comparison is between pictures with ink and not between two
        // blank ones.
        Assert.Contains(letter, static value => value > 200);
        Assert.Equal(letter, PictureOf(0));

        byte[] PictureOf(int quad)
        {
            // A quad has four vertices in a row, and their smallest and largest Uv enclose the
            // letter on the page.
            var (page, corners) = (GlyphAtlas.Page, Root.Object.Get<Canvas>()!.Vertices[(quad * 4)..(quad * 4 + 4)].ToArray().Select(static v => v.Uv).ToArray());
            var (left, right) = ((int)MathF.Round(corners.Min(uv => uv.X) * page.Width), (int)MathF.Round(corners.Max(uv => uv.X) * page.Width));
            // V runs upwards while the pixel rows run downwards, so the largest V gives the top
            // row. On a page 2048 high, V from 0.75 to 1 means rows 0 to 511.
            var (top, bottom) = ((int)MathF.Round((1 - corners.Max(uv => uv.Y)) * page.Height), (int)MathF.Round((1 - corners.Min(uv => uv.Y)) * page.Height));
            return [.. Enumerable.Range(top, bottom - top).SelectMany(row => page.Pixels![(row * page.Width + left)..(row * page.Width + right)])];
        }
    }

    [Fact]
    public void A_picture_taken_at_once_shows_what_has_just_changed()
    {
        var label = Add<Label>(default, default, l => l.Text = "Ten");
        Step();
        label.Text = "Eleven";
        var letters = 0;
        // Counts letters at the moment of drawing. No frame is stepped after the change, so
        // RenderNow itself must bring the canvas up to date; a stale one would give 3.
        Rendering.Renderer = _ => letters = Root.Object.Get<Canvas>()!.VertexCount / 4;
        Root.Get<Camera>()!.RenderNow();
        Assert.Equal(6, letters);
    }

    [Fact]
    public void Letters_at_rest_lie_on_whole_pixels()
    {
        (Screen.Width, Screen.Height) = (1000, 1500);
        // At 1500 pixels for 1536 units, a height of 7.7 units is about 7.52 pixels, so the
        // letters must be shifted to meet whole pixels.
        Add<Label>(default, new Vector2(13.3f, 7.7f), l => l.Text = "Sharp").SizeToContent();
        Step(2);
        var pixels = 1500 / 1536f;
        foreach (var vertex in Root.Object.Get<Canvas>()!.Vertices)
        {
            var place = vertex.Position * pixels;
            Assert.Equal(MathF.Round(place.X), place.X, 0.01f);
            Assert.Equal(MathF.Round(place.Y), place.Y, 0.01f);
        }
    }

    [Fact]
    public void A_panel_fades_as_one_picture()
    {
        AddPicture(Root.Object, red, new Vector2(800));
        var panel = Add<Panel>(new Vector2(432, 768));
        AddPicture(panel.Object, red, new Vector2(432, 768));
        var inner = Add<Panel>(panel.Object, new Vector2(100));
        AddPicture(inner.Object, red, new Vector2(100));
        AddPicture(Root.Object, red, new Vector2(100));
        Assert.Equal([null], Layers());

        (panel.Alpha, inner.Alpha) = (0.5f, 0.25f);
        var layers = Layers();
        // The layers keep each panel's own alpha: the inner one has 0.25, not 0.125, and is tied
        // to the panel around it through Outer.
        Assert.Equal([null, 0.5f, 0.25f, null], layers.Select(l => l?.Alpha));
        Assert.Same(layers[1], layers[2]!.Outer);
        // 432 x 768 is half of the 864 x 1536 screen in both directions, and it is centred, so a
        // quarter stays free on each side.
        Assert.Equal(new Rect(0.25f, 0.25f, 0.5f, 0.5f), layers[1]!.Area);

        (panel.Alpha, inner.Alpha) = (1, 1);
        Assert.Equal([null], Layers());

        List<CanvasLayer?> Layers()
        {
            Step();
            return [.. Root.Object.GetAll<Canvas>().Where(c => c.VertexCount > 0).Select(c => c.Layer)];
        }
    }

    [Theory]
    [InlineData(900, 1, 1, true)]
    [InlineData(800, 1, 1, false)]
    [InlineData(900, 0.9f, 1, false)]
    [InlineData(900, 1, 0.9f, false)]
    public void A_backdrop_hides_the_world_once_nothing_of_it_shows(float width, float alpha, float panelAlpha, bool isHidden)
    {
        // At 900 x 1600 the backdrop covers the 864 x 1536 screen, while 800 leaves 32 units open
        // on both sides. Transparency of the picture or of its panel is enough to let the world
        // show.
        var panel = Add<Panel>(new Vector2(100));
        panel.Alpha = panelAlpha;
        var backdrop = AddPicture(panel.Object, red, new Vector2(width, 1600));
        (backdrop.HidesWorld, backdrop.Alpha) = (true, alpha);
        Step();
        Assert.Equal(isHidden, Root.Object.GetAll<Canvas>().Exists(static canvas => canvas.HidesWorld));
        backdrop.Object.SetActive(false);
        Step();
        Assert.DoesNotContain(Root.Object.GetAll<Canvas>(), static canvas => canvas.HidesWorld);
    }

    [Fact]
    public void What_lies_behind_a_dialog_goes_out_of_focus_as_it_comes_in()
    {
        AddPicture(Root.Object, red, new Vector2(100));
        var panel = Add<Panel>(new Vector2(100));
        AddPicture(panel.Object, red, new Vector2(100)).Softens = true;
        foreach (var alpha in new[] { 0.25f, 1, 0 })
        {
            panel.Alpha = alpha;
            Step();
            // Softness follows the panel's alpha up and down again, and the first canvas, which
            // lies behind, carries none itself.
            Assert.Equal(alpha, Root.Object.GetAll<Canvas>().Max(static canvas => canvas.Softness));
            Assert.Equal(0, Root.Object.GetAll<Canvas>()[0].Softness);
        }
    }

    [Theory]
    [InlineData(100, 0, 1)]
    [InlineData(200, 0, 2)]
    [InlineData(200, 10, 1)]
    [InlineData(300, 0, 1)]
    public void Enlarged_art_takes_the_finer_texture(float size, float border, int pixelsPerUnit)
    {
        // The sheet gives blue for density 2 and red for any other, so an expected 1 only means
        // "not 2". A sprite of 100 shown at 200 asks for 2, but not when it has a border.
        var sprite = new AtlasSprite(new AtlasSheet("art", density => density == 2 ? blue : red)) { Name = "cup", Size = new Vector2(100), Uv = new Rect(0, 0, 1, 1), Border = new Border(border, border, border, border) };
        Add<SpriteWidget>(new Vector2(size)).Sprite = sprite;
        Assert.Equal([pixelsPerUnit == 2 ? blue : red], Runs());
    }

    [Theory]
    [InlineData(60, 2)]
    [InlineData(16, 1)]
    public void Scaled_art_takes_the_finer_texture_unless_it_is_one_colour(float size, int pixelsPerUnit)
    {
        // The cases differ in the sprite's size alone: with borders of 4, a size of 60 leaves a
        // middle of 52 and a size of 16 leaves 8. Just the larger one goes finer under the same
        // scale.
        var sprite = new AtlasSprite(new AtlasSheet("art", density => density == 2 ? blue : red)) { Name = "panel", Size = new Vector2(size), Uv = new Rect(0, 0, 1, 1), Border = new Border(4, 4, 4, 4) };
        var widget = Add<SpriteWidget>(new Vector2(100));
        widget.Sprite = sprite;
        widget.Transform.LocalScale = new Vector3(4, 2, 1);
        // What has moved is drawn for its new size when it has come to rest.
        Step();
        Step();
        Assert.Equal([pixelsPerUnit == 2 ? blue : red], Runs());
    }
}
