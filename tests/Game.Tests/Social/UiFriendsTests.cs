/*
 * Drives the screens around friends as they are shipped: the list of friends, challenges, the
 * inbox, the search for strangers and the dialog for a new account. A test sets the reply of the
 * service with Answer or Transfer.Script, opens a screen through Open, Clone or the screen's own
 * way of showing itself, runs frames and looks at the rows. Replies and layout need those frames,
 * so a check right after a call is meant to show what holds before any reply has come. Friends,
 * window size and the script are static state that the order of steps within a test depends on.
 */
namespace Ostrelle.Game.Tests;

public sealed class UiFriendsTests : ShippedScreenTest
{
    private readonly ScriptedService service;

    public UiFriendsTests()
    {
        service = new ScriptedService();
        ProductConfig.ServiceAddress = "http://service";
        WebServiceConfig.SetDefaults();
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
        new SceneObject("Network", null).Add<ReachabilityVerifier>();
        new SceneObject("Monitor", null).Add<ConnectivityMonitor>();
        Utilities.GetUniqueID();
        // Several tests read the popup's text to learn what the player was told, so the manager
        // needs a real panel.
        Scenes.FindFirst<GuiManager>().popupPanel = Shared<PopupPanel>("Popup");
    }

    /// <summary>Rows are used again while the list scrolls, and a picture that was asked for by their last owner comes late.</summary>
    [Fact]
    public void A_thousand_friends_share_a_few_rows()
    {
        for (var i = 0; i < 1000; i++) FriendManager.AddFriend("f" + i, "c" + i, null);
        var tab = Open();
        // The number of rows depends on what fits the window, not on the thousand friends.
        Assert.InRange(Rows(tab).Count, 5, 25);
        var scroll = tab._FriendsMenu._ScrollView;
        for (var i = 0; i < 300; i++)
        {
            // 300 moves of 200 are 60000 units in all, with a frame after each, so the rows change
            // their friends again and again while pictures are still under way.
            scroll.MoveBy(new Vector2(0, 200));
            Step();
        }
        var shown = Rows(tab).ConvertAll(static row => row.pFriendInfo._UUID);
        // No friend may stand in two rows at once, and the first one must have given his row away.
        Assert.Equal(shown.Count, shown.Distinct().Count());
        Assert.DoesNotContain("f0", shown);
        // The icon must belong to the friend whom the row shows now, not to one whom it showed
        // before.
        Assert.All(Rows(tab), static row => Assert.Equal(row.pFriendInfo._UUID, row._Icon.UserID));
        // The friends were added with null for a name, so a row makes one from the code: "c17"
        // gives "Guest-c17".
        Assert.All(Rows(tab), static row => Assert.Equal("Guest-" + row.pFriendInfo._BuddyCode, row._Name.Text));
        // The frames afterwards give replies that are still on their way time to come in when
        // there are no rows left for them.
        tab.Object.DestroyNow();
        Step(20);
    }

    /// <summary>The tab fills its list while it wakes, before the list knows its size: only five friends used to be there.</summary>
    [Theory]
    [InlineData(864, 1536)]
    [InlineData(1280, 720)]
    public void Many_friends_fill_the_whole_list(int width, int height)
    {
        (Screen.Width, Screen.Height) = (width, height);
        for (var i = 0; i < 100; i++) FriendManager.AddFriend("f" + i, "c" + i, null);
        var tab = Open();
        var (room, grid) = (tab._FriendsMenu._Panel.Height, tab._FriendsMenu._Grid);
        // The least is what fits the room: a height of 1000 with cells of 200 in two columns would
        // ask for 10 rows. The limit of 40 makes sure that the hundred friends still share their
        // rows.
        Assert.InRange(Rows(tab).Count, room / grid.CellHeight * grid.Columns, 40);
    }

