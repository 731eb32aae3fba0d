using System.Globalization;
using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>A friend waits in a room for the player to join his match. The toast goes a little before he gives up.</summary>
public sealed class UiFriendChallengeNotification : NotificationsBase
{
    private const float Reserve = 3;

    public Label _Name;
    public UIProfilePicture2D _ProfilePic;
    public Label _Reward;

    private ZVMatchArenaSettings.ZVMatchAreana mArena;

    /// <summary>The player has said yes, and is still on his way to the room.</summary>
    public static bool pAcceptedChallenge { get; set; }

    public static RoomInfo mChallengedRoomInfo { get; private set; }

    /// <summary>Who can't pay is led to the shop, and may come back while the friend waits.</summary>
    public void OnAcceptingChallenge()
    {
        if (UserData.pInstance.SoftCurrency < mArena._BetAmount)
        {
            UiPurchase.SendForMore(Money.Cash, mArena._BetAmount);
            return;
        }
        KOTournamentManager.CurrentGameType = GameType.WithFriends;
        CloseNotification();
        if (!RoomNetwork.Client.Rooms.Any(static room => room.IsOpen && room.Name == mChallengedRoomInfo.Name)) return;
        pAcceptedChallenge = true;
        Departure.To(States.ChallengeFriends, static () => PWFModeManager.pInstance.JoinRoom(mChallengedRoomInfo));
    }

    /// <summary>The friend need not wait any longer.</summary>
    public void OnRejectingChallenge()
    {
        pAcceptedChallenge = false;
        RoomNetwork.Client.Decline(mChallengedRoomInfo.Name);
        CloseNotification();
    }

    protected override void Fill()
    {
        Application.CallPlayer();
        var friend = _Notification._Players[0];
        (mChallengedRoomInfo, mArena) = (_Notification._RoomToJoin, _Notification._Arena);
        _Name.Text = string.Format(Localization.Get("challenged_you"), friend._Name);
        _Reward.Text = Utilities.GetNumInUSFormat(mArena._WinnerAmount);
        _ProfilePic.UserID = friend._UUID;
        _HoldTime = GameDataConfig.GetFloat("PrivateMatchWaitDuration", 30) - (float)(ZVMultiplayerManager.pServerTime - GetOpeningTime(mChallengedRoomInfo.Name)) - Reserve;
    }

    /// <summary>The third part of the room's name.</summary>
    private static double GetOpeningTime(string room) =>
        double.TryParse(room.Split(';').ElementAtOrDefault(2), NumberStyles.Float, CultureInfo.InvariantCulture, out var time) ? time : 0;
}
