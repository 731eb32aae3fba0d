/*
 * Compares simulated time with real time for a ball shot through a scene of colliders. Measure
 * builds ground, goal, players and ball once; Best then repeats Shoot, which puts the ball back
 * and moves the players' volumes at every step. The list volumes, filled by AddPlayer, lets Shoot
 * reach them without a search.
 */
namespace Ostrelle.Bench;

/// <summary>Game seconds a second for a shot past four moving players, with nothing but the engine at work.</summary>
internal sealed class SimulationSpeed : Figure
{
    private const int Players = 5;
    private const int VolumesOfAPlayer = 10;
    private const int StepsOfAShot = 100;

    private readonly List<Transform> volumes = [];

    public override string Name => "simulation-speed";

    public override double Aim => 500;

    public override double Measure()
    {
        new SceneObject("Ground").Add<BoxCollider>(c => (c.Size, c.Center) = (new Vector3(200, 2, 200), new Vector3(0, -1, 0)));
        for (var i = 0; i < 20; i++)
            new SceneObject("Goal").Add<BoxCollider>(c => (c.Center, c.IsTrigger) = (new Vector3(i - 10, 1, 0), true));
        for (var i = 0; i < Players; i++) AddPlayer(i);
        var ball = new SceneObject("Ball");
        ball.Add<SphereCollider>(c => c.Radius = 0.11f);
        var body = ball.Add<Body>(b => b.IsFast = true);
        // Game milliseconds of a shot over real ones: if a step were 0.02 s, 100 steps would be
        // 2000 ms, and a best run of 4 ms would give 500.
        return StepsOfAShot * Clock.StepLength * 1000 / Best(200, () => Shoot(body));
    }

    private void AddPlayer(int number)
    {
        var player = new SceneObject("Player") { Layer = Layers.Number("Player"), Transform = { Position = new Vector3(2 + number, 0, -9) } };
        player.Add<Body>(b => b.IsKinematic = true);
        for (var i = 0; i < VolumesOfAPlayer; i++)
        {
            var bone = new SceneObject("Bone", player);
            bone.Add<CapsuleCollider>(c => (c.Radius, c.Height, c.IsTrigger) = (0.12f, 0.5f, true));
            volumes.Add(bone.Transform);
        }
        Physics.Ignore(player.Layer, player.Layer);
    }

    private void Shoot(Body ball)
    {
        // Position and velocity are both set anew, or a run would go on from where the last one
        // ended. The height equals the ball's radius, so it starts touching the ground, whose top
        // is at 0.
        ball.Transform.Position = new Vector3(0, 0.11f, -20);
        ball.Velocity = new Vector3(1, 5, 29);
        for (var step = 0; step < StepsOfAShot; step++)
        {
            // The volumes rise from 0 to 0.99 during a shot and start at 0 again in the next.
            foreach (var volume in volumes) volume.LocalPosition = new Vector3(0, step * 0.01f, 0);
            FrameLoop.Step(Clock.StepLength);
        }
    }
}
