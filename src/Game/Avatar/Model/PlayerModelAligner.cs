namespace Ostrelle.Game;

/// <summary>Places and animates the player's avatar on each screen.</summary>
public sealed class PlayerModelAligner : Singleton<PlayerModelAligner>
{
    /// <summary>The ball that the player kicks.</summary>
    [Optional] public SceneObject Ball;

    protected override void OnWake() => RegisterSingleton(this);
}
