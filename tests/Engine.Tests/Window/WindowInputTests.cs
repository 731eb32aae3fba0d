/*
 * Feeds SDL events to a WindowInput and checks what Input reports in the frames after. The helpers
 * Press, Move, Type and Finger build one event each and hand it to window.Take, and nothing is
 * seen of it until Step runs a frame. Many tests put several events between two frames, since a
 * slow frame must neither swallow a click or key nor count one twice. A place (x, y) in the window
 * becomes (2x - 100, 600 - 2y) in the picture: two pixels to a unit, 100 pixels of margin on the
 * left, and y counted from below.
 */
using SDL;

namespace Ostrelle.Engine.Tests;

/// <summary>What the player did between two frames, in a window of 400 x 300 units with two pixels each.</summary>
public sealed class WindowInputTests : EngineTest
{
    private readonly WindowInput window = new();

    public WindowInputTests()
    {
        // The picture is 600 pixels wide in a window of 800, so it begins 100 pixels from the
        // left.
        window.Follow(new PictureFit(100, 0, 600, 600), 600, 2, new Vector2(800, 600), seconds: 0);
        Input.Device = window;
    }

    [Fact]
    public void A_click_within_one_frame_is_seen_and_ends_in_the_next()
    {
        Press(true, 200, 100);
        Press(false, 200, 100);
        Step();
        // (200, 100) is pixel (400, 200). Less the margin that is x = 300, and counted from below
        // y = 400.
        Assert.Equal((TouchPhase.Began, new Vector2(300, 400)), (Input.Touches[0].Phase, Input.Touches[0].Position));
        Step();
        // The release came before the first frame but is held back for one, so the touch is there
        // for a whole frame.
        Assert.Equal(TouchPhase.Ended, Assert.Single(Input.Touches).Phase);
        Step();
        Assert.Empty(Input.Touches);
    }

    [Fact]
    public void A_stroke_within_one_frame_begins_where_it_was_pressed_and_keeps_every_place_and_time()
    {
        // Before the press, so it must not appear in the way of the touch.
        Move(150, 100, 0.9);
        Press(true, 200, 100, 1);
        for (var i = 1; i <= 4; i++) Move(200, 100 - 10 * i, 1 + i * 0.01);
        Press(false, 200, 50, 1.05);
        // After the release: it moves the pointer, as the last check shows, but not the touch,
        // which ends at y = 500.
        Move(390, 290, 1.06);
        Step();
        Assert.Equal(new Vector2(300, 400), Input.Touches[0].Position);
        // The first frame shows only the press. The movements wait for the frame in which the
        // touch ends.
        Assert.Equal([new TouchSample(new Vector2(300, 400), 1)], Input.Way.ToArray());
        Step();
        Assert.Equal(new Touch(0, TouchPhase.Ended, new Vector2(300, 500)), Assert.Single(Input.Touches));
        // The four movements from y = 90 to 60 give 420 to 480, and the release at 50 adds the
        // last place, 500.
        Assert.Equal([420, 440, 460, 480, 500], Input.Way.ToArray().Select(s => s.Position.Y));
        // Rounded, since the times have been through whole nanoseconds and back.
        Assert.Equal([1.01, 1.02, 1.03, 1.04, 1.05], Input.Way.ToArray().Select(s => Math.Round(s.Time, 4)));
        Step();
        Assert.True(Input.Way.IsEmpty);
        Assert.Equal(new Vector2(680, 20), Input.Pointer);
    }

    [Fact]
    public void Quick_clicks_count_one_by_one()
    {
        // The clicks are 0.1 seconds apart, and all three come before the first frame. They have
        // to be spread over several.
        for (var i = 0; i < 3; i++) Click(0.1 * i);
        Assert.Equal(3, CountClicks());
    }

    /// <summary>
    /// Each pair has the same times, which is what tells a repeated event from a second click. Four
    /// clicks go in and two come out.
    /// </summary>
    [Fact]
    public void A_click_that_the_window_manager_hands_on_once_more_counts_once()
    {
        for (var time = 1; time <= 2; time++)
        {
            Click(time);
            Click(time);
        }
        Assert.Equal(2, CountClicks());
    }

    [Fact]
    public void A_tapped_key_is_seen_while_fast_typing_does_not_lag()
    {
        foreach (var (code, key) in new[] { (SDL_Keycode.SDLK_ESCAPE, Key.Escape), (SDL_Keycode.SDLK_P, Key.P) })
        {
            Type(code, true);
            Type(code, false);
            Step();
            // Pressed and let go before the frame, yet seen as pressed in it and no longer held in
            // the next.
            Assert.True(Input.WasPressed(key));
            Step();
            Assert.False(Input.IsHeld(key));
        }

        var field = new SceneObject("Field", widget: true);
        field.Add<TextInput>();
        // With a text field selected, keys don't wait for a frame each. Five events go in, and B
        // is held after a single step.
        WidgetCamera.Select(field);
        foreach (var letter in (SDL_Keycode[])[SDL_Keycode.SDLK_A, SDL_Keycode.SDLK_SPACE])
        {
            Type(letter, true);
            Type(letter, false);
        }
        Type(SDL_Keycode.SDLK_B, true);
        Step();
        Assert.True(Input.IsHeld(Key.B));
    }