    [Fact]
    public void An_arrow_below_the_list_tells_of_more_friends_until_the_last_one_is_seen()
    {
        for (var i = 0; i < 30; i++) FriendManager.AddFriend("f" + i, "c" + i, null);
        var tab = Open();
        Step(5);
        var (scroll, arrow) = (tab._FriendsMenu._ScrollView, tab.GetInChildren<MoreBelow>()._Sign);
        // Goes on until the last of the 30 has a row, but no longer than 120 frames, so that a
        // list that is stuck fails below instead of running for ever.
        for (var i = 0; i < 120 && !Rows(tab).Exists(static row => row.pFriendInfo._UUID == "f29"); i++)
        {
            Assert.True(arrow.Active);
            // The aim lies far beyond the end, so each frame pulls downwards however long the list
            // is.
            scroll.GlideTo(new Vector2(0, 9999), strength: 80);
            Step();
        }
        scroll.GlideTo(new Vector2(0, 9999), strength: 80);
        Step(60);
        Assert.False(arrow.Active);
    }

    /// <summary>There is one figure at most, and none once the screen has gone or the window is upright.</summary>
    [Fact]
    public void The_chosen_friend_stands_beside_the_list_of_a_wide_window()
    {
        ArticleCatalogue.LoadCatalogues("catalogue.gpak");
        // The catalogue loads over several frames. The default shirt below can be looked up only
        // when it is ready, and 60 frames are the limit.
        for (var i = 0; i < 60 && !ArticleCatalogue.pIsReady; i++) Step();
        Make<ChallengerMannequin>(static m => m._ChallengerTemplate = Bundle.Open(Path.Combine(ShippedData.Files, "players.gpak"), out _).Get<SceneObject>("Challenger"));
        (Screen.Width, Screen.Height) = (1280, 720);
        foreach (var name in new[] { "a", "b" }) FriendManager.AddFriend(name, name, null);
        var shirt = CatalogueManager.GetDefaultArticleByType(ArticleType.shirt).ID;
        var profile = Json.Write(new UserData { PlayerName = "Bob", CustomizationData = new() { [UserData.SHIRT_KEY] = shirt } });
        // The service gives the same profile for whoever is asked for, so the figures of "a" and
        // "b" differ in their ids only.
        Answer("/getUserByUUID", profile);
        UiPlayWithFriends.ShowUI(UiPlayWithFriends.FriendsTab);
        var hub = WaitFor<UiPlayWithFriends>();
        Step(60);
        // Nobody has clicked yet: the first friend is chosen by itself.
        Assert.Equal(["Chosen a"], Figures());
        Rows(hub._FriendsUI).Single(static row => row.pFriendInfo._UUID == "b").Object.Send("OnClick");
        Step(60);
        Assert.Equal(["Chosen b"], Figures());
        // In a wide window only the plate beside the list has a challenge button that can be
        // reached; those of the rows must be out of reach.
        Assert.Equal([hub._Company._Plate], Scenes.FindAll<UiFriendItem>().Where(static row => row._ChallengeBtn && WidgetCamera.IsWithinReach(row._ChallengeBtn.Object)));
        Assert.Equal(("b", shirt), (hub._Company._Plate.pFriendInfo._UUID, ChallengerMannequin.Instance.GetChallenger("Chosen b")._OutfitData.shirt.ID));
        (Screen.Width, Screen.Height) = (864, 1536);
        Step(5);
        Assert.Empty(Figures());
        (Screen.Width, Screen.Height) = (1280, 720);
        // The choice outlives the upright window: "b" comes back, not the first friend.
        Step(60);
        Assert.Equal(["Chosen b"], Figures());
        // This reply is no profile. The figure of "b" must go all the same, or it would stand
        // there under the name of "a".
        Answer("/getUserByUUID", "false");
        Rows(hub._FriendsUI).Single(static row => row.pFriendInfo._UUID == "a").Object.Send("OnClick");
        Step(60);
        Assert.Empty(Figures());
        // A failed profile must not spoil the next choice: "b" gets his figure again.
        Answer("/getUserByUUID", profile);
        Rows(hub._FriendsUI).Single(static row => row.pFriendInfo._UUID == "b").Object.Send("OnClick");
        Step(60);
        Assert.Equal(["Chosen b"], Figures());
        hub.Hide(true);
        Step(60);
        Assert.Empty(Figures());

        static IEnumerable<string> Figures() => ChallengerMannequin.Instance.GetAllChallenger().Select(static figure => figure.mChallengerID);
    }

