namespace Ostrelle.Game;

/// <summary>Tells when one of the keeper's movements has ended.</summary>
public sealed class GoalieAnimationEventAnnouncer : Component
{
    public static readonly Signal OnAnimationComplete = new();

    /// <summary>The clips call it.</summary>
    public void AnimationDone() => OnAnimationComplete.Raise();
}
