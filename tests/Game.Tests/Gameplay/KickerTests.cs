/*
 * Follows the kicker from run-up to landing and checks his animation against the clock, the ball
 * and the finger. Prepare sets the shot up for a type of kick; Flick or Draw queues the finger's
 * way, which is carried out as Play or StepSeconds advance time. Tests that need the moment of
 * impact add a handler to ScenarioLogic.OnKick before they flick. Shot.IsOpen tells whether a
 * flick is still awaited, which separates a stroke that counted from one that was refused or
 * ignored.
 */
namespace Ostrelle.Game.Tests;

public sealed class KickerTests : PlayersTest
{
    [Theory]
    [InlineData(KickType.FreeKick, PlayerState.Volley, "Bip001_R_Toe0")]
    [InlineData(KickType.Volley, PlayerState.Volley, "Bip001_R_Toe0")]
    [InlineData(KickType.Header, PlayerState.Header, "Center_brow")]
    [InlineData(KickType.BicycleKick, PlayerState.Bicycle_Kick, "Bip001_R_Toe0")]
    [InlineData(KickType.ScissorKick, PlayerState.Scissor_Kick, "Bip001_R_Toe0")]
    [InlineData(KickType.HighVolley, PlayerState.High_Volley, "Bip001_L_Toe0")]
    [InlineData(KickType.LowVolley, PlayerState.Low_Volley, "Bip001_L_Toe0")]
    public void The_kick_meets_the_ball_with_its_last_frame(KickType kickType, PlayerState state, string striker)
    {
        Prepare(kickType: kickType);
        // Impact and gap start with values that fail the checks below, so a kick that never comes
        // can't pass.
        var (start, impact, gap, place) = (Clock.Time, 0f, 1f, Vector3.Zero);
        ScenarioLogic.OnKick.Add(() =>
            (impact, gap, place) = (Clock.Time, Vector3.Distance(Kicker.ImpactBone.Position, Shot.ball.Transform.Position), Shot.ball.Transform.Position));
        Flick(0, 1);
        Assert.True(Play() > 0);
        Assert.Equal(state, Kicker.state);
        Assert.Equal(striker, Kicker.ImpactBone.Name);
        Assert.Equal(Kicker.KickClip.Length, impact - start, 0.04f);
        Assert.True(gap < PracticeBall.Radius + 0.1f, $"The ball was {gap} m away.");
        Assert.True(Vector3.Distance(Kicker.GhostBallPosition, place) < 0.01f);
    }

    [Fact]
    public void The_finger_winds_the_kick_on_before_it_is_accepted()
    {
        Prepare();
        StepSeconds(0.6f);
        Kicker.SetScrubGoal(0.5f);
        Step(1, Clock.StepLength);
        // The clip doesn't jump to the finger: the first step winds it on by just 0.08, and a
        // hundred steps are ample to reach 0.5.
        Assert.Equal(0.08f, Kicker.KickClip.NormalizedTime, 3);
        Step(100, Clock.StepLength);
        Assert.Equal(0.5f, Kicker.KickClip.NormalizedTime, 3);
        var start = Clock.Time;
        var impact = 0f;
        ScenarioLogic.OnKick.Add(() => impact = Clock.Time);
        Flick(0, 1);
        Play();
        // Half of the clip was already wound on, so only the other half passes between flick and
        // impact.
        Assert.Equal(Kicker.KickClip.Length / 2, impact - start, 0.04f);
    }

    [Theory]
    [InlineData(KickType.FreeKick)]
    [InlineData(KickType.Header)]
    public void He_is_alive_while_the_player_aims_and_the_ball_rests(KickType kickType)
    {
        Prepare(kickType: kickType);
        StepSeconds(0.6f);
        var (head, ball) = (Kicker.centerBrow.Position, Shot.ball.Transform.Position);
        StepSeconds(0.8f);
        Assert.True(Vector3.Distance(head, Kicker.centerBrow.Position) > 0.02f);
        Assert.True(Vector3.Distance(ball, Shot.ball.Transform.Position) < 0.01f);
    }

    [Theory]
    [InlineData(0.2f)]
    [InlineData(0.9f)]
    public void A_flick_that_is_drawn_while_he_runs_up_counts_when_he_has_come(float wait)
    {
        Prepare();
        var (ball, target) = (BallOnScreen(Shot), Toward(Shot, 2, 0.4f));
        Shot.Begin();
        StepSeconds(wait);
        // At both waits he is still running up and the shot is not open yet. The flick drawn now
        // has to be kept until it is.
        Assert.False(Shot.IsOpen);
        Draw((0, ball), (0.2f, target));
        Assert.True(Play() > 0);
    }

