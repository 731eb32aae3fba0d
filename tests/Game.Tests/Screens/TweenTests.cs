/*
 * Checks the tweens at two levels: the easing curves by sampling a factor directly, and whole runs
 * by stepping time and reading the value, the enabled flag and the listeners called. Listeners
 * write into the list heard, so its content shows both how often and in which order they were
 * told. Time tolerances leave room for whole frames.
 */
namespace Ostrelle.Game.Tests;

public sealed class TweenTests : UiTest
{
    private readonly List<string> heard = [];

    /// <summary>
    /// The expected numbers follow sine curves. EaseInOut at 0.25 is 0.25 less sin(90°) / τ, about
    /// 0.091. EaseIn at 0.5 is 1 - sin(45°) = 0.2929, which the steeper curve squares to 0.0858;
    /// EaseOut mirrors that to 0.9142. BounceIn first touches 1 near 4 / 11.
    /// </summary>
    [Theory]
    [InlineData(ZVUITweener.Method.EaseInOut, false, 0.25f, 0.25f - 1 / MathF.Tau)]
    [InlineData(ZVUITweener.Method.EaseIn, true, 0.5f, 0.0857864f)]
    [InlineData(ZVUITweener.Method.EaseOut, true, 0.5f, 0.9142136f)]
    [InlineData(ZVUITweener.Method.BounceIn, false, 0.363636f, 1)]
    [InlineData(ZVUITweener.Method.BounceIn, false, 1, 1)]
    [InlineData(ZVUITweener.Method.BounceOut, false, 0, 0)]
    public void Each_easing_shapes_the_factor(ZVUITweener.Method method, bool steeper, float factor, float expected)
    {
        // The tween is disabled so that only Sample moves it, and with UnitX as its end the X
        // position equals the shaped factor.
        var tween = Make<ZVTweenPosition>(t => (t.method, t.steeperCurves, t.to, t.Enabled) = (method, steeper, Vector3.UnitX, false));
        tween.Sample(factor, false);
        Assert.Equal(expected, tween.Transform.LocalPosition.X, 1e-4f);
    }

    [Fact]
    public void A_tween_goes_to_its_end_and_tells_once()
    {
        var tween = ZVTweenPosition.Begin(Root.Object, 0.2f, new Vector3(0, 50, 0));
        tween.AddOnFinished(() => heard.Add("once"), oneShot: true);
        tween.AddOnFinished(() => heard.Add("always"));
        StepSeconds(0.3f);
        Assert.Equal(new Vector3(0, 50, 0), Root.Transform.LocalPosition);
        tween.Play(forward: false);
        StepSeconds(0.3f);
        Assert.Equal(Vector3.Zero, Root.Transform.LocalPosition);
        // The run backwards tells the lasting listener again but not the one-shot one.
        Assert.Equal(["once", "always", "always"], heard);
    }

    [Fact]
    public void A_template_binds_the_end()
    {
        var tween = Read<ZVTweenPosition>("""<box><ZVTweenPosition from="0,9" to="0,50" duration="0.1" done="SetCurrentValueToStart"/></box>""");
        StepSeconds(0.2f);
        // A value of 9 instead of 50 shows that the method named in the template was called at the
        // end.
        Assert.Equal((new Vector3(0, 9, 0), false), (tween.value, tween.Enabled));
    }

    [Theory]
    [InlineData(ZVUITweener.Style.PingPong, 0.5f)]
    [InlineData(ZVUITweener.Style.Loop, 0.5f)]
    public void Some_never_end(ZVUITweener.Style style, float expected)
    {
        // 0.75 seconds are one and a half durations: Loop is halfway through its second round,
        // PingPong halfway back. The tolerance of 0.07 is 0.035 seconds of running.
        var tween = Make<ZVTweenAlpha>(t => (t.style, t.duration) = (style, 0.5f));
        StepSeconds(0.75f);
        Assert.True(tween.Enabled);
        Assert.Equal(expected, tween.tweenFactor, 0.07f);
    }

    [Fact]
    public void Begin_leaves_tweens_of_other_groups_alone()
    {
        var grouped = Make<ZVTweenScale>(t => (t.tweenGroup, t.Enabled) = (2, false));
        // The tween already on the object belongs to group 2, so Begin has to add a second one;
        // the last assertion shows that a further Begin finds that one again.
        var tween = ZVTweenScale.Begin(grouped.Object, 0, new Vector3(2));
        // With a duration of 0 the scale is reached without this later listener hearing of an end.
        tween.AddOnFinished(() => heard.Add("never"));
        Step(2);
        Assert.NotEqual(grouped, tween);
        Assert.Equal((new Vector3(2), false), (grouped.transform.LocalScale, tween.Enabled));
        Assert.Empty(heard);
        Assert.Equal(tween, ZVTweenScale.Begin(grouped.Object, 1, Vector3.One));
    }

    [Fact]
    public void A_progress_bar_runs_from_where_it_stands()
    {
        var bar = Read<ProgressBar>("""<bar Value="0.3" size="100,20"><sprite size="fill"/><ZVProgressTweener Duration="0.5"/></bar>""");
        var tween = bar.Get<ZVProgressTweener>();
        tween.Finished.Add(_ => heard.Add("full"));
        tween.PlayTween(0, 1, -1);
        Step(2);
        // Two frames in, the bar is still near its own 0.3, so the run hasn't begun at the 0 that
        // was passed first.
        Assert.InRange(bar.Value, 0.3f, 0.45f);
        StepSeconds(0.5f);
        Assert.Equal(1, bar.Value);
        tween.PlayTween(1, 0.5f, 0);
        Step(2);
        Assert.Equal((0.5f, false), (bar.Value, tween.Enabled));
        // The jump to 0.5 isn't told through Finished, so only the run to 1 has left an entry.
        Assert.Equal(["full"], heard);
    }
}
