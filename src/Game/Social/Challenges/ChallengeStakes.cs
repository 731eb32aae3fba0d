using static Ostrelle.Game.ZVChallengeData;

namespace Ostrelle.Game;

/// <summary>
/// What a challenge costs and brings the player. Its id is settled once, however often he looks at the result and whatever
/// arrives after it.
/// </summary>
public static class ChallengeStakes
{
    /// <summary>Pays out what has been decided; false if that was done before, or nothing is decided.</summary>
    public static bool Settle(ZVChallengeData challenge) => challenge.State switch
    {
        ChallengeState.Completed => Pay(challenge, () => TakeResult(challenge)),
        ChallengeState.Rejected => ReturnBet(challenge),
        _ => false,
    };

    /// <summary>Nobody has played for it: the owner gets back what he has staked.</summary>
    public static bool ReturnBet(ZVChallengeData challenge) => challenge.IsOwn && Pay(challenge, () => ReturnEarly(challenge));

    /// <summary>
    /// The service hasn't confirmed the challenge, so the owner gets his stake back. It may have arrived all the same: once the friend has
    /// played, both play for it.
    /// </summary>
    public static void ReturnEarly(ZVChallengeData challenge) =>
        new Purchase(Money.Cash, price: 0, () => UserData.pInstance.AddCurrency(Money.Cash, challenge.BetAmount), EarlyReturn(challenge)).Pay();

    private static string EarlyReturn(ZVChallengeData challenge) => "Unsent-" + challenge.ChallengeID;

    private static bool Pay(ZVChallengeData challenge, Action grant) =>
        new Purchase(Money.Cash, price: 0, grant, "Challenge-" + challenge.ChallengeID).Pay() == Purchase.Result.Paid;

    private static void TakeResult(ZVChallengeData challenge)
    {
        var (user, city, friend) = (UserData.pInstance, challenge.MatchData._Stage, challenge.Friend);
        var record = PWFStats.Load(friend);
        user.AddTieredMatchesCompleatedForMode(city, 1, GameType.WithFriends);
        if (challenge.HasLocalPlayerWonChallenge())
        {
            record.Wins++;
            user.TotalPWFWon++;
            user.PWFWinStreak++;
            user.TotalSCWinningsFM = int.CreateSaturating((long)user.TotalSCWinningsFM + challenge.RewardAmount);
            user.AddTieredMatchesWonForMode(city, 1, GameType.WithFriends);
            user.AddCurrency(Money.Cash, challenge.RewardAmount);
        }
        else if (challenge.IsDraw)
        {
            record.Draws++;
            user.AddTieredTotalMatchesForMode(city, 1, GameType.WithFriends);
            user.AddCurrency(Money.Cash, challenge.BetAmount);
        }
        else
        {
            record.Losses++;
            user.PWFWinStreak = 0;
            user.AddTieredMatchesLostForMode(city, 1, GameType.WithFriends);
        }
        if (Purchase.IsSettled(EarlyReturn(challenge))) user.SubtractCurrency(Money.Cash, Math.Min(user.SoftCurrency, challenge.BetAmount));
        record.Save(friend);
    }
}
