namespace Ostrelle.Game;

/// <summary>One collectible of a shot.</summary>
public sealed class CollectibleData
{
    public CollectibleType _Type;
    public float _Speed = 0.5f;

    /// <summary>Only x and y count. Their signs turn while the item floats, and stay so for the record's next use.</summary>
    public Vector3 _MovementDirection = new(1, 0, 0);

    public Vector3 _StartingPosition = new(3.15f, 1, 0);

    /// <summary>Half of the way to and fro on each axis; 0 means that nothing turns the item back.</summary>
    public Vector2 _FloatingValues;

    public List<CollectibleRewards> _Rewards = [];
}
