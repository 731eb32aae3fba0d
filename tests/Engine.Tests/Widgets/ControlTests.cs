/*
 * Exercises the interactive widgets: check boxes, buttons, text fields, bars, sliders and a
 * frame-by-frame developer panel. A test builds its widgets, sets values directly or queues input
 * on Pointer, runs frames with Play or the Step methods, and then compares values and looks.
 * Listeners on Changed write into the shared list heard, so the order and number of reports are
 * checked along with their content.
 */
namespace Ostrelle.Engine.Tests;

public sealed class ControlTests : WidgetTest
{
    /// <summary>
    /// xUnit creates the class anew for each test, so the list starts empty.
    /// </summary>
    private readonly List<object?> heard = [];

    [Fact]
    public void One_switch_of_a_group_is_on_and_ticks_follow()
    {
        var boxes = Enumerable.Range(0, 3).Select(i => Add<CheckBox>(new Vector2(60), new Vector2(100 * i, 0), c =>
        {
            c.Group = 1;
            c.Tick = Add<TextureWidget>(c.Object, new Vector2(40));
            c.Changed.Add(value => heard.Add((i, (bool)value!)));
        })).ToArray();
        boxes[0].Value = true;
        // The box that was on reports false before the tapped one reports true. The second tap
        // adds no report, because a tap can't switch off the one box of a group that is on.
        Pointer.Tap(Middle + new Vector2(100, 0));
        Play();
        Pointer.Tap(Middle + new Vector2(100, 0));
        Play();
        Assert.Equal([(0, true), (0, false), (1, true)], heard);
        Assert.Equal([false, true, false], boxes.Select(b => b.Tick!.Object.Active));

        heard.Clear();
        boxes[1].SetSilently(false);
        Assert.Empty(heard);
    }

    [Fact]
    public void A_button_that_is_switched_off_out_of_sight_comes_back_grey()
    {
        var button = Add<TextureWidget>(new Vector2(100)).Object.Add<Button>();
        button.Object.SetActive(false);
        button.Enabled = false;
        button.Object.SetActive(true);
        Assert.True(button.Get<Widget>()!.IsGrey);
    }

    [Fact]
    public void Text_is_typed_selected_copied_and_limited()
    {
        var input = Add<TextInput>(new Vector2(400, 80), default, i => i.Limit = 8);
        input.Changed.Add(heard.Add);
        input.Submitted.Add(text => heard.Add("sent " + text));
        // The line break is dropped and "s" lands before the "l", giving "Goasl". A typed run is
        // reported once, not letter by letter.
        Pointer.Tap(Middle).Type("Goal").Hit(Key.Left).Type("\ns").Hit(Key.Enter);
        Play();
        Assert.Equal(["Goal", "Goasl", "sent Goasl"], heard);

        // Pasting "Goasl" behind itself would give ten letters; the limit of 8 cuts it to
        // "GoaslGoa".
        Pointer.Hold(Key.Control).Hit(Key.A).Hit(Key.C).LetGo(Key.Control).Hit(Key.End).Hold(Key.Control).Hit(Key.V).LetGo(Key.Control);
        Play();
        Assert.Equal("GoaslGoa", input.Value);
        Pointer.Hit(Key.Backspace).Hold(Key.Shift).Hit(Key.Home).LetGo(Key.Shift).Type("x");
        Play();
        Assert.Equal("x", input.Value);

        Pointer.Tap(new Vector2(5, 5)).Type("lost");
        Play();
        Assert.Equal("x", input.Value);
    }

    [Fact]
    public void A_bar_shows_its_value_and_tells_of_changes()
    {
        var bar = Add<ProgressBar>(new Vector2(300, 20), default, b => b.Bar = Add<SpriteWidget>(b.Object, new Vector2(300, 20)));
        bar.Changed.Add(heard.Add);
        bar.Value = 0.5f;
        bar.Value = 2;
        Assert.Equal([0.5f, 1f], heard);
        bar.Value = 0.25f;
        Assert.Equal(75, bar.Bar!.Width);
        // 0f / 0 is NaN, which must end as 0 and not reach the width.
        bar.Value = 0f / 0;
        Assert.Equal((0f, 0f), (bar.Value, bar.Bar.Width));
    }

