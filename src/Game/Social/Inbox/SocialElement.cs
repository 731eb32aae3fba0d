namespace Ostrelle.Game;

/// <summary>Something that other players want of the player: exactly one of the three.</summary>
public sealed class SocialElement
{
    public ZVChallengeData _ChallengeData;

    /// <summary>Wants to be a friend.</summary>
    public ZVPlayerInfo _FriendRequest;

    /// <summary>Was asked by the player, and is a friend now.</summary>
    public ZVPlayerInfo _FriendRequestAccepted;
}
