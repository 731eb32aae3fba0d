/*
 * Follows Clock.Scale through the ways BulletTime changes it: easing, a straight change and a
 * short slow moment. Each completed change is collected in done through OnScaleComplete, so a test
 * sees which changes finished and which were replaced. StepSeconds counts real time, even while
 * the clock is slowed or stopped.
 */
namespace Ostrelle.Game.Tests;

public sealed class BulletTimeTests : GameTest
{
    private readonly List<BulletTime.ScaleType> done = [];

    public BulletTimeTests()
    {
        new SceneObject("Clock").Add<TimeController>().Object.Add<BulletTime>();
        BulletTime.OnScaleComplete.Add(done.Add);
        Step(2);
    }

    [Fact]
    public void Easing_covers_a_share_of_what_remains_and_snaps_to_its_end()
    {
        BulletTime.ScaleTime(0.2f, 5);
        // The call itself makes the first step: a twelfth of the remaining 0.8 is covered, which
        // leaves about 0.933.
        Assert.Equal(1 - 0.8f / 12, Clock.Scale, 0.001f);
        StepSeconds(0.5f);
        Assert.Empty(done);
        StepSeconds(0.5f);
        Assert.Equal(0.2f, Clock.Scale);
        // The scale is at 0.2 already, and this adds no second Down to the list.
        BulletTime.ScaleTime(0.2f, 5);
        BulletTime.ScaleTime(1, 5);
        StepSeconds(1);
        Assert.Equal([BulletTime.ScaleType.Down, BulletTime.ScaleType.Up], done);
    }

    [Fact]
    public void A_straight_change_keeps_to_real_time_and_another_one_stops_it()
    {
        BulletTime.LinearScaleTime(0.1f, 9);
        Step();
        BulletTime.LinearScaleTime(0.25f, 0.5f);
        var start = Clock.Scale;
        StepSeconds(0.25f);
        // Half of the 0.5 s has passed, so the scale lies midway between its start and 0.25.
        Assert.Equal((start + 0.25f) / 2, Clock.Scale, 0.02f);
        StepSeconds(0.3f);
        Assert.Equal(0.25f, Clock.Scale);
        // The nine-second change was replaced and never reports an end.
        Assert.Equal([BulletTime.ScaleType.Linear], done);
        BulletTime.LinearScaleTime(1, 0);
        // A duration of 0 takes effect within the call.
        Assert.Equal(1, Clock.Scale);
    }

    /// <summary>A pause in the middle used to be undone by the next step of the change.</summary>
    [Fact]
    public void A_moment_passes_slowly_and_keeps_to_a_pause()
    {
        BulletTime.Savour(0.25f, 0.5f);
        StepSeconds(0.3f);
        Assert.Equal(0.25f, Clock.Scale);
        new SceneObject("Pause").Add<PauseManager>();
        PauseManager.Pause();
        // The pause lasts longer than the whole moment, yet the scale stays at 0. The moment goes
        // on after it and then returns to 1.
        StepSeconds(1);
        Assert.Equal(0, Clock.Scale);
        PauseManager.Unpause();
        StepSeconds(0.6f);
        Assert.Equal(1, Clock.Scale);
    }
}
