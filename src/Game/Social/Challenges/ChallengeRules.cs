using static Ostrelle.Game.ZVChallengeData;

namespace Ostrelle.Game;

/// <summary>How a challenge goes from one player to the other and back, which ones a player sees, and when.</summary>
public static class ChallengeRules
{
    private const int TwoDays = 2880;

    /// <summary>An answer waits for a month to be looked at.</summary>
    private const int AnswerMinutes = 43_200;

    public static int MostOpen => GameDataConfig.GetInt("MostOpenChallenges", 5);

    private static DateTime Now => ServerTime.pCurrentTime;

    /// <summary>What the player has just played, for a friend to beat.</summary>
    public static ZVChallengeData Make(string friendId, string friendName, long score, MultiplayerMatchData match, ZVMatchArenaSettings.ZVMatchAreana arena)
    {
        var minutes = GameDataConfig.GetInt("ChallengeExpiryTime", 1440);
        return new ZVChallengeData
        {
            ChallengeID = Guid.NewGuid().ToString(), ChallengeOwnerUUID = UserData.GetPlayerID(), Challenger = UserData.GetPlayerID(),
            ChallengeOwnerCountry = UserData.pInstance.Country, ChallengerName = UserData.GetName(), OpponentName = friendName,
            Receivers = [friendId], ChallengerScore = score, MatchData = match, BetAmount = arena._BetAmount, RewardAmount = arena._WinnerAmount,
            ExpiryTime = minutes, ChallengeExpiryTime = Now.AddMinutes(minutes), BuzzExpireTime = GetNextBuzz(0),
        };
    }

    /// <summary>The player is about to play; he hasn't for ever.</summary>
    public static ZVChallengeData Accept(ZVChallengeData challenge)
    {
        var answer = Answer(challenge, ChallengeState.Accepted);
        answer.ChallengeCompletionTime = Now.AddMinutes(GameDataConfig.GetInt("ChallengeCompletionTime", 5));
        return answer;
    }

    public static ZVChallengeData Reject(ZVChallengeData challenge) => Answer(challenge, ChallengeState.Rejected);

    /// <summary>The player wanted to play and couldn't.</summary>
    /// <param name="accepted">What <see cref="Accept"/> has made.</param>
    public static ZVChallengeData Return(ZVChallengeData accepted)
    {
        var answer = accepted.Clone();
        answer.State = ChallengeState.Rejected;
        return answer;
    }

    /// <param name="accepted">What <see cref="Accept"/> has made.</param>
    public static ZVChallengeData Complete(ZVChallengeData accepted, long score)
    {
        var answer = accepted.Clone();
        (answer.OpponentScore, answer.State) = (score, ChallengeState.Completed);
        return answer;
    }

    /// <summary>The challenges in an answer of the service, or none if it holds no list. Those that can't be played or settled are left out.</summary>
    public static List<ZVChallengeData> Read(string reply) => ServiceReply.ReadList<ZVChallengeData>(reply)?.FindAll(IsSound);

    /// <summary>
    /// What has come for the player and is worth a look, and the host's challenge. Who has accepted and not played in time
    /// has lost.
    /// </summary>
    public static List<ZVChallengeData> FindReceived(IEnumerable<ZVChallengeData> challenges)
    {
        var received = new List<ZVChallengeData>();
        foreach (var challenge in challenges.Where(IsWelcome))
        {
            if (challenge.State == ChallengeState.Accepted)
            {
                if (challenge.ChallengeCompletionTime >= Now) continue;
                (challenge.State, challenge.OpponentScore) = (ChallengeState.Completed, 0);
            }
            else if (challenge.HasExpired()) continue;
            received.Add(challenge);
        }
        return WithHost(received);
    }

    /// <summary>Only what the player may still say yes or no to.</summary>
    public static List<ZVChallengeData> FindWaiting(IEnumerable<ZVChallengeData> challenges) => WithHost([.. challenges.Where(static challenge => IsWelcome(challenge) && IsWaiting(challenge))]);

    public static bool IsWaiting(ZVChallengeData challenge) => challenge is { State: ChallengeState.Waiting } && !challenge.HasExpired();

    /// <summary>Nobody waits for an answer any more, and the service wouldn't take it.</summary>
    public static bool IsForgotten(ZVChallengeData challenge) => challenge.ChallengeExpiryTime.AddMinutes(AnswerMinutes) < Now;

    /// <summary>The owner hears of it under the same id. The host's challenge stays where it is.</summary>
    private static ZVChallengeData Answer(ZVChallengeData challenge, ChallengeState state)
    {
        var answer = challenge.Clone();
        answer.State = state;
        if (!challenge.IsFromHost) (answer.ExpiryTime, answer.Receivers, answer.Challenger) = (AnswerMinutes, [challenge.Challenger], UserData.GetPlayerID());
        return answer;
    }

    private static List<ZVChallengeData> WithHost(List<ZVChallengeData> challenges)
    {
        if (HostChallengeSystem.GetHostChallenge() is { } host && IsWaiting(host)) challenges.Add(host);
        return challenges;
    }

    /// <summary>Other players' games have written it.</summary>
    private static bool IsSound(ZVChallengeData challenge)
    {
        if (challenge is { ChallengeID: not null, Challenger: not null, Receivers: [not null, ..], MatchData._Scenarios: not null, BetAmount: >= 0, RewardAmount: >= 0 }) return true;
        ZVDebug.LogError($"Challenge {challenge.ChallengeID} is incomplete and left out", Mask.Social);
        return false;
    }

    private static bool IsWelcome(ZVChallengeData challenge)
    {
        if (!UserData.IsBlocked(challenge.Challenger)) return true;
        ZVDebug.Log(Mask.Social, $"The challenger is blocked: {challenge.ChallengeID} is left out");
        return false;
    }

    /// <param name="count">So often the friend has heard of it before; only the first two waits have values of their own.</param>
    internal static DateTime GetNextBuzz(int count) => Now.AddMinutes(GameDataConfig.GetIntArray("BuzzResetTimer", []).ElementAtOrDefault(count) is > 0 and var minutes ? minutes : TwoDays);
}
