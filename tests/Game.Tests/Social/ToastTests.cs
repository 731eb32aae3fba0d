/*
 * Checks which toasts ZVNotificationManager shows, in which order, and when it holds them back.
 * News come in by two ways: Refresh asks the scripted service, whose replies a test puts into
 * answers, and Tell or AddToNotificationQueue put a notification straight into the queue. Watch
 * then lets time pass and writes the text of each toast into told, which most tests compare at the
 * end. Replies must be set before Refresh, and told grows only while Watch runs, not during a
 * plain Step.
 */
namespace Ostrelle.Game.Tests;

/// <summary>A player in the menu, whose game asks for news of friends and tells them one after the other.</summary>
public sealed class ToastTests : GameTest
{
    /// <summary>
    /// Seconds that are waited, with one more on top, for a toast to leave and the next to come.
    /// </summary>
    private const float Stay = 2.8f;

    /// <summary>
    /// Replies by the last part of the address, as JSON that is put into the data of the response
    /// unchanged. An address without an entry gets "true".
    /// </summary>
    private readonly Dictionary<string, string> answers = new() { ["getBuddyRequests"] = "true", ["getChallenge"] = "[]" };
    private readonly List<string> told = [];
    private readonly ZVNotificationManager toasts;

    public ToastTests()
    {
        Localization.Source = Startup.ReadTexts;
        // Null is returned for what is not a web address, so that the script has no answer of its
        // own for it.
        Transfer.Script = request => Transfer.IsWeb(request.Address)
            ? new TransferReply($$"""{"code":200,"message":"Success","data":{{answers.GetValueOrDefault(request.Address.Split('/')[^1], "true")}}}""") : null;
        ProductConfig.ServiceAddress = "http://service";
        WebServiceConfig.SetDefaults();
        // The blocked "troll" is there for the challenges: one from him must be neither told nor
        // counted.
        new UserData { PlayerName = "Ann", BlockedUsers = ["troll"] };
        Utilities.GetUniqueID();
        var root = WidgetRoot.Create().Object;
        root.Add<GuiManager>(manager => manager._Root = root);
        toasts = new SceneObject("Toasts").Add<ZVNotificationManager>();
        UserData.pLoggedIn = FriendManager.pCanShowNotification = true;
    }

    /// <summary>The most important first, each friend's request for itself, and nothing twice.</summary>
    [Fact]
    public void News_are_told_one_by_one_and_once()
    {
        // Starts at -1, so that an event that never came can't be taken for a count of 0.
        var (challenges, requests) = (-1, -1);
        ZVNotificationManager.OnUpdateChallengesCount.Add(count => challenges = count);
        ZVNotificationManager.OnUpdateBuddyRequestCount.Add(count => requests = count);
        answers["getBuddyRequests"] = """[{"_Name":"Cleo","_IsGuest":false,"_BuddyCode":"c"},{"_Name":"Dan","_IsGuest":false,"_BuddyCode":"d"}]""";
        answers["getChallenge"] = Json.Write(new List<ZVChallengeData> { Challenge("Bob"), Challenge("troll") });
        toasts.Refresh();
        Watch(40);
        Assert.Equal(["Bob challenges you!", "Cleo wants to be your friend", "Dan wants to be your friend"], told);
        // Two challenges came in, but the one from "troll" doesn't count, so 1 is left beside the
        // two requests.
        Assert.Equal((1, 2), (challenges, requests));
    }

    /// <summary>What the service was asked before still names it, and the toast came a second time.</summary>
    [Fact]
    public void A_request_that_has_just_been_answered_is_no_news()
    {
        answers["getBuddyRequests"] = """[{"_Name":"Cleo","_IsGuest":false,"_BuddyCode":"c"}]""";
        toasts.Refresh();
        Watch(1);
        // The order matters: this question goes out while Cleo is still asking, the click below
        // answers her, and only then does the service's list become empty.
        toasts.Refresh();
        Scenes.FindFirst<UiFriendRequestNotification>().OnClickAccept();
        answers["getBuddyRequests"] = "[]";
        Watch(1);
        Assert.False(Scenes.FindFirst<NotificationsBase>());
    }

