namespace Ostrelle.Game;

/// <summary>A new player's first challenge shows him how to take one up. His first match for one is free; that is noted here as well.</summary>
internal static class HostLessons
{
    private const string FriendsLesson = "TutorialHighlightvsFriends";
    private const string ReplyLesson = "TutorialReplyHostChallenge";
    private const string AcceptLesson = "TutorialAcceptHostChallenge";

    /// <summary>The preference that says where the free match stands: 1 waits to be played, 2 has been.</summary>
    public const string FreeMatchKey = "PlayedFTUEHostChallenge";

    public static bool HasFreeMatch => Preferences.GetInt(FreeMatchKey, -1) == 1;

    /// <summary>Whether the match that begins is the free one.</summary>
    public static bool TakeFreeMatch()
    {
        if (!HasFreeMatch) return false;
        Keep(FreeMatchKey, 2);
        return true;
    }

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
        {
            Keep(FreeMatchKey, 0);
            TutorialManager.StartTutorial(AcceptLesson, target: accept.Get<BoxCollider>());
        }
        else if (Preferences.GetInt(FreeMatchKey, -1) == 0) Keep(FreeMatchKey, 1);
    }

    /// <summary>The player takes up the host's challenge, or would if he could pay.</summary>
    public static void NoteAnswer()
    {
        if (!Preferences.Has(FreeMatchKey)) Keep(FreeMatchKey, 1);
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
