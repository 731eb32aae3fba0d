/*
 * Plays tweens over simulated time and checks their value, their end and what they leave alone.
 * AddFade puts a FadeTween on a new panel, running evenly from 0 to 1 in half a second, so the
 * expected value is simply the time divided by 0.5. A tween starts by itself unless a test
 * disables it, and StepSeconds then moves it on. The last test does the same for Cascade, which
 * lets the rows of a list pop up.
 */
namespace Ostrelle.Engine.Tests;

public sealed class TweenTests : WidgetTest
{
    private FadeTween AddFade(Action<FadeTween>? author = null)
    {
        var panel = Add<Panel>(new Vector2(100));
        return panel.Object.Add<FadeTween>(t =>
        {
            (t.From, t.To, t.Duration, t.Ease) = (0, 1, 0.5f, Ease.Linear);
            // Runs after the defaults, so a test can override any of them.
            author?.Invoke(t);
        });
    }

    [Fact]
    public void A_tween_plays_forth_and_back_and_tells_its_end()
    {
        var fade = AddFade();
        var ends = new List<string>();
        // A listener for the next end only: it is called at the first end and gone at the second,
        // while the other hears both.
        fade.Finished.AddForNext(_ => ends.Add("once"));
        fade.Finished.Add(_ => ends.Add("lasting"));
        StepSeconds(0.25f);
        Assert.Equal(0.5f, fade.Value, 0.02f);
        StepSeconds(0.3f);
        // The tween switches itself off at its end. Play switches it on again, here from 1 back to
        // 0.
        Assert.Equal((1f, false), (fade.Value, fade.Enabled));

        fade.Play(forward: false);
        StepSeconds(0.6f);
        Assert.Equal(0, fade.Value);
        Assert.Equal(["once", "lasting", "lasting"], ends);
    }

    [Fact]
    public void What_waits_for_its_turn_shows_where_it_begins()
    {
        var fade = AddFade(t => t.StartDelay = 1);
        // Set by hand to something other than the start. One frame later the tween shows 0, though
        // its delay of a second has hardly begun.
        fade.Value = 1;
        Step();
        Assert.Equal(0, fade.Value);
        // A second of delay and half a second of movement, with a little to spare.
        StepSeconds(1.6f);
        Assert.Equal(1, fade.Value);
    }

    [Fact]
    public void Sampling_shows_a_value_without_moving_the_tween()
    {
        var fade = AddFade(t => t.Enabled = false);
        fade.Sample(0.7f, false);
        // The value is shown, but Factor, the tween's own progress, stays at 0.
        Assert.Equal((0.7f, 0f), (fade.Value, fade.Factor));
        fade.ResetToBeginning();
        Assert.Equal(0, fade.Value);
    }

    [Fact]
    public void Real_time_runs_on_while_the_game_is_halted()
    {
        // Real time is the default, so only the second tween stands still at a scale of 0.
        var real = AddFade();
        var game = AddFade(t => t.UsesRealTime = false);
        Clock.Scale = 0;
        StepSeconds(0.6f);
        Assert.Equal((1f, 0f), (real.Value, game.Value));
    }

    [Fact]
    public void Begin_starts_from_the_present_value_and_leaves_other_groups_alone()
    {
        var entrance = AddFade(t => (t.Group, t.Enabled) = (1, false));
        entrance.Value = 0.4f;
        // The entrance is in group 1, so Begin adds a tween of its own and starts it from the 0.4
        // now shown. The second call finds that one again and adds no third.
        var fade = FadeTween.Begin(entrance.Object, 0.2f, 1);
        Assert.NotSame(entrance, fade);
        Assert.Equal(0.4f, fade.From);
        Assert.Same(fade, FadeTween.Begin(entrance.Object, 0.2f, 0));
    }

    [Fact]
    public void Ping_pong_and_loop_never_end()
    {
        var swing = AddFade(t => t.Style = TweenStyle.PingPong);
        var loop = AddFade(t => t.Style = TweenStyle.Loop);
        StepSeconds(0.6f);
        // 0.6 seconds is 0.1 past the end. There and back that is 1 - 0.2 = 0.8, and begun anew it
        // is 0.2.
        Assert.Equal((0.8f, 0.2f), (MathF.Round(swing.Value, 1), MathF.Round(loop.Value, 1)));
        Assert.True(swing.Enabled && loop.Enabled);
    }

    /// <summary>Screens load right after the press that leads to them.</summary>
    [Fact]
    public void A_frame_that_takes_long_does_not_swallow_the_movement()
    {
        var fade = AddFade(t => t.Duration = 0.2f);
        Step();
        // The frame lasts 2.5 times as long as the tween. Only part of it may count, so that the
        // movement is still seen.
        Step(1, delta: 0.5f);
        Assert.InRange(fade.Value, 0.1f, 0.6f);
        StepSeconds(0.2f);
        Assert.Equal(1, fade.Value);
    }

    [Fact]
    public void A_list_that_pops_up_one_by_one_is_not_seen_whole_before_that()
    {
        var list = Add<Panel>(new Vector2(100)).Object;
        var rows = new[] { Add<Panel>(list, new Vector2(10)), Add<Panel>(list, new Vector2(10)) };
        var cascade = list.Add<Cascade>(static c => c.StartDelay = 0.1f);
        float[] Zooms() => [.. rows.Select(static row => ((WidgetTransform)row.Transform).ShownZoom)];
        // No frame has passed yet: adding the cascade has to hide the rows at once, and they are
        // in the list before it for that reason.
        Assert.Equal([0, 0], Zooms());
        StepSeconds(1);
        Assert.Equal([1, 1], Zooms());
        cascade.Play();
        Assert.Equal([0, 0], Zooms());
        // A gift may be taken while the rows come in. Its row is used again and must not stay tiny.
        rows[1].Object.SetParent(Add<Panel>(new Vector2(100)).Object);
        StepSeconds(1);
        Assert.Equal([1, 1], Zooms());
    }
}
