namespace Ostrelle.Game;

/// <summary>What helps those who lay shots out: places of the cities, a camera beside the kicker, balls to throw.</summary>
public sealed partial class PracticeKeys
{
    /// <summary>From the goal line; so the far ends of the street are never so narrow as those of the snow.</summary>
    private static readonly SpawnerConstraints[] places =
    [
        new() { stage = Stage.Street, minDistance = 14, maxDistance = 18, minAngle = 70, maxAngle = 111 },
        new() { stage = Stage.Indoor, minDistance = 16, maxDistance = 20, minAngle = 60, maxAngle = 121 },
        new() { stage = Stage.National, minDistance = 18, maxDistance = 24, minAngle = 50, maxAngle = 131 },
        new() { stage = Stage.OverSea, minDistance = 20, maxDistance = 27, minAngle = 45, maxAngle = 136 },
    ];

    private PrototypeCameraControl watcher;
    private ThrowFootBall thrower;

    /// <summary>City after city, and then the usual places again.</summary>
    private void ChooseCity()
    {
        if (!round.spawner) round.spawner = new SceneObject("Places").Add<PrototypeSpawner>(static s => s.constraints = [.. places]);
        else if (round.spawner.displayStage < places[^1].stage) round.spawner.displayStage++;
        else round.spawner.Object.DestroyNow();
    }

    /// <summary>First from the kicker's side, then from the goal's, then as ever.</summary>
    private void ChangeView()
    {
        if (!watcher) watcher = MakeWatcher();
        else if (watcher.cam.bias < 0.5f) watcher.Event_WatchBall();
        else watcher.Object.DestroyNow();
    }

    private PrototypeCameraControl MakeWatcher()
    {
        var (ball, goal) = (round.shot.ball.Transform, round.shot.goal.bottomCenter);
        var eye = new SceneObject("Watcher");
        eye.Add<Camera>(static camera => (camera.Depth, camera.FieldOfView) = (1, 50));
        var target = eye.Add<PrototypeCameraTarget>(t => (t.targetA, t.targetB, t.lookAtTarget, t.bias, t.maxDistanceFromTargetA) =
            (Stand(ball.Position + new Vector3(4, 1.6f, -1)), Stand(goal.Position + new Vector3(5, 1.6f, -6)), ball, 0, 100));
        return eye.Add<PrototypeCameraControl>(c => c.cam = target);

        Transform Stand(Vector3 place) => new SceneObject("Stand", eye.Parent) { Transform = { Position = place } }.Transform;
    }

    private void ToggleThrowing()
    {
        if (thrower)
        {
            thrower.football.Object.Destroy();
            thrower.Object.DestroyNow();
            return;
        }
        var ball = PracticeBall.Build(Vector3.Zero);
        // It is nobody's shot.
        ball.Object.Tag = "";
        PracticeBall.AddLeather(ball.Object, round.shot.ball.GetInChildren<MeshRenderer>().SharedMaterial);
        ball.IsKinematic = false;
        ball.Object.SetActive(false);
        thrower = new SceneObject("Thrower").Add<ThrowFootBall>(t => t.football = ball);
    }
}
