namespace Ostrelle.Game;

/// <summary>A booster that is used in a match costs a charge.</summary>
public static partial class BoosterManager
{
    /// <summary>The player has one, and this match doesn't give it for free.</summary>
    public static bool CostsCharge(PowerupType type) => IsBooster(type) && IsItemOwend(type) && !PowerupManager.IsFreeInMatch(type);

    public static void ConsumeQuantityFor(PowerupType type, int quantity)
    {
        if (!CostsCharge(type)) return;
        var key = GetKey(type);
        if (GetQuantityForItem(type) - quantity >= 1) UserData.pInstance.AddToOwnedItems(key, -quantity, inSave: true);
        else
        {
            UserData.pInstance.PlayerOwnedItems.Remove(key);
            UserData.Save();
        }
    }

    private static partial void FollowMatches() => PowerupManager.OnPowerupActivated.AddOnce(HandleOnPowerupActivated);

    private static void HandleOnPowerupActivated(PowerupType type)
    {
        if (IsBooster(type)) ConsumeQuantityFor(type, 1);
    }
}
