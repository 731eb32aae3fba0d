namespace Ostrelle.Game;

/// <summary>A new player's first challenge shows him how to take one up. His first match for one is free; that is noted here as well.</summary>
internal static class HostLessons
{
    private const string FriendsLesson = "TutorialHighlightvsFriends";
    private const string ReplyLesson = "TutorialReplyHostChallenge";
    private const string AcceptLesson = "TutorialAcceptHostChallenge";

    /// <summary>The preference that notes that the free match has been played.</summary>
    private const string FreeMatchKey = "PlayedFTUEHostChallenge";
    private const int Played = 2;

    public static bool HasFreeMatch => Preferences.GetInt(FreeMatchKey) != Played;

    /// <summary>A match for the host has begun.</summary>
    public static void EndFreeMatch() => Keep(FreeMatchKey, Played);

    /// <summary>In the list of challenges. After it the player may hear of the social network.</summary>
    public static void ShowReply(Button reply)
    {
        if (!reply.Object.Active || TutorialManager.IsTutorialActive || !TutorialManager.IsTutorialComplete(FriendsLesson) || TutorialManager.IsTutorialComplete(ReplyLesson)) return;
        if (!Preferences.Has(UserNotifyFacebookConnect.AfterChallengeKey)) Keep(UserNotifyFacebookConnect.AfterChallengeKey, 1);
        TutorialManager.OnTutorialSkipped.AddForNext(OnReplySkipped);
        TutorialManager.StartTutorial(ReplyLesson, target: reply.Get<BoxCollider>());
    }

    /// <summary>On the challenge's own screen.</summary>
    public static void ShowAccept(Button accept)
    {
        if (accept.Object.Active && !TutorialManager.IsTutorialActive && TutorialManager.IsTutorialComplete(ReplyLesson) && !TutorialManager.IsTutorialComplete(AcceptLesson))
            TutorialManager.StartTutorial(AcceptLesson, target: accept.Get<BoxCollider>());
    }

    /// <summary>Who says "later" isn't asked at every visit.</summary>
    private static void OnReplySkipped(Tutorial tutorial)
    {
        if (tutorial.Name == ReplyLesson) Data.Persistent.MarkTutorialComplete(ReplyLesson);
    }

    private static void Keep(string key, int value)
    {
        Preferences.Set(key, value);
        Preferences.Save();
    }
}
