/*
 * Checks touches, keys, swipes and pointer events against a script of input. Each test gets a
 * ScriptedInput, installed after the base constructor has reset the engine, and queues its actions
 * there. A frame consumes one queued action, so the number of Step calls decides which action the
 * assertions see. Receiver, Target and Swiper record what reaches them, for comparison at the end.
 */
namespace Ostrelle.Engine.Tests;

public sealed class InputTests : EngineTest
{
    private static readonly Vector2 here = new(100, 200);
    private static readonly Vector2 there = new(150, 300);

    private readonly ScriptedInput input;

    public InputTests() => input = ScriptedInput.Install();

    [Fact]
    public void The_mouse_is_a_touch_with_one_last_frame_that_has_a_position()
    {
        // Five queued frames: press, wait, move, release, wait. The first four yield Began,
        // Stationary, Moved and Ended, and the fifth leaves no touch. The release frame still
        // lists the touch at its last position, though IsDown is already false.
        input.Press(here).Wait(1).Move(there).Release().Wait(1);
        var seen = new List<(TouchPhase, Vector2, bool, bool)>();
        for (var i = 0; i < 4; i++)
        {
            Step();
            var touch = Assert.Single(Input.Touches);
            Assert.Equal(0, touch.Id);
            seen.Add((touch.Phase, touch.Position, Input.WentDown, Input.IsDown));
        }
        Assert.Equal(
        [
            (TouchPhase.Began, here, true, true), (TouchPhase.Stationary, here, false, true),
            (TouchPhase.Moved, there, false, true), (TouchPhase.Ended, there, false, false),
        ], seen);
        Step();
        Assert.Empty(Input.Touches);
    }

    [Fact]
    public void A_swallowed_touch_is_gone_until_the_finger_leaves()
    {
        // Swallowing hides the touch begun in frame 1. Frames 2 to 4 are the move, the release and
        // the wait, all without touches; the second press in frame 5 counts as a new touch.
        input.Press(here).Move(there).Release().Wait(1).Press(here);
        Step();
        Input.SwallowTouches();
        Assert.False(Input.IsDown);
        for (var i = 0; i < 3; i++)
        {
            Step();
            Assert.Empty(Input.Touches);
        }
        Step();
        Assert.True(Input.WentDown);
    }

    [Fact]
    public void Ctrl_with_a_digit_stands_for_fingers_only_when_allowed()
    {
        // Two holds take two frames, hence Step(2). With the switch still off the keys give no
        // touch; once it is on, Ctrl with 3 gives three.
        input.Hold(Key.Control).Hold(Key.D3);
        Step(2);
        Assert.Empty(Input.Touches);
        Input.AllowsManyFingers = true;
        Step();
        Assert.Equal(3, Input.Touches.Count);
        // What lies under the pointer is not meant.
        Assert.All(Input.Touches, static t => Assert.True(t.Position.X < 0));
        input.LetGo(Key.D3);
        Step();
        Assert.All(Input.Touches, t => Assert.Equal(TouchPhase.Ended, t.Phase));
    }

    [Fact]
    public void Keys_and_text_last_for_one_frame()
    {
        // One event per frame: key down, text, wheel, key up. WasPressed is true in frame 1 alone,
        // while IsHeld lasts until the key up in frame 4.
        input.Hold(Key.Escape).Type("ab").Scroll(2).LetGo(Key.Escape);
        Step();
        Assert.True(Input.WasPressed(Key.Escape));
        Step();
        Assert.False(Input.WasPressed(Key.Escape));
        Assert.True(Input.IsHeld(Key.Escape));
        Assert.Equal("ab", Input.Text);
        Step();
        Assert.Equal(("", 2f), (Input.Text, Input.Wheel));
        Step();
        Assert.Equal((false, 0f), (Input.IsHeld(Key.Escape), Input.Wheel));
    }

    private sealed class Receiver(bool takes) : ITouchReceiver
    {
        public readonly List<TouchPhase> Phases = [];

        /// <summary>
        /// A refused touch is not noted here but Follow notes whatever it gets, so an empty list
        /// proves that the later phases did not come either.
        /// </summary>
        public bool Take(Touch touch)
        {
            if (takes) Phases.Add(touch.Phase);
            return takes;
        }

        public void Follow(Touch touch) => Phases.Add(touch.Phase);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_touch_belongs_to_whom_it_began_on(bool onWidget)
    {
        var (widgets, rest) = (new Receiver(onWidget), new Receiver(true));
        (PointerEvents.Widgets, PointerEvents.FallThrough) = (widgets, rest);
        // The first touch runs its whole course. The second has only begun when SwallowTouches
        // ends it, which its owner hears as Cancelled in the next frame.
        input.Press(here).Move(there).Release().Press(here);
        Step(4);
        Input.SwallowTouches();
        Step();
        TouchPhase[] all = [TouchPhase.Began, TouchPhase.Moved, TouchPhase.Ended, TouchPhase.Began, TouchPhase.Cancelled];
        Assert.Equal(onWidget ? all : [], widgets.Phases);
        Assert.Equal(onWidget ? [] : all, rest.Phases);
    }

    [Theory]
    [InlineData(false, false, 1)]
    [InlineData(true, false, 0)]
    [InlineData(false, true, 0)]
    public void A_collider_hears_once_per_touch_unless_a_widget_lies_above(bool widgetAbove, bool servedByGame, int calls)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -5);
        var ball = new SceneObject("Ball") { Layer = servedByGame ? Layers.Number("Map") : Layers.Default };
        ball.Add<SphereCollider>();
        var target = ball.Add<Target>();
        new SceneObject("Behind") { Transform = { Position = new Vector3(0, 0, 5) } }.Add<SphereCollider>();
        PointerEvents.Widgets = new Receiver(widgetAbove);
        // The press rests on the ball for several frames but may count only once. The tap in the
        // corner misses the ball, so it must not raise the count.
        input.Press(Screen.Size / 2).Wait(2).Release().Tap(Vector2.Zero);
        Step(10);
        Assert.Equal(calls, target.Calls);
    }

    private sealed class Target : Component
    {
        public int Calls;

        private void OnMouseDown() => Calls++;
    }

    private sealed class Swiper : SwipeRecognizer
    {
        public readonly List<SwipeDirection> Swipes = [];

        protected override void OnSwipe(Swipe swipe) => Swipes.Add(swipe.Direction);
    }

    [Fact]
    public void Swipes_are_told_by_their_direction()
    {
        var swiper = new SceneObject().Add<Swiper>();
        // (300, 20) is about 4 degrees off the axis and reads as Right; (-200, 220) lies near the
        // diagonal and reads as UpLeft, so positive y is up. The last flick, one unit each way, is
        // too short to be a swipe.
        input.Flick(here, here + new Vector2(300, 20)).Flick(here, here + new Vector2(-200, 220))
            .Flick(here, here + new Vector2(10, -300)).Flick(here, here + Vector2.One);
        Step(20);
        Assert.Equal([SwipeDirection.Right, SwipeDirection.UpLeft, SwipeDirection.Down], swiper.Swipes);
    }
}
