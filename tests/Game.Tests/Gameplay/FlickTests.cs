/*
 * Follows a finger's stroke from the press to the kick: what the flick tracker reports, when the
 * kick handler turns it into a kick, and what advice the player gets when it fails. Prepare wires
 * the events of both into one list of short texts, so a test can compare which events came and in
 * what order. Strokes are lists of times and screen places, where each axis runs over the whole
 * screen. Other tests set class-level state such as the goal's ending, a blocking panel or the
 * clock's scale to isolate one condition.
 */
namespace Ostrelle.Game.Tests;

public sealed class FlickTests : PitchTest
{
    private readonly List<string> events = [];
    private PracticeShot shot;
    private Vector2 ball;

    private void Prepare()
    {
        shot = Pitch();
        ball = BallOnScreen(shot);
        var tracker = shot.Get<FlickTracker>();
        tracker.OnSwipeStart.Add(() => events.Add("start"));
        // Writes the points held and the points new since the last report, so "1/1" means that
        // nothing has been gathered yet.
        tracker.OnSwipeContinue.Add(f => events.Add($"{f.dataPoints.Count}/{f.numNewDataPointsSinceLastContinue}"));
        tracker.OnSwipeComplete.Add(f => events.Add(f.isComplete ? "complete" : "?"));
        shot.Get<KickHandler>().OnKickDataReady.Add(_ => events.Add("kick"));
    }

    private void Flick(params ReadOnlySpan<(float, Vector2)> points)
    {
        Draw(points);
        // The longest stroke handed in takes 0.5 s, so after 0.8 s the lift and any kick have been
        // dealt with before the events are read.
        StepSeconds(0.8f);
    }

    [Fact]
    public void A_press_above_the_line_is_no_flick()
    {
        Prepare();
        // The press decides: although the finger then dips below the ball and sweeps up through
        // it, the stroke must raise no event.
        var above = ball + new Vector2(0, 0.12f);
        Flick((0, above), (0.05f, above), (0.1f, ball - new Vector2(0, 0.05f)), (0.3f, ball + new Vector2(0, 0.5f)));
        Assert.Empty(events);
    }

    [Fact]
    public void Below_the_line_the_origin_follows_the_finger()
    {
        Prepare();
        Flick((0, ball), (0.1f, ball + new Vector2(0.1f, 0.05f)));
        Assert.Equal("start", events[0]);
        Assert.Equal("complete", events[^1]);
        // While the finger stays low, the stroke starts over at each place instead of growing, so
        // every report in between holds a single point.
        Assert.All(events[1..^1], e => Assert.Equal("1/1", e));
    }

    [Fact]
    public void A_quick_flick_kicks_when_the_finger_lifts()
    {
        Prepare();
        Flick((0, ball), (0.12f, ball + new Vector2(0, 0.45f)));
        // Sorted because either of the two may come first.
        Assert.Equal(["complete", "kick"], events.TakeLast(2).Order());
        Assert.Single(events, "kick");
    }

    [Fact]
    public void A_slow_flick_kicks_once_while_the_finger_is_still_down()
    {
        Prepare();
        Flick((0, ball), (0.5f, ball + new Vector2(0, 0.6f)));
        Assert.Single(events, "kick");
        // At least five reports must lie between the kick and the lift, which shows that the kick
        // didn't wait for the finger.
        Assert.True(events.IndexOf("kick") < events.IndexOf("complete") - 5);
    }

    [Fact]
    public void A_flick_that_leans_too_far_never_kicks()
    {
        Prepare();
        var aspect = (float)Screen.Height / Screen.Width;
        // Sideways places count in screen widths and upward ones in heights, so the aspect is
        // needed to get a true 50 degrees. On a 16:9 screen that is 0.33 * 1.19 * 0.5625, about
        // 0.22.
        Flick((0, ball), (0.2f, ball + new Vector2(0.33f * MathF.Tan(50 * Maths.DegreesToRadians) * aspect, 0.33f)));
        Assert.DoesNotContain("kick", events);
        Assert.Contains("complete", events);
    }

