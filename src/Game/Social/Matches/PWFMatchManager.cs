using System.Collections;
using Ostrelle.Rooms;
using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>
/// One match against a friend. A live one is like any duel, but nobody else comes to it. In a challenge each plays alone: the
/// shots and the score of the first travel to the other.
/// </summary>
public sealed partial class PWFMatchManager : OneVsOneMatchManager
{
    private ZVPlayerInfo friend;

    /// <summary>The stadium loads, or has been there.</summary>
    private bool HasPitch => mLocalMatch?.GetStatus() >= ZVMatch.Status.BeginningMatch;

    /// <summary>He has only looked in, which is how his game says no.</summary>
    private static bool HasDeclined => PlayerManager.Count < 2 && RoomNetwork.Client.Room?.Players.Any(static player => !player.IsLocal && player.IsInactive) == true;

    /// <summary>He would have come, and can't.</summary>
    private static bool HasOtherVersion => HasDeclined && RoomNetwork.Client.Room.Players.Any(static player => player.Properties.ContainsKey(RoomKeys.Version));

    private bool IsAlone => mArena._PlayersPerMatch == 1;

    /// <summary>Opens a room for a friend and waits there.</summary>
    public void Invite(Arena arena, ZVPlayerInfo inFriend)
    {
        friend = inFriend;
        CreatePrivateTournament(arena.Clone(), PWFModeManager.NameRoom(friend), [friend._BuddyCode]);
        ShowPreMatch(friend.Name);
        StartRoutine(AwaitFriend());
    }

    /// <summary>Goes to a friend's room.</summary>
    public void Follow(string room, Arena arena)
    {
        JoinPrivateTournament(room, arena.Clone());
        ShowPreMatch();
    }

    public override void DeInit()
    {
        StopAllRoutines();
        EndChallenge(isCalledOff: false);
        UiLoadingCursor.Show(false, this);
        base.DeInit();
    }

    /// <summary>Without his friend there is nobody to wait for.</summary>
    public override void OnLeftRoom()
    {
        if (!HasBegun && !IsAlone) GiveUp();
        else base.OnLeftRoom();
    }

    protected override void OnTournamentCancelled()
    {
        EndChallenge(isCalledOff: true);
        base.OnTournamentCancelled();
    }

    /// <summary>The room has gone, or is full. Who plays alone has lost nothing before the kick-off.</summary>
    protected override void OnNetworkEvenCallback(ZVNetworkEventCode eventCode, object[] eventObjects)
    {
        if (eventCode == ZVNetworkEventCode.JoinRoomFailed && !HasBegun) GiveUp();
        else if (eventCode == ZVNetworkEventCode.JoinRoomFailed && IsAlone && mLocalMatch.GetStatus() < ZVMatch.Status.Started) OnTournamentCancelled();
        else base.OnNetworkEvenCallback(eventCode, eventObjects);
    }

    protected override void HideWaitingScreen()
    {
        base.HideWaitingScreen();
        UiLoadingCursor.Show(false, this);
    }

    /// <summary>The invited one is known before his game has told who he is.</summary>
    protected override string FindFriend(KOTournamentPlayer opponent) => friend?._UUID ?? opponent.UserID ?? "";

    /// <summary>Nobody is there any more afterwards.</summary>
    protected override void OnLocalPlayerMatchEnded(KOTournamentStageMatch match)
    {
        if (IsAlone && !LocalPlayer.HasLeft) KeepResult(match);
        if (!IsAlone && match.HasLocalWinner) ReportWin(match.GetPlayersInMatch<KOTournamentPlayer>().Find(static player => !player.IsLocal));
        base.OnLocalPlayerMatchEnded(match);
    }

    private void ReportWin(KOTournamentPlayer opponent)
    {
        ReportMatch();
        ReportPair("online", FindFriend(opponent));
    }

    private static void GiveUp(string reason = "friend_gone")
    {
        NotificationPanel.ShowUI(Localization.Get(reason));
        UiStageSelection.Leave();
    }

    private IEnumerator AwaitFriend()
    {
        var left = PWFModeManager.Patience;
        for (var shown = -1; left > 0 && !HasBegun && !HasDeclined; left -= PlayerManager.Count < 2 ? Clock.Delta : 0)
        {
            if (PlayerManager.Count < 2 && (int)left != shown && UiOneVsOnePreMatch.HasInstance())
            {
                shown = (int)left;
                UiOneVsOnePreMatch.Instance.ShowPatience(shown);
            }
            yield return null;
        }
        if (HasBegun) yield break;
        if (SentChallenges.HasRoomFor(friend._UUID)) AskWhatToDo();
        else GiveUp(HasOtherVersion ? "challenge_version_title" : "friend_gone");
    }

    /// <summary>The friend may have come in at the last moment.</summary>
    private void PlayAloneIfNobodyCame()
    {
        if (PlayerManager.Count < 2) PlayAlone();
    }

    /// <summary>Nobody may come any more while the player thinks.</summary>
    private void AskWhatToDo()
    {
        if (RoomNetwork.Client.Room is { } room) RoomNetwork.Client.SetRoomOptions(room.MaxPlayers, isOpen: false, isVisible: false);
        var (title, message) = HasOtherVersion ? ("challenge_version_title", "challenge_version_msg")
            : HasDeclined ? ("challenge_declined_title", "challenge_declined_msg") : ("challenge_offline_title", "challenge_offline_msg");
        GuiManager.Instance.Popup.ShowPanel(new PopupData
        {
            title = Localization.Get(title), message = string.Format(Localization.Get(message), friend.Name),
            okayText = Localization.Get("send_challenge"), cancelText = "return_back",
            showOk = true, showCancel = true, isInvitation = true, onOkayClicked = PlayAloneIfNobodyCame, onCancelClicked = UiStageSelection.Leave,
        }, localize: false);
    }
}
