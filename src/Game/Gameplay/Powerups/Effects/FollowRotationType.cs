namespace Ostrelle.Game;

/// <summary>How an effect turns while it follows the ball.</summary>
public enum FollowRotationType
{
    AlwaysFaceVelocity, MatchRotation, AlwaysIdentity, Locked,
}
