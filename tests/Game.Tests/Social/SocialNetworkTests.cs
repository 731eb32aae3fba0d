/*
 * Checks logging in, friends, invitations, requests and prices against a scripted network and a
 * scripted service. The constructor hands the network to the static FacebookManager, loads a
 * profile and runs two frames, so each test begins online and logged out. The network answers
 * within the call, but the service needs frames: what is checked before a Step comes from the
 * network alone, and what is checked after it has also been through the service.
 */
namespace Ostrelle.Game.Tests;

public sealed class SocialNetworkTests : GameTest
{
    private readonly ScriptedService service;
    private readonly ScriptedNetwork network;

    public SocialNetworkTests()
    {
        (service, network) = (new ScriptedService(), new ScriptedNetwork());
        ProductConfig.ServiceAddress = "http://service";
        WebServiceConfig.SetDefaults();
        // The status is forced before the verifier and the monitor are added, so that they find a
        // network from their first frame on.
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
        new SceneObject("Network").Add<ReachabilityVerifier>();
        new SceneObject("Monitor").Add<ConnectivityMonitor>();
        FacebookManager.Network = network;
        UserData.Load();
        Utilities.GetUniqueID();
        Step(2);
    }

    [Fact]
    public void A_login_is_over_when_the_service_knows_the_account()
    {
        var outcomes = new List<bool>();
        FacebookManager.Login(outcomes.Add);
        Assert.Equal((true, "77"), (FacebookManager.pIsLoggedIn, Utilities.GetUUID()));
        // The network has said yes, but the callback waits for the service, which gets its frames
        // from the Step below.
        Assert.Empty(outcomes);
        Step(4);
        Assert.True(Assert.Single(outcomes));
        var connect = service.Calls.Find(static call => call.Address.EndsWith("/connect"));
        Assert.Contains(("Tolv-UUID", "77"), connect.Headers);
        Assert.Equal(("77", "Ada"), (UserData.pInstance.FBID, UserData.GetName()));
        // Going offline ends the login but not the identity: the id stays "77", so that the player
        // keeps his account.
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline;
        Step(2);
        Assert.Equal((false, "77"), (FacebookManager.pIsLoggedIn, Utilities.GetUUID()));
        // "secret" is the token that ScriptedNetwork gives out at a login; it must not get into
        // the log.
        Assert.DoesNotContain(Logged, static line => line.Text.Contains("secret"));
    }

    /// <summary>Each further login shared it once more.</summary>
    [Fact]
    public void A_won_level_is_shared_once_as_soon_as_its_winner_has_logged_in()
    {
        Localization.Source = Startup.ReadTexts;
        // Matches count from 0 and the text counts from 1, so match 2 is told as level 3.
        StageManager.currentMatch = 2;
        new SceneObject("PostMatch").Add<PostMatchLogic>().HandleOnFacebookPressed();
        Assert.Empty(network.Shared);
        Step(4);
        // A second login shows whether the wish to share was dropped once it had been met: the
        // list below must still hold one entry.
        FacebookManager.Logout();
        FacebookManager.Login();
        Step(4);
        Assert.Equal([("I scored 0 points in level 3!", "I've beaten level 3 in Ostrelle. Can you?")], network.Shared);
    }

    /// <summary>The game ended before it had written down whose the profile is now: the service would take none of its saves.</summary>
    [Fact]
    public void An_account_is_named_at_every_start()
    {
        FacebookManager.Login();
        Step(4);
        UserData.pInstance.FBID = null;
        FacebookManager.OnFBConnect(null);
        Assert.Contains("\"FBID\":\"77\"", ScriptedService.Data(service.Calls.Find(static call => call.Address.EndsWith("/sync"))));
    }

    /// <summary>The reply's quotes go; one that was cut off must not touch the profile.</summary>
    [Theory]
    [InlineData("""{\"PlayerName\":\"Kept\",\"SoftCurrency\":7}""", 7)]
    [InlineData("", 500)]
    [InlineData("""{\"PlayerName\":\"Ke""", 500)]
    public void The_kept_profile_takes_the_place_of_the_local_one(string reply, int money)
    {
        UserData.pInstance.SoftCurrency = 500;
        // The profile travels as a string within the JSON, its quotes escaped. In the third case
        // the outer reply is whole and only the inner text breaks off after "Ke", so the reply can
        // be read but the profile in it can't, and the 500 stay.
        service.Replies.Enqueue(new TransferReply($$"""{"code":200,"data":"{{reply}}"}"""));
        FacebookManager.Login();
        Step(4);
        Assert.Equal((money, "77"), (UserData.pInstance.SoftCurrency, UserData.pInstance.FBID));
    }

    [Theory]
    [InlineData("", true, true)]
    [InlineData("error 400", false, false)]
    [InlineData("error 500", false, true)]
    public void A_login_that_fails_is_told_and_leaves_the_game_running(string error, bool isCancelled, bool isLinked)
    {
        // The value is 0 because only the presence of the key is asked for later. Of the three
        // cases only "error 400" takes the key away; a cancelled login and "error 500" keep it.
        Preferences.Set(GameConfig.FBLinked, 0);
        network.Next = new SocialResult("", error, isCancelled);
        var outcomes = new List<bool>();
        FacebookManager.Login(outcomes.Add);
        // There is no Step before this: a login that the network refuses is told at once, without
        // asking the service.
        Assert.False(Assert.Single(outcomes));
        Assert.Equal((isCancelled, isLinked), (FacebookManager.pLoginCancelled, Preferences.Has(GameConfig.FBLinked)));
    }

