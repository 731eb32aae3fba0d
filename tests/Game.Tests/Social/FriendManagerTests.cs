/*
 * Runs the static friend list against a scripted web service: how replies are merged into it, how
 * reports of who is online change it, and what hangs on a friend's id or code. The constructor
 * sets up addresses, user data and a device id, and only then puts a FriendManager into the scene
 * and lets it start. A test feeds friends through Load, which queues one reply, asks for the
 * friends and steps the game until the reply has been merged. Online states skip the service and
 * go straight into OnUpdatedFriendList. Results are then read back from FriendManager, from the
 * saved match statistics or from the preferences.
 */
namespace Ostrelle.Game.Tests;

public sealed class FriendManagerTests : GameTest
{
    private readonly ScriptedService service;

    /// <summary>
    /// Three steps let the new component start. What it asked of the service meanwhile is dropped
    /// from the calls, so that a test counts its own requests alone.
    /// </summary>
    public FriendManagerTests()
    {
        service = new ScriptedService();
        ProductConfig.ServiceAddress = "http://service";
        WebServiceConfig.SetDefaults();
        UserData.Load();
        Utilities.GetUniqueID();
        new SceneObject("Friends").Add<FriendManager>();
        Step(3);
        service.Calls.Clear();
    }

    /// <summary>A friend with a changed game could fill a profile until no service took it any more.</summary>
    [Fact]
    public void Of_an_endless_id_little_is_kept_and_it_still_counts()
    {
        // Statistics and purchase are both stored under this id of 200,000 characters. Both must
        // be found again by the same long id while the whole local JSON stays below 10,000, so
        // writing and reading have to shorten it in the same way.
        var id = new string('x', 200_000);
        new PWFStats { Wins = 2 }.Save(id);
        new Purchase(Money.Cash, price: 0, static () => { }, id).Pay();
        Assert.Equal((2, true), (PWFStats.Load(id).Wins, Purchase.IsSettled(id)));
        Assert.True(UserData.LoadLocalJson().Length < 10_000);
    }

    [Fact]
    public void The_list_grows_by_players_and_keeps_what_it_knows_of_them()
    {
        // The third entry has neither id nor code and must not get into the list: the ids checked
        // below are just "a" and "b".
        Load("""[{"_UUID":"a","_BuddyCode":"code-a","_Name":"Ada","_CurrentMedals":5},{"_UUID":"b","_BuddyCode":"code-b"},{"_Name":"nobody"}]""");
        FriendManager.GetFriendByUUID("a")._IsOnline = true;
        // For a friend already known the medals go from 5 to 9 and the picture flag is taken over,
        // but the name stays "Ada" and the online flag set by hand survives. "b" isn't in this
        // reply and stays in the list all the same.
        Load("""[{"_UUID":"a","_BuddyCode":"code-a","_Name":"Other","_CurrentMedals":9,"_UseAvatarPic":true}]""");
        // Three replies without a usable list: the text "false", the bare value false, and a text
        // with JSON that breaks off. None of them may empty the list or change Ada.
        Load("\"false\"");
        Load("false");
        Load("[{");
        var ada = FriendManager.GetFriendByBuddyCode("code-a");
        Assert.Equal(("Ada", 9, true, true), (ada._Name, ada._CurrentMedals, ada._UseAvatarPic, ada._IsOnline));
        Assert.Equal(["a", "b"], FriendManager.GetGameFriendIDs(addSelf: false));
        // The lookup by buddy code takes the player id too, and must give the same object, not a
        // copy.
        Assert.Same(ada, FriendManager.GetFriendByBuddyCode("a"));
    }

    [Fact]
    public void Who_connects_an_account_stays_the_friend_that_he_was()
    {
        Load("""[{"_UUID":"phone","_BuddyCode":"c","_Name":"Cleo"}]""");
        FriendManager.GetFriendByUUID("phone")._IsOnline = true;
        new PWFStats { Wins = 3, Losses = 1 }.Save("phone");
        UserData.UpdateBlockedList("phone", isBlocked: true);
        // The new id 17 names "phone" as a former id, so the known friend is renamed and not added
        // a second time. The same reply comes twice because the second pass must change nothing:
        // if the statistics were added again, the last line would find six wins instead of three.
        for (var i = 0; i < 2; i++) Load("""[{"_UUID":"17","_BuddyCode":"c","_Name":"Cleo","_IsGuest":false,"_FormerIDs":["phone","laptop"]}]""");
        var cleo = Assert.Single(FriendManager.pFriends);
        // The online flag and the block were both set under "phone" and have to hold under "17".
        Assert.Equal(("17", true, true), (cleo._UUID, cleo._IsOnline, cleo.pIsBlocked));
        Assert.Same(cleo, FriendManager.GetFriendByBuddyCode("c"));
        Assert.Equal("W:3,L:1,D:0", PWFStats.Load("17").ToString());
    }