    /// <summary>A long stroke that had hardly begun when the ball left sends it along the ground, into whoever stands there.</summary>
    [Theory]
    [InlineData(0.2f, "miss_blocked")]
    [InlineData(0.9f, "miss_slow")]
    public void Who_draws_too_slowly_is_told_so(float seconds, string advice)
    {
        var shot = Pitch();
        Shoot(shot, Toward(shot, 1, 0.5f), seconds);
        // Sets the ending by hand, so only the way the stroke was drawn can change the advice.
        Goal.End = ShotEnd.Blocked;
        Assert.Equal(advice, shot.Get<FlickAdvice>().AfterMiss);
    }

    [Theory]
    [InlineData(0, "miss_blocked")]
    [InlineData(0.08f, "miss_blocked_bent")]
    public void Who_has_drawn_a_curve_is_not_told_to_draw_one(float bow, string advice)
    {
        var shot = Pitch();
        var (from, to) = (BallOnScreen(shot), Toward(shot, 0, 0.4f));
        // The middle point is pushed aside by the bow: 0 gives a straight line and 0.08 a curve,
        // with the same ends and the same time.
        Draw((0, from), (0.1f, (from + to) / 2 + new Vector2(bow, 0)), (0.2f, to));
        Step(60);
        Goal.End = ShotEnd.Blocked;
        Assert.Equal(advice, shot.Get<FlickAdvice>().AfterMiss);
    }

    [Fact]
    public void An_open_screen_takes_the_touches()
    {
        Prepare();
        SettingsPanel.isBlockingInput = true;
        Flick((0, ball), (0.2f, ball + new Vector2(0, 0.5f)));
        Assert.Empty(events);
    }

    /// <summary>The same stroke over a pattern to trace, or an open screen, isn't meant for the ball.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void Who_flicks_above_the_ball_is_told_where_to_begin(bool isPatternShown, int times)
    {
        Prepare();
        shot.Get<FlickAdvice>().OnRefused.Add(events.Add);
        // With a pattern shown, the same stroke above the ball must bring no advice.
        GesturePanel.isBlockingInput = isPatternShown;
        Flick((0, ball + new Vector2(0, 0.3f)), (0.2f, ball + new Vector2(0, 0.6f)));
        Assert.Equal(times, events.Count(static told => told == "flick_at_ball"));
    }

    [Fact]
    public void A_pause_ends_the_flick_that_was_begun_and_takes_no_other()
    {
        Prepare();
        var wound = 0f;
        shot.Get<KickHandler>().OnKickScrubUpdate.Add(share => wound = share);
        Draw((0, ball), (0.1f, ball + new Vector2(0, 0.15f)), (0.4f, ball + new Vector2(0, 0.5f)));
        StepSeconds(0.1f);
        // The wind-up must have begun before the pause, or its return to zero below would prove
        // nothing.
        Assert.True(wound > 0);
        Clock.Scale = 0;
        Step(30);
        Assert.Equal(0, wound);
        // Drawn while time stands still. Once the clock runs again, neither this stroke nor the
        // interrupted one may still turn into a kick.
        Flick((0, ball), (0.2f, ball + new Vector2(0, 0.5f)));
        Clock.Scale = 1;
        StepSeconds(0.5f);
        Assert.Contains("start", events);
        Assert.DoesNotContain("kick", events);
    }

    /// <summary>
    /// Eight headings are told apart, or four on request. (0.2, 0.9) is about 77 degrees above the
    /// horizontal and so nearer to up than to the diagonal; an exact diagonal falls to the
    /// horizontal side when only four are allowed, and a zero vector has no heading.
    /// </summary>
    [Theory]
    [InlineData(0.2f, 0.9f, false, NaturalDirection.Up)]
    [InlineData(0.5f, 0.1f, false, NaturalDirection.Right)]
    [InlineData(-0.5f, -0.5f, false, NaturalDirection.DownLeft)]
    [InlineData(-0.5f, -0.5f, true, NaturalDirection.Left)]
    [InlineData(0, 0, false, NaturalDirection.None)]
    public void Headings_have_names(float x, float y, bool fourWayOnly, NaturalDirection direction) =>
        Assert.Equal(direction, KickHandler.GetNaturalDirection(new Vector2(x, y), fourWayOnly));
}