    [Fact]
    public void A_finger_that_was_down_before_the_shot_draws_no_flick()
    {
        Prepare();
        var (ball, target) = (BallOnScreen(Shot), Toward(Shot, 2, 0.4f));
        Flick(0, 1);
        Play();
        // The finger goes down at once, rests until 0.5 s and moves until 0.7 s. The new shot
        // begins after 0.3 s, between the press and the movement.
        Draw((0, ball), (0.5f, ball), (0.7f, target));
        StepSeconds(0.3f);
        Shot.Begin();
        StepSeconds(3);
        Assert.True(Shot.IsOpen);
    }

    [Fact]
    public void After_a_refused_flick_he_swings_back_and_the_next_one_counts()
    {
        Prepare();
        StepSeconds(0.6f);
        var (ball, refused) = (BallOnScreen(Shot), 0);
        Shot.Get<FlickInterpreter>().OnFlickRefused.Add(_ => refused++);
        Draw((0, ball), (0.4f, ball + new Vector2(0.45f, 0.2f)));
        StepSeconds(0.4f);
        // He has followed the finger some way into the kick by now; only then does the return to 0
        // below show that he swings back.
        Assert.True(Kicker.KickClip.NormalizedTime > 0.1f);
        StepSeconds(1);
        Assert.Equal(1, refused);
        Assert.Equal(0, Kicker.KickClip.NormalizedTime, 0.01f);
        Assert.True(Shot.IsOpen);
        Assert.True(Shoot(Shot, Toward(Shot, 1, 0.45f), 0.15f) > 0);
        Assert.Equal(1, refused);
    }

    [Fact]
    public void His_run_up_has_steps_and_his_back_a_number()
    {
        Prepare();
        var steps = Kicker.Object.Add<StepCounter>();
        Begin();
        Assert.Equal(4, steps.Count);
        Assert.Equal(10, Kicker.Object.Find(Footballer.Shirt).Get<SkinnedRenderer>().Materials[1].GetFloat("_Number"));
    }

    [Theory]
    [InlineData("Rare")]
    [InlineData("Premium")]
    public void A_special_ball_is_known_by_its_trail_from_the_first_kick_on(string rarity)
    {
        // Has to be set before Prepare, for the trail must have the ball's colour before any kick.
        Mannequin.Instance.ball = new BallStyle { ID = "ball", _RarityType = rarity };
        Prepare();
        Assert.Equal(rarity == "Rare" ? Kicker._RareBall : Kicker._PremiumBall, Kicker._BallTrailRenderer.StartColor);
        Assert.NotEqual(Kicker._CommonBall, Kicker._BallTrailRenderer.StartColor);
    }

    [Theory]
    [InlineData(KickType.FreeKick, 0)]
    [InlineData(KickType.Header, 1)]
    [InlineData(KickType.BicycleKick, 1)]
    [InlineData(KickType.ScissorKick, 1)]
    public void He_is_heard_as_he_comes_down_from_a_jump(KickType kickType, int jumps)
    {
        ResourceManager.Init();
        new SceneObject("Audio").Add<AudioController>();
        Step(5);
        AudioController.Init();
        Prepare(kickType: kickType);
        var heard = 0;
        SoundSystem.Started.Add(source => heard += source.Clip.Name == "FootstepJump" ? 1 : 0);
        Flick(0, 1);
        Play();
        // He may land after the shot has ended, so the sound gets another second to come.
        StepSeconds(1);
        Assert.Equal(jumps, heard);
    }

    private sealed class StepCounter : Component
    {
        public int Count;

        /// <summary>
        /// Reached by its name while the run-up plays; under another name it would leave Count at
        /// 0.
        /// </summary>
        private void PlayFootstep() => Count++;
    }

    [Fact]
    public void A_mock_kick_strikes_no_ball()
    {
        Prepare();
        var impacts = 0;
        PrototypePlayer.OnKickImpactTrigger.Add(() => impacts++);
        Kicker.FlickKickTakeover(isMock: true);
        StepSeconds(1);
        // Shows that the kick went past the moment of impact, so zero impacts don't just mean that
        // it is not over.
        Assert.Equal(KickAnimState.Followthrough, Kicker.currentKickState);
        Assert.Equal(0, impacts);
    }

    [Fact]
    public void All_phases_of_a_kick_are_of_the_same_variant()
    {
        Prepare();
        foreach (var name in (string[])["VolleyApproach", "VolleyKick", "VolleyFollowthrough"])
            foreach (var variant in (string[])["@A", "@B"])
                Kicker.pAnimaton.Add(Kicker.pAnimaton[name].Clip, name + variant);
        var seen = new HashSet<string>();
        for (var i = 0; i < 40; i++)
        {
            Kicker.Reset(false);
            var first = Kicker.KickClip.Name["VolleyKick".Length..];
            Assert.Equal("VolleyApproach" + first, Kicker.ApproachClip.Name);
            Assert.Equal("VolleyFollowthrough" + first, Kicker.FollowthroughClip.Name);
            seen.Add(first);
        }
        // If the three are drawn evenly, forty draws miss one of them less than once in a million
        // runs.
        Assert.Equal(3, seen.Count);
    }
}
