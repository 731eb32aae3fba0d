namespace Ostrelle.Game;

/// <summary>A spectator to be hit with the ball.</summary>
public sealed class SpectatorBall : Component
{
    public string triggerTag = "Ball";

    protected override void OnOverlap(Collider own, Collider other)
    {
        if (other.Tag == triggerTag) AchievementManager.Achieve(AchievementType.SpectatorBall);
    }
}
