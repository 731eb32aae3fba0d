namespace Ostrelle.Game;

/// <summary>The free charges: given by the match, by lessons and by what was collected. They last until the next shot begins.</summary>
public sealed partial class PowerupManager
{
    /// <summary>The powerups whose pickups the profile counts under their names.</summary>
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

    /// <summary>Gives out what the player has collected.</summary>
    public static void FetchBoosters()
    {
        var found = new List<MatchData.FreePowerup>();
        foreach (var type in collected)
            if (UserData.GetInt(type.ToString()) is > 0 and var count) found.Add(new() { powerupType = type, count = count });
        if (found.Count > 0) FreePowerUps(found, clear: false);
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