    [Fact]
    public void Friends_who_come_and_go_are_told()
    {
        Load("""[{"_UUID":"a","_BuddyCode":"ca"},{"_UUID":"b","_BuddyCode":"cb"},{"_UUID":"c","_BuddyCode":"cc","_IsGuest":false}]""");
        var (changes, flips) = (0, new List<string>());
        FriendManager.OnFriendStatusChangedEvent.Add(() => changes++);
        // Each event becomes one string of ids and flags, so the number of strings tells how often
        // it was raised, and the content who was in it.
        FriendManager.OnlineFriendsEvent.Add(friends => flips.Add(string.Concat(friends.Select(friend => friend._UUID + friend._IsOnline))));

        // The first report only sets the starting point: "a" turns out to be online, which raises
        // the status event, but nobody is announced as having come.
        FriendManager.OnUpdatedFriendList([new("ca", true, ""), new("b", false, ""), new("cc", false, "")]);
        Assert.Equal((1, 0), (changes, flips.Count));
        Assert.Equal(["a", "b", "c"], Order());

        // A room name makes the friend busy. That is a change of status, but nobody came or went,
        // so the second event stays silent.
        FriendManager.OnUpdatedFriendList([new("ca", true, "room"), new("b", false, ""), new("cc", false, "")]);
        Assert.Equal((2, 0, true), (changes, flips.Count, FriendManager.GetFriendByUUID("a")._IsBusy));

        // One leaves and one comes in the same report, and both are told in a single event. The
        // same report again raises neither event, which is why the counts below stay at 3 and 1.
        FriendManager.OnUpdatedFriendList([new("ca", false, ""), new("b", false, ""), new("cc", true, "")]);
        FriendManager.OnUpdatedFriendList([new("ca", false, ""), new("b", false, ""), new("cc", true, "")]);
        Assert.Equal((3, "aFalsecTrue"), (changes, Assert.Single(flips)));
        // Going offline stamps the friend with the server's time. Five seconds are allowed for the
        // run of the test.
        Assert.Equal(ServerTime.pCurrentTime, FriendManager.GetFriendByUUID("a")._LastCheckinTime, TimeSpan.FromSeconds(5));
        // "c" is the only one online now and moves to the front, while the two who are offline
        // keep their order.
        Assert.Equal(["c", "a", "b"], Order());
        Assert.Equal(1, FriendManager.pOnlineFriends);

        static IEnumerable<string> Order() => FriendManager.pFriends.Select(static friend => friend._UUID);
    }

    [Fact]
    public void A_new_friend_who_is_there_is_seen_at_once()
    {
        Load("""[{"_UUID":"a","_BuddyCode":"ca"}]""");
        FriendManager.OnUpdatedFriendList([new("ca", true, "")]);
        // "b" joins after the first report has been dealt with. The next report must reach him
        // too, although the list it was first matched against didn't hold him.
        Load("""[{"_UUID":"a","_BuddyCode":"ca"},{"_UUID":"b","_BuddyCode":"cb"}]""");
        FriendManager.OnUpdatedFriendList([new("ca", true, ""), new("cb", true, "")]);
        Assert.True(FriendManager.GetFriendByUUID("b")._IsOnline);
    }

