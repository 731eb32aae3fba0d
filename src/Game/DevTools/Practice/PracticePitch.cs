namespace Ostrelle.Game;

/// <summary>
/// A bare pitch for shots without a match: ground, goal, ball, camera and what reads the flicks. The benches and the
/// tests shoot on it, and the practice screen dresses it up.
/// </summary>
public static class PracticePitch
{
    private static readonly Vector3 cameraOffset = new(0, 2.4f, -5);

    /// <summary>Builds everything; the ball waits at a distance from the goal.</summary>
    public static PracticeShot Build(float distance = 20, float side = 0)
    {
        PitchLayers.Apply();
        StageManager.currentStage = Stage.National;
        StageManager.CurrentMatchType = MatchData.Type.Blitz;
        new SceneObject("Ground") { Transform = { Position = new Vector3(0, -1, 0) } }
            .Add<BoxCollider>(c => c.Size = new Vector3(200, 2, 200));
        var place = new Vector3(side, PracticeBall.Radius, -distance);
        MakeCamera(place);
        var controller = new SceneObject("ShotController");
        controller.Add<FlickTracker>();
        controller.Add<FlickInterpreter>(f => f.powerForShortSwipe = 0.08f);
        controller.Add<KickHandler>(k => k.kickSFX = "BallKick");
        return controller.Add<PracticeShot>(s => (s.goal, s.ball, s.ballPlace) = (PracticeGoal.Build(), PracticeBall.Build(place), place));
    }

    private static void MakeCamera(Vector3 ballPlace)
    {
        var toGoal = Maths.LookRotation(-ballPlace with { Y = 0 });
        var camera = new SceneObject("Camera") { Tag = Camera.MainTag };
        camera.Transform.Position = ballPlace with { Y = 0 } + Vector3.Transform(cameraOffset, toGoal);
        camera.Transform.Rotation = toGoal * Maths.FromEuler(11, 0, 0);
        camera.Add<Camera>(c => c.FieldOfView = 43.5f);
    }
}
