/*
 * Gives derived tests a player, the powerup service and a record of what was activated. The
 * constructor fills the managers and the player before there is any service; a test then calls
 * PitchWithPowerups, which lays out the pitch, adds a PowerupManager with six hand-made templates
 * and binds it to ball and goal. A test that wants the service from elsewhere can call Pitch and
 * Bind itself.
 */
namespace Ostrelle.Game.Tests;

/// <summary>A shot with the powerup service bound to it, a player with 10 gold and 100 in cash, and the shipped prices.</summary>
public abstract class PowerupTest : PitchTest
{
    protected PowerupTest()
    {
        ResourceManager.Init();
        BoosterManager.Init();
        Step(3);
        Player = new UserData { HardCurrency = 10, SoftCurrency = 100 };
        OnlyPowerupsOf(MatchData.Type.Career);
        // Subscribed before a test can activate anything, so Activated holds the types in the
        // order in which they were raised.
        PowerupManager.OnPowerupActivated.Add(Activated.Add);
    }

    protected UserData Player { get; }

    protected List<PowerupType> Activated { get; } = [];

    protected PowerupManager Service { get; private set; }

    protected static void OnlyPowerupsOf(MatchData.Type match) => StageManager.CurrentMatchType = match;

    /// <summary>A pitch that waits for a flick, with effects that have nothing to show.</summary>
    protected PracticeShot PitchWithPowerups(float distance = 20, float side = 0)
    {
        var shot = Pitch(distance, side);
        // Overwrites a match type chosen earlier through OnlyPowerupsOf, so a test that wants
        // another one has to set it after this call.
        StageManager.CurrentMatchType = MatchData.Type.Career;
        Service = AddService();
        Bind(shot);
        return shot;
    }

    protected static PowerupManager AddService() => new SceneObject("Powerups").Add<PowerupManager>(static m => m.powerupTemplates =
    [
        Template<FireBall>(), Template<MagnetBall>(), Template<GoldenBall>(),
        Template<FreezeBall>(f => f.iceCubeTemplate = IceCube()), MultiBallTemplate(), Template<PowerupEffect>(),
    ]);

    /// <summary>
    /// The ball goes in as its Transform, which keeps moving, the goal only as the position it has
    /// now. Bind again if the goal is moved.
    /// </summary>
    protected static void Bind(PracticeShot shot) =>
        PowerupManager.Initialize(shot.ball.Transform, null, shot.goal.bottomCenter.Position);

    private static SceneObject Template<T>(Action<T> author = null) where T : PowerupEffect, new()
    {
        var template = SceneObject.Template(typeof(T).Name);
        template.Add(author);
        return template;
    }

    private static SceneObject IceCube()
    {
        var cube = SceneObject.Template("IceCube");
        cube.Add<BoxCollider>(c => c.Size = new Vector3(1, 2, 0.8f));
        cube.Add<IceCube>();
        return cube;
    }

    /// <summary>
    /// Balls and places are children of the template, with the two places 0.3 to either side of its
    /// origin.
    /// </summary>
    private static SceneObject MultiBallTemplate()
    {
        var template = SceneObject.Template("MultiBall");
        template.Add<MultiBall>(m =>
        {
            (m.extraBallA, m.extraBallB) = (Ball("BallA"), Ball("BallB"));
            (m.ballATarget, m.ballBTarget) = (Place(-0.3f), Place(0.3f));
        });
        return template;

        Transform Place(float side) => new SceneObject("Place", template) { Transform = { LocalPosition = new Vector3(side, 0, 0) } }.Transform;

        CollisionAnnouncer Ball(string name)
        {
            var ball = new SceneObject(name, template) { Tag = "Ball", Layer = Layers.Number(PitchLayers.Ball) };
            ball.Add<SphereCollider>(c => c.Radius = PracticeBall.Radius);
            // Kinematic, so that physics doesn't carry the extra balls off before something sets
            // them free.
            ball.Add<Body>(b => b.IsFast = b.IsKinematic = true);
            return ball.Add<CollisionAnnouncer>();
        }
    }
}
