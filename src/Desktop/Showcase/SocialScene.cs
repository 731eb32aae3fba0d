/*
 * Shows what friends send a player, with made-up friends and answers in the web service's place.
 * Open fixes the friends' looks, loads the data with Answer as the service, dresses the player,
 * posts challenges and only then calls Show, which picks the screen by Part. Challenges are built
 * by Own and turned round by Challenge when they come from a friend. A friend's name is also his
 * id, which ties profiles, pictures and challenges together.
 */
using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>
/// What friends want of a player who has many: "social-inbox", "social-news" with all that the game can tell, "social-quiet" when it has nothing to tell, "social-challenges", "social-none" without any, a challenge to take up with
/// "social-reply" and others that have ended with "social-won", "social-lost" and "social-draw"; "social-toasts" shows all
/// toasts one after the other.
/// </summary>
internal sealed class SocialScene : ScreenShow
{
    private static readonly string[] names = ["Mia", "Jonas", "Aylin", "Maximilian", "Zoë", "Theo", "Lina"];

    protected override IEnumerator Open()
    {
        // Looks are numbered in the order of first asking, so asking here keeps them the same in
        // each run, whichever picture loads first. Jonas gets 1, Mia 2, Aylin 4 and Maximilian 7;
        // the second Jonas changes nothing.
        ScreenStage.Meet(["Jonas", .. names]);
        // With "none" each question that reaches the service gets an empty list.
        yield return ScreenStage.Load(Part == "none" ? static _ => "[]" : Answer);
        (PlayerIOManager.UserData.SoftCurrency, PlayerIOManager.UserData.Country) = (8400, "DE");
        // The clothes go on before AddFootballers, which loads the outfit and has the picture
        // taken.
        foreach (var id in new[] { "Night_Shirt_01", "Night_Shorts_01", "Night_Socks_01", "Night_Shoes_01" })
            UserData.pInstance.SavePlayerCustomizationByType(CatalogueManager.GetArticleByID(id)!.type, id, save: false);
        Utilities.GetUniqueID();
        // Left out for "quiet", so that no sale gives the inbox something to tell.
        if (Part != "quiet") new SceneObject("Sales").Add<SalePromoManager>();
        new SceneObject("Stages").Add<StageManager>();
        new SceneObject("Shots").Add<ScenarioManager>();
        yield return AddFootballers();
        // "none" gets a single host challenge that is already completed, in place of the posted
        // ones.
        if (Part != "none") yield return PostChallenges();
        else HostChallengeSystem.Keep(new ZVChallengeData { State = ZVChallengeData.ChallengeState.Completed, ExpiryTime = 60, ChallengeExpiryTime = ServerTime.pCurrentTime.AddHours(1) });
        Show();
    }

    private static IEnumerator PostChallenges()
    {
        new SceneObject("Host").Add<HostSystem>();
        // Gives the new host system time to begin before it is asked for a challenge.
        yield return Wait.Seconds(0.2f);
        HostSystem.InitiateHostChallenge();
        foreach (var (name, country) in new[] { ("Lina", "DE"), ("Theo", "SE"), ("Zoë", "FR"), ("Jonas", "BR") }) FriendManager.AddFriend(Friend(name, country));
        // Theo's challenge has 20 hours left and Lina's ran out an hour ago, so the list has one
        // of each kind.
        PWFModeManager.SaveToSentChallenges([Own("Theo", hours: 20), Own("Lina", hours: -1)]);
        yield return Wait.Seconds(0.1f);
    }

    private void Show()
    {
        switch (Part)
        {
            case "inbox" or "news" or "quiet":
                AddBackground(isEvening: true);
                AddTopBar(States.MainMenu);
                // Published before the inbox opens, so that the news is there when the messages
                // are shown.
                if (Part == "news") PublishUpdate();
                UiInbox.ShowInbox(Part == "inbox" ? UiInbox.SocialTab : UiInbox.MessageTab);
                break;
            case "toasts":
                AddBackground();
                ShowToasts();
                break;
            default:
                AddBackground(isEvening: true);
                AddTopBar(States.ChallengeFriends);
                UiPlayWithFriends.ShowUI(UiPlayWithFriends.InboxTab);
                // These two end at the list; the others open a single challenge over it.
                if (Part is "challenges" or "none") break;
                // The last case is "reply", as the two lists have left by now.
                var (friend, stage) = Part switch { "won" => ("Jonas", Stage.Street), "lost" => ("Zoë", Stage.OverSea), "draw" => ("Mia", Stage.SnowCliff), _ => ("Jonas", Stage.Indoor) };
                var challenge = Challenge(friend, ZVChallengeData.ChallengeState.Waiting);
                challenge.MatchData._Stage = (int)stage;
                // The scores are set against the 340 that Own gives to each challenge: 420 wins,
                // 250 loses and 340 is a draw. A reply skips this and stays waiting.
                if (Part != "reply") challenge = ChallengeRules.Complete(ChallengeRules.Accept(challenge), Part switch { "won" => 420, "lost" => 250, _ => 340 });
                UiChallengeResult.ShowUI(challenge, static () => { });
                break;
        }
    }

