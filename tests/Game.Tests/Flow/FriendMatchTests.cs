using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

/// <summary>Live matches against a friend, who has a game of his own.</summary>
public sealed class FriendMatchTests : LiveMatchFlowTest
{
    /// <summary>As long as the player waits for him.</summary>
    private const float Patience = 35;

    private const int Prize = 18;

    private static readonly ZVPlayerInfo friend = new() { _UUID = "ann", _BuddyCode = "player1", _Name = "Ann", _IsGuest = false };

    private static string Record => PWFStats.Load(friend._UUID).ToString();

    private readonly RoomServer server;
    private readonly DirectRoute line;

    public FriendMatchTests()
    {
        server = new RoomServer(Wall);
        line = new DirectRoute(server);
        Arrive(line);
        Friend = GameClient.Start(0, server, Wall);
        Friend.Do(static () => ZVMultiplayerManager.Init(connectToServerOnInit: true));
        Reach(static () => ZVMultiplayerManager.mIsInLobby, 10);
        UiMainMenu.Instance.OnModeSelect(States.ChallengeFriends);
        Reach(static () => IsAtFriends, 10);
    }

    private static bool IsAtFriends => UiPlayWithFriends.HasInstance() && UiPlayWithFriends.Instance.isInteractive;

    private static bool IsResultShown => UiOneVsOnePostMatch.HasInstance() && UiOneVsOnePostMatch.Instance.isInteractive;

    private static bool IsOutcomeShown => Scenes.FindFirst<UiChallengeResult>() is { isInteractive: true };

    private static PopupPanel Question => GuiManager.Instance.Popup;

    private static string Room => RoomNetwork.Client.Room?.Name;

    /// <summary>Those that the service hasn't confirmed; here there is none.</summary>
    private static string Answers => Preferences.GetText("UnconfirmedAnswers");

    [Fact]
    public void The_invited_friend_comes_and_the_match_counts_for_both()
    {
        Invite();
        Come(Room, isHost: false);
        Reach(static () => IsPlaying, 60);
        Assert.Equal(Cash - Fee, UserData.pInstance.SoftCurrency);
        while (IsPlaying) ShootWhenPossible();
        Reach(static () => IsResultShown, 60);
        var hasWon = Match.HasLocalWinner;
        Assert.Equal(hasWon ? "W:1,L:0,D:0" : "W:0,L:1,D:0", Record);
        UiOneVsOnePostMatch.Instance.OnBackButtonClicked();
        AssertBack(Cash - Fee + (hasWon ? Prize : 0));
    }

    /// <summary>His game may say of him what it likes: little of it is kept.</summary>
    /// <summary>They have read the same points, and that one of them has lost.</summary>
    [Fact]
    public void Who_loses_with_as_many_points_learns_why()
    {
        Invite();
        Come(Room, isHost: false);
        Friend.Do(static () => OnlinePerson.Current.Points = [0]);
        Reach(static () => IsResultShown, 200);
        Assert.True(Match.GetWinner());
        Assert.Equal(Localization.Get("tie_decided"), NotificationPanel.pInstance._TextLabel.Text);
    }

    /// <summary>A line that was down for a while has kept the other one from playing all of his minute. Or it breaks over the final whistle, and he may have won.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_is_done_reads_for_whom_he_waits(bool isAway)
    {
        Invite();
        Come(Room, isHost: false);
        Reach(() => IsPlaying && (!isAway || Match.GetRemainingTime < 1), 130);
        if (isAway)
        {
            Friend.Line.IsRefused = true;
            Friend.Do(static () => RoomNetwork.Client.Disconnect());
        }
        else Friend.Do(static () => OnlinePerson.Current.Object.SetActive(false));
        Reach(static () => NotificationPanel.pInstance is { isShown: true, _TextLabel.Text: "Waiting for player1…" }, 70);
    }

