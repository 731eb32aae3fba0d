/*
 * Checks how spans of time are written, the conversion of epoch seconds, and the Timer and
 * TimeController components, which run on real frame time even when the game's own time stands
 * still.
 */
namespace Ostrelle.Game.Tests;

public class TimeTests : GameTest
{
    /// <summary>
    /// Negative times count as zero. 14381 is 3 × 3600 + 59 × 60 + 41; the short form leaves out
    /// the seconds. From a day on, both forms show days and hours only, so 90061 loses its last 61
    /// seconds.
    /// </summary>
    [Theory]
    [InlineData(-5, "0:00", "0 Sek.")]
    [InlineData(59, "0:59", "59 Sek.")]
    [InlineData(61, "1:01", "1 Min.")]
    [InlineData(14381, "3:59:41", "3 Std. 59 Min.")]
    [InlineData(90061, "1 Tg. 1 Std.", "1 Tg. 1 Std.")]
    public void Times_are_written_in_the_players_language(int seconds, string watched, string inSentence)
    {
        Localization.Source = Startup.ReadTexts;
        Localization.Language = "Deutsch";
        Assert.Equal((watched, inSentence), (TimeUtilities.GetTimerString(seconds), TimeUtilities.GetTimerStringShort(seconds)));
    }

    [Fact]
    public void Epoch_seconds_come_back_from_a_date() =>
        Assert.Equal(1717180200, TimeUtilities.GetEpochTime(TimeUtilities.GetEpoch2DateTime(1717180200)));

    [Fact]
    public void Timers_run_on_while_the_game_is_halted()
    {
        // A scale of 0 halts the game's time; the timers must take theirs from TimeController.
        Clock.Scale = 0;
        new SceneObject("Clock").Add<TimeController>();
        var down = new SceneObject("Down").Add<Timer>(t => (t.countDown, t.startTime, t.scale) = (true, 5, 2));
        var up = new SceneObject("Up").Add<Timer>();
        var completed = 0f;
        up.OnComplete.Add(value => completed = value);
        down.StartTimer();
        up.StartTimer(2);

        // At double speed, 5 seconds last 2.5: the countdown still runs at 2.4 and has ended at
        // 2.6. It may overshoot zero by part of a frame, hence the range at the end.
        StepSeconds(2.4f);
        Assert.True(down.count);
        Assert.InRange(completed, 2, 2.1f);
        StepSeconds(0.2f);
        Assert.False(down.count);
        Assert.InRange(down.time, -0.1f, 0);
    }

    [Fact]
    public void A_second_clock_is_refused_and_does_not_swallow_the_frame()
    {
        var first = new SceneObject("First").Add<TimeController>();
        new SceneObject("Second").Add<TimeController>();
        Assert.Contains((LogKind.Error, "singleton error"), Logged);
        Step(3);
        Assert.Same(first, TimeController.Instance);
        // The second controller must not use up the frame's time, or the delta would not match a
        // whole frame.
        Assert.Equal(FrameTime, TimeController.deltaTime, 1e-5f);
    }
}