    private static void PublishUpdate()
    {
        ProductConfig.Init(null);
        // The entry bears the current platform's name and must be in place before the version
        // controller starts.
        ProductConfig.pInstance.PlatformVersions = [new() { Name = PlatformUtilities.GetCurrentPlatform(), Version = "9.0", UpdateURL = "https://example.com" }];
        ProductVersionController.Init(null, showUiOnReady: false);
    }

    private static void ShowToasts()
    {
        UserData.pLoggedIn = FriendManager.pCanShowNotification = true;
        var toasts = ZVNotificationManager.Instance;
        toasts.AddToNotificationQueue(new Notification
        {
            _Type = NotificationType.ONLINE_CHALLENGE, _Players = [Friend("Maximilian", "DE")], _Priority = 100,
            _RoomToJoin = new("a;b;0", true, 1, 2, new Dictionary<string, object?>()), _Arena = new() { _BetAmount = 500, _WinnerAmount = 900 },
        });
        // All seven names go into one toast, to show it with many players.
        toasts.AddToNotificationQueue(new Notification { _Type = NotificationType.ONLINE_FRIENDS, _Players = [.. names.Select(static name => Friend(name, "DE"))], _Priority = 80 });
    }

    /// <summary>
    /// Gives the bare JSON that ScreenStage sets behind "data" in its reply, so each case must be
    /// valid JSON by itself. The empty user gets his looks there, by the id that was asked for.
    /// Pictures and their addresses are answered before this is called.
    /// </summary>
    private static string Answer(string question) => question switch
    {
        "getChallenge" => Json.Write(Challenges()),
        "getUserByUUID" => Json.Write(new UserData()),
        "getBuddyRequests" => Json.Write(new[] { Friend("Aylin", "TR"), Friend("Bartholomäus Kowalczyk", "PL") }),
        _ => "true",
    };

    private static List<ZVChallengeData> Challenges() =>
    [
        Challenge("Mia", ZVChallengeData.ChallengeState.Waiting), Challenge("Maximilian", ZVChallengeData.ChallengeState.Waiting),
        Challenge("Jonas", ZVChallengeData.ChallengeState.Rejected), Challenge("Zoë", ZVChallengeData.ChallengeState.Completed),
    ];

    /// <summary>
    /// ScreenStage tells women by how an id begins, so the name given here also decides the looks.
    /// </summary>
    private static ZVPlayerInfo Friend(string name, string country) => new() { _Name = name, _UUID = name, _BuddyCode = name, _IsGuest = false, _Country = country };

    private static ZVChallengeData Challenge(string friend, ZVChallengeData.ChallengeState state)
    {
        // Made as the player's own and then turned round. The right side of the assignment is read
        // first, so the player becomes the receiver before the friend takes his place as
        // challenger.
        var challenge = Own(friend, hours: 23);
        (challenge.Receivers, challenge.Challenger, challenge.State) = ([challenge.Challenger], friend, state);
        if (state == ZVChallengeData.ChallengeState.Waiting) (challenge.ChallengeOwnerUUID, challenge.ChallengerName, challenge.ChallengeOwnerCountry) = (friend, friend, "TR");
        return challenge;
    }

    /// <summary>
    /// Negative hours make a challenge that has already run out.
    /// </summary>
    private static ZVChallengeData Own(string friend, int hours)
    {
        var challenge = ChallengeRules.Make(friend, friend, 340, new() { _Stage = 1 }, new() { _BetAmount = 1000, _WinnerAmount = 1800 });
        challenge.ChallengeExpiryTime = ServerTime.pCurrentTime.AddHours(hours);
        return challenge;
    }
}