    [Fact]
    public void Who_comes_and_leaves_has_lost()
    {
        Invite();
        Come(Room, isHost: false);
        Reach(static () => PlayerManager.Count == 2, 10);
        Friend.Do(static () => PlayerManager.GetLocalPlayer<Player>().UserID = new string('x', 50_000));
        Reach(static () => PlayerManager.Players.Exists(static player => player.UserID is ['x', ..]), 10);
        Friend.Do(static () => ZVMultiplayerManager.LeaveRoom());
        Reach(static () => IsResultShown, 60);
        Assert.True(Match.HasLocalWinner);
        Assert.Equal("W:1,L:0,D:0", Record);
        Assert.True(UserData.LoadLocalJson().Length < 40_000);
        UiOneVsOnePostMatch.Instance.OnBackButtonClicked();
        AssertBack(Cash - Fee + Prize);
    }

    /// <summary>His friend has won. It used to be missing in his own record, above all if the game was killed.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whose_game_ends_in_the_middle_has_lost_against_his_friend(bool closes)
    {
        Invite();
        Come(Room, isHost: false);
        Reach(static () => IsPlaying, 60);
        if (closes) Application.Quit();
        UserData.Load();
        Assert.Equal(("W:0,L:1,D:0", friend._UUID), (Record, UserData.pInstance.StakeInDoubt.Friend));
    }

    /// <summary>They used to read that the other one had gone, and both had lost.</summary>
    [Fact]
    public void Who_has_met_his_friend_when_the_service_ends_has_lost_nothing()
    {
        UserData.pInstance.PWFWinStreak = 3;
        Invite();
        Come(Room, isHost: false);
        Reach(static () => UserData.pInstance.SoftCurrency < Cash, 10);
        RoomNetwork.Route = new DirectRoute(new RoomServer(Wall, [new(server.Id, server.Now)]));
        RoomNetwork.Client.Disconnect();
        Reach(static () => Question.isInteractive, 20);
        Assert.Equal((Localization.Get("match_cancelled"), "W:0,L:0,D:0", 3), (Question.lblInfo.Text, Record, UserData.pInstance.PWFWinStreak));
        Question.btnOkay.Send("OnClick");
        AssertBack(Cash);
    }

    /// <summary>It used to count the five minutes for which friends keep their seats, and was won at 275.</summary>
    [Fact]
    public void The_clock_beside_a_missing_friend_ends_with_his_match()
    {
        Invite();
        Come(Room, isHost: false);
        Reach(static () => UiOneVsOnePreMatch.HasInstance() && UiOneVsOnePreMatch.Instance._2PlayersMatchInfo._Versus.Object.Active, 20);
        Friend.Line.IsRefused = true;
        Friend.Do(static () => RoomNetwork.Client.Disconnect());
        Reach(static () => UiOneVsOnePreMatch.Instance._Header.Text == "Waiting for player1… 24", 3);
        Reach(static () => UiOneVsOnePreMatch.Instance._Header.Text == "Waiting for player1… 0", 26);
        Reach(static () => Match.HasLocalWinner, 2);
    }

    /// <summary>He used to find himself among his friends without a word.</summary>
    [Fact]
    public void Who_closes_his_laptop_for_too_long_reads_that_he_has_lost()
    {
        Invite();
        Come(Room, isHost: false);
        Reach(static () => IsPlaying, 60);
        for (var left = 40f; left > 0; left -= FrameTime)
        {
            Wall.Now += TimeSpan.FromSeconds(FrameTime);
            Friend.Step(FrameTime);
        }
        Reach(static () => Question.isInteractive, 20);
        Assert.Equal((Localization.Get("match_went_on"), "W:0,L:1,D:0", null), (Question.lblInfo.Text, Record, UserData.pInstance.StakeInDoubt));
        Question.btnOkay.Send("OnClick");
        AssertBack(Cash - Fee);
    }

    /// <summary>The button for a rematch used to stay grey for both. Only a no is an answer.</summary>
    [Fact]
    public void Who_gets_no_answer_may_be_asked_and_may_ask_again()
    {
        Invite();
        Come(Room, isHost: false);
        Friend.Do(static () => OnlinePerson.Current.WantsRematch = 0);
        Reach(static () => IsResultShown, 200);
        Friend.Do(static () => OnlinePerson.Current.RequestRematch());
        Reach(static () => Question.isInteractive, 5);
        Assert.Equal("player1 wants to play again. Do you?", Question.lblInfo.Text);
        Reach(static () => UiOneVsOnePostMatch.Instance._Rematch.Enabled && !Question.isShown, 20);
        Friend.Do(static () => OnlinePerson.Current.WantsRematch = 1);
        UiOneVsOnePostMatch.Instance.OnRematchRequested();
        Reach(static () => IsPlaying, 60);
        Assert.Equal(Cash - 2 * Fee + (Record.StartsWith("W:1", StringComparison.Ordinal) ? Prize : 0), UserData.pInstance.SoftCurrency);
    }