    [Fact]
    public void Friends_who_play_and_who_do_not_are_kept_apart()
    {
        // One id is a number and the other a string, and both must come out as strings. The
        // friends are also given in another order than the one expected below.
        network.Answers["me/friends"] = """{"data":[{"id":12,"name":"Zoe"},{"id":"11","name":"Ben van Dyk"}]}""";
        network.Answers["me/invitable_friends"] = """{"data":[{"id":"x","name":"Ida B","picture":{"data":{"url":"http://p/p50x50/ida.jpg?1"}}},{"id":"y","name":"Cleo"}]}""";
        FacebookManager.Login();
        Assert.Equal(["11", "12", "77"], FacebookManager.GetGameFriendIDs(addSelf: true));
        // The last word of a name of several words is dropped, so "Ben van Dyk" becomes "Ben van".
        // The player himself can be looked up like a friend, and an unknown id gives null.
        Assert.Equal(("Ben van", "Ada", null), (FacebookManager.GetFBFullNameByID("11"), FacebookManager.GetFBNameByID("77"), FacebookManager.GetFBNameByID("1")));
        Assert.Equal(["Cleo", "Ida B"], FacebookManager.mInvitableFriends.Select(static user => user.FirstName));

        FacebookManager.InviteFriends(FacebookManager.mInvitableFriends);
        Assert.Equal((400, "IF"), (network.Sent[0].Most, network.Sent[0].Data));
        // The key is not the id "x"; it matches the file name of her picture, ida.jpg, without its
        // ending and what follows the question mark.
        Assert.StartsWith("""{"ida":""", Preferences.GetText("RecentInvitedFriends"));
        // Ida was invited an hour ago in the first round, so only Cleo is offered and the note is
        // kept. In the second it was 86400 seconds ago, a full day: both are offered and the note
        // is thrown away. The list of friends who don't play has two entries either way.
        foreach (var (passed, shown, kept) in new[] { (3600, 1, 1), (86400, 2, 0) })
        {
            Preferences.Set("RecentInvitedFriends", $$"""{"ida":{{TimeUtilities.GetEpochTime() - passed}}}""");
            FacebookManager.GetInvitableFriends();
            Assert.Equal((shown, 2), (FacebookManager.mInvitableFriends.Count, FacebookManager.mNonGameFriends.Count));
            Assert.Equal(kept, Json.Read<Dictionary<string, long>>(Preferences.GetText("RecentInvitedFriends")).Count);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Friends_can_be_asked_for_energy(bool isCancelled)
    {
        var outcomes = new List<bool>();
        FacebookManager.OnSendRequest.Add(outcomes.Add);
        network.Next = new SocialResult("{}", "", isCancelled);
        FacebookManager.RequestGiftFormFriend("11");
        // Unlike an invitation, which passes 400, a request for energy sets no limit to its
        // receivers.
        Assert.Equal((null, "GET_REQUEST_DATA"), (network.Sent[0].Most, network.Sent[0].Data));
        // The result has no error in either case, so a cancelled request must be recognised by its
        // flag alone.
        Assert.Equal([!isCancelled], outcomes);
    }

    [Fact]
    public void Only_requests_of_this_game_count()
    {
        // Three dollar signs are needed because the JSON itself has two closing braces in a row,
        // which would otherwise count as the end of a hole.
        static string Request(int id, string game, string data) => $$$"""{"id":"{{{id}}}","data":"{{{data}}}","from":{"id":"5","name":"Eli"},"application":{"id":"{{{game}}}"}}""";
        // Number 2 belongs to another application and number 4 names none, so 1 and 3 are left. Of
        // these only TAKE_ENERGY reads as accepted.
        network.Answers["me/apprequests"] = $$"""{"data":[{{Request(1, "ours", "TAKE_ENERGY")}},{{Request(2, "other", "")}},{{Request(3, "ours", "GET_REQUEST_DATA")}},{"id":"4"}]}""";
        FacebookManager.ReadRequest();
        Assert.Equal([("1", true), ("3", false)], FacebookManager.mRequestList.Select(static request => (request.ID, request.isAccepted)));
        // An id that is on the list already is turned down, as "3" is; "2" was left out of the
        // list above and so passes.
        Assert.Equal((false, true), (FacebookManager.ValidateRequest(new Request { ID = "3" }), FacebookManager.ValidateRequest(new Request { ID = "2" })));
        FacebookManager.ProcessRequestList();
        Assert.Equal([true, false], FacebookManager.mRequestList.Select(static request => request.toDelete));
        var deleted = 0;
        FacebookManager.OnDeleteFinishedRequest.Add(_ => deleted++);
        // Both requests go, also number 3, which was not marked for deletion. The event comes once
        // for each of them.
        FacebookManager.DeleteAllRequests();
        Assert.Equal((2, 0), (deleted, FacebookManager.mRequestList.Count));
        Assert.Equal(["1", "3"], network.Deleted);
    }

    /// <summary>
    /// Without currency data the price stands bare, filled up to two digits before the point. With
    /// a rate of 70 it is 1.5 * 70 = 105.00 in rupees, and a reply that names no currency gets the
    /// dollar sign.
    /// </summary>
    [Theory]
    [InlineData(null, "01.50")]
    [InlineData("""{"usd_exchange_inverse":70,"user_currency":"INR"}""", "₹105.00")]
    [InlineData("""{"usd_exchange_inverse":1}""", "$01.50")]
    public void Prices_can_be_shown_in_the_players_own_money(string currency, string price)
    {
        if (currency is not null)
        {
            network.Answers["me"] = $$"""{"currency":{{currency}}}""";
            FacebookManager.GetCurrencyInfo();
        }
        Assert.Equal(price, FacebookManager.GetAdjustedCurrencyWithSymbol(1.5));
    }
}