    [Fact]
    public void A_button_shows_whether_it_is_down()
    {
        var button = Add<TextureWidget>(new Vector2(100), default, t => t.Color = new Color(1, 0.5f, 0)).Object.Add<Button>(b => b.Pressed = Color.Black);
        Pointer.Press(Middle);
        Play();
        StepSeconds(0.2f);
        // The pressed button shrinks from 100 to 94 in its bounds while the transform's scale
        // stays at one.
        Assert.Equal((Color.Black, 94f, Vector3.One), (button.Target!.Color, button.Target.Bounds.Size.X, button.Transform.LocalScale));
        Pointer.Release();
        StepSeconds(0.5f);
        Assert.Equal((new Color(1, 0.5f, 0), 100f), (button.Target.Color, button.Target.Bounds.Size.X));

        // A colour set while the button is at rest becomes the one it returns to after the next
        // press.
        button.Target.Color = new Color(0, 0, 1, 0.5f);
        Pointer.Tap(Middle).Move(Vector2.Zero);
        Play();
        Assert.Equal(new Color(0, 0, 1, 0.5f), button.Target.Color);
    }

    [Fact]
    public void The_caret_stays_when_the_field_corrects_what_is_typed()
    {
        var input = Add<TextInput>(new Vector2(400, 80));
        // The listener writes to the field while the field is reporting. If that moved the caret
        // to the end, "B" would land there and give "agoalb".
        input.Changed.Add(text => input.Value = ((string)text!).ToLowerInvariant());
        Pointer.Tap(Middle).Type("Goal").Hit(Key.Home).Type("A").Type("B");
        Play();
        Assert.Equal("abgoal", input.Value);
    }

    [Fact]
    public void A_slider_follows_the_pointer_and_its_list_stays_put()
    {
        var view = Add<ScrollView>(new Vector2(600));
        var slider = Add<Slider>(view.Object, new Vector2(440, 40), default, s => s.Thumb = Add<SpriteWidget>(s.Object, new Vector2(40)));
        slider.Changed.Add(value => heard.Add(MathF.Round((float)value!, 3)));
        // The thumb's centre travels 440 - 40 = 400 units, from -200 to 200. An offset of 100 is
        // therefore (100 + 200) / 400 = 0.75, and 900 is held at 1. The vertical part of the drag
        // must not scroll the list.
        Pointer.Press(Middle).Move(Middle + new Vector2(100, 30)).Move(Middle + new Vector2(900, 60)).Release();
        Play();
        Assert.Equal([0.5f, 0.75f, 1f], heard);
        Assert.Equal((200f, Vector2.Zero), (slider.Thumb!.Transform.Position.X, view.Offset));
    }

    [Fact]
    public void Developer_controls_last_as_long_as_they_are_asked_for()
    {
        var bench = new SceneObject("Bench").Add<Bench>();
        Step(2);
        // Panel rows count from the top and pointer heights from the bottom, hence 1536 minus the
        // distance. The press at 150 of 300 is half way between 10 and 30, so 20.
        Pointer.Tap(new Vector2(50, 1536 - 20)).Press(new Vector2(150, 1536 - 50)).Release();
        Play();
        Assert.Equal((1, 20f), (bench.Kicks, bench.Power));
        bench.Enabled = false;
        Step();
        // The bench isn't asking for its controls now, so this tap must neither count nor be kept
        // until it returns.
        Pointer.Tap(new Vector2(50, 1536 - 20));
        Play();
        bench.Enabled = true;
        Step();
        Assert.Equal(1, bench.Kicks);
    }

    private sealed class Bench : Component
    {
        public int Kicks;
        public float Power = 5;

        private DevPanel? panel;

        protected override void OnFrame()
        {
            // The panel is fetched once, but its controls are declared again in each frame, and
            // the answers to input come back as return values.
            panel ??= DevPanel.For(this);
            panel.Begin(new Rect(0, 0, 300, 100));
            panel.Row(2);
            if (panel.Button("Kick")) Kicks++;
            panel.Button("Never", isEnabled: false);
            Power = panel.Slider(Power, 10, 30);
        }
    }
}