    [Fact]
    public void Who_is_blocked_goes_to_the_end_of_the_list()
    {
        foreach (var name in new[] { "a", "b", "c" }) FriendManager.AddFriend(name, name, null);
        var tab = Open();
        tab.OnClickEdit();
        var first = Rows(tab)[0];
        // While the list is edited, the button to block takes the place of the one to challenge.
        Assert.Equal((true, false, false), (first._BlockBtn.ActiveSelf, first._UnblockBtn.ActiveSelf, first._ChallengeBtn.Object.ActiveSelf));
        first.OnClickBlock();
        Assert.Equal((false, true, first._BkgBlockedColor), (first._BlockBtn.ActiveSelf, first._UnblockBtn.ActiveSelf, first._BkgSprite.Color));
        tab.OnClickDone();
        // The end of editing brings the challenge button back only for those who aren't blocked.
        Assert.False(first._ChallengeBtn.Object.ActiveSelf);
        Assert.Contains("\"BlockedUsers\":[\"a\"]", Preferences.GetText(UserData.SaveKey));
        // Fills the list anew, since the order is checked for a fresh list. The rows are sorted by
        // their index because the order of the children needn't be the order on the screen.
        tab.AddFriends();
        Assert.Equal(["b", "c", "a"], Rows(tab).OrderBy(static row => row.Get<ZVWidget>().GetIndex()).Select(static row => row.pFriendInfo._UUID));
    }

    [Fact]
    public void Friends_who_come_while_the_tab_is_open_appear()
    {
        var tab = Open();
        Assert.Equal((true, false), (tab._NoFriends.ActiveSelf, tab._EditButton.ActiveSelf));
        FriendManager.AddFriend("a", "a", null);
        // There is no Step before this: the tab follows the added friend at once.
        Assert.Equal((false, true, 1), (tab._NoFriends.ActiveSelf, tab._EditButton.ActiveSelf, Rows(tab).Count));
        tab.Object.SetActive(false);
        // The service learns of "b" while the tab is hidden, so he can appear only if the tab asks
        // again when it is shown.
        Answer("/getAllBuddies", """[{"_UUID":"a","_BuddyCode":"a"},{"_UUID":"b","_BuddyCode":"b"}]""");
        tab.Object.SetActive(true);
        Step(3);
        Assert.Equal(2, Rows(tab).Count);
    }

    [Fact]
    public void Who_has_no_friends_is_led_to_somebody_who_asks()
    {
        var tab = Open();
        Assert.Equal((true, false), (tab._FirstButton.Active, tab._AnswerButton.Active));
        Answer("/getBuddyRequests", """[{"_Name":"Cleo","_IsGuest":false,"_BuddyCode":"c"}]""");
        // The new reply alone changes nothing on the screen; it is the raised event that makes the
        // tab look who is asking.
        ZVNotificationManager.OnUpdateBuddyRequestCount.Raise(1);
        Step(3);
        Assert.Equal((false, true, "Cleo wants to be your friend"), (tab._FirstButton.Active, tab._AnswerButton.Active, tab._NoFriendsText.Text));
        Answer("/getBuddyRequests", "[]");
        ZVNotificationManager.OnUpdateBuddyRequestCount.Raise(0);
        Step(3);
        // With nobody asking any more the tab falls back to its first button, so the two buttons
        // take turns.
        Assert.True(tab._FirstButton.Active);
    }

