using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Where a defender of a shot stands, and what he does there.</summary>
public sealed class ObstacleData
{
    public int id;
    public ObstacleType type;
    public Vector3 position;

    /// <summary>How long the way is on which he strafes, in metres.</summary>
    public float moveDistance;

    /// <summary>Where on that way he starts, from 0 at his right end to 1 at his left.</summary>
    public float normalizedPos = 0.5f;

    public DefenderDifficulty _DefenderDifficulty;

    /// <summary>For files that are read.</summary>
    public ObstacleData()
    {
    }

    public ObstacleData(int id, ObstacleType type, Vector3 position, float moveDistance, float normalizedPos = 0.5f) =>
        (this.id, this.type, this.position, this.moveDistance, this.normalizedPos) = (id, type, position, moveDistance, normalizedPos);

    public ObstacleData self => this;

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"ObstacleData - ID: {id}, Type: {type}, Pos: {position}, MoveDistance{moveDistance}");
}
