/*
 * Checks the order of work within a frame and how Clock derives game time, physics steps and
 * capture time from the real length of frames. Each Step runs one frame or several, with a given
 * delta or the default one.
 */
namespace Ostrelle.Engine.Tests;

public sealed class ClockTests : EngineTest
{
    [Fact]
    public void A_frame_runs_its_steps_in_order()
    {
        var host = Probe.Make("x", hearsFrames: true);
        Step();
        host.Delay("Late", 0);
        host.StartRoutine(Steps());
        FrameLoop.Draw = static () => Probe.Calls.Add("draw");
        // Destroy is asked for in the late step, yet drawing and the end-of-frame routine still
        // come before "x off".
        host.When("late", p => p.Object.Destroy());
        Probe.Take();
        Step(delta: 0.02f);
        Assert.Equal(["x step", "x frame", "routine", "x late", "draw", "frame end", "x off", "x removed"], Probe.Take());

        static System.Collections.IEnumerator Steps()
        {
            // StartRoutine runs up to here at once, so "routine" falls into the frame under test.
            yield return null;
            Probe.Calls.Add("routine");
            yield return Wait.EndOfFrame;
            Probe.Calls.Add("frame end");
        }
    }

    [Fact]
    public void Game_time_is_scaled_and_capped_real_time_never()
    {
        Clock.Scale = 0.5f;
        Step(delta: 0.1f);
        Assert.Equal((0.05f, 0.1f), (Clock.Delta, Clock.RealDelta));
        // At half speed 10 s would give 5 s, but Delta stops at 0.33.
        Step(delta: 10);
        Assert.Equal((0.33f, 10f), (Clock.Delta, Clock.RealDelta));
        Assert.Equal(10.1f, Clock.RealTime, 4);
        Clock.Scale = 0;
        // A new scale counts from the next frame on.
        Assert.Equal(0.33f, Clock.Delta);
        Step();
        Assert.Equal((0f, 3), (Clock.Delta, Clock.Frame));
        Assert.Equal(0.38f, Clock.Time, 4);
    }

    [Fact]
    public void Physics_steps_follow_game_time_and_see_their_own()
    {
        var times = new List<(float, float)>();
        Probe.Make("x", hearsFrames: true).When("step", _ => times.Add((MathF.Round(Clock.Time, 4), Clock.Delta)));
        Step(delta: 0.001f);
        Step(delta: 0.05f);
        // 0.001 + 0.05 = 0.051 s holds two steps of 0.02; the rest is carried over.
        Assert.Equal([(0.02f, 0.02f), (0.04f, 0.02f)], times);
        Assert.Equal(0.05f, Clock.Delta);
        Clock.Scale = 0;
        StepSeconds(1);
        Assert.Equal(2, times.Count);
        Clock.Scale = 1;
        times.Clear();
        Step(600);
        Assert.Equal(500, times.Count);
    }

    [Fact]
    public void A_capture_advances_evenly_however_long_frames_take()
    {
        Clock.CaptureRate = 25;
        Step(25, delta: 0.3f);
        // 25 frames of 1/25 s make 1 s, whatever delta is passed.
        Assert.Equal(1, Clock.Time, 4);
    }
}