    /// <summary>He is asked whether he wants to play first. Only then it costs something, and a challenge that is refused gives it back. Without an answer he used to read that it wasn't sent, and his friend had it.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void Who_waits_in_vain_can_go_back_or_play_alone(bool playsAlone, bool isRefused)
    {
        Transfer.Script = call => !call.Address.EndsWith("sendChallenge") ? null : isRefused ? new("""{"code":508,"message":"Too many"}""") : TransferReply.Failure("cut");
        Invite();
        Reach(static () => Question.isInteractive, Patience);
        Assert.Equal(Cash, UserData.pInstance.SoftCurrency);
        if (playsAlone)
        {
            Question.btnOkay.Send("OnClick");
            Reach(static () => IsPlaying, 60);
            Assert.Equal(Cash - Fee, UserData.pInstance.SoftCurrency);
            Reach(static () => Question.isInteractive, 100);
            Assert.Equal(isRefused, Question.lblInfo.Text.Contains("Your stake is back", StringComparison.Ordinal));
            Question.btnOkay.Send("OnClick");
        }
        else Question.CancelPanel();
        AssertBack(playsAlone && !isRefused ? Cash - Fee : Cash);
    }

    /// <summary>His stake was in as soon as the friend had come, and went without a word: there was no picture to show yet.</summary>
    [Fact]
    public void Who_wants_to_go_back_as_his_friend_comes_plays()
    {
        Invite();
        Reach(static () => UiOneVsOnePreMatch.HasInstance() && UiOneVsOnePreMatch.Instance.isInteractive, 10);
        Come(Room, isHost: false);
        Reach(static () => UserData.pInstance.SoftCurrency < Cash, 10);
        UiOneVsOnePreMatch.Instance.OnBackButton();
        Reach(static () => IsPlaying, 60);
    }

    /// <summary>It used to run out on him while he could not shoot.</summary>
    [Fact]
    public void The_clock_waits_for_the_line_of_who_plays_alone()
    {
        Invite();
        Reach(static () => Question.isInteractive, Patience);
        Question.btnOkay.Send("OnClick");
        Reach(static () => IsPlaying, 60);
        BreakLine();
        var (left, end) = (Match.GetRemainingTime, Wall.Now.AddSeconds(5));
        Clock.Scale = 0.1f;
        Reach(() => Wall.Now >= end, 6);
        Assert.Equal(left, Match.GetRemainingTime, 0.5);
    }

    /// <summary>He used to wait for half a minute, and to read that nobody is there.</summary>
    [Fact]
    public void Who_is_turned_down_hears_it_at_once()
    {
        Invite();
        var room = Room;
        Friend.Do(() => RoomNetwork.Client.Decline(room));
        Reach(static () => Question.isInteractive, 3);
        Assert.StartsWith("Ann can't play now", Question.lblInfo.Text);
        Question.CancelPanel();
        AssertBack(Cash);
    }

    /// <summary>Those whom the social network brings are never there, and one of them used to have the large button.</summary>
    [Fact]
    public void The_friend_who_is_there_stands_first_until_the_player_has_chosen()
    {
        var menu = UiPlayWithFriends.Instance._FriendsUI._FriendsMenu;
        var away = new ZVPlayerInfo { _UUID = "17", _BuddyCode = "away", _Name = "Away" };
        FriendManager.AddFriend(away);
        FriendManager.AddFriend(friend);
        UiPlayWithFriends.Instance.ShowTab(UiPlayWithFriends.FriendsTab);
        Reach(() => menu.Chosen == friend, 10);
        menu.OnChooseFriend(menu.Object.GetAllInChildren<UiFriendItem>().Find(row => row.pFriendInfo == away));
        UiPlayWithFriends.Instance.ShowTab(UiPlayWithFriends.SendChallenges);
        UiPlayWithFriends.Instance.ShowTab(UiPlayWithFriends.FriendsTab);
        StepSeconds(12);
        Assert.Same(away, menu.Chosen);
    }