    [Theory]
    [InlineData(200, "Your request is waiting for an answer.")]
    [InlineData(508, "No friends here yet")] // nobody has this code
    public void Who_has_asked_for_his_first_friend_reads_that_he_waits(int answer, string text)
    {
        new SceneObject("Friends").Add<FriendManager>();
        var tab = Open();
        // Only the request itself gets the code of the case. All other calls succeed, so that a
        // refusal can't come from anywhere else.
        Transfer.Script = call => !Transfer.IsWeb(call.Address) ? null : new TransferReply($$"""{"code":{{(call.Address.EndsWith("/sendBuddyRequest") ? answer : 200)}},"data":true}""");
        FriendRequests.Send("abcdefg", onSent: null);
        Step(5);
        // After a refusal the tab reads as before, with its hint. Only a request that was taken
        // hides the hint and speaks of waiting.
        Assert.Equal((text, answer != 200), (tab._NoFriendsText.Text, tab._NoFriendsHint.Active));
    }

    /// <summary>He went on without the network before the answer came, or it never did: who became his friend then wasn't to be seen all evening.</summary>
    [Theory]
    [InlineData("sendBuddyRequest", true)]
    [InlineData("sendBuddyRequest", false)]
    [InlineData("acceptBuddyRequests", true)]
    [InlineData("acceptBuddyRequests", false)]
    public void Who_gets_no_answer_finds_his_new_friend_all_the_same(string request, bool comesLate)
    {
        GuiManager.Instance._TransitionPanel = Shared<UiTransitionPanel>("Transition");
        new SceneObject("Friends").Add<FriendManager>();
        Step(3);
        var isFriend = false;
        Transfer.Script = call =>
        {
            // Until the request has arrived, the list of friends is answered with a plain "true";
            // from then on it names Cleo.
            if (!call.Address.EndsWith(request)) return new($$"""{"code":200,"data":{{(isFriend && call.Address.EndsWith("/getAllBuddies") ? """[{"_UUID":"cleo","_BuddyCode":"c"}]""" : "true")}}}""");
            // The friendship holds on the service's side as soon as the request gets there,
            // whether or not its answer reaches the player.
            isFriend = true;
            return comesLate ? new("""{"code":200,"data":true}""", frames: 20) : TransferReply.Failure("cut");
        };
        if (request == "sendBuddyRequest") FriendRequests.Send("c", onSent: null);
        else FriendRequests.Accept(new() { _BuddyCode = "c" }, static () => { });
        Step(5);
        // Only 5 of the 20 frames have passed, so the player goes on while the answer is still
        // under way. The 30 frames below let it come in after that.
        if (comesLate) GuiManager.PlayOnWithoutNetwork();
        Step(30);
        new SceneObject("Toasts").Add<ZVNotificationManager>().Refresh();
        Step(5);
        Assert.True(FriendManager.IsFriendByUUID("cleo"));
    }

    /// <summary>The screen closed without a word.</summary>
    [Fact]
    public void Whose_new_account_gets_no_answer_reads_when_it_will_be_ready()
    {
        Transfer.Script = static call => Transfer.IsWeb(call.Address) ? TransferReply.Failure("cut") : null;
        FacebookConnectPanel.Show(null, null);
        WaitFor<FacebookConnectPanel>().OnFacebookPressed();
        WaitFor<SocialDialog>().Confirm();
        StepSeconds(1);
        // The failure must end in a popup that tells of the waiting, and the panel that started it
        // must be closed.
        Assert.Equal((true, Localization.Get("fb_conn_waits")), (GuiManager.Instance.Popup.isShown, GuiManager.Instance.Popup.lblInfo.Text));
        Assert.False(FacebookConnectPanel.pIsShown);
    }

