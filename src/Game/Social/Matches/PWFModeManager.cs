using Ostrelle.Rooms;
using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>
/// Begins matches against friends: live ones in a room of their own, and challenges, which each of the two plays when he has
/// time.
/// </summary>
public sealed partial class PWFModeManager : RoomBehaviour
{
    private Arena[] arenas = [];
    private PWFMatchManager mMatchManager;

    public static PWFModeManager pInstance { get; private set; }

    /// <summary>Waits in a room for a friend who is there.</summary>
    public void CreatePrivateTournament(Arena arena, ZVPlayerInfo friend) => Begin(arena).Invite(arena, friend);

    /// <summary>Goes to a friend who waits.</summary>
    public void JoinRoom(RoomInfo roomInfo)
    {
        UiFriendChallengeNotification.pAcceptedChallenge = false;
        if (FindArena(roomInfo) is { } arena) Begin(arena).Follow(roomInfo.Name, arena);
        else UiPlayWithFriends.ShowUI(UiPlayWithFriends.FriendsTab);
    }

    /// <summary>The player plays first, and his friend when he can.</summary>
    public void OnInitiatingAsyncChallenge(Arena arenaSelected, ZVPlayerInfo[] challengeParticipants) => Begin(arenaSelected).Challenge(arenaSelected, challengeParticipants[0]);

    /// <summary>The friend has played, and it is the player's turn.</summary>
    /// <param name="challengeData">What <see cref="ChallengePost.Accept"/> has made.</param>
    public void OnAcceptingAsyncChallenge(ZVChallengeData challengeData)
    {
        var name = ((Stage)challengeData.MatchData._Stage).ToString().ToUpperInvariant();
        if (FindArena(name) is { } arena) Begin(arena).Answer(arena, challengeData);
        else ZVDebug.LogError($"Challenge {challengeData.ChallengeID} takes place in the unknown arena {name}", Mask.Social);
    }

    /// <summary>Ends the present match, if there is one. What friends do is news again.</summary>
    public void End()
    {
        if (!mMatchManager) return;
        mMatchManager.DeInit();
        mMatchManager = null;
        FriendManager.pCanShowNotification = true;
    }

    protected override void OnWake()
    {
        base.OnWake();
        pInstance = this;
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        var path = OnlineMode.In(States.ChallengeFriends)[0].Arenas;
        ResourceManager.Load<ZVMatchArenaSettings>(path, list =>
        {
            if (list) arenas = list._Arena;
            else ZVDebug.LogError("Failed to load the setting" + path);
        });
    }

    private PWFMatchManager Begin(Arena arena)
    {
        End();
        FriendManager.pCanShowNotification = false;
        (KOTournamentManager.CurrentGameType, KOTournamentManager.CurrentTier) = (GameType.WithFriends, arena._Id);
        StageManager.SetMode(StageManager.Mode.PvP);
        mMatchManager = new SceneObject(nameof(PWFMatchManager)).Add<PWFMatchManager>();
        mMatchManager.Init();
        return mMatchManager;
    }

    /// <summary>Also for whoever comes to a friend: the room says where he plays.</summary>
    private Arena FindArena(RoomInfo room) => FindArena(room.Properties.GetValueOrDefault(ZVMultiplayerRoomProperty.PrivateRoomName) as string);

    private Arena FindArena(string name) => Array.Find(arenas, arena => arena._Name == name);
}
