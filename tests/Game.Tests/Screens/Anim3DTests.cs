/*
 * Checks how Anim3D plays the clips that a template gives to an object. Clips reads a sprite with
 * the given clip text, a test plays one and lets time pass with Step or StepSeconds, and then it
 * looks at the position or at the order in which listeners were called. Events come from two
 * places, the Anim3D itself and each of its clips, and several tests depend on which comes first.
 * HeaderProbe is the screen to which a template binds such an event.
 */
namespace Ostrelle.Game.Tests;

public sealed class Anim3DTests : UiTest
{
    private readonly List<string> heard = [];

    [Fact]
    public void A_clip_moves_from_where_the_object_stands()
    {
        var anim = Clips("""<clip name="In" pos="0,-40>0,0 0.5 linear"/>""", at: "100,50");
        anim.Play("in");
        // Positions in a clip are offsets from where the object stands: 50 - 40 = 10, and half way
        // 30. The first pose is there at once, before any frame. The name is found whatever its
        // case.
        Assert.Equal(new Vector3(100, 10, 0), anim.transform.LocalPosition);
        Step(15);
        Assert.Equal(30, anim.transform.LocalPosition.Y, 0.5f);
        StepSeconds(0.3f);
        Assert.Equal(new Vector3(100, 50, 0), anim.transform.LocalPosition);
        Assert.False(anim.IsPlaying("In"));
    }

    /// <summary>The last pose of a clip stands before its end is announced, so what the listener does is not undone.</summary>
    [Fact]
    public void A_listener_may_start_the_next_clip()
    {
        var anim = Clips("""<clip name="A" pos="0,0>10,0 0.1"/><clip name="B" pos="50,0>90,0 0.5 linear"/>""");
        anim._OnAnimationDone.Add((a, name) =>
        {
            if (name == "A") a.Play("B");
        });
        anim.Play("A");
        StepSeconds(0.2f);
        Assert.True(anim.IsPlaying("B"));
        StepSeconds(0.5f);
        Assert.Equal(90, anim.transform.LocalPosition.X);
    }

    [Fact]
    public void A_silent_play_keeps_the_clips_own_end_to_itself()
    {
        var anim = Clips("""<clip name="A" alpha="0>1 0.1"/>""");
        anim._Anims[0]._OnAnimationStart.Add((_, _) => heard.Add("started"));
        anim._Anims[0]._OnAnimationDone.Add((_, _) => heard.Add("done"));
        anim._OnAnimationDone.Add((_, _) => heard.Add("stopped"));
        Assert.True(anim.SilentPlay("A"));
        StepSeconds(0.2f);
        anim.Play("A");
        StepSeconds(0.2f);
        // A silent play still raises the clip's start and the end on the Anim3D, but not the
        // clip's own end. In the normal play the Anim3D's listener comes before the clip's.
        Assert.Equal(["started", "stopped", "started", "stopped", "done"], heard);
    }

    [Theory]
    [InlineData("reverse", 0.25f, 5)]
    [InlineData("reverse", 0.6f, 10)]
    [InlineData("once", 0.6f, 10)]
    [InlineData("PINGPONG", 0.75f, 5)]
    [InlineData("loop", 0.75f, 5)]
    public void Each_mode_runs_its_way(string mode, float seconds, float expected)
    {
        // After 0.75 s a loop is half way through its second run and a ping pong half way back, so
        // both stand at 5. The mode "reverse" runs forwards and stays at its end, as "once" does.
        var anim = Clips($"""<clip name="A" mode="{mode}" pos="0,0>10,0 0.5 linear"/>""");
        anim.Play("A");
        StepSeconds(seconds);
        Assert.Equal(expected, anim.transform.LocalPosition.X, 0.5f);
    }

    [Fact]
    public void A_clip_runs_backwards_from_where_the_object_has_been_put()
    {
        var anim = Clips("""<clip name="A" pos="0,0>10,0 0.5 linear"/>""");
        anim.transform.LocalPosition = new Vector3(100, 0, 0);
        // This makes 100 the new base, so the clip spans 100 to 110. Backwards, a fifth of the
        // time leads to 108 and four fifths to 102.
        anim.ReInitDefaultPosition("A", usePositionAsOffset: true);
        anim.PlayReverse("A");
        StepSeconds(0.1f);
        Assert.Equal(108, anim.transform.LocalPosition.X, 0.5f);
        StepSeconds(0.3f);
        Assert.Equal(102, anim.transform.LocalPosition.X, 0.5f);
    }

    [Fact]
    public void The_speed_of_a_ping_pong_is_one_after_the_first_turn()
    {
        var anim = Clips("""<clip name="A" mode="PINGPONG" speed="2" pos="0,0>10,0 1 linear"/>""");
        anim.Play("A");
        StepSeconds(0.5f);
        Assert.Equal(10, anim.transform.LocalPosition.X, 0.5f);
        // Speed 2 brings it to 10 in half a second. The way back takes a full second, so half a
        // second later it is at 5; at the old speed it would be at 0.
        StepSeconds(0.5f);
        Assert.Equal(5, anim.transform.LocalPosition.X, 0.5f);
    }

    [Fact]
    public void An_object_goes_after_the_events_of_its_last_clip()
    {
        var anim = Clips("""<clip name="A" _DestroyOnComplete="true" alpha="1>0 0.1"/>""");
        // A destroyed object counts as false, so this tells whether the listener is called before
        // the object goes.
        anim._Anims[0]._OnAnimationDone.Add((a, _) => heard.Add(a ? "alive" : "gone"));
        anim.Play("A");
        StepSeconds(0.2f);
        Assert.Equal(["alive"], heard);
        Assert.False(anim);
    }

    [Fact]
    public void A_missing_clip_and_a_hidden_object_only_warn()
    {
        var anim = Clips("""<clip name="A" pos="0,0>10,0 0.1"/>""");
        anim.Play("B");
        anim.Object.SetActive(false);
        anim.Play("A");
        anim.StopAndReset("C", toBeginning: true);
        // In order: the unknown clip, the play on a hidden object, and the reset of an unknown
        // clip, which is an error and not just a warning.
        Assert.Equal([LogKind.Warning, LogKind.Warning, LogKind.Error], Logged.Select(l => l.Kind));
        Assert.False(anim.IsPlaying("A"));
    }

    [Fact]
    public void A_template_binds_the_end_of_a_clip_to_its_screen()
    {
        // The text in "done" names a method of the screen's class and the argument to call it
        // with.
        var panel = Read<HeaderProbe>("""
            <screen is="HeaderProbe">
              <label text="x"><clips default="Show"><clip name="Show" alpha="0>1 0.1" done="OnTextShown('ExtraTime')"/></clips></label>
            </screen>
            """);
        var anim = panel.GetInChildren<Anim3D>();
        Assert.True(anim._Anims[0]._OnAnimationDone.HasEventName("OnTextShown"));
        // Without a name the default clip is played, here "Show".
        anim.PlayAnim();
        StepSeconds(0.2f);
        Assert.Equal(["ExtraTime"], panel.Shown);
    }

    private Anim3D Clips(string clips, string at = "0,0") => Read<Anim3D>($"""<sprite pos="{at}"><clips>{clips}</clips></sprite>""");
}

/// <summary>Hears which text has been shown.</summary>
public sealed class HeaderProbe : Component
{
    public List<string> Shown { get; } = [];

    /// <summary>
    /// The template finds this method by its name, so a new name has to be put there too.
    /// </summary>
    public void OnTextShown(string type) => Shown.Add(type);
}