    /// <summary>The player accepts, or has invited his friend himself: then they meet all the same.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void An_invitation_leads_to_the_friend_if_he_is_still_there(bool isThere, bool invitesHimself)
    {
        // The host draws the shots.
        Friend.Do(static () =>
        {
            ResourceManager.Init();
            new SceneObject("ScenarioManager").Add<ScenarioManager>();
        });
        Reach(() => Friend.Do(static () => ScenarioManager.pInstance.IsReady()), 10);
        Come($"player1;{UserData.pBudyCode};0", isHost: true);
        Reach(static () => RoomNetwork.Client.Rooms.Count > 0, 10);
        var room = RoomNetwork.Client.Rooms[0];
        if (!isThere)
        {
            Friend.Do(static () => ZVMultiplayerManager.CloseRoom());
            Reach(static () => RoomNetwork.Client.Rooms.Count == 0 || !RoomNetwork.Client.Rooms[0].IsOpen, 60);
        }
        if (invitesHimself) Invite();
        else PWFModeManager.pInstance.JoinRoom(room);
        if (isThere)
        {
            Reach(static () => IsPlaying, 60);
            Assert.Equal(Cash - Fee, UserData.pInstance.SoftCurrency);
            var host = invitesHimself ? friend._UUID : Match.GetPlayersInMatch<KOTournamentPlayer>().Find(static player => !player.IsLocal).UserID;
            PauseGroup.Instance.OnQuitMatch();
            Reach(() => PWFStats.Load(host).Losses == 1, 10);
        }
        AssertBack(isThere ? Cash - Fee : Cash);
    }

    /// <summary>He used to wait for the line, behind a sign that the match is loading, and had paid.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.05f)]
    public void A_challenge_that_can_not_begin_without_a_line_costs_nothing(float seconds)
    {
        if (seconds == 0) BreakLine();
        FriendManager.AddFriend(friend);
        FriendChallenge.Begin(friend);
        ChooseArena();
        StepSeconds(seconds);
        if (seconds > 0) BreakLine();
        AssertBack(Cash);
    }

    /// <summary>The line to the rooms still stood, and nothing led out of "Loading".</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.05f)]
    public void An_answer_that_can_not_begin_while_the_service_is_silent_returns_both_stakes(float seconds)
    {
        Transfer.Script = static _ => new TransferReply("", frames: 100_000);
        (ProductConfig.ServiceAddress, ReachabilityVerifier.ForcedStatus) = ("http://service", seconds > 0 ? ReachabilityStatus.NetVerified : ReachabilityStatus.Offline);
        StepSeconds(0.1f);
        PlayChallenge(answers: true);
        StepSeconds(seconds);
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline;
        AssertBack(Cash);
        Assert.True(ZVMultiplayerManager.pIsConnected);
        Assert.Contains("\"Rejected\"", Answers, StringComparison.Ordinal);
    }

    /// <summary>There is no line, or it breaks, or the friend has changed his game and challenges with a shot that no other game knows. He used to be told that the player had scored nothing.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 0.05f)]
    [InlineData(9, 2)]
    public void An_answer_that_can_not_begin_returns_both_stakes(int pool, float seconds)
    {
        if (seconds == 0) BreakLine();
        PlayChallenge(answers: true, pool);
        StepSeconds(seconds);
        if (pool == 0) BreakLine();
        else Assert.Equal(Localization.Get("match_cancelled"), Question.lblInfo.Text);
        AssertBack(Cash);
        Assert.Contains("\"Rejected\"", Answers, StringComparison.Ordinal);
    }

