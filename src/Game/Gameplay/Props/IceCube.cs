namespace Ostrelle.Game;

/// <summary>The ice round a frozen defender. A fire ball flies through it.</summary>
public sealed class IceCube : Component
{
    private const float ShardSeconds = 2;

    /// <summary>The ball has touched one of the present cubes.</summary>
    public static bool hit;

    /// <summary>Asleep below the cube until it breaks.</summary>
    [Optional] public SceneObject _Shards;

    private Collider mCollider;

    public void HandleOnPowerupActivated(PowerupType type)
    {
        if (type == PowerupType.FireBall) mCollider.IsTrigger = true;
    }

    /// <summary>Breaks into pieces that outlast the cube for a moment.</summary>
    public void Shatter()
    {
        if (_Shards)
        {
            _Shards.SetParent(null);
            _Shards.SetActive(true);
            _Shards.Destroy(ShardSeconds);
        }
        Object.Destroy();
    }

    protected override void OnBegin()
    {
        hit = false;
        mCollider = Get<Collider>();
        PowerupManager.OnPowerupActivated.Add(HandleOnPowerupActivated);
    }

    protected override void OnContact(Contact contact) => Note(contact.Other);

    protected override void OnOverlap(Collider own, Collider other) => Note(other);

    private static void Note(Collider other)
    {
        if (other.Tag == "Ball") hit = true;
    }
}
