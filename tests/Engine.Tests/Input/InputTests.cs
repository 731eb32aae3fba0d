namespace Ostrelle.Engine.Tests;

public sealed class InputTests : EngineTest
{
    private static readonly Vector2 here = new(100, 200);
    private static readonly Vector2 there = new(150, 300);

    private readonly ScriptedInput input;

    public InputTests() => input = ScriptedInput.Install();

    [Fact]
    public void TheMouseIsATouchWithOneLastFrameThatHasAPosition()
    {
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
    public void ASwallowedTouchIsGoneUntilTheFingerLeaves()
    {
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
    public void CtrlWithADigitStandsForFingersOnlyWhenAllowed()
    {
        input.Hold(Key.Control).Hold(Key.D3);
        Step(2);
        Assert.Empty(Input.Touches);
        Input.AllowsManyFingers = true;
        Step();
        Assert.Equal(3, Input.Touches.Count);
        input.LetGo(Key.D3);
        Step();
        Assert.All(Input.Touches, t => Assert.Equal(TouchPhase.Ended, t.Phase));
    }

    [Fact]
    public void KeysAndTextLastForOneFrame()
    {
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
    public void ATouchBelongsToWhomItBeganOn(bool onWidget)
    {
        var (widgets, rest) = (new Receiver(onWidget), new Receiver(true));
        (PointerEvents.Widgets, PointerEvents.FallThrough) = (widgets, rest);
        input.Press(here).Move(there).Release().Press(here);
        Step(4);
        Input.SwallowTouches();
        Step();
        TouchPhase[] all = [TouchPhase.Began, TouchPhase.Moved, TouchPhase.Ended, TouchPhase.Began, TouchPhase.Cancelled];
        Assert.Equal(onWidget ? all : [], widgets.Phases);
        Assert.Equal(onWidget ? [] : all, rest.Phases);
    }
}