    [Fact]
    public void Many_strangers_who_ask_are_one_number_and_no_toasts()
    {
        var requests = -1;
        ZVNotificationManager.OnUpdateBuddyRequestCount.Add(count => requests = count);
        // Each of the fifty has a code of his own, e0 to e49, so they can't be taken for one
        // person who asks again.
        answers["getBuddyRequests"] = $"[{string.Join(',', Enumerable.Range(0, 50).Select(static i => $$"""{"_Name":"Eve","_IsGuest":false,"_BuddyCode":"e{{i}}"}"""))}]";
        answers["getChallenge"] = Json.Write(new List<ZVChallengeData> { Challenge("Bob") });
        toasts.Refresh();
        Watch(20);
        Assert.Equal(["Bob challenges you!"], told);
        Assert.Equal(50, requests);
    }

    /// <summary>Or the first invitation to play together would come from a stranger.</summary>
    [Fact]
    public void Who_accepts_is_a_friend_at_the_next_news()
    {
        var changes = 0;
        FriendManager.OnFriendsLoaded.Add(() => changes++);
        // The codes of those who were asked are kept in one text, each followed by a colon. Only
        // "b" turns up among the friends below, "c" hasn't accepted yet.
        Preferences.Set("SentRequests", "b:c:");
        answers["getAllBuddies"] = """[{"_UUID":"bob","_BuddyCode":"b"}]""";
        for (var i = 0; i < 3; i++)
        {
            toasts.Refresh();
            Step(10);
        }
        // Three rounds bring the same list, but the event comes once: it tells of a change, not of
        // each reply.
        Assert.Equal((true, 1), (FriendManager.IsFriendByBuddyCode("b"), changes));
    }

    [Fact]
    public void An_answer_that_is_no_list_holds_nothing_up()
    {
        // This is valid JSON but not a list. The count of running questions must get back to 0 all
        // the same.
        answers["getChallenge"] = "false";
        toasts.Refresh();
        Step(10);
        Assert.Equal(0, toasts.pLoadingCount);
    }

    /// <summary>Whether they are more important than what is on the screen, or of its kind.</summary>
    [Fact]
    public void News_that_push_in_are_not_lost()
    {
        Tell("first", 10);
        Watch(1);
        // With 99 it outranks the toast on the screen, while "third" has the same type and
        // priority as "first". Both ways of pushing in must leave every text told once and in this
        // order.
        toasts.AddToNotificationQueue(new Notification { _Type = NotificationType.VERSION_UPDATE, _ChallengeText = "second", _Priority = 99 });
        Tell("third", 10);
        Watch(9);
        Assert.Equal(["first", "second", "third"], told);
    }

    /// <summary>A match is about to start: the toast leaves, the others wait.</summary>
    [Fact]
    public void Nothing_disturbs_a_match()
    {
        Tell("first", 10);
        toasts.AddToNotificationQueue(new Notification { _Type = NotificationType.VERSION_UPDATE, _ChallengeText = "second", _Priority = 5 });
        Watch(0.5f);
        FriendManager.pCanShowNotification = false;
        Watch(5);
        Assert.False(Scenes.FindFirst<NotificationsBase>());
        // "second" was waiting all the time and comes now; "first" had its turn and doesn't
        // return.
        FriendManager.pCanShowNotification = true;
        Watch(1);
        Assert.Equal(["first", "second"], told);
    }

    [Fact]
    public void A_lesson_speaks_alone()
    {
        var lessons = new SceneObject("Lessons", null);
        new SceneObject("Lesson", lessons).Add<Tutorial>();
        lessons.Add<TutorialManager>();
        Step();
        TutorialManager.StartTutorial("Lesson");
        // The toast is queued in the middle of the lesson and must wait for its end, not be thrown
        // away.
        Tell("news", 10);
        Watch(1);
        Assert.Empty(told);
        TutorialManager.FinishTutorial();
        Watch(1);
        Assert.Equal(["news"], told);
    }

    /// <summary>What stands there leaves when the popup opens; the next one waits until it has been read.</summary>
    [Fact]
    public void No_toast_covers_a_popup()
    {
        Tell("first", 10);
        Watch(0.5f);
        // Only a panel that can be exclusive is tried here, so the mark is set as the panel is
        // added, before Show.
        var popup = new SceneObject("Popup", GuiManager.Instance._Root).Add<GuiPanel>(static panel => panel._CanSetToExclusive = true);
        popup.Show(animate: false);
        Watch(1);
        Assert.False(Scenes.FindFirst<NotificationsBase>());
        toasts.AddToNotificationQueue(new Notification { _Type = NotificationType.VERSION_UPDATE, _ChallengeText = "second", _Priority = 5 });
        Watch(1);
        Assert.Equal(["first"], told);
        popup.Hide(animate: false);
        Watch(1);
        Assert.Equal(["first", "second"], told);
    }

    /// <summary>The friend has given up, or is about to: the player comes from a long match.</summary>
    [Fact]
    public void An_invitation_that_is_over_is_no_news()
    {
        // With a priority of 100 it would come before "second", so its absence below means that it
        // was dropped. It is the name of the room that differs in its last part: "-500" here,
        // while the test of the stake uses "0" and gets its toast.
        toasts.AddToNotificationQueue(new Notification
        {
            _Type = NotificationType.ONLINE_CHALLENGE, _Players = [new() { _Name = "Bob" }], _Priority = 100, _Arena = new(), _RoomToJoin = new("bob;ann;-500", true, 1, 2, new Dictionary<string, object>()),
        });
        Tell("second", 10);
        Watch(1.5f);
        Assert.Equal(["second"], told);
    }

    /// <summary>
    /// The stake is 10: exactly 10 is enough, 9 is not.
    /// </summary>
    [Theory]
    [InlineData(10, true)]
    [InlineData(9, false)]
    public void Who_has_just_the_stake_can_accept_an_invitation(int cash, bool isAccepted)
    {
        UserData.pInstance.SoftCurrency = cash;
        toasts.AddToNotificationQueue(new Notification
        {
            _Type = NotificationType.ONLINE_CHALLENGE, _Players = [new() { _Name = "Bob" }], _Priority = 100, _Arena = new() { _BetAmount = 10 }, _RoomToJoin = new("bob;ann;0", true, 1, 2, new Dictionary<string, object>()),
        });
        Watch(0.5f);
        Scenes.FindFirst<UiFriendChallengeNotification>().OnAcceptingChallenge();
        StepSeconds(1);
        // An accepted invitation takes its toast away within the second. Without the money the
        // toast is still there.
        Assert.Equal(isAccepted, !Scenes.FindFirst<UiFriendChallengeNotification>());
    }

    [Fact]
    public void Friends_who_come_together_are_one_toast()
    {
        ZVPlayerInfo bob = new() { _Name = "Bob", _UUID = "b", _IsGuest = false, _IsOnline = true }, cleo = new() { _Name = "Cleo", _UUID = "c", _IsGuest = false, _IsOnline = true };
        // This toast holds the screen with its priority of 99 while the three events below come
        // in, so that they gather behind it.
        Tell("first", 99);
        Watch(0.5f);
        FriendManager.OnlineFriendsEvent.Raise([bob]);
        FriendManager.OnlineFriendsEvent.Raise([cleo]);
        // Bob leaves before his toast was shown, so the one toast for both names only Cleo.
        bob._IsOnline = false;
        FriendManager.OnlineFriendsEvent.Raise([bob]);
        Watch(Stay + 1);
        Assert.Equal(["first", "Cleo is online"], told);
    }

    private void Tell(string text, int priority) => toasts.AddToNotificationQueue(new Notification { _Type = NotificationType.OFFLINE_CHALLENGES, _ChallengeText = text, _Priority = priority });

    /// <summary>
    /// Makes a challenge as if Ann had sent it and then writes the friend over her as challenger
    /// and owner, so that it reads as one that came from him.
    /// </summary>
    private static ZVChallengeData Challenge(string friend)
    {
        var challenge = ChallengeRules.Make("ann", "Ann", 100, new(), new());
        (challenge.Challenger, challenge.ChallengeOwnerUUID, challenge.ChallengerName) = (friend, friend, friend);
        return challenge;
    }

    /// <summary>Notes each toast that comes, by its text. There is never more than one.</summary>
    private void Watch(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.1f)
        {
            StepSeconds(0.1f);
            var shown = Scenes.FindAll<NotificationsBase>();
            Assert.True(shown.Count < 2);
            if (shown.Count == 0) continue;
            var text = shown[0].GetAllInChildren<Label>().First(static label => label.Text.Length > 0).Text;
            // A toast is seen in many steps but noted once. The same text is noted again only if
            // another one came between.
            if (told.LastOrDefault() != text) told.Add(text);
        }
    }
}
