/*
 * Drives the gesture panel with scripted touches and collects its results through
 * OnGestureComplete. Serve shows a pattern and waits until the panel takes input; Trace then draws
 * through chosen checkpoints, whose places are read from the panel's current spline. The last test
 * feeds drawn lines straight to a recognizer instead.
 */
namespace Ostrelle.Game.Tests;

public sealed class GestureTests : MatchScreenTest
{
    private readonly GesturePanel panel;
    private readonly List<GestureResult> results = [];

    public GestureTests()
    {
        panel = Make<GesturePanel>("GesturePanel");
        panel.OnGestureComplete.Add(results.Add);
        // The flag is static, so one left set by an earlier test would show up here.
        Assert.False(GesturePanel.isBlockingInput);
    }

    [Fact]
    public void A_trace_through_all_checkpoints_is_perfect()
    {
        Serve();
        Assert.True(GesturePanel.isBlockingInput);
        Trace([.. Enumerable.Range(0, Places.Count)]);
        StepSeconds(3);
        var result = Assert.Single(results);
        Assert.Equal((1, 50 * Places.Count), (result.percentComplete, result.score));
        Assert.False(GesturePanel.isBlockingInput);
        Assert.False(panel.isShown);
    }

    /// <summary>The last word on the first one used to end the second.</summary>
    [Fact]
    public void A_pattern_that_is_taken_away_leaves_the_next_one_alone()
    {
        Serve();
        Trace([.. Enumerable.Range(0, Places.Count)]);
        // The pattern goes right after its last checkpoint, before it has reported a result.
        panel.RemoveMap();
        StepSeconds(1);
        Serve();
        StepSeconds(1);
        Assert.True(panel.isShown);
        Assert.Empty(results);
    }

    /// <summary>The second one is left out: from then on nothing counts.</summary>
    [Fact]
    public void Checkpoints_count_in_their_order_until_the_time_is_up()
    {
        var timeouts = 0;
        panel.OnTimeout.Add(() => timeouts++);
        Serve();
        Trace(0, 2, 3);
        StepSeconds(5);
        Assert.Equal((1, 2), (timeouts, results.Count));
        // With checkpoint 1 skipped, 2 and 3 don't count, so both results hold just the first
        // one's share.
        Assert.All(results, result => Assert.Equal(1f / Places.Count, result.percentComplete));
    }

    /// <summary>Small, off the middle, from the wrong end and with a shaking hand.</summary>
    [Fact]
    public void A_drawn_line_is_told_from_all_other_patterns()
    {
        var recognizer = new SceneObject("Drawing").Add<GestureRecognizer>(r => r.patterns = panel.gestureManager);
        Assert.Equal(12, recognizer.Templates.Count);
        foreach (var template in recognizer.Templates)
        {
            // Each point shrinks to a third, moves by about (200, 400) and trembles by up to 2
            // either way.
            List<Vector2> line = [.. template.Trace(90).Select(static place => place / 3 + new Vector2(Chance.Range(198f, 202f), Chance.Range(398f, 402f)))];
            line.Reverse();
            var seen = recognizer.Recognize(line, 1);
            Assert.Equal(template, seen.Template);
            Assert.InRange(seen.MatchScore, 0.6f, 1);
        }
    }

    private List<Vector2> Places => panel.spline._Points;

    private void Serve()
    {
        panel.Serve(GesturePattern.WSpline, difficulty: 1);
        // Gives the panel 120 frames at most; if that is not enough, the assertion shows the state
        // it is stuck in.
        for (var i = 0; i < 120 && panel.state != GesturePanel.GesturePanelState.ACCEPTING_INPUT; i++) Step();
        Assert.Equal(GesturePanel.GesturePanelState.ACCEPTING_INPUT, panel.state);
    }

    private void Trace(params ReadOnlySpan<int> checkpoints)
    {
        var middle = Screen.Size / 2;
        Input.Press(middle + new Vector2(-400, -700));
        // Checkpoints are offsets from the middle of the screen. The moves are lined up here and
        // played by the Step below.
        foreach (var i in checkpoints) Input.Move(middle + Places[i], 1).Wait(3);
        Input.Release();
        Step(Input.Remaining);
    }
}
