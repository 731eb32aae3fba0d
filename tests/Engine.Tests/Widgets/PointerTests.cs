/*
 * Checks which object gets a touch and which messages follow from it. AddButton makes buttons that
 * write their name into heard when clicked; Tap clears that list, taps at an offset from the
 * middle of the screen, plays the input to its end and returns what was heard. Tests that need a
 * press, a drag or a pause queue them on Pointer themselves and read heard directly. Pressing and
 * releasing can be spread over several Play calls, which lets a test change the scene in between.
 */
namespace Ostrelle.Engine.Tests;

public sealed class PointerTests : WidgetTest
{
    private readonly List<string> heard = [];

    private Button AddButton(string name, Vector2 size, Vector2 at = default, SceneObject? parent = null)
    {
        var button = Add<Button>(parent ?? Root.Object, size, at);
        button.Name = name;
        button.Clicked.Add(_ => heard.Add(name));
        return button;
    }

    private string[] Tap(Vector2 at = default)
    {
        heard.Clear();
        Pointer.Tap(Middle + at);
        Play();
        // Returns a copy, since the next tap clears the list.
        return [.. heard];
    }

    [Fact]
    public void The_nearest_in_z_is_hit_then_the_deepest_then_the_last()
    {
        AddButton("first", new Vector2(100));
        Assert.Equal(["first"], Tap());
        var last = AddButton("last", new Vector2(100));
        Assert.Equal(["last"], Tap());
        var deep = Add<TextureWidget>(new Vector2(100));
        deep.Depth = 5;
        // Below a parent of depth 5 the older button wins over the one added last.
        Root.Object.Children[0].SetParent(deep.Object);
        Assert.Equal(["first"], Tap());
        // A smaller z is nearer and outweighs the depth, so the button added last is hit again.
        last.Transform.LocalPosition = new Vector3(0, 0, -1);
        Assert.Equal(["last"], Tap());
    }

    [Fact]
    public void What_is_off_hidden_or_cut_off_takes_no_touch()
    {
        var panel = Add<Panel>(new Vector2(200, 100), default, p => p.Clips = true);
        var button = AddButton("button", new Vector2(100, 300), parent: panel.Object);
        Assert.Equal(["button"], Tap(new Vector2(0, 40)));
        // The panel cuts off 50 units from its middle. The button reaches up to 150, but only its
        // visible part, such as the point at 40, takes the touch.
        Assert.Empty(Tap(new Vector2(0, 60)));
        panel.TakesTouches = false;
        Assert.Empty(Tap());
        panel.TakesTouches = true;
        button.Enabled = false;
        Assert.Empty(Tap());
        button.Enabled = true;
        Button.AreBlocked = true;
        Assert.Empty(Tap());
        // The block is static and applies beyond this test's own button, so it has to be lifted
        // again.
        Button.AreBlocked = false;
        Assert.Equal(["button"], Tap());
    }

    [Fact]
    public void A_click_needs_its_release_on_the_same_button()
    {
        AddButton("button", new Vector2(200));
        Pointer.Press(Middle).Move(Middle + new Vector2(90, 0), 3).Release();
        Play();
        Assert.Equal(["button"], heard);
        // The button ends 100 from the middle: 90 is still on it, 190 is not. heard isn't cleared
        // in between, so the unchanged list shows that no second click came.
        Pointer.Press(Middle).Move(Middle + new Vector2(190, 0), 3).Release();
        Play();
        Assert.Equal(["button"], heard);
    }

    [Fact]
    public void The_back_keys_message_reaches_button_listener_and_game_components()
    {
        var button = AddButton("button", new Vector2(100));
        EventListener.Of(button).Clicked.Add(o => heard.Add("listener"));
        EventListener.Of(button).ClickedLate.Add(o => heard.Add("late"));
        button.Object.Add<Hearer>(h => h.Heard = heard);
        Step();
        button.Object.Send("OnClick", required: true);
        // The button, its listener and the game's component hear the message within Send, in this
        // order. ClickedLate comes as time passes, so it isn't in the list yet.
        Assert.Equal(["button", "listener", "game"], heard);
        StepSeconds(0.2f);
        Assert.Equal("late", heard[^1]);
    }

    [Fact]
    public void Touches_that_begin_on_no_widget_fall_through()
    {
        AddButton("button", new Vector2(100));
        var behind = new SceneObject("World").Add<Hearer>(h => h.Heard = heard);
        WidgetCamera.FallThrough = behind.Object;
        Tap(new Vector2(200, 0));
        Assert.Equal(["press True", "press False", "game"], heard);
        heard.Clear();
        // The object that got the press keeps getting the drag, even when the pointer comes back
        // over the button. Each drag gives the way since the last one: 30, then 0 - 230 = -230.
        // Neither it nor the button hears a click at the end.
        Pointer.Press(Middle + new Vector2(200, 0)).Move(Middle + new Vector2(230, 0)).Move(Middle).Release();
        Play();
        Assert.Equal(["press True", "drag 30", "drag -230", "press False"], heard);
    }