    /// <summary>At ten frames a second hardly anybody holds Control until the next one: nothing was pasted.</summary>
    [Theory]
    [InlineData(SDL_Keycode.SDLK_LCTRL, SDL_Keycode.SDLK_A, "Adam", "Adam")]
    [InlineData(SDL_Keycode.SDLK_LCTRL, SDL_Keycode.SDLK_V, "", "Adam & Eve")]
    [InlineData(SDL_Keycode.SDLK_LSHIFT, SDL_Keycode.SDLK_HOME, "Adam", "Adam")]
    public void Control_and_Shift_count_for_a_key_though_they_are_let_go_first(SDL_Keycode modifier, SDL_Keycode key, string selected, string text)
    {
        var o = new SceneObject("Field", widget: true);
        // The caret is expected after the "m": pasting adds to the end, and Shift with Home
        // selects all that is before it.
        var field = o.Add<TextInput>(static field => field.Value = "Adam");
        field.Select();
        Application.Clipboard = " & Eve";
        Type(modifier, true);
        Step();
        Type(key, true);
        // The modifier goes up before the key does, all within one frame. The key has to keep the
        // modifier that was held when it went down.
        Type(modifier, false);
        Type(key, false);
        // More than one step, as events of one key may be spread over frames.
        Step(3);
        Assert.Equal((selected, text), (field.Selection, field.Value));
    }

    [Fact]
    public void Quick_taps_on_one_key_count_one_by_one()
    {
        for (var i = 0; i < 3; i++)
        {
            Type(SDL_Keycode.SDLK_BACKSPACE, true);
            Type(SDL_Keycode.SDLK_BACKSPACE, false);
        }
        var taps = 0;
        // Ten frames are more than three taps need, so a tap too many would be counted as well.
        for (var i = 0; i < 10; i++)
        {
            Step();
            if (Input.WasPressed(Key.Backspace)) taps++;
        }
        Assert.Equal(3, taps);
    }

    [Fact]
    public void Fingers_are_touches_of_their_own()
    {
        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 77, 0.25f, 0.5f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 78, 0.5f, 0.5f);
        Step();
        // SDL's finger numbers may be anything. Touches are numbered from 0 in the order in which
        // they come.
        Assert.Equal([0, 1], Input.Touches.Select(t => t.Id));
        // A quarter of 800 pixels is 200, less the margin of 100. Half the height is 300 from
        // either side.
        Assert.Equal(new Vector2(100, 300), Input.Touches[0].Position);
        Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 77, 0.25f, 0.5f);
        Step();
        Assert.Equal(TouchPhase.Ended, Input.Touches.Single(t => t.Id == 0).Phase);
        Step();
        // The second finger keeps its number when the first has gone.
        Assert.Equal(1, Assert.Single(Input.Touches).Id);
    }

    [Fact]
    public void A_finger_lifts_off_where_it_was()
    {
        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 77, 0.25f, 0.5f);
        Step();
        Finger(SDL_EventType.SDL_EVENT_FINGER_MOTION, 77, 0.5f, 0.5f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 77, 0.5f, 0.5f);
        Step();
        // Movement and release come in one frame, and the touch has to end at the new place, x =
        // 300, and not at the old one, 100.
        Assert.Equal(new Touch(0, TouchPhase.Ended, new Vector2(300, 300)), Assert.Single(Input.Touches));
    }

    [Fact]
    public void Fingers_on_a_trackpad_touch_nothing()
    {
        // The event names no window, which marks it as not being on the screen.
        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 77, 0.25f, 0.5f, window: 0);
        Step();
        Assert.Empty(Input.Touches);
    }

    /// <summary>
    /// Counts frames in which the pointer went down. Ten of them leave time for clicks that are
    /// held back.
    /// </summary>
    private static int CountClicks()
    {
        var clicks = 0;
        for (var i = 0; i < 10; i++)
        {
            Step();
            if (Input.WentDown) clicks++;
        }
        return clicks;
    }

    private void Click(double seconds)
    {
        Press(true, 200, 100, seconds);
        Press(false, 200, 100, seconds + 0.02);
    }

    private void Move(float x, float y, double seconds)
    {
        var e = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_MOUSE_MOTION };
        (e.motion.x, e.motion.y, e.motion.timestamp) = (x, y, (ulong)(seconds * 1e9));
        window.Take(e);
    }

    /// <summary>
    /// Without a time the event is stamped 0, which will do where only one click is made. Button 1
    /// is the left one.
    /// </summary>
    private void Press(bool down, float x, float y, double seconds = 0)
    {
        var e = new SDL_Event { type = (uint)(down ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP) };
        (e.button.button, e.button.down, e.button.x, e.button.y, e.button.timestamp) = (1, down, x, y, (ulong)(seconds * 1e9));
        window.Take(e);
    }

    private void Type(SDL_Keycode key, bool down)
    {
        var e = new SDL_Event { type = (uint)(down ? SDL_EventType.SDL_EVENT_KEY_DOWN : SDL_EventType.SDL_EVENT_KEY_UP) };
        (e.key.key, e.key.down) = (key, down);
        window.Take(e);
    }

    /// <summary>
    /// x and y are parts of the window from 0 to 1, not units as for the mouse. The parameter
    /// window hides the field of that name, hence this.window below.
    /// </summary>
    private void Finger(SDL_EventType kind, ulong id, float x, float y, uint window = 1)
    {
        var e = new SDL_Event { type = (uint)kind };
        (e.tfinger.fingerID, e.tfinger.x, e.tfinger.y, e.tfinger.windowID) = ((SDL_FingerID)id, x, y, (SDL_WindowID)window);
        this.window.Take(e);
    }
}
