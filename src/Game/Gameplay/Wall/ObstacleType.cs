namespace Ostrelle.Game;

/// <summary>A kind of defender. Only the strafing one behaves differently from the others.</summary>
public enum ObstacleType
{
    StationaryDefender, StrafingDefender, WallDefender, AlertDefender,
}
