using static Ostrelle.Game.ZVChallengeData;

namespace Ostrelle.Game;

/// <summary>Carries challenges between the player and the service. The host's challenge lies on the device.</summary>
public static class ChallengePost
{
    /// <summary>
    /// What the player has played and the service hasn't confirmed yet: answers, and challenges of his own. Once one of those has expired he can take
    /// his stake back himself.
    /// </summary>
    private const string UnconfirmedKey = "UnconfirmedAnswers";

    private static List<ZVChallengeData> Unconfirmed
    {
        get => Stored.Get<List<ZVChallengeData>>(UnconfirmedKey)?.FindAll(static sent => sent.State == ChallengeState.Waiting ? !sent.HasExpired() : !ChallengeRules.IsForgotten(sent)) ?? [];
        set => Stored.Keep(UnconfirmedKey, value);
    }

    /// <summary>Asks for all that has come for the player, and hands on none if there was no answer.</summary>
    public static void Fetch(Action<List<ZVChallengeData>> callback)
    {
        // The service may hear of his answers only now: what he has played doesn't wait for him again.
        var answered = Unconfirmed.ConvertAll(static sent => sent.ChallengeID);
        if (!ProductConfig.HasService) callback([]);
        else WSChallengeSystem.GetChallenges((inEvent, reply, _) =>
        {
            if (inEvent != WebServiceEvent.COMPLETE)
            {
                callback(null);
                return;
            }
            SendAgain();
            var challenges = ChallengeRules.Read(reply);
            challenges?.RemoveAll(challenge => challenge.State == ChallengeState.Waiting && answered.Contains(challenge.ChallengeID));
            if (challenges is not null) ReturnStakes(challenges);
            callback(challenges ?? []);
        }, null);
    }

    /// <summary>The player begins to play; the owner hears that he does.</summary>
    public static ZVChallengeData Accept(ZVChallengeData challenge)
    {
        var accepted = ChallengeRules.Accept(challenge);
        if (!challenge.IsFromHost) WSChallengeSystem.DeleteChallenge(null, challenge.ChallengeID, null);
        Send(accepted);
        return accepted;
    }

    /// <summary>
    /// The player goes on at once, and may end his game: what gets lost is sent again. Without his answer the owner would see another result than he.
    /// His own challenge has his stake in it, which comes back if the service doesn't take it.
    /// </summary>
    /// <param name="onEnd">Hears whether it has taken that, and tells the player; null if there was no answer.</param>
    public static void Send(ZVChallengeData challenge, Action<bool?> onEnd = null)
    {
        if (challenge.IsFromHost)
        {
            HostChallengeSystem.Keep(challenge);
            return;
        }
        if (challenge.State == ChallengeState.Waiting) PWFModeManager.SaveToSentChallenges(challenge);
        Unconfirmed = [.. Unconfirmed.Where(earlier => earlier.ChallengeID != challenge.ChallengeID), challenge];
        Carry(challenge, onEnd ?? TellIfUnsent);
    }

    /// <summary>The player does something else by now.</summary>
    public static void TellIfUnsent(bool? hasArrived)
    {
        if (hasArrived == false) NotificationPanel.ShowUI(Localization.Get("challenge_unsent"));
    }

    /// <summary>Takes a challenge off the player's list while he waits. If that fails he hears of it, and it stays. The host's was never on the service's, and a friend's left that when he began to play.</summary>
    public static void Delete(ZVChallengeData challenge, Action onGone)
    {
        if (challenge.IsFromHost || challenge is { IsOwn: false, State: ChallengeState.Completed })
        {
            onGone();
            return;
        }
        WSChallengeSystem.DeleteChallenge(GuiManager.AwaitReply(_ => onGone(), "challenge_delete_failed"), challenge.ChallengeID, null);
    }

    /// <summary>Reminds the friend. Whether that reaches him or not, the owner has to wait before the next time.</summary>
    public static void Buzz(ZVChallengeData challenge)
    {
        WSChallengeSystem.BuzzFriend(null, Json.Write(challenge), null);
        SentChallenges.NoteReminder(challenge);
    }

    /// <summary>Nobody plays any more for what was declined or forgotten, whether the player looks at his list in time or not.</summary>
    private static void ReturnStakes(List<ZVChallengeData> challenges)
    {
        var declined = challenges.Where(static challenge => challenge.State == ChallengeState.Rejected);
        foreach (var ended in declined.Concat(SentChallenges.TakeForgotten(challenges))) ChallengeStakes.ReturnBet(ended);
    }

    /// <summary>The service answers. What he has played as a guest comes from his account, if he has connected one since.</summary>
    private static void SendAgain()
    {
        foreach (var answer in Unconfirmed.Where(static answer => Utilities.IsLocalPlayerID(answer.Challenger)))
        {
            answer.Challenger = UserData.GetPlayerID();
            Carry(answer, TellIfUnsent);
        }
    }

    private static void Carry(ZVChallengeData challenge, Action<bool?> onEnd) => WSChallengeSystem.SendChallenge((inEvent, reply, _) =>
    {
        var isRefused = WebRequest.IsRefusal && challenge.State == ChallengeState.Waiting;
        if (inEvent == WebServiceEvent.ERROR) ZVDebug.LogError($"Challenge {challenge.ChallengeID} hasn't been sent: {reply}", Mask.Social);
        if (inEvent == WebServiceEvent.ERROR && !isRefused)
        {
            onEnd(null);
            return;
        }
        var open = Unconfirmed;
        // The player may have given his next answer meanwhile, or another try was quicker.
        var isDecided = open.RemoveAll(sent => (sent.ChallengeID, sent.State) == (challenge.ChallengeID, challenge.State)) > 0;
        Unconfirmed = open;
        if (isRefused && isDecided)
        {
            SentChallenges.Remove(challenge);
            ChallengeStakes.ReturnEarly(challenge);
        }
        onEnd(!isRefused || SentChallenges.Contains(challenge));
    }, Json.Write(challenge), null);
}
