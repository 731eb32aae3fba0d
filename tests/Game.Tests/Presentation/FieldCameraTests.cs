/*
 * Follows FieldCameraController through its states: the flight at the start of a match, standing
 * behind the ball, and following it after the kick. PlayersTest supplies the kicker and the shot.
 * Expected places are derived from the ball, mostly through KickPlace, and larger z values lie
 * nearer the goal. A state is set directly or reached by a flick, and the camera's position is
 * read after stepping.
 */
namespace Ostrelle.Game.Tests;

public sealed class FieldCameraTests : PlayersTest
{
    private readonly FieldCameraController camera;

    public FieldCameraTests()
    {
        Prepare(distance: 20);
        camera = Camera.Main.Get<FieldCameraController>();
    }

    /// <summary>
    /// Where the camera waits for a kick: 2.5 above the ball and 6 behind it.
    /// </summary>
    private Vector3 KickPlace => Shot.ballPlace + new Vector3(0, 2.5f, -6);

    /// <summary>
    /// Allows a distance of 0.01 for rounding and names both places when it fails.
    /// </summary>
    private static void IsAt(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"{actual} instead of {expected}");

    [Fact]
    public void Authors_move_the_points_of_a_citys_flight_like_objects()
    {
        var point = new Keyframe { position = new Vector3(1, 2, 3) };
        camera.m_stageCameraRecords = [new() { matchIntroKeyframes = [point, new()] }];
        camera.m_debugMatchIntroKeyframe0 = new SceneObject("Point").Transform;
        // Pushing copies the record's point onto the scene object, where it can be moved; pulling
        // writes the moved position back into the record.
        camera.PushToDebugMatchIntroKeyframes(0);
        IsAt(point.position, camera.m_debugMatchIntroKeyframe0.Position);
        camera.m_debugMatchIntroKeyframe0.Position = new Vector3(4, 5, 6);
        camera.PullFromDebugMatchIntroKeyframes(0);
        IsAt(new Vector3(4, 5, 6), camera.m_stageCameraRecords[0].matchIntroKeyframes[0].position);
    }

    [Fact]
    public void It_stands_behind_the_ball_and_holds_still_while_the_player_aims()
    {
        Assert.Equal(FieldCameraController.State.PreKickLocked, camera.GetState());
        Step();
        IsAt(KickPlace, camera.transform.Position);
        // The kicker is moved aside by 3, and the locked camera must not go with him.
        Kicker.Object.Parent.Transform.Position += new Vector3(3, 0, 0);
        var place = camera.transform.Position;
        Step();
        IsAt(place, camera.transform.Position);
    }

    [Fact]
    public void It_follows_the_ball_and_settles_after_the_shot()
    {
        Flick(3, 2);
        Play();
        var decided = camera.transform.Position;
        Assert.True(decided.Z > KickPlace.Z + 2);
        StepSeconds(1.1f);
        var settled = camera.transform.Position;
        Assert.True(settled.Z > decided.Z);
        // A further second without movement shows that the camera has come to rest and was not
        // merely slow.
        StepSeconds(1);
        IsAt(settled, camera.transform.Position);
    }

    /// <summary>It turned back after a ball that came off the wall, while another was on its way to the goal.</summary>
    [Fact]
    public void It_stays_with_the_foremost_of_several_balls_and_never_goes_back()
    {
        // A kinematic body stays where the test puts it, so that physics does not move the second
        // ball.
        var other = new SceneObject("Ball").Add<Body>(static b => b.IsKinematic = true);
        camera.Balls = [Shot.ball, other];
        camera.SetState(FieldCameraController.State.PostKick);
        // This ball lies ahead of the other, so the camera has to go forward for it.
        other.Transform.Position = new Vector3(2, 1, -8);
        StepSeconds(0.5f);
        var place = camera.transform.Position;
        Assert.True(place.Z > KickPlace.Z + 2);
        // The leading ball falls back by 10, yet the camera must still gain ground.
        other.Transform.Position = new Vector3(2, 1, -18);
        StepSeconds(0.5f);
        Assert.True(camera.transform.Position.Z > place.Z);
    }

    /// <summary>Only his head looked into the picture.</summary>
    [Fact]
    public void A_ball_in_the_air_leaves_the_kicker_in_the_picture()
    {
        // For a ball on the ground the picture is not shifted at all; the default value checked
        // below shows it.
        var lying = Camera.Main.Shift;
        Kicker.GhostBallPosition += new Vector3(0, 1.9f, 0);
        camera.SetState(FieldCameraController.State.PreKickUnlocked);
        Step();
        // A viewport height above 0.05 puts the kicker's chest inside the lower edge, although the
        // camera has risen with the ball.
        var chest = Camera.Main.WorldToViewport(Kicker.SpineCenter.Position);
        Assert.True(lying == default && chest.Y > 0.05f, $"{lying} {chest}");
        camera.SetState(FieldCameraController.State.PostKick);
        // The shift is only for aiming and has faded out three seconds after the kick.
        StepSeconds(3);
        Assert.True(Camera.Main.Shift.Y < 0.01f);
    }

    [Fact]
    public void A_city_without_a_flight_goes_straight_to_the_kicker()
    {
        var heard = new List<FieldCameraController.State>();
        // The default value marks this event in the list. It differs from PreKickLocked, which is
        // filtered out below.
        camera.OnPreKickUnlockedStart.Add(() => heard.Add(default));
        camera.OnFieldCamStateChange.Add(heard.Add);
        camera.SetState(FieldCameraController.State.MatchIntro);
        // MatchIntro comes last: without a flight the change to PreKickUnlocked happens inside the
        // call that sets MatchIntro, and is announced before that call announces its own state.
        Assert.Equal([default, FieldCameraController.State.PreKickUnlocked, FieldCameraController.State.MatchIntro], heard.Where(s => s != FieldCameraController.State.PreKickLocked));
    }

    [Fact]
    public void The_flight_lands_behind_the_ball_and_can_be_cut_short()
    {
        StageManager.currentStage = Stage.Street;
        camera.m_stageCameraRecords.Add(new StageCameraRecord
        {
            matchIntroKeyframes = [new Keyframe { position = new Vector3(0, 9, -45) }, new Keyframe { position = new Vector3(8, 5, -32) }],
        });
        // Setting up for a stage already puts the camera on the first point of its flight.
        camera.SetupCamera((int)Stage.Street);
        IsAt(new Vector3(0, 9, -45), camera.transform.Position);
        camera.SetState(FieldCameraController.State.MatchIntro);
        StepSeconds(0.3f);
        Assert.Equal(FieldCameraController.State.MatchIntro, camera.GetState());
        // Under way from x = 0 towards the second point at x = 8; 1.1 s after its start the camera
        // has landed behind the ball.
        Assert.InRange(camera.transform.Position.X, 0.5f, 8);
        StepSeconds(0.8f);
        IsAt(KickPlace, camera.transform.Position);

        camera.SetState(FieldCameraController.State.MatchIntro);
        // The next state cuts the flight short, and 0.2 s later the camera is at the place that
        // the full flight had not yet reached after 0.3 s.
        camera.SetState(FieldCameraController.State.ScenarioIntro);
        StepSeconds(0.2f);
        IsAt(KickPlace, camera.transform.Position);
    }
}
