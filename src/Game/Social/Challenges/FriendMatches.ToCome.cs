using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>Matches against friends can't be played yet: nothing that leads to them shows.</summary>
public sealed partial class PWFModeManager
{
    public static PWFModeManager pInstance => null;

    public void OnAcceptingAsyncChallenge(ZVChallengeData challengeData) { }

    public void OnInitiatingAsyncChallenge(ZVMatchArenaSettings.ZVMatchAreana arenaSelected, ZVPlayerInfo[] challengeParticipants) { }

    public void CheckForOnlineChallenge() { }

    public void JoinRoom(RoomInfo roomInfo) { }
}

public static class UiPlayWithFriends
{
    public static void ShowUI(string tab) { }

    public static void ChallengeOfflineAgain(string friend) { }
}