    [Fact]
    public void A_match_that_was_played_counts_when_the_tab_is_seen_again()
    {
        FriendManager.AddFriend("a", "a", null);
        FriendManager.AddFriend("b", "b", null);
        var tab = Open();
        tab.Object.SetActive(false);
        // The win is saved while the tab is hidden, so only a fresh look at the numbers can bring
        // "b" to the front.
        new PWFStats { Wins = 3 }.Save("b");
        tab.Object.SetActive(true);
        Step(3);
        // Whoever was played against comes first and shows his results. "a" has no match, so his
        // results stay hidden although the text reads "0".
        Assert.Equal([("b", "3", true), ("a", "0", false)], Rows(tab).OrderBy(static row => row.Get<ZVWidget>().GetIndex()).Select(static row => (row.pFriendInfo._UUID, row._Wins.Text, row._Results.ActiveSelf)));
    }

    [Fact]
    public void A_challenge_that_comes_while_the_list_is_open_is_listed()
    {
        var list = Clone<UiChallenges>("Challenges");
        Step(5);
        Answer("/getChallenge", BobsChallenge());
        // The list doesn't ask by itself here: the notification manager fetches the challenges and
        // passes the news on.
        new SceneObject("Toasts").Add<ZVNotificationManager>().Refresh();
        Step(10);
        Assert.Equal(["Bob"], Challengers(list));
        Assert.True(list.GetInChildren<MoreFriends>()._Card.Active);
    }

    /// <summary>On a slow line a settled challenge stayed, for its list had come a second time.</summary>
    [Fact]
    public void A_challenge_that_is_taken_off_the_list_goes_also_if_the_list_comes_anew_meanwhile()
    {
        var come = BobsChallenge();
        Answer("/getChallenge", come);
        var list = Clone<UiChallenges>("Challenges");
        Step(5);
        list._ChallengesMenu.GetInChildren<UiChallengeItem>().DeleteChallenge();
        // This is the list as it was before the deletion, raised by hand while the service hasn't
        // answered yet. The challenge stands there for the moment, but the answer must still take
        // it off.
        ZVNotificationManager.OnNewChallenges.Raise(ChallengeRules.Read(come));
        Assert.Equal(["Bob"], Challengers(list));
        Step(5);
        Assert.Empty(Challengers(list));
    }

    /// <summary>The empty list used to lie over the button.</summary>
    [Fact]
    public void Whom_nobody_challenges_gets_to_those_he_could_challenge()
    {
        Answer("/getChallenge", "[]");
        Clone<UiChallenges>("Challenges");
        Step(30);
        Assert.Contains(Choices.FindButtons(), static found => found.Button.GetInChildren<Label>() is { } label && label.Text == Localization.Get("challenges_send"));
    }

    /// <summary>"No challenges right now", it said.</summary>
    [Theory]
    [InlineData(false, "no_internet")]
    [InlineData(true, "challenges_none")]
    public void An_empty_list_of_challenges_says_whether_there_was_an_answer(bool isAnswered, string reason)
    {
        // An empty list from the service means that there are no challenges; no reply at all must
        // be put down to the connection.
        if (isAnswered) Answer("/getChallenge", "[]");
        else Transfer.Script = static _ => TransferReply.Failure("down");
        var list = Clone<UiChallenges>("Challenges");
        Step(30);
        Assert.Equal((true, Localization.Get(reason)), (list._NoChallenges.Active, list._Reason.Text));
    }

