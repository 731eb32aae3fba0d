namespace Ostrelle.Game;

/// <summary>The free charges: given by the match and by lessons. They last until the next shot begins.</summary>
public sealed partial class PowerupManager
{
    /// <summary>The powerups that can be collected.</summary>
    private static readonly PowerupType[] collected = [PowerupType.FireBall, PowerupType.FreezeBall, PowerupType.MultiBall];

    [Runtime] public Dictionary<PowerupType, int> freePowerUps { get; } = [];

    /// <summary>Sets the free charges of the given powerups, after taking away all others if asked to.</summary>
    public static void FreePowerUps(IEnumerable<MatchData.FreePowerup> powerupList, bool clear)
    {
        if (!Instance) return;
        if (clear) Instance.freePowerUps.Clear();
        foreach (var free in powerupList ?? []) Instance.freePowerUps[free.powerupType] = free.count;
        Instance.UpdateAllButtons();
    }

    /// <summary>Older profiles count what was collected under the powerups' names, apart from what the player owns. It is his as well.</summary>
    public static void FetchBoosters()
    {
        foreach (var type in collected)
        {
            if (UserData.GetInt(type.ToString()) is not (> 0 and var count) || !BoosterManager.IsBooster(type)) continue;
            BoosterManager.AddQuantityToInventory(count, type, inSave: false);
            UserData.AddData(type.ToString(), 0);
        }
    }

    /// <summary>Whether this match has given free charges of a powerup, even if none is left.</summary>
    public static bool IsFreeInMatch(PowerupType type) => Instance && Instance.freePowerUps.ContainsKey(type);

    public static int CountFreeCharges(PowerupType type) => Instance ? Instance.freePowerUps.GetValueOrDefault(type) : 0;

    /// <summary>A press that is refused must not cost a charge.</summary>
    private bool TakeFreeCharge(PowerupType type)
    {
        if (GetRefusal(type) is not null || freePowerUps.GetValueOrDefault(type) < 1) return false;
        freePowerUps[type]--;
        return true;
    }
}
