using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>A friend waits in a room for the player to join his match. The toast goes a little before he gives up.</summary>
public sealed class UiFriendChallengeNotification : NotificationsBase
{
    public Label _Name;
    public UIProfilePicture2D _ProfilePic;
    public Label _Reward;
    public Label _Stake;

    private ZVMatchArenaSettings.ZVMatchAreana mArena;

    /// <summary>The player has said yes, and is still on his way to the room.</summary>
    public static bool pAcceptedChallenge { get; set; }

    public static RoomInfo mChallengedRoomInfo { get; private set; }

    /// <summary>Who can't pay is led to the shop, and may come back while the friend waits.</summary>
    public void OnAcceptingChallenge()
    {
        if (IsClosing) return;
        if (UserData.pInstance.SoftCurrency < mArena._BetAmount)
        {
            UiPurchase.SendForMore(Money.Cash, mArena._BetAmount);
            return;
        }
        CloseNotification();
        var room = mChallengedRoomInfo;
        if (!PWFModeManager.IsOpen(room)) return;
        pAcceptedChallenge = true;
        // On his way he isn't asked by the next one.
        FriendManager.pCanShowNotification = false;
        Departure.To(States.ChallengeFriends, () => PWFModeManager.pInstance.JoinRoom(room));
    }

    /// <summary>The friend need not wait any longer.</summary>
    public void OnRejectingChallenge()
    {
        if (IsClosing) return;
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
        _Stake.Text = Utilities.GetNumInUSFormat(mArena._BetAmount);
        _ProfilePic.UserID = friend._UUID;
        _HoldTime = PWFModeManager.GetTimeLeft(mChallengedRoomInfo);
    }
}
