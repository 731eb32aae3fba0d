namespace Ostrelle.Game;

/// <summary>From which level of a city a powerup is sold.</summary>
public sealed class PowerUpUnLockData
{
    public int _UnlocksAtLevelIdx;
    public PowerupType _Type = PowerupType.Undefined;
}
