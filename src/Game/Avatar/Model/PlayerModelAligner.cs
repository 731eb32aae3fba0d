namespace Ostrelle.Game;

/// <summary>Places and animates the player's avatar on each screen.</summary>
public sealed class PlayerModelAligner : Singleton<PlayerModelAligner>;
