/*
 * A button's key is checked here against what a click would do. The constructor builds one
 * ButtonKeys panel that all the tests use, and Add puts buttons on the screen that write to the
 * heard list: "press" and the name when a press begins, the name alone when the click is complete.
 * Hit strikes a key and runs the frames that handle it. Each test then compares the list, so both
 * a missing click and one too many show up.
 */
namespace Ostrelle.Game.Tests;

/// <summary>A key does what a click on its button would, and never more.</summary>
public sealed class ButtonKeysTests : UiTest
{
    private readonly List<string> heard = [];
    private readonly ButtonKeys keys;

    public ButtonKeysTests() =>
        keys = Read<ButtonKeys>("""<panel is="ButtonKeys" touch="false" size="fill"><label id="_Cap" text="x" active="false"/></panel>""");

    [Fact]
    public void A_key_presses_its_button_once()
    {
        Add("pause", Key.P);
        Add("other", Key.R, -300);
        Hit(Key.P);
        Assert.Equal(["press pause", "pause"], heard);
    }

    [Theory]
    [InlineData("disabled")]
    [InlineData("hidden")]
    [InlineData("faded")]
    [InlineData("below")]
    [InlineData("outside")]
    [InlineData("twice")]
    [InlineData("writing")]
    [InlineData("drawing")]
    public void A_key_does_nothing_where_a_click_would_not_either_or_more_than_one_is_meant(string why)
    {
        var holder = Make<Panel>(size: new Vector2(864, 1536));
        // The holder is 864 wide and centred, so it reaches 432 to either side. At x 1000 the
        // button's near edge is at 950, well outside.
        var button = Add("buy", Key.P, why == "outside" ? 1000 : 0, holder.Object);
        switch (why)
        {
            case "disabled": button.Enabled = false; break;
            case "hidden": button.Object.SetActive(false); break;
            case "faded": holder.Alpha = 0; break;
            // This one is made after the button and is 800 wide, so it lies over it and would
            // catch the click.
            case "below": Make<Button>(size: new Vector2(800, 800)); break;
            case "twice": Add("buy", Key.P, 300); break;
            case "writing": WidgetCamera.Select(Read<TextInput>("""<input size="90,40" pos="0,600" text="x"/>""").Object); break;
            case "drawing": Pointer.Press(new Vector2(40, 40)); break;
        }
        // The change needs frames to take effect, and whatever was heard on the way there doesn't
        // count.
        Step(2);
        heard.Clear();
        Hit(Key.P);
        Assert.Empty(heard);
    }

    [Theory]
    [InlineData(false, null, true)]
    [InlineData(true, null, false)]
    [InlineData(true, Key.Enter, true)]
    public void Enter_presses_the_green_button_but_pays_only_where_the_button_says_so(bool costs, Key? named, bool isPressed)
    {
        var button = Add("green", Key.P);
        (button.Key, button.Costs) = (named, costs);
        button.Object.Add<SpriteWidget>(static look => look.SpriteName = "button-lime");
        Hit(Key.Enter);
        Assert.Equal(isPressed, heard.Contains("green"));
    }

    [Fact]
    public void Enter_is_for_the_button_that_names_it_and_not_for_the_green_ones_beside_it()
    {
        Add("all", Key.Enter);
        Add("one", Key.P, 300).Object.Add<SpriteWidget>(static look => look.SpriteName = "button-lime");
        Hit(Key.Enter);
        Assert.Contains("all", heard);
        Assert.DoesNotContain("one", heard);
    }

    /// <summary>One key for two buttons in the same place: first the popup's, and then for as long as the player hammers on none.</summary>
    [Fact]
    public void Who_hammers_on_a_key_that_closes_a_popup_buys_nothing_behind_it()
    {
        // Both buttons name Enter, and this one costs something. The popup's button must win while
        // the popup is open.
        Add("buy", Key.Enter).Costs = true;
        var popup = Read<PanelProbe>("""<screen is="PanelProbe" _CanSetToExclusive="true" _BackButton="#Close"><fade group="1" time="0.1"/><fade group="2" from="1" to="0" time="0.1"/><button name="Close" key="Enter" size="100"/></screen>""");
        popup._BackButton.Clicked.Add(_ =>
        {
            heard.Add("close");
            popup.Hide(true);
        });
        popup.Show(true);
        StepSeconds(1);
        // Twelve strokes come about 0.3 seconds apart. The first closes the popup and the other
        // eleven must not even begin a press on "buy", or "press buy" would be in the list. Only
        // after a second of rest does the key buy again.
        for (var i = 0; i < 12; i++)
        {
            Hit(Key.Enter);
            StepSeconds(0.3f);
        }
        Assert.Equal(["close"], heard);
        StepSeconds(1);
        Hit(Key.Enter);
        Assert.Equal("buy", heard[^1]);
    }

    [Fact]
    public void The_key_is_shown_while_the_mouse_is_over_its_button()
    {
        Add("first", Key.D1);
        // A button added at x 0 stands in the middle of the screen, which is this point.
        Pointer.Move(new Vector2(432, 768));
        Step(3);
        Assert.Equal((true, "1"), (keys._Cap.Object.Active, keys._Cap.Text));
        Pointer.Move(new Vector2(10, 10));
        Step(3);
        Assert.False(keys._Cap.Object.Active);
    }

    [Fact]
    public void The_key_goes_with_its_button()
    {
        var button = Add("first", Key.D1);
        Pointer.Move(new Vector2(432, 768));
        Step(3);
        // The mouse stays where it was, so the label has to go because the button is gone, not
        // because the pointer left it.
        button.Object.DestroyNow();
        Step(3);
        Assert.False(keys._Cap.Object.Active);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    private void Hit(Key key)
    {
        Pointer.Hit(key);
        // A key is only queued by the pointer; without these frames nothing would have answered it
        // yet.
        Step(2);
    }

    private Button Add(string name, Key key, float x = 0, SceneObject parent = null)
    {
        var button = Make<Button>(b => b.Key = key, parent, new Vector2(100, 100));
        button.Transform.LocalPosition = new Vector3(x, 0, 0);
        button.PressBegan.Add(_ => heard.Add("press " + name));
        button.Clicked.Add(_ => heard.Add(name));
        return button;
    }
}
