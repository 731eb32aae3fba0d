namespace Ostrelle.Game;

/// <summary>The picture of a powerup.</summary>
public sealed class PowerUpIconDetail
{
    public PowerupType _Type;
    public string _SpriteName;
}