    /// <summary>Nothing could be pressed for half a minute.</summary>
    [Fact]
    public void An_answer_that_does_not_come_holds_nobody_up()
    {
        ResourceManager.pCurrentLevel = "Main";
        var sign = GuiManager.Instance._TransitionPanel = Shared<UiTransitionPanel>("Transition");
        // 100000 frames are far more than the test runs, so the question stays open throughout:
        // the line neither fails nor answers.
        Transfer.Script = static call => Transfer.IsWeb(call.Address) ? new("", frames: 100_000) : null;
        var list = Clone<UiChallenges>("Challenges");
        StepSeconds(1);
        // After one second the list is still waiting, yet it doesn't block the rest of the screen.
        Assert.False(GuiManager.pProcessing);
        StepSeconds(5);
        // Six seconds have passed in all, which is enough for the list to give up and name the
        // reason.
        Assert.Equal((true, Localization.Get("no_internet")), (list._NoChallenges.Active, list._Reason.Text));
        UiInbox.ShowInbox(UiInbox.SocialTab);
        var news = WaitFor<UiInbox>()._SocialPanel;
        StepSeconds(6);
        Assert.Equal((true, Localization.Get("no_internet")), (news._SocialPanelEmpty.Active, news._Reason.Text));
        Scenes.FindFirst<UiInbox>().Hide(true);
        StepSeconds(1);
        UiProfile.ShowUi("bob");
        StepSeconds(1);
        // A profile does block the screen while it loads. After one second there is no word of the
        // connection yet; five more bring it up.
        Assert.Equal((true, false), (GuiManager.pProcessing, sign._NoInternetObject.Active));
        StepSeconds(5);
        Assert.True(sign._NoInternetObject.Active);
    }

    /// <summary>"All quiet here", it said.</summary>
    [Fact]
    public void An_inbox_without_an_answer_says_so_and_fills_when_there_is_one()
    {
        Transfer.Script = static call => Transfer.IsWeb(call.Address) ? TransferReply.Failure("cut") : null;
        UiInbox.ShowInbox(UiInbox.SocialTab);
        var news = WaitFor<UiInbox>()._SocialPanel;
        Step(90);
        Assert.Equal((true, Localization.Get("no_internet")), (news._SocialPanelEmpty.Active, news._Reason.Text));
        Answer("/getBuddyRequests", """[{"_Name":"Cleo","_IsGuest":false,"_BuddyCode":"c"}]""");
        // The inbox doesn't ask again of its own accord in this test; the news that the connection
        // is back makes it do so.
        ConnectivityMonitor.OnInternetStateChange.Raise(true);
        Step(5);
        Assert.Contains("Cleo", news.GetInChildren<UiFriendRequestItem>()._Name.Text);
    }

    [Fact]
    public void Challenges_that_are_there_stay_while_the_service_is_silent()
    {
        Answer("/getChallenge", BobsChallenge());
        var list = Clone<UiChallenges>("Challenges");
        Step(30);
        Transfer.Script = static call => Transfer.IsWeb(call.Address) ? new("", frames: 100_000) : null;
        // Switching the list off and on makes it ask once more, this time without an answer.
        list.Object.SetActive(false);
        list.Object.SetActive(true);
        // An empty list has given up by this time and names the connection. One with a challenge
        // must keep it and show no such text.
        StepSeconds(6);
        Assert.Equal(("Bob", false), (Assert.Single(Challengers(list)), list._NoChallenges.Active));
    }

    [Fact]
    public void Who_has_read_that_there_is_no_connection_sees_his_challenges_when_it_is_back()
    {
        Transfer.Script = static _ => TransferReply.Failure("down");
        var list = Clone<UiChallenges>("Challenges");
        Step(30);
        Answer("/getChallenge", BobsChallenge());
        // Raised by hand, as the monitor would do it, so that the list asks again and finds the
        // new reply.
        ConnectivityMonitor.OnInternetStateChange.Raise(true);
        Step(5);
        Assert.Equal(["Bob"], Challengers(list));
    }

