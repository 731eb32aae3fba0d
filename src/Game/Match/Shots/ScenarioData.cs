using System.Globalization;

namespace Ostrelle.Game;

/// <summary>One shot: where the kicker stands and how he kicks, how good the keeper is, who stands in the way.</summary>
public sealed class ScenarioData : DataAsset
{
    /// <summary>False moves keeper and defenders 53 m toward the kicker when the shot is set up.</summary>
    public bool positionFixed;

    public List<ObstacleData> obstacles = [];
    public float gestureDifficulty = 0.5f;
    public Vector3 playerPosition = new(0, 0, -10);
    public KickType kickType = KickType.Volley;

    /// <summary>0 leaves the goal empty.</summary>
    public int goalieDifficulty = 1;

    /// <summary>What the kicker faces.</summary>
    public Vector3 lookAt;

    public Vector3 goaliePos;
    public List<CollectibleData> _CollectibleData = [];

    public bool HasBulletTimeGesture => false;

    public float PlayerDistance => Vector3.Distance(playerPosition, lookAt);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"[ScenarioData: Defender Count={obstacles.Count}, kickType={kickType}, goalieDifficulty={goalieDifficulty}, playerPosition={playerPosition}]");
}
