namespace Ostrelle.Game;

/// <summary>When bags are given.</summary>
public static partial class BagManager
{
    /// <summary>The profile's custom value that holds when the last bonus bag was taken.</summary>
    public const string UserData_Key_LastBonusDateTime = "BAG_BonusTimer";

    /// <summary>The bag for completing a career level, or none. Levels count from 1.</summary>
    public static string GetSagaBagFor(int level) => Drops._SagaDrop.GetBagFor(level);

    /// <summary>Draws the bag of a career level; empty for a level without one.</summary>
    public static List<Reward> GetRewardSaga(int level) => Draw(GetSagaBagFor(level));

    /// <param name="gameId">The name of a <see cref="GameType"/>.</param>
    public static BagDrop.Multiplayer.Drop GetMultiplayerDrop(string gameId, int tier) => Drops._Multiplayer.GetGame(gameId)?.GetDrop(tier);

    /// <summary>The bag that so many wins have just earned, or none.</summary>
    public static string GetMultiplayerDrop(string gameId, int tier, int wins) => Drops._Multiplayer.GetGame(gameId)?.GetBagFor(tier, wins);

    /// <summary>The same as a declaration, without an id if there is none.</summary>
    public static ProbabilityRule.Declaration.Bag GetMultiplayerBagForTierAndWins(string ruleKey, string gameId, int tier, int wins) =>
        GetMultiplayerDrop(gameId, tier, wins) is { } bag ? GetBag(ruleKey, bag) : new();

    public static BagDrop.Bonus.Drop GetBonusBagDrop() => Drops._BonusDrop._Drop.FirstOrDefault();

    public static string GetBonusDropBagID() => GetBonusBagDrop()?.RewardBagID;

    /// <summary>
    /// Seconds until the bonus bag can be taken. Who never took one has it at once. If the last one was taken by a clock that
    /// ran ahead, the wait begins now.
    /// </summary>
    public static double GetBonusRemainingTime()
    {
        if (GetBonusBagDrop() is not { } drop || UserData.GetString(UserData_Key_LastBonusDateTime) is not { Length: > 0 } taken) return 0;
        var passed = (ServerTime.pCurrentTime - ServerTime.Parse(taken)).TotalSeconds;
        if (passed < 0) ResetBonusTimer();
        return Math.Clamp(drop.seconds - passed, 0, drop.seconds);
    }

    public static bool CanShowBonus() => GetBonusBagDrop() is not null && GetBonusRemainingTime() == 0;

    public static void ResetBonusTimer() =>
        UserData.pInstance.SetCustomData(UserData_Key_LastBonusDateTime, ServerTime.pCurrentTimeString);

    public static List<Reward> GetRewardsForBonus() => Draw(GetBonusDropBagID());

    private static List<Reward> Draw(string bagId) =>
        string.IsNullOrEmpty(bagId) ? [] : GetRewardsFor(Prob_RuleKey_Default, bagId);
}
