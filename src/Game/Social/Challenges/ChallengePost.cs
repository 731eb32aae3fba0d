namespace Ostrelle.Game;

/// <summary>Carries challenges between the player and the service. The host's challenge lies on the device.</summary>
public static class ChallengePost
{
    /// <summary>Asks for all that has come for the player, and hands on none if there was no answer.</summary>
    public static void Fetch(Action<List<ZVChallengeData>> callback)
    {
        HostSystem.InitiateHostChallenge();
        WSChallengeSystem.GetChallenges((inEvent, reply, _) => callback(inEvent == WebServiceEvent.COMPLETE ? ChallengeRules.Read(reply) : null), null);
    }

    /// <summary>An answer that gets lost is only logged: the player goes on.</summary>
    public static void Send(ZVChallengeData challenge)
    {
        if (challenge.IsFromHost) HostChallengeSystem.Keep(challenge);
        else WSChallengeSystem.SendChallenge(OnChallengeSent, Json.Write(challenge), null);
    }

    /// <summary>Takes a challenge off the player's list. The host's was never on the service's.</summary>
    /// <param name="onEnd">Gets whether it is gone.</param>
    public static void Delete(ZVChallengeData challenge, Action<bool> onEnd)
    {
        if (challenge.IsFromHost) onEnd(true);
        else WSChallengeSystem.DeleteChallenge((inEvent, _, _) => onEnd(inEvent == WebServiceEvent.COMPLETE), challenge.ChallengeID, null);
    }

    /// <summary>Reminds the friend. Whether that reaches him or not, the owner has to wait before the next time.</summary>
    /// <param name="onEnd">Gets whether the device still knows the challenge.</param>
    public static void Buzz(ZVChallengeData challenge, Action<bool> onEnd) =>
        WSChallengeSystem.BuzzFriend((_, _, _) => onEnd(ChallengeRules.HasBuzzed(challenge)), Json.Write(challenge), null);

    private static void OnChallengeSent(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (inEvent == WebServiceEvent.ERROR) ZVDebug.LogError($"OnChallengeSent : {inEvent} {inData}", Mask.Social);
    }
}
