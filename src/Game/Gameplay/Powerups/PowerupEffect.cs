namespace Ostrelle.Game;

/// <summary>The base of what a powerup does to a shot.</summary>
public abstract class PowerupEffect : BaseBehaviour;
