namespace Ostrelle.Game;

public sealed partial class MatchStake
{
    /// <summary>A friend who waits for an answer gets his stake back, too: he would win against somebody who couldn't play.</summary>
    private static partial void ReturnChallenge(StakeInDoubt stake)
    {
        var challenge = stake.Challenge.Length > 0 ? Json.Read<ZVChallengeData>(stake.Challenge) : null;
        // Out of an older game, which ended before the service had taken it.
        if (challenge is { State: ZVChallengeData.ChallengeState.Waiting })
        {
            ChallengeStakes.ReturnEarly(challenge);
            return;
        }
        User.AddSoftCurrency(stake.Cash);
        if (challenge is not null) ChallengePost.Send(ChallengeRules.Return(challenge));
    }

    private static partial void CountAgainst(string friend, int losses, int wins)
    {
        if (friend.Length == 0) return;
        var record = PWFStats.Load(friend);
        record.Losses += losses;
        record.Wins += wins;
        record.Save(friend);
    }
}