    [Fact]
    public void Who_is_there_and_has_played_most_comes_first()
    {
        new PWFStats { Wins = 2, Losses = 2, Draws = 1 }.Save("played");
        new PWFStats { Wins = 9 }.Save("blocked");
        UserData.UpdateBlockedList("blocked", isBlocked: true);
        int Weight(string id, bool isOnline, bool isGuest = true) => new ZVPlayerInfo { _UUID = id, _IsOnline = isOnline, _IsGuest = isGuest }.pWeight;
        // Being online counts 10,000, each match played counts one, and an account that isn't a
        // guest adds one: "played" has 2 + 2 + 1 = 5 matches, hence 10005 online and 5 offline. A
        // blocked player is at -1 whatever he has won, and so comes behind a stranger with 0.
        Assert.Equal([10005, 10001, 10000, 5, 0, -1], [Weight("played", true), Weight("new", true, isGuest: false), Weight("new", true), Weight("played", false), Weight("new", false), Weight("blocked", false)]);
        Assert.Equal("W:2,L:2,D:1", PWFStats.Load("played").ToString());
        // Statistics are read part by part: "L:x" is no number and counts as zero, "T:5" is an
        // unknown letter and is passed over, so 2 + 1 = 3 remain. Text without a colon and a
        // player without an entry both give zero matches.
        UserData.AddData("Stats-odd", "W:2,L:x,D:1,T:5");
        UserData.AddData("Stats-bad", "W");
        Assert.Equal((3, 0, 0), (PWFStats.Load("odd").TotalMatchesPlayed, PWFStats.Load("bad").TotalMatchesPlayed, PWFStats.Load("new").TotalMatchesPlayed));
    }

    /// <summary>Taking "abc" out of the list used to take the end off "xabc".</summary>
    [Fact]
    public void Requests_that_are_sent_are_kept_whole()
    {
        WSBuddySystem.SendBuddyRequest(null, "xabc", null);
        WSBuddySystem.SendBuddyRequest(null, "abc", null);
        // Each code is followed by a colon, the last one too. Removing a code has to respect these
        // borders, since "abc" is also the end of "xabc".
        Assert.Equal("xabc:abc:", Preferences.GetText("SentRequests"));
        FriendManager.RemoveFromSentRequests("abc");
        Assert.Equal(["xabc"], FriendManager.GetBuddyRequestsSent());
    }

    /// <summary>The player has typed an "o" for a zero.</summary>
    [Fact]
    public void A_request_is_answered_also_if_its_code_was_misread()
    {
        WSBuddySystem.SendBuddyRequest(null, "abcdefo", null);
        Assert.True(FriendRequests.AreOpen);
        Load("""[{"_UUID":"a","_BuddyCode":"abcdef0"}]""");
        // The friend's code ends in a zero and the one sent in an "o", yet the request counts as
        // answered. It stays in the stored list until it is removed with the code that
        // FindAccepted gives back.
        Assert.False(FriendRequests.AreOpen);
        FriendManager.RemoveFromSentRequests(Assert.Single(FriendRequests.FindAccepted())._BuddyCode);
        Assert.Empty(FriendManager.GetBuddyRequestsSent());
    }

    /// <summary>He could have invited the player to a match in the friend's name.</summary>
    [Fact]
    public void A_stranger_whose_code_looks_like_a_friends_is_a_stranger()
    {
        Load("""[{"_UUID":"a","_BuddyCode":"abcdef0"}]""");
        // The tolerance for misread characters belongs to the player's own requests. Whether
        // somebody is a friend is decided by the exact code.
        Assert.False(FriendManager.IsFriendByBuddyCode("abcdefo"));
    }

    [Theory]
    [InlineData("\"http://service/userImages/a.png\"", true)]
    [InlineData("\"/etc/passwd\"", false)]
    [InlineData("\"file:///etc/passwd\"", false)]
    [InlineData("false", false)]
    public void Pictures_come_from_the_web_alone(string address, bool isLoaded)
    {
        service.Replies.Enqueue(new TransferReply($$"""{"code":200,"data":{{address}}}"""));
        var answers = new List<Texture>();
        FriendManager.LoadFriendPic("a", (_, picture) => answers.Add(picture));
        Step(10);
        // A picture takes two addresses: one request that asks where it is, and one that fetches
        // it. For a path, a file address or false only the first may be called, and the caller
        // still gets one answer, which is null.
        Assert.Equal(isLoaded ? 2 : 1, service.Calls.Select(call => call.Address).Distinct().Count());
        if (!isLoaded) Assert.Null(Assert.Single(answers));
    }

    /// <summary>
    /// Wraps the friends in a reply and has them loaded. A list, a quoted text and false go in as
    /// they are; anything else, such as "[{", is put in quotes so that the reply itself remains
    /// valid JSON and only its content is broken.
    /// </summary>
    private void Load(string friends)
    {
        service.Replies.Enqueue(new TransferReply($$"""{"code":200,"data":{{(friends.EndsWith(']') || friends.StartsWith('"') || friends == "false" ? friends : "\"" + friends + "\"")}}}"""));
        FriendManager.LoadGuestFriends();
        Step(4);
    }
}
