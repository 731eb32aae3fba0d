using Ostrelle.Rooms;

namespace Ostrelle.Game;

public enum NotificationType
{
    NONE = 0, ONLINE_FRIENDS = 1, OFFLINE_CHALLENGES = 2, ONLINE_CHALLENGE = 3, FRIEND_REQUEST = 4, VERSION_UPDATE = 5,
}

/// <summary>News for the player, to be told in a toast.</summary>
public sealed class Notification
{
    public NotificationType _Type;

    /// <summary>Whom the news are about: the friends who have come, or the one who invites or asks.</summary>
    public List<ZVPlayerInfo> _Players = [];

    /// <summary>Whose picture stands at news of challenges; nobody's if there are several.</summary>
    public string _ChallengeID = "";

    /// <summary>What is said of challenges and versions.</summary>
    public string _ChallengeText = "";

    /// <summary>Where a friend waits with a match, and what it is for.</summary>
    public RoomInfo _RoomToJoin;
    public ZVMatchArenaSettings.ZVMatchAreana _Arena;

    /// <summary>The higher, the sooner.</summary>
    public int _Priority;
}
