namespace Ostrelle.Game;

/// <summary>
/// The player's medals: a balance that matches take from and pay into, the total ever won, and what he has won in each
/// arena towards its next bag.
/// </summary>
public static partial class MedalSystemManager
{
    public static int GetCurrentMedalCount() => UserData.pInstance.CurrentMedals;

    public static int GetPlayersTotalMedals() => UserData.pInstance.TotalMedals;

    /// <summary>The balance never falls below 0.</summary>
    public static void AddOrDeductCurrentAmount(int amount, bool add) => UserData.UpdateCurrentMedalCount(amount, add);

    public static void AddTotalAmount(int amount) => UserData.UpdateTotalMedals(amount);

    public static int GetTotalAmountWonForTier(int tier, GameType gameType) => UserData.pInstance.GetTierInfoForMode(tier, gameType).MedalsWon;

    /// <summary>Towards the next bag.</summary>
    public static int GetAmountWonForTier(int tier, GameType gameType)
    {
        var (won, forBag) = (GetTotalAmountWonForTier(tier, gameType), GetRequiredAmountToUnlockBagForTier(tier, gameType));
        return won >= forBag ? won - forBag : won;
    }

    public static void AddAmountForTier(int tier, GameType gameType) => AddAmountForTier(tier, GetAmountOnWinForMode(gameType, tier), gameType);

    public static void AddAmountForTier(int tier, int amount, GameType gameType)
    {
        UserData.pInstance.GetTierInfoForMode(tier, gameType).AddMedals(amount);
        UserData.Save();
    }

    public static void ResetMedalsForMode(int tier, GameType gameType)
    {
        UserData.pInstance.GetTierInfoForMode(tier, gameType).ResetMedals();
        UserData.Save();
    }

    /// <param name="state">The application's state of the mode: two kinds of match fill one bag.</param>
    public static int GetTotalAmountWonForState(string state, int tier) => GamesOf(state).Sum(game => GetTotalAmountWonForTier(tier, game));

    public static int GetAmountWonForState(string state, int tier) => GamesOf(state).Sum(game => GetAmountWonForTier(tier, game));

    /// <summary>Whether the arena's bag is due; asking changes nothing.</summary>
    public static bool IsBagDueForState(string state, int tier) => OnlineMode.Current.IsForMedals && IsFull(state, tier);

    /// <summary>
    /// Whether the arena's bag is due, and if so pays for it with the medals won there. What is left over stays with the kind
    /// of match that brought more, or else with the second one. Friends play for no bag, but it is paid for all the same.
    /// </summary>
    public static bool CanRewardBagForState(string state, int tier)
    {
        if (!IsFull(state, tier)) return false;
        var games = GamesOf(state);
        if (games is [var first, var second])
        {
            var (won, other) = (GetTotalAmountWonForTier(tier, first), GetTotalAmountWonForTier(tier, second));
            var excess = won + other - GetRequiredAmountToUnlockBagForTier(tier, first);
            foreach (var game in games) ResetMedalsForMode(tier, game);
            if (excess > 0) AddAmountForTier(tier, excess, won > other ? first : second);
        }
        return OnlineMode.Current.IsForMedals;
    }

    /// <summary>The same for one kind of match by itself. Where a win brings no medals there is no bag.</summary>
    public static bool CanRewardBagForTier(int tier, GameType gameType)
    {
        var needed = GetRequiredAmountToUnlockBagForTier(tier, gameType);
        var excess = GetTotalAmountWonForTier(tier, gameType) - needed;
        if (needed <= 0 || excess < 0) return false;
        ResetMedalsForMode(tier, gameType);
        if (excess > 0) AddAmountForTier(tier, excess, gameType);
        return OnlineMode.Current.IsForMedals && GetAmountOnWinForMode(gameType, tier) > 0;
    }

    /// <summary>An arena without a rule has no bag.</summary>
    private static bool IsFull(string state, int tier) =>
        GamesOf(state) is [var game, ..] && GetRequiredAmountToUnlockBagForTier(tier, game) is > 0 and var needed
        && GetTotalAmountWonForState(state, tier) >= needed;

    private static GameType[] GamesOf(string state) => [.. OnlineMode.In(state).Where(static mode => mode.IsForMedals).Select(static mode => mode.Game)];
}
