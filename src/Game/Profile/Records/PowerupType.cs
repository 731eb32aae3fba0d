namespace Ostrelle.Game;

/// <summary>The names are also keys of the profile and of the analytics.</summary>
public enum PowerupType
{
    Undefined = -1, FireBall, MagnetBall, GoldenBall, FreezeBall, MultiBall, Retake, BonusShot, ComboBooster,
}