    /// <summary>The next one has moved up under the pointer by then.</summary>
    [Fact]
    public void A_double_click_refuses_one_of_those_who_ask()
    {
        Answer("/getBuddyRequests", """[{"_Name":"Cleo","_IsGuest":false,"_BuddyCode":"c"},{"_Name":"Dan","_IsGuest":false,"_BuddyCode":"d"},{"_Name":"Eve","_IsGuest":false,"_BuddyCode":"e"}]""");
        UiInbox.ShowInbox(UiInbox.SocialTab);
        var news = WaitFor<UiInbox>()._SocialPanel;
        Step(90);
        // Each round is one double click, and it may remove one person only: Cleo goes and Dan is
        // first, then Dan goes and Eve is first.
        foreach (var asking in new[] { "Dan", "Eve" })
        {
            Refuse();
            // Five frames lie between the two clicks, soon enough for a double click. The 60 after
            // the second let the next row move up.
            Step(5);
            Refuse();
            Step(60);
            Assert.Contains(asking, news.GetInChildren<UiFriendRequestItem>()._Name.Text);
        }

        // Looks for the first row anew at each click, so the second click hits whoever stands
        // there by then, as a real pointer would.
        void Refuse() => WidgetCamera.Click(news.GetInChildren<UiFriendRequestItem>().Object.Find("Refuse"));
    }

    /// <summary>They used to lie far apart instead. In a window that has been widened they have their usual size.</summary>
    [Fact]
    public void Few_rows_grow_to_fill_an_upright_page()
    {
        (Screen.Width, Screen.Height) = (720, 1280);
        Answer("/getBuddyRequests", Json.Write(Enumerable.Range(0, 5).Select(static i => new ZVPlayerInfo { _Name = "Cleo", _BuddyCode = "c" + i }).ToList()));
        UiInbox.ShowInbox(UiInbox.SocialTab);
        var news = WaitFor<UiInbox>()._SocialPanel;
        Step(90);
        // Upright, five rows are too few for the page and grow beyond the 160 that they measure in
        // the wide window below.
        CheckRows(195, 220);
        (Screen.Width, Screen.Height) = (1280, 720);
        Step(90);
        CheckRows(160, 160);

        void CheckRows(float least, float most)
        {
            var rows = news.Object.GetAllInChildren<UiFriendRequestItem>().ConvertAll(static row => (WidgetTransform)row.Transform);
            Assert.Equal(5, rows.Count);
            Assert.All(rows, row => Assert.InRange(row.Size.Y, least, most));
            // Each row is paired with the next, which makes four gaps for five rows. A gap runs
            // from the lower edge of one to the upper edge of the other, and dividing by the scale
            // turns it into the units that the rows are laid out in.
            Assert.All(rows.Zip(rows.Skip(1)), static pair => Assert.InRange((pair.First.WorldBounds.Min.Y - pair.Second.WorldBounds.Max.Y) / pair.First.Scale.Y, 8, 20));
        }
    }

