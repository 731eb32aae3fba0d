namespace Ostrelle.Game;

/// <summary>Hands its object back to the pool after a while.</summary>
public sealed class DespawnPooledObject : BaseBehaviour
{
    public float _Time = 1;
    private string mPoolName;

    public void Init(string inPoolName) => Init(_Time, inPoolName);

    public void Init(float inTime, string inPoolName)
    {
        mPoolName = inPoolName;
        Delay(Despawn, inTime);
    }

    public void Despawn() => PoolManager.Despawn(mPoolName, Object);
}