    /// <summary>The stake used to be gone without a word, and a friend who had challenged him won 20:0.</summary>
    [Theory]
    [InlineData(false, 0.05f, false)]
    [InlineData(true, 0.05f, false)]
    [InlineData(false, 3, false)]
    [InlineData(true, 3, true)]
    public void Whose_game_ends_while_a_challenge_loads_has_his_stake_back_at_the_next_start(bool answers, float seconds, bool closes)
    {
        var record = (UserData.pInstance.PWFWinStreak, Json.Write(UserData.pInstance._GameModeInfo));
        PlayChallenge(answers);
        StepSeconds(seconds);
        StartAgain(closes);
        Assert.Equal((Localization.Get("match_cancelled"), Cash), (Question.lblInfo.Text, UserData.pInstance.SoftCurrency));
        Assert.Equal(record, (UserData.pInstance.PWFWinStreak, Json.Write(UserData.pInstance._GameModeInfo)));
        Assert.Equal(answers, Answers.Contains("\"Rejected\"", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void Whose_game_ends_in_a_challenge_reads_that_his_stake_is_lost(bool answers, bool closes)
    {
        PlayChallenge(answers);
        Reach(static () => IsPlaying, 60);
        StartAgain(closes);
        Assert.Equal((Localization.Get("challenge_left"), Cash - Fee), (Question.lblInfo.Text, UserData.pInstance.SoftCurrency));
        Assert.DoesNotContain("\"Rejected\"", Answers, StringComparison.Ordinal);
    }

    /// <summary>Who was about to lose used to leave, to have his stake back, and to try the same shots again.</summary>
    [Fact]
    public void Who_leaves_a_challenge_has_lost_his_stake()
    {
        PlayChallenge(answers: true);
        Reach(static () => IsPlaying, 60);
        PauseGroup.Instance.OnQuitMatch();
        AssertBack(Cash - Fee);
        Assert.Null(UserData.pInstance.StakeInDoubt);
    }

    /// <summary>He used to have lost it all the same if he didn't see the film to its end.</summary>
    [Fact]
    public void An_answer_counts_from_the_final_whistle_on()
    {
        PlayChallenge(answers: true, score: 0);
        Reach(static () => IsPlaying, 60);
        while (IsPlaying) ShootWhenPossible();
        // He need not wait for the end of the time.
        Assert.InRange(Match.mMatchElapsedTime, 0, 30);
        UserData.Load();
        Assert.Equal((Cash - Fee + Prize, null, "W:1,L:0,D:0"), (UserData.pInstance.SoftCurrency, UserData.pInstance.StakeInDoubt, Record));
        Assert.Contains("\"Completed\"", Answers, StringComparison.Ordinal);
    }

    /// <summary>The service hangs, and the player goes to the menu, or ends his game. He used to read there that his match was called off, with his stake back, and then his friend had the challenge.</summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(true, false)]
    public void Who_does_not_wait_for_the_service_has_sent_his_challenge_or_has_his_stake_back(bool endsGame, bool isTaken)
    {
        var isHanging = true;
        Transfer.Script = request => request.Address.EndsWith("sendChallenge") && isHanging ? new TransferReply("", frames: 100_000)
            : new TransferReply(request.Address.EndsWith("sendChallenge") && !isTaken ? """{"code":500,"message":"Too many","data":null}""" : """{"code":200,"message":"Success","data":[]}""");
        PlayChallenge(answers: false);
        Reach(static () => IsPlaying, 60);
        Reach(static () => !IsPlaying, 70);
        if (endsGame) UserData.Load();
        else
        {
            Reach(static () => GuiManager.Instance._TransitionPanel.IsSeen, 20);
            GuiManager.Instance._TransitionPanel.OnContinueClicked();
            AssertBack(Cash - Fee);
            UiPlayWithFriends.Instance.OnClickBack();
            UserData.pInstance.SessionCount = 2;
            Reach(static () => Scenes.FindFirst<ModeUnlockPopUp>() is { isInteractive: true }, 10);
            Scenes.FindFirst<ModeUnlockPopUp>().Hide(true);
            Reach(static () => UserNotifyManager.pCanShowPopups, 10);
            UserNotifyManager.CheckForPopUps();
            StepSeconds(5);
        }
        Assert.Equal((false, Cash - Fee, 1), (Question.isShown, UserData.pInstance.SoftCurrency, PWFModeManager.GetSavedChallenges()?.Count));
        isHanging = false;
        ProductConfig.ServiceAddress = "http://service";
        ChallengePost.Fetch(static _ => { });
        StepSeconds(5);
        Assert.Equal((isTaken ? Cash - Fee : Cash, isTaken, "[]"), (UserData.pInstance.SoftCurrency, PWFModeManager.GetSavedChallenges() is [_], Answers));
    }

    /// <summary>It takes nothing more from behind his address for now. He read that his challenge was lost, and all that he had played was.</summary>
    [Fact]
    public void Whom_the_service_asks_to_wait_a_moment_has_sent_his_challenge_all_the_same()
    {
        var answer = """{"code":429,"message":"Too many requests: wait a moment"}""";
        Transfer.Script = request => new TransferReply(request.Address.EndsWith("sendChallenge") ? answer : """{"code":200,"message":"Success","data":[]}""");
        PlayChallenge(answers: false);
        Reach(static () => IsPlaying, 60);
        Reach(static () => Question.isInteractive, 90);
        Assert.Equal((string.Format(Localization.Get("challenge_waits"), "Ann"), Cash - Fee), (Question.lblInfo.Text, UserData.pInstance.SoftCurrency));
        answer = """{"code":200,"message":"Success","data":true}""";
        ProductConfig.ServiceAddress = "http://service";
        ChallengePost.Fetch(static _ => { });
        StepSeconds(5);
        Assert.Equal((Cash - Fee, "[]"), (UserData.pInstance.SoftCurrency, Answers));
    }

    /// <summary>Older games kept its stake in the profile until the service had taken it.</summary>
    [Fact]
    public void A_challenge_that_an_older_game_had_not_sent_yet_returns_its_stake()
    {
        var challenge = ChallengeRules.Make(friend._UUID, "Ann", 7, new() { _Scenarios = [] }, new() { _BetAmount = Fee, _WinnerAmount = Prize });
        UserData.pInstance.StakeInDoubt = new() { Game = GameType.WithFriends, IsChallenge = true, IsSearching = true, Cash = Fee, Challenge = Json.Write(challenge) };
        UserData.Save();
        StartAgain(closes: false);
        Assert.Equal((Localization.Get("match_cancelled"), Cash + Fee), (Question.lblInfo.Text, UserData.pInstance.SoftCurrency));
        Assert.StartsWith("Unsent-", UserData.GetString("SettledPurchases").Trim());
    }

    /// <summary>He used to see nothing but "Loading" for half a minute.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_sent_a_challenge_may_go_on_without_the_network(bool isLostBefore)
    {
        Transfer.Script = static request => request.Address.EndsWith("sendChallenge") ? new TransferReply("", frames: 100_000) : null;
        PlayChallenge(answers: false);
        Reach(static () => IsPlaying, 60);
        if (isLostBefore) ReachabilityVerifier.OnStatusChanged.Raise(ReachabilityStatus.Offline);
        Reach(static () => !IsPlaying, 70);
        var sign = GuiManager.Instance._TransitionPanel;
        Reach(() => sign.IsSeen, 20);
        if (!isLostBefore) ReachabilityVerifier.OnStatusChanged.Raise(ReachabilityStatus.Offline);
        Reach(() => sign._NoInternetObject.Active, 1);
        sign.OnContinueClicked();
        AssertBack(Cash - Fee);
    }

    /// <summary>Who was losing used to pull his plug, to have his stake back, and his friend had no prize.</summary>
    [Fact]
    public void Who_plays_alone_and_is_without_a_line_for_too_long_has_the_points_that_he_had()
    {
        PlayChallenge(answers: true);
        Reach(static () => IsPlaying, 60);
        while (Own.Score == 0) ShootWhenPossible();
        var score = Own.Score;
        BreakLine();
        Wall.Now += TimeSpan.FromMinutes(10);
        StepSeconds(1);
        line.IsRefused = false;
        Reach(static () => NotificationPanel.pInstance is { isShown: true } news && news._TextLabel.Text == Localization.Get("challenge_cut"), 20);
        Reach(static () => Scenes.FindFirst<UiChallengeResult>() is { isInteractive: true }, 20);
        Assert.Equal((Cash - Fee, "W:0,L:1,D:0"), (UserData.pInstance.SoftCurrency, Record));
        Assert.Contains($"\"OpponentScore\":{score},", Answers, StringComparison.Ordinal);
        Assert.Contains("\"Completed\"", Answers, StringComparison.Ordinal);
    }

    [Fact]
    public void A_challenge_that_its_service_can_not_end_returns_both_stakes()
    {
        PlayChallenge(answers: true);
        Reach(static () => IsPlaying, 60);
        RoomNetwork.Route = new DirectRoute(new RoomServer(Wall, [new(server.Id, server.Now)]));
        RoomNetwork.Client.Disconnect();
        Reach(static () => Question.isInteractive, 20);
        Assert.Equal((Localization.Get("match_cancelled"), null), (Question.lblInfo.Text, UserData.pInstance.StakeInDoubt));
        Question.btnOkay.Send("OnClick");
        AssertBack(Cash);
        Assert.Contains("\"Rejected\"", Answers, StringComparison.Ordinal);
    }

    /// <summary>However long he is not there, the friend he waits for can't come.</summary>
    [Fact]
    public void Who_waits_for_a_friend_can_go_back_without_a_line()
    {
        Invite();
        BreakLine();
        UiOneVsOnePreMatch.Instance.OnBackButton();
        AssertBack(Cash);
        line.IsRefused = false;
        StepSeconds(40);
        AssertBack(Cash);
    }

    /// <summary>Both come from a match. For ten seconds he seemed to be in it still, and was sent a challenge while he stood there.</summary>
    [Fact]
    public void A_friend_who_has_left_his_match_can_be_invited_at_once()
    {
        var ann = new ZVPlayerInfo { _UUID = "ann", _BuddyCode = "player1", _Name = "Ann" };
        FriendManager.AddFriend(ann);
        UiPlayWithFriends.Instance.ShowTab(UiPlayWithFriends.FriendsTab);
        Come("player1;zoe", isHost: true);
        Reach(() => ann._IsBusy, 15);
        Friend.Do(static () => ZVMultiplayerManager.LeaveRoom());
        StepSeconds(4);
        Assert.Equal((true, false), (ann._IsOnline, ann._IsBusy));
    }

    /// <summary>The clock stood at nothing, and the only way out cost him the match that he had played. Later his last goals were taken back.</summary>
    [Fact]
    public void Whose_line_falls_silent_before_the_final_whistle_has_played_to_the_end()
    {
        PlayChallenge(answers: true);
        Reach(static () => IsPlaying && Match.GetRemainingTime < 2, 100);
        line.IsCut = true;
        Own.OnShotEnd(30, 1, 1);
        Reach(static () => Scenes.FindFirst<UiChallengeResult>() is { isInteractive: true }, 30);
        Assert.Contains("\"Completed\"", Answers, StringComparison.Ordinal);
        Assert.Contains("\"OpponentScore\":30,", Answers, StringComparison.Ordinal);
    }

    /// <summary>The line fell silent seconds before the final whistle, and broke while his last ball was in the air. He saw that goal, and it wasn't in his answer.</summary>
    [Fact]
    public void The_last_goal_counts_though_nobody_could_be_told_of_it()
    {
        PlayChallenge(answers: true);
        Reach(static () => IsPlaying && Match.GetRemainingTime < 4.75, 100);
        line.IsCut = true;
        Reach(static () => Match.GetRemainingTime < 0.3, 10);
        var points = Own.Score;
        StageManager.matchStateData.OnChange.Add(_ => points += ZVMultiplayerManager.pIsConnected ? 0 : StageManager.matchStateData.GetLastShotScore());
        ShootWhenPossible();
        Reach(static () => Scenes.FindFirst<UiChallengeResult>() is { isInteractive: true }, 30);
        Assert.True(points > Own.Score);
        Assert.Contains($"\"OpponentScore\":{points},", Answers, StringComparison.Ordinal);
    }

    /// <summary>"Loading" stood over it for half a minute, and then the result again, as long as the service was silent.</summary>
    [Fact]
    public void A_result_can_be_left_while_the_service_is_silent()
    {
        Transfer.Script = static _ => new TransferReply("", frames: 100_000);
        (ProductConfig.ServiceAddress, ReachabilityVerifier.ForcedStatus) = ("http://service", ReachabilityStatus.NetVerified);
        StepSeconds(0.1f);
        PlayChallenge(answers: true, score: 0);
        Reach(static () => IsPlaying, 60);
        while (IsPlaying) ShootWhenPossible();
        Reach(static () => IsOutcomeShown, 30);
        Scenes.FindFirst<UiChallengeResult>().OnClickBack();
        Reach(static () => !Scenes.FindFirst<UiChallengeResult>() && UiPlayWithFriends.Instance.isInteractive, 3);

        var answered = ChallengeRules.Make(friend._UUID, "Ann", 7, new() { _Scenarios = [] }, new() { _BetAmount = Fee, _WinnerAmount = Prize });
        answered.State = ZVChallengeData.ChallengeState.Completed;
        UiChallengeResult.ShowUI(answered, null);
        Reach(static () => IsOutcomeShown, 10);
        Scenes.FindFirst<UiChallengeResult>().OnClickBack();
        var sign = GuiManager.Instance._TransitionPanel;
        Reach(() => sign._NoInternetObject.Active, 6);
        sign.OnContinueClicked();
        Reach(static () => !Scenes.FindFirst<UiChallengeResult>(), 2);
    }

    /// <summary>The line broke while he read how it had ended: then "Has left" stood below his own figure.</summary>
    [Fact]
    public void Who_is_back_at_the_result_has_not_left()
    {
        Invite();
        Come(Room, isHost: false);
        Reach(static () => IsResultShown, 200);
        BreakLine();
        var end = Wall.Now.AddSeconds(40);
        Reach(() => Wall.Now >= end, 41);
        line.IsRefused = false;
        Reach(static () => ZVPhotonPlayer.CanReachRoom, 20);
        Assert.False(UiOneVsOnePostMatch.Instance._2PlayersMatchInfo._Players.First(static card => card.Player.IsLocal)._OpponentLeft.Active);
    }

    private void BreakLine()
    {
        line.IsRefused = true;
        RoomNetwork.Client.Disconnect();
        StepSeconds(0.1f);
    }

    private void Invite()
    {
        FriendManager.AddFriend(friend);
        FriendChallenge.Begin(friend, isLive: true);
        ChooseArena();
        Reach(static () => ZVMultiplayerManager.pIsInRoom, 10);
    }

    /// <summary>The player plays alone: a friend has played before him, or will play later.</summary>
    private void PlayChallenge(bool answers, int pool = 0, int score = 12_000)
    {
        if (!answers)
        {
            FriendManager.AddFriend(friend);
            FriendChallenge.Begin(friend);
            ChooseArena();
            return;
        }
        var challenge = ChallengeRules.Make(UserData.GetPlayerID(), "", score, new() { _Scenarios = [.. Enumerable.Repeat(new MatchScenarioData { MatchID = pool }, 60)] }, new() { _BetAmount = Fee, _WinnerAmount = Prize });
        challenge.ChallengeOwnerUUID = challenge.Challenger = friend._UUID;
        PWFModeManager.pInstance.OnAcceptingAsyncChallenge(ChallengePost.Accept(challenge));
    }

    /// <summary>The window is closed, or the game killed. The next start finds what lies on the disk.</summary>
    private static void StartAgain(bool closes)
    {
        if (closes) Application.Quit();
        UserData.Load();
        Assert.True(UserData.pInstance.StakeInDoubt is { HasLeft: true });
        MatchStake.TellWhoLeft();
    }

    private void Come(string room, bool isHost) => Friend.Do(() => OnlinePerson.Meet(room, isHost));

    private void AssertBack(int cash)
    {
        Reach(static () => IsAtFriends, 30);
        StepSeconds(1);
        Assert.False(ZVMultiplayerManager.pIsInRoom);
        Assert.Equal(cash, UserData.pInstance.SoftCurrency);
        Assert.True(FriendManager.pAreNewsWelcome);
        Assert.True(Errors.Length == 0, Errors);
    }
}
