namespace Ostrelle.Game;

/// <summary>Carries challenges between the player and the service. The host's challenge lies on the device.</summary>
public static class ChallengePost
{
    /// <summary>Asks for all that has come for the player, and hands on none if there was no answer.</summary>
    public static void Fetch(Action<List<ZVChallengeData>> callback)
    {
        if (!ProductConfig.HasService) callback([]);
        else WSChallengeSystem.GetChallenges((inEvent, reply, _) => callback(inEvent == WebServiceEvent.COMPLETE ? ChallengeRules.Read(reply) : null), null);
    }

    /// <summary>The player begins to play; the owner hears that he does.</summary>
    public static ZVChallengeData Accept(ZVChallengeData challenge)
    {
        var accepted = ChallengeRules.Accept(challenge);
        if (!challenge.IsFromHost) WSChallengeSystem.DeleteChallenge(null, challenge.ChallengeID, null);
        Send(accepted);
        return accepted;
    }

    /// <summary>An answer that gets lost is only logged: the player goes on.</summary>
    public static void Send(ZVChallengeData challenge)
    {
        if (challenge.IsFromHost) HostChallengeSystem.Keep(challenge);
        else WSChallengeSystem.SendChallenge(OnChallengeSent, Json.Write(challenge), null);
    }

    /// <summary>Takes a challenge off the player's list while he waits. If that fails he hears of it, and it stays. The host's was never on the service's.</summary>
    public static void Delete(ZVChallengeData challenge, Action onGone)
    {
        if (challenge.IsFromHost)
        {
            onGone();
            return;
        }
        UiLoadingCursor.Show(true);
        WSChallengeSystem.DeleteChallenge((inEvent, _, _) =>
        {
            UiLoadingCursor.Show(false);
            if (inEvent == WebServiceEvent.COMPLETE) onGone();
            else GuiManager.Instance.Popup.ShowPanel(new PopupData { message = "challenge_delete_failed", okayText = "ok", showOk = true }, localize: true);
        }, challenge.ChallengeID, null);
    }

    /// <summary>Reminds the friend. Whether that reaches him or not, the owner has to wait before the next time.</summary>
    public static void Buzz(ZVChallengeData challenge, Action onEnd)
    {
        UiLoadingCursor.Show(true);
        WSChallengeSystem.BuzzFriend((_, _, _) =>
        {
            UiLoadingCursor.Show(false);
            ChallengeRules.HasBuzzed(challenge);
            onEnd();
        }, Json.Write(challenge), null);
    }

    private static void OnChallengeSent(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (inEvent == WebServiceEvent.ERROR) ZVDebug.LogError($"OnChallengeSent : {inEvent} {inData}", Mask.Social);
    }
}
