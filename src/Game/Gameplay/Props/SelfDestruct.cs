namespace Ostrelle.Game;

/// <summary>Removes its object after a while.</summary>
public sealed class SelfDestruct : Component
{
    /// <summary>In seconds of game time.</summary>
    public float _LifeTime = 1;

    protected override void OnBegin() => Delay(End, _LifeTime);

    private void End() => Object.Destroy();
}
