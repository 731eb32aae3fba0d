/*
 * Both physics callbacks, contact and overlap, lead to one tag check, and a matching collider
 * reports the feat set on this component.
 */
namespace Ostrelle.Game;

/// <summary>Reports a feat when the ball hits this object.</summary>
public sealed class AchievementCollisionHandler : Component
{
    /// <summary>
    /// Compared exactly, so "ball" would not match.
    /// </summary>
    public string requiredTag = "Ball";
    public AchievementType achievementToUnlock;

    protected override void OnContact(Contact contact) => Report(contact.Other);

    protected override void OnOverlap(Collider own, Collider other) => Report(other);

    private void Report(Collider other)
    {
        if (other.Tag == requiredTag) AchievementManager.Achieve(achievementToUnlock);
    }
}
