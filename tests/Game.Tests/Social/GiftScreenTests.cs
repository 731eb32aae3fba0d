/*
 * Plays through the gifts panel as a player would, from the inbox to the menus for sending and
 * inviting. The constructor sets up a network that counts as verified, the services and an empty
 * purse. Open queues the gifts that the service will report, shows the panel and steps until it is
 * ready. Tests then click rows and buttons or let seconds pass, so that the panel asks the service
 * again on its own. What happened is read from the rows, the player's cash and energy, and the
 * requests that the scripted service has noted.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The screen of friends' gifts, with a service that says yes.</summary>
public sealed class GiftScreenTests : ShippedScreenTest
{
    private readonly ScriptedService service;

    public GiftScreenTests()
    {
        service = new ScriptedService();
        Make<ReachabilityVerifier>();
        Make<ConnectivityMonitor>();
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
        ProductConfig.ServiceAddress = "http://service";
        WebServiceConfig.SetDefaults();
        Make<EnergyManager>();
        Utilities.GetUniqueID();
        Step(5);
        // Cash starts at zero, so the sums in the tests are just what the gifts brought.
        UserData.pInstance.SoftCurrency = 0;
        service.Calls.Clear();
    }

    /// <summary>
    /// Looked up anew each time, since a test may close the panel and open it again.
    /// </summary>
    private static GiftsInbox Inbox => GiftsPanel.Instance._GiftsInbox;

    [Fact]
    public void Who_takes_a_gift_gets_it_once_and_returns_it()
    {
        // Four gifts arrive and two are shown: the second one from Ann is deleted at once, and the
        // energy gift doesn't belong in the cash inbox.
        Open(GiftsData.Cash, Gift("1", "ann"), Gift("2", "bob"), Gift("3", "ann"), Gift("4", "cleo", GiftsData.Energy));
        Assert.Equal((2, """["3"]"""), (Inbox.GetCurrentGiftsCount(), Sent("deleteGiftRequests")));
        var (row, cash) = (Rows()[0], GameDataConfig.GetInt("CashGiftCount", 0));
        row.OnClickAcceptAndReturn();
        // A second click on a row whose gift has been taken must bring neither cash nor another
        // gift in return.
        row.OnClickAcceptAndReturn();
        Assert.Equal((cash, 1), (UserData.pInstance.SoftCurrency, Inbox.GetCurrentGiftsCount()));
        Rows()[0].OnClickAcceptAndReturn();
        Assert.Equal((2 * cash, 0), (UserData.pInstance.SoftCurrency, Inbox.GetCurrentGiftsCount()));
        Step(5);
        Assert.Equal(["ann", "bob"], All("sendGift").SelectMany(static gift => Json.Read<GiftsData>(gift).Receivers));
        // The surplus gift goes first, on arrival, then each gift as it is taken.
        Assert.Equal(["""["3"]""", """["1"]""", """["2"]"""], All("deleteGiftRequests"));
        Assert.False(GiftsPanel.Rules.CanSendGift("ann"));
    }

    [Fact]
    public void A_gift_that_comes_meanwhile_is_shown()
    {
        Open(GiftsData.Cash, Gift("1", "ann"));
        // The service names the old gift again along with the new one. Within eleven seconds the
        // panel has asked again by itself, and it must count two, not three.
        Answer(Gift("1", "ann"), Gift("2", "bob"));
        StepSeconds(11);
        Assert.Equal(2, Inbox.GetCurrentGiftsCount());
    }

    /// <summary>"No cash waiting right now", it said.</summary>
    [Fact]
    public void Gifts_that_get_lost_on_the_way_are_not_said_to_be_none()
    {
        // Ten failures are enough for the first request and the repeats that may follow it.
        for (var i = 0; i < 10; i++) service.Replies.Enqueue(TransferReply.Failure("cut"));
        GiftsPanel.ShowUI(GiftsData.Cash);
        WaitFor<GiftsPanel>();
        Step(30);
        Assert.Equal((true, Localization.Get("no_internet")), (Inbox._InboxEmptyObject.Active, Inbox._InboxEmptyText.Text));
        // Failures that nobody has fetched are thrown away, or the next request would get one of
        // them instead of the gift. The panel must then recover without being opened again.
        service.Replies.Clear();
        Answer(Gift("1", "ann"));
        StepSeconds(11);
        Assert.Equal(1, Inbox.GetCurrentGiftsCount());
    }

    /// <summary>The list was empty, and nothing said why.</summary>
    [Fact]
    public void Who_has_begun_without_a_line_still_sees_whom_he_could_invite()
    {
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline;
        FacebookManager.Network = new ScriptedNetwork
        {
            Token = new SocialToken("77", "secret", DateTime.MaxValue), Answers = { ["me/invitable_friends"] = """{"data":[{"id":"x","name":"Ida"}]}""" },
        };
        GiftsPanel.ShowUI(GiftsData.Cash);
        WaitFor<GiftsPanel>()._InviteTab.Value = true;
        Step(5);
        Assert.Equal(["Ida"], GiftsPanel.Instance._GiftsInvite.Object.GetAllInChildren<PickCell>().Select(static friend => friend.friendName.Text));

        // Asked for again, she would bring her reward at each visit.
        var menu = GiftsPanel.Instance._GiftsInvite._Menu;
        menu._Menu.PickEverybody();
        menu.OnClickSendInvites();
        // Ida was the only one who could be invited. Once she has been asked, the other screen for
        // invitations has nobody left either and must say so.
        InviteFriends.ShowUI();
        Assert.True(WaitFor<InviteFriends>()._NoInviteesMessage.Object.Active);
    }

    /// <summary>He stayed picked, and the button to send did nothing.</summary>
    [Fact]
    public void Whose_gift_comes_while_he_is_picked_is_so_no_longer()
    {
        FriendManager.AddFriend("ann", "a", "");
        Open(GiftsData.Cash);
        GiftsPanel.Instance.OnRequestGift();
        Step(5);
        var menu = GiftsPanel.Instance._GiftsSendAndRequest._Menu;
        // Ann is picked from the start, so the button to send is there.
        Assert.True(menu._Done.Object.Active);
        Answer(Gift("1", "ann"));
        StepSeconds(11);
        // With her gift in the inbox Ann gets hers in return, so the menu drops her. Nobody else
        // is picked, and the button has to go as well.
        Assert.Equal((false, false), (menu._Done.Object.Active, menu.Object.GetInChildren<PickCell>()._CheckBox.Value));
    }

    /// <summary>The social network brings it again as long as it hasn't deleted it.</summary>
    [Fact]
    public void What_a_friend_gives_on_the_social_network_is_taken_once()
    {
        // Makes room first, or a gift of energy might not show in the count.
        PlayerIOManager.Energy.LostEnergy(10);
        var before = PlayerIOManager.Energy.EnergyCount;
        for (var visit = 0; visit < 2; visit++)
        {
            // The same request with the same id is there again on the second visit. Energy may
            // rise by one in all, and the request still has to leave the list.
            FacebookManager.mRequestList.Add(new Request { ID = "400001", fromID = "cleo", fromName = "cleo", isAccepted = true });
            Open(GiftsData.Energy);
            foreach (var row in Rows()) row.OnClickAcceptAndReturn();
            GiftsPanel.Instance.OnSelectClose();
            Step(60);
        }
        Assert.Equal(before + 1, PlayerIOManager.Energy.EnergyCount);
        Assert.Empty(FacebookManager.mRequestList);
    }

    /// <summary>Only so much is taken as there is room for, and from nobody who would have to wait for his gift.</summary>
    [Fact]
    public void Energy_is_taken_from_the_first_friends_while_there_is_room()
    {
        PlayerIOManager.Energy.LostEnergy(3);
        var before = PlayerIOManager.Energy.EnergyCount;
        // A date far ahead in the stored history means that friend1 can't be given anything now.
        // His row therefore lacks the button to accept and return.
        Preferences.Set("Sent-ENERGY", """{"friend1":"2999-01-01T00:00:00Z"}""");
        Open(GiftsData.Energy, [.. Enumerable.Range(0, 10).Select(static i => Gift($"{i}", $"friend{i}", GiftsData.Energy))]);
        Assert.Equal([true, false, true], Rows().Take(3).Select(static row => row._AcceptAndReturn.Active));
        Inbox.OnClickAcceptAndSendAll();
        // The second click must do nothing: Sent fails if there is more than one request.
        Inbox.OnClickAcceptAndSendAll();
        Step(5);
        Assert.Equal(["friend0", "friend2"], Json.Read<GiftsData>(Sent("sendGift")).Receivers);
        // Two of the ten gifts are taken, from friend0 and friend2, at one energy each, and eight
        // remain.
        Assert.Equal((before + 2, 8, """["0","2"]"""), (PlayerIOManager.Energy.EnergyCount, Inbox.GetCurrentGiftsCount(), Sent("deleteGiftRequests")));
    }

    /// <summary>Most of those who are picked have never been on the screen.</summary>
    [Fact]
    public void A_gift_goes_to_every_friend_who_is_picked()
    {
        for (var i = 0; i < 1000; i++) FriendManager.AddFriend($"id{i}", $"code{i}", "");
        // Of 1000 friends id5 has to wait, and id7 is answered through the inbox, where his gift
        // lies. That leaves 998 to pick.
        Preferences.Set("Sent-CASH", """{"id5":"2999-01-01T00:00:00Z"}""");
        Open(GiftsData.Cash, Gift("1", "id7"));
        GiftsPanel.Instance.OnRequestGift();
        Step(5);
        var menu = GiftsPanel.Instance._GiftsSendAndRequest._Menu;
        // The list makes a few dozen cells at most, not one per friend. Who is picked must
        // therefore be kept apart from the cells.
        Assert.InRange(menu.Object.GetAllInChildren<PickCell>(includeInactive: true).Count, 10, 50);
        Assert.Equal(998, menu.Picked.Count);
        menu.OnSearch("Quirin");
        Assert.True(menu._Nobody.Active);
        menu.OnSearch("E99");
        Assert.False(menu._Nobody.Active);
        // The search ignores case and finds part of a code: "E99" fits code99 and code990 to
        // code999, which makes eleven.
        Assert.Equal(11, menu.Object.GetAllInChildren<PickCell>().Count);
        // The first cell found is id99. Taking the mark off him also takes it off the box that
        // selects all.
        menu.Object.GetInChildren<PickCell>()._CheckBox.Object.Send("OnClick");
        Assert.False(menu._SelectAll.Value);
        for (var click = 0; click < 2; click++) GiftsPanel.Instance._GiftsSendAndRequest.OnClickSendAndRequest();
        Step(5);
        var receivers = Json.Read<GiftsData>(Sent("sendGift")).Receivers;
        // The search still narrows what is seen, but not who gets a gift: 998 less id99 are 997.
        // The two clicks before must have led to one request.
        Assert.Equal((997, false), (receivers.Count, receivers.Exists(static id => id is "id5" or "id7" or "id99")));
        Assert.Equal((false, true), (menu._Done.Object.Active, menu._Instead.Object.Active));
        menu._SelectAll.Object.Send("OnClick");
        // All the others have had their gift by now and must wait, so selecting all picks only the
        // one who was left out.
        Assert.Equal(["id99"], menu.Picked);
    }

    /// <summary>In the place of the button that sends there is another one then.</summary>
    [Fact]
    public void A_double_click_sends_a_gift_and_opens_nothing()
    {
        FriendManager.AddFriend("ann", "a", "");
        Open(GiftsData.Cash);
        GiftsPanel.Instance.OnRequestGift();
        StepSeconds(1);
        var menu = GiftsPanel.Instance._GiftsSendAndRequest._Menu;
        // The place is noted while the button is still there. The later clicks go to the same
        // spot, where the other button then is.
        var place = WidgetCamera.Current.Camera.WorldToScreen(menu._Done.Transform.Position);
        Click();
        Assert.True(menu._Instead.Object.Active);
        // About a third of a second after the first click the new button must still ignore a tap;
        // half a second later it has to work.
        StepSeconds(0.35f);
        Click();
        Assert.False(FacebookConnectPanel.pIsShown);
        StepSeconds(0.5f);
        Click();
        Assert.True(FacebookConnectPanel.pIsShown);

        void Click()
        {
            Pointer.Tap(new Vector2(place.X, place.Y));
            Step(5);
        }
    }

    /// <summary>Friends who had given each other something saw a red number for a day, and nothing to take behind it.</summary>
    [Fact]
    public void Gifts_that_have_to_wait_are_no_news()
    {
        // Starts at -1, so that an event that was never raised can't pass for a count of zero. Of
        // three gifts Bob's has to wait, which leaves two to tell.
        var told = -1;
        GiftsPanel.OnClosingGiftPanel.Add(count => told = count);
        Preferences.Set("Sent-CASH", """{"bob":"2999-01-01T00:00:00Z"}""");
        Open(GiftsData.Cash, Gift("1", "ann"), Gift("2", "bob"), Gift("3", "cleo"));
        GiftsPanel.Instance.OnSelectClose();
        Step(60);
        Assert.Equal(2, told);
    }

    [Fact]
    public void Below_few_gifts_one_learns_when_the_next_may_go_out()
    {
        Open(GiftsData.Cash, Gift("1", "ann"), Gift("2", "bob"));
        var more = Inbox._MoreFriends;
        Assert.Equal("100 cash per friend, at most 250 cash at a time", more._Hint.Text);
        Rows()[0].OnClickAcceptAndReturn();
        StepSeconds(1.2f);
        Assert.True(more._Card.Active);
        // The time left keeps changing, so the text is compared only up to the place where it
        // stands. The wait before lets the hint be written anew.
        Assert.StartsWith(string.Format(Localization.Get("gifts_next"), ""), more._Hint.Text);
        Rows()[0].OnClickAcceptAndReturn();
        Step(2);
        // When the last gift has been taken the inbox is empty, and the card goes too.
        Assert.False(more._Card.Active);
    }

    /// <summary>
    /// The sender's name is also his id, so tests can use it in the friend list and in the stored
    /// history.
    /// </summary>
    private static GiftsData Gift(string id, string sender, string type = GiftsData.Cash) =>
        new() { ID = id, SenderUUID = sender, SenderName = sender, Data = type, RequestType = GiftsData.GiftRequestType.Sent };

    /// <summary>
    /// Collected anew at each call: after a gift has been taken, the first row is the next gift.
    /// </summary>
    private static List<InboxItem> Rows() => Inbox.Object.GetAllInChildren<InboxItem>();

    /// <summary>
    /// Goes to the next request that is made, whichever it is, so it has to be queued right before
    /// the step that asks for gifts.
    /// </summary>
    private void Answer(params GiftsData[] gifts) => service.Replies.Enqueue(new($$"""{"code":200,"message":"Success","data":{{Json.Write(gifts)}}}"""));

    /// <summary>
    /// The answer must be queued before the panel is shown, because showing it sends the request.
    /// </summary>
    private void Open(string type, params GiftsData[] arrived)
    {
        Answer(arrived);
        GiftsPanel.ShowUI(type);
        WaitFor<GiftsPanel>();
        Step(30);
    }

    /// <summary>
    /// Gives the data of the calls whose address ends in this name, in the order in which they were
    /// made.
    /// </summary>
    private IEnumerable<string> All(string request) =>
        service.Calls.Where(call => call.Address.EndsWith(request, StringComparison.Ordinal)).Select(ScriptedService.Data);

    /// <summary>
    /// Fails on none as well as on two, which is how a request sent twice by a double click is
    /// noticed.
    /// </summary>
    private string Sent(string request) => Assert.Single(All(request));
}
