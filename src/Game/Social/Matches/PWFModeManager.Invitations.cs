using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Friends who wait for the player in a room. Its name has both buddy codes and the time: "4711;0815;3600".</summary>
public sealed partial class PWFModeManager
{
    /// <summary>Each of them has been offered once.</summary>
    private readonly HashSet<string> mNotifiedRoomIds = [];

    public static float Patience => GameDataConfig.GetFloat("PrivateMatchWaitDuration", 30);

    public static string NameRoom(ZVPlayerInfo friend) =>
        string.Create(CultureInfo.InvariantCulture, $"{UserData.pBudyCode};{friend._BuddyCode};{ZVMultiplayerManager.pServerTime:0}");

    public override void OnRoomListUpdated() => FindInvitation();

    /// <summary>Asked with all other news, whose answers are counted.</summary>
    public void CheckForOnlineChallenge()
    {
        FindInvitation();
        ZVNotificationManager.Instance.pLoadingCount--;
    }

    private void FindInvitation()
    {
        foreach (var room in RoomNetwork.Client.Rooms)
        {
            if (!room.IsOpen || room.Name.Split(';') is not [var host, var guest, var opened] || guest != UserData.pBudyCode || mNotifiedRoomIds.Contains(room.Name)) continue;
            if (double.TryParse(opened, NumberStyles.Float, CultureInfo.InvariantCulture, out var time) && ZVMultiplayerManager.pServerTime - time > Patience) continue;
            if (FriendManager.GetFriendByBuddyCode(host) is not { pIsBlocked: false } friend || FindArena(room) is not { } arena) continue;
            mNotifiedRoomIds.Add(room.Name);
            ZVNotificationManager.Instance.AddToNotificationQueue(new Notification { _Type = NotificationType.ONLINE_CHALLENGE, _RoomToJoin = room, _Players = [friend], _Arena = arena, _Priority = 100 });
            return;
        }
    }
}
