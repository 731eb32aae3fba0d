using System.Globalization;
using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>Friends who wait for the player in a room. Its name has both buddy codes and the time: "4711;0815;3600".</summary>
public sealed partial class PWFModeManager
{
    /// <summary>Whoever sets out later comes in vain.</summary>
    private const float Reserve = 3;

    /// <summary>Each of them is offered once, for as long as the friend is there.</summary>
    private readonly HashSet<string> mNotifiedRoomIds = [];

    public static float Patience => GameDataConfig.GetFloat("PrivateMatchWaitDuration", 30);

    public static string NameRoom(ZVPlayerInfo friend) =>
        string.Create(CultureInfo.InvariantCulture, $"{UserData.pBudyCode};{friend._BuddyCode};{ZVMultiplayerManager.pServerTime:0}");

    /// <summary>The seconds in which the player can still go to a friend who waits.</summary>
    public static float GetTimeLeft(RoomInfo room)
    {
        var opened = double.TryParse(room.Name.Split(';').ElementAtOrDefault(2), NumberStyles.Float, CultureInfo.InvariantCulture, out var time) ? time : ZVMultiplayerManager.pServerTime;
        return Patience - Reserve - (float)(ZVMultiplayerManager.pServerTime - opened);
    }

    /// <summary>What an invitation tells of its room grows old. This is how it stands now.</summary>
    public static bool IsOpen(RoomInfo room) => RoomNetwork.Client.Rooms.Any(other => other.IsOpen && other.Name == room.Name);

    /// <summary>A friend who has gone waits for nobody. If only his line was down, he comes back and is offered again.</summary>
    public override void OnRoomListUpdated()
    {
        mNotifiedRoomIds.IntersectWith(RoomNetwork.Client.Rooms.Select(static room => room.Name));
        ZVNotificationManager.Instance.Withdraw(static news => news._RoomToJoin is { } room && !IsOpen(room));
        FindInvitations();
    }

    /// <summary>Asked with all other news, whose answers are counted.</summary>
    public void CheckForOnlineChallenge()
    {
        FindInvitations();
        ZVNotificationManager.Instance.pLoadingCount--;
    }

    private void FindInvitations()
    {
        foreach (var room in RoomNetwork.Client.Rooms)
        {
            if (!room.IsOpen && !room.HasOtherVersion || mNotifiedRoomIds.Contains(room.Name) || GetTimeLeft(room) <= 0) continue;
            if (room.Name.Split(';') is not [var host, var guest, _] || guest != UserData.pBudyCode) continue;
            if (FriendManager.GetFriendByBuddyCode(host) is not { pIsBlocked: false } friend || FindArena(room) is not { } arena) continue;
            mNotifiedRoomIds.Add(room.Name);
            ZVNotificationManager.Instance.AddToNotificationQueue(room.HasOtherVersion
                ? new Notification { _Type = NotificationType.OFFLINE_CHALLENGES, _ChallengeID = friend._UUID, _ChallengeText = string.Format(Localization.Get("version_notification"), friend.Name), _Priority = 95 }
                : new Notification { _Type = NotificationType.ONLINE_CHALLENGE, _RoomToJoin = room, _Players = [friend], _Arena = arena, _Priority = 100 });
        }
    }
}
