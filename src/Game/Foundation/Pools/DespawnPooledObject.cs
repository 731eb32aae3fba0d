namespace Ostrelle.Game;

/// <summary>Hands its object back to the pool after a while.</summary>
public sealed class DespawnPooledObject : BaseBehaviour
{
    public float _Time = 1;
    private string mPoolName;

    /// <summary>Kept, since every sound starts such a timer.</summary>
    private readonly Action despawn;

    public DespawnPooledObject() => despawn = Despawn;

    public void Init(string inPoolName) => Init(_Time, inPoolName);

    public void Init(float inTime, string inPoolName)
    {
        mPoolName = inPoolName;
        Delay(despawn, inTime);
    }

    public void Despawn() => PoolManager.Despawn(mPoolName, Object);
}