    /// <summary>
    /// What is left over is dropped and not rounded: 1 min 59 s is "1 min", 1 h 20 min is "1 h",
    /// and 49 hours are "2 d".
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, "1 s")]
    [InlineData(0, 1, 59, "1 min")]
    [InlineData(1, 20, 0, "1 h")]
    [InlineData(2, 0, 0, "2 h")]
    [InlineData(25, 0, 0, "1 d")]
    [InlineData(49, 0, 0, "2 d")]
    public void The_last_visit_is_told_in_its_greatest_unit(int hours, int minutes, int seconds, string text) =>
        Assert.Equal($"Seen {text} ago", UiFriendItem.DescribeLastSeen(new TimeSpan(hours, minutes, seconds)));

    /// <summary>The second half of a double click used to ask him, too.</summary>
    [Fact]
    public void Asking_a_stranger_makes_room_for_another()
    {
        Answer("/getRandomUsersGlobal", """[{"_UUID":"1","_BuddyCode":"b1"},{"_UUID":"2","_BuddyCode":"b2"},{"_UUID":"3","_BuddyCode":"b3"},{"_UUID":"4","_BuddyCode":"b4"},{"_UUID":"5","_BuddyCode":"b5"},{"_UUID":"6","_BuddyCode":"b6"},{"_UUID":"7","_BuddyCode":"b7"}]""");
        // One of the seven strangers is a friend now and must not be offered. That leaves six for
        // five rows, so there is one to take the place of whoever is asked.
        FriendManager.AddFriend("2", "b2", null);
        UiAddFriends.ShowUi();
        var screen = WaitFor<UiAddFriends>();
        Step(30);
        var before = Codes();
        Assert.Equal((5, false), (before.Distinct().Count(), before.Contains("b2")));
        // Whether they are there is known of friends only.
        Assert.DoesNotContain(screen._RandomPlayers, static row => row._OnlineSprite.Object.Active);
        Ask();
        Step(5);
        // Comes five frames after the first click, when the row may already show somebody else,
        // who must not be asked by it.
        Ask();
        Step(10);
        var after = Codes();
        Assert.Equal((5, false), (after.Distinct().Count(), after.Contains(before[1])));
        // Only the row that was clicked changes. The other four keep their people and their
        // places, so nothing moves under the pointer.
        Assert.Equal(before.Where((_, place) => place != 1), after.Where((_, place) => place != 1));
        Assert.False(GuiManager.pProcessing);

        // A code is refused before any friend request could make sense: nothing typed, the
        // player's own, or that of a friend. "b2 " shows that a blank at the end doesn't hide a
        // known code.
        foreach (var (code, message) in new[] { ("", "invalid_buddy_code"), (UserData.pBudyCode, "own_buddy_code"), ("b2 ", "existing_buddy_code") })
        {
            screen._Input.Value = code;
            screen._Input.Submitted.Raise(code);
            Step(2);
            Assert.Equal(Localization.Get(message), GuiManager.Instance.Popup.lblInfo.Text);
        }

        void Ask() => WidgetCamera.Click(screen._RandomPlayers[1].Object.GetAllInChildren<Button>()[^1].Object);

        List<string> Codes() => screen._RandomPlayers.Select(static row => row.pFriendInfo._BuddyCode).ToList();
    }

    /// <summary>
    /// Replaces the whole script, so only the path of the last call has data of its own; every
    /// other web address gets "true" again, also one that was set before.
    /// </summary>
    private void Answer(string path, string data) => Transfer.Script = call =>
        !Transfer.IsWeb(call.Address) ? null : new TransferReply($$"""{"code":200,"data":{{(call.Address.EndsWith(path) ? data : "true")}}}""");

    /// <summary>
    /// The challenge is made in the player's own name and then given to Bob as challenger, in the
    /// JSON form in which the service sends its list.
    /// </summary>
    private static string BobsChallenge()
    {
        var challenge = ChallengeRules.Make(UserData.GetPlayerID(), "Ann", 100, new(), new());
        (challenge.Challenger, challenge.ChallengerName) = ("bob", "Bob");
        return Json.Write(new List<ZVChallengeData> { challenge });
    }

    /// <summary>
    /// Counts only rows that are switched on, since removed ones may still be among the children.
    /// OfType leaves out rows without a challenge, whose name is null.
    /// </summary>
    private static IEnumerable<string> Challengers(UiChallenges list) => list._ChallengesMenu._Grid.Object.Children
        .Where(static row => row.ActiveSelf).Select(static row => row.Get<UiChallengeItem>().pChallengeData?.ChallengerName).OfType<string>();

    /// <summary>
    /// Three frames give the tab time to wake and fill its rows before a test looks at them.
    /// </summary>
    private UiFriends Open()
    {
        var tab = Clone<UiFriends>("Friends");
        Step(3);
        return tab;
    }

    private T Clone<T>(string tab) where T : Component =>
        Bundle.Open(Path.Combine(ShippedData.Files, "playwithfriends.gpak"), out _).Get<SceneObject>(tab).Clone(Root.Object).Get<T>();

    /// <summary>
    /// Rows that are switched off or have no friend are left out. The order is that of the
    /// children, so tests that check places sort by the index of the widget.
    /// </summary>
    private static List<UiFriendItem> Rows(UiFriends tab) =>
        tab._FriendsMenu._Grid.Object.Children.Select(static child => child.Get<UiFriendItem>()).Where(static row => row.Object.ActiveSelf && row.pFriendInfo is not null).ToList();
}
