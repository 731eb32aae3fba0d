using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

/// <summary>A player in the menu, whose friends wait for him in rooms.</summary>
public sealed class InvitationTests : LiveMatchFlowTest
{
    private readonly Host bob, cleo;
    private readonly List<string> heard = [];

    public InvitationTests()
    {
        var server = new RoomServer(Wall);
        Arrive(new DirectRoute(server));
        // With some a popup tells of new modes.
        UserData.pInstance.TotalMedals = 0;
        Reach(static () => ZVMultiplayerManager.mIsInLobby, 10);
        (bob, cleo) = (new Host("Bob", server, Wall), new Host("Cleo", server, Wall));
        Await(() => bob.Client.IsConnected && cleo.Client.IsConnected);
    }

    private static UiFriendChallengeNotification Toast => Scenes.FindFirst<UiFriendChallengeNotification>();

    /// <summary>The toast stood for a room that he had left, and who pressed "Play!" waited for nothing.</summary>
    [Fact]
    public void A_friend_who_invites_again_is_found_where_he_waits_now()
    {
        bob.Invite();
        Await(static () => Toast);
        bob.GoBack();
        Await(static () => !Toast);
        bob.Invite();
        Await(static () => Toast);
        Accept();
        Await(() => bob.HasGuest);
    }

    /// <summary>His line breaks and comes back.</summary>
    [Fact]
    public void A_friend_who_was_away_for_a_moment_still_invites()
    {
        bob.Invite();
        Await(static () => Toast);
        bob.Client.Disconnect();
        Await(static () => !Toast);
        bob.Connect();
        Await(() => bob.Client.IsConnected);
        bob.Client.Rejoin(bob.Client.LostRoom.Name);
        Await(static () => Toast);
    }

    [Fact]
    public void Two_friends_who_invite_are_told_one_after_the_other()
    {
        bob.Invite();
        cleo.Invite();
        Await(static () => Toast);
        Assert.StartsWith("Bob", Toast._Name.Text, StringComparison.Ordinal);
        Toast.OnRejectingChallenge();
        Await(static () => Toast && Toast._Name.Text.StartsWith("Cleo", StringComparison.Ordinal));
        Accept();
        Await(() => cleo.HasGuest);
    }

    /// <summary>Whoever is on his way to one of them isn't asked by the other, and neither is he when all that is long over.</summary>
    [Fact]
    public void Who_has_said_yes_to_one_friend_hears_no_more_of_the_other()
    {
        bob.Invite();
        cleo.Invite();
        Await(static () => Toast);
        Accept();
        Await(static () => !Toast);
        Await(() => bob.HasGuest);
        cleo.GoBack();
        bob.GoBack();
        UiStageSelection.Leave();
        Wall.Now += TimeSpan.FromMinutes(2);
        for (var i = 0; i < 300; i++) Await(static () => !Toast);
        Assert.Equal(["Bob wants to play now!"], heard);
    }

    /// <summary>The map shows no stadium behind it, and the match of a friend began and ended on plain blue.</summary>
    [Fact]
    public void Who_comes_from_the_map_to_a_friend_sees_the_stadium()
    {
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        Await(static () => IsAtMap && !UiCommonBackground.Instance.Object.Active);
        bob.Invite();
        Await(static () => Toast);
        Accept();
        Await(() => bob.HasGuest);
        Assert.True(UiCommonBackground.Instance.isShown);
    }

    /// <summary>The guest heard nothing, and the host waited for half a minute to read that nobody is there.</summary>
    [Fact]
    public void Friends_with_different_versions_read_why_they_can_not_play()
    {
        bob.Client.Disconnect();
        Await(() => !bob.Client.IsConnected);
        bob.Connect("2.0.0");
        Await(() => bob.Client.IsConnected);
        bob.Invite();
        Await(static () => Scenes.FindFirst<UiOfflineChallengeNotification>() is var toast && toast && toast._Name.Text == "Bob wants to play, but has another version of the game.");
        bob.GoBack();
        FriendChallenge.Begin(FriendManager.GetFriendByBuddyCode("bob"), isLive: true);
        ChooseArena();
        Await(static () => GuiManager.Instance.Popup is { isInteractive: true, lblInfo.Text: "Bob has another version of the game. Play first and let them answer later?" });
    }

    /// <summary>With a double click.</summary>
    private static void Accept()
    {
        var button = Toast.Object.GetAllInChildren<Button>()[^1].Object;
        Step(30);
        WidgetCamera.Click(button);
        Step(4);
        if (button) WidgetCamera.Click(button);
    }

    private void Await(Func<bool> place) => Reach(() =>
    {
        if (Toast is { } toast && toast && heard.LastOrDefault() != toast._Name.Text) heard.Add(toast._Name.Text);
        bob.Client.Deliver();
        cleo.Client.Deliver();
        return place();
    }, 10);

    /// <summary>What a friend's game does while he waits.</summary>
    private sealed class Host
    {
        private readonly string code;
        private readonly RoomServer server;

        public Host(string name, RoomServer server, TimeProvider clock)
        {
            (code, this.server) = (name.ToLowerInvariant(), server);
            FriendManager.AddFriend(new ZVPlayerInfo { _UUID = name, _BuddyCode = code, _Name = name, _IsGuest = false });
            Client = new RoomClient(clock);
            Connect();
        }

        public RoomClient Client { get; }

        public bool HasGuest => Client.Room?.Players.Any(static player => player is { IsLocal: false, IsInactive: false }) == true;

        public void Invite() => Client.JoinOrCreate($"{code};{UserData.pBudyCode};{server.Now:0}", new RoomOptions
        {
            MaxPlayers = 2, PlayerTime = TimeSpan.FromMinutes(5), EmptyTime = TimeSpan.FromMinutes(5), Listed = [ZVMultiplayerRoomProperty.PrivateRoomName, RoomKeys.Circle],
            Properties = new() { [ZVMultiplayerRoomProperty.PrivateRoomName] = "STREET", [RoomKeys.Circle] = $"{code};{UserData.pBudyCode}" },
        });

        public void GoBack() => Client.Leave();

        public void Connect(string version = RoomNetwork.Version) => Client.Connect(new DirectRoute(server), new Caller(code, code, version));
    }
}