    /// <summary>
    /// The engine finds these private methods by their names, so renaming one would silence it. The
    /// test puts its own list in Heard.
    /// </summary>
    private sealed class Hearer : Component
    {
        public List<string> Heard = [];

        private void OnClick() => Heard.Add("game");

        private void OnPress(bool down) => Heard.Add($"press {down}");

        private void OnDrag(Vector2 way) => Heard.Add($"drag {way.X}");
    }

    /// <summary>A screen that takes a moment to load comes up under the second click.</summary>
    [Fact]
    public void A_panel_that_comes_between_voids_the_click()
    {
        AddButton("below", new Vector2(200));
        var panel = Add<Panel>(new Vector2(400));
        AddButton("above", new Vector2(300), parent: panel.Object);
        panel.Object.SetActive(false);
        // Play ends with the pointer still down, so the panel appears between press and release.
        // Neither the button below nor the one above may then count a click.
        Pointer.Press(Middle).Wait(1);
        Play();
        panel.Object.SetActive(true);
        panel.Arrive();
        Pointer.Release();
        Play();
        Assert.Empty(heard);
    }

    /// <summary>The second half of a double click opened an offer that the player hadn't seen yet.</summary>
    [Theory]
    [InlineData(FrameTime)]
    [InlineData(0.4f)]
    public void What_has_just_come_waits_for_the_player_to_see_it_also_on_a_slow_machine(float frame)
    {
        var panel = Add<Panel>(new Vector2(400));
        AddButton("above", new Vector2(300), parent: panel.Object);
        panel.Arrive();
        // Steps by hand, so that the given frame length holds until the queue is empty. A tap one
        // frame after the arrival must be dropped even when that frame alone lasts 0.4 seconds;
        // after twenty more frames a tap counts.
        Step(1, frame);
        Pointer.Tap(Middle);
        while (Pointer.Remaining > 0) Step(1, frame);
        Assert.Empty(heard);
        Step(20, frame);
        Assert.NotEmpty(Tap());
    }

    /// <summary>What the player is led to can't get out of his reach: nothing covers it, and no list carries it away.</summary>
    [Fact]
    public void A_shade_leaves_one_widget_open()
    {
        var list = Add<ScrollView>(new Vector2(400), default, static v => v.ContentLength = 2000);
        var wanted = AddButton("wanted", new Vector2(100), parent: list.Object);
        AddButton("beside", new Vector2(100), new Vector2(100, 0), list.Object);
        AddButton("over it", new Vector2(300));
        var shade = Add<WidgetCollider>(new Vector2(800)).Object.Add<Shade>();
        Assert.Empty(Tap());
        // The opening lets touches through to this one collider. The button that lies over it gets
        // nothing, nor does its neighbour in the same list.
        shade.Opening = wanted.Get<BoxCollider>();
        Assert.Equal(["wanted"], Tap());
        Assert.Empty(Tap(new Vector2(100, 0)));

        var place = wanted.Transform.Position;
        // The content of 2000 in a list of 400 could scroll, but a drag that begins in the opening
        // must not move it.
        Pointer.Press(Middle).Move(Middle + new Vector2(0, 200), 5).Release();
        Play();
        Assert.Equal(place, wanted.Transform.Position);
        // When the wanted widget goes, the opening leads nowhere and doesn't fall to the button
        // that lay over it.
        wanted.Object.SetActive(false);
        Assert.Empty(Tap());
    }

    [Fact]
    public void Only_a_pointer_that_moves_by_itself_lights_things_up()
    {
        var button = AddButton("button", new Vector2(200));
        button.Object.Add<TextureWidget>(t => t.Texture = Texture.Default("white"));
        EventListener.Of(button).Hovered.Add((_, over) => heard.Add($"over {over}"));
        // A tap alone must not count as hovering, not even some frames later.
        Tap();
        Step(5);
        Assert.Equal(["button"], heard);
        Pointer.Move(Middle + new Vector2(20, 0)).Wait(20);
        Play();
        Assert.Equal("over True", heard[^1]);
        // Hovering enlarges the bounds by 5 percent, from 200 to 210, and they return once the
        // pointer has left.
        Assert.Equal(210, button.Get<Widget>()!.Bounds.Size.X, 0.1f);
        Pointer.Move(Vector2.Zero).Wait(20);
        Play();
        Assert.Equal(("over False", 200f), (heard[^1], button.Get<Widget>()!.Bounds.Size.X));
    }

    [Fact]
    public void A_camera_that_draws_into_a_texture_is_not_the_one_in_use()
    {
        var used = WidgetCamera.Current;
        // A new root brings its own camera; with a texture as target that camera must not take the
        // place of the current one.
        WidgetRoot.Create("Jersey").Get<Camera>()!.Target = new RenderTexture(64, 64);
        Assert.Same(used, WidgetCamera.Current);
    }
}
