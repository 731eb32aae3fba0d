namespace Ostrelle.Game;

/// <summary>Freezes keeper and wall until the shot is over, and puts every defender into a block of ice.</summary>
public sealed class FreezeBall : PowerupEffect
{
    private const float Reach = 100;

    /// <summary>The part of a defender's name at which his ice stands.</summary>
    private const string Middle = "spine";

    private const float HipHeight = 1;

    public static readonly Signal OnFreezeActivated = new();
    public static readonly Signal OnFreezeDeactivated = new();

    public SceneObject iceCubeTemplate;

    /// <summary>The layers of those whom their ice makes a hurdle. The keeper's is only to be seen, or it would save the shot for him.</summary>
    public string[] cubeMask = [PitchLayers.Defender];

    private readonly List<IceCube> cubes = [];

    public override void Initialize(Transform ball, Transform foot, Vector3 goalPoint)
    {
        base.Initialize(ball, foot, goalPoint);
        if (powerupAudio) powerupAudio.AddPower("Iceball");
        OnFreezeActivated.Raise();
        foreach (var collider in Physics.Overlap(Transform.Position, Reach, Layers.Mask(cubeMask)))
            if (collider.Name.Contains(Middle, StringComparison.OrdinalIgnoreCase))
                AddCube(collider.Transform.Position);
        var keeper = Scenes.FindFirst<GoalieController>();
        if (keeper) AddCube(keeper.Transform.Position + Vector3.UnitY * HipHeight).Get<Collider>().Enabled = false;
        if (PowerupManager.PowerupIsActive(PowerupType.FireBall)) SetCubesTrigger();
    }

    /// <summary>Lets a burning ball through the ice.</summary>
    public void SetCubesTrigger()
    {
        foreach (var cube in cubes)
            if (cube) cube.Get<Collider>().IsTrigger = true;
    }

    public override void HandleOnGoal()
    {
        base.HandleOnGoal();
        OnFreezeDeactivated.Raise();
    }

    private IceCube AddCube(Vector3 place)
    {
        var cube = iceCubeTemplate.Clone(place, Quaternion.Identity).Get<IceCube>();
        cubes.Add(cube);
        return cube;
    }

    protected override void Release(float vfxDelay)
    {
        foreach (var cube in cubes)
            if (cube) cube.Shatter();
        OnFreezeDeactivated.Raise();
    }
}
