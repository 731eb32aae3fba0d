namespace Ostrelle.Game;

/// <summary>Freezes keeper and wall until the shot is over, and puts every defender into a block of ice.</summary>
public sealed class FreezeBall : PowerupEffect
{
    private const float Reach = 100;

    /// <summary>The part of a defender's name at which his ice stands.</summary>
    private const string Middle = "spine";

    public static readonly Signal OnFreezeActivated = new();
    public static readonly Signal OnFreezeDeactivated = new();

    public SceneObject iceCubeTemplate;

    /// <summary>The layers of those who get a block. One round the keeper would save the shot for him.</summary>
    public string[] cubeMask = [PitchLayers.Defender];

    private readonly List<IceCube> cubes = [];

    public override void Initialize(Transform ball, Transform foot, Vector3 goalPoint)
    {
        base.Initialize(ball, foot, goalPoint);
        if (powerupAudio) powerupAudio.AddPower("Iceball");
        OnFreezeActivated.Raise();
        foreach (var collider in Physics.Overlap(Transform.Position, Reach, Layers.Mask(cubeMask)))
            if (collider.Name.Contains(Middle, StringComparison.OrdinalIgnoreCase))
                cubes.Add(iceCubeTemplate.Clone(collider.Transform.Position, Quaternion.Identity).Get<IceCube>());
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

    protected override void Release(float vfxDelay)
    {
        foreach (var cube in cubes)
            if (cube) cube.Shatter();
        OnFreezeDeactivated.Raise();
    }
}
