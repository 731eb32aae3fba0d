namespace Ostrelle.Game;

/// <summary>What floats in a shot's way. The names are also those of the templates.</summary>
public enum CollectibleType
{
    NONE, TARGET_BOARD, STUDS, DRINK_BOTTLE, TIMER_5, TIMER_10, MULTIPLIER_2X, MULTIPLIER_3X, GIFTBOX,
    SCORE_100, SCORE_500, SCORE_1000, ENERGY, GAME_CURRENCY, CASH_CURRENCY, BOOSTER_FIRE, BOOSTER_ICE, BOOSTER_MULTI, PRIZE_CARD,
}

public static class CollectibleKinds
{
    /// <summary>A round can ask for it. All others only do the player good.</summary>
    public static bool IsTarget(this CollectibleType type) => type is CollectibleType.TARGET_BOARD or CollectibleType.STUDS or CollectibleType.DRINK_BOTTLE;
}
