namespace Ostrelle.Game;

/// <summary>How defenders react, by difficulty.</summary>
public sealed class DefenderStats
{
    public List<DefenderAttributes> _Attributes = [];
}

public sealed class DefenderAttributes
{
    public ObstacleType _DefenderType;
    public DefenderDifficulty _DefenderDifficulty;

    /// <summary>How much of the gap to the ball he covers while he blocks.</summary>
    public float _PercentageDifficulty;

    /// <summary>How far to his sides, and above him, he reaches for the ball.</summary>
    public float _ProximityCheckRange;

    /// <summary>How far past him, seen from the side, he still turns after the ball.</summary>
    public float _BallReactionRange;
}
