namespace Ostrelle.Game;

/// <summary>Knows the boosters' rules and prices, and keeps the player's charges of them in the profile.</summary>
public static partial class BoosterManager
{
    private const string _Prefix = "Booster_";

    private static readonly DataFile<BoosterDetails> file = new("BoosterData.xml", "Failed to load {0}", "Failed to load : {0}\n{1}");

    private static BoosterDetails mBoosterDetals => file.Record;

    /// <summary>None, with an error in the log, until the data file has been read.</summary>
    public static BoosterDetails pBoosterDetails
    {
        get
        {
            if (mBoosterDetals is null) ZVDebug.LogError("Cant fetch booster details, its null!!!");
            return mBoosterDetals;
        }
    }

    public static float pEquipBoosterTimeout => pBoosterDetails?._EquipBoosterTimeout ?? 0;

    public static void Init()
    {
        file.Load();
        FollowMatches();
    }

    public static List<BoosterRuleSet> GetRulesList() => pBoosterDetails?._RuleSet;

    public static BoosterRuleSet GetRuleSetFor(PowerupType type) => pBoosterDetails?.GetRuleSet(type);

    public static BoosterCostDetails GetCostDetailsFor(PowerupType type) => GetRuleSetFor(type)?._CostDetails;

    /// <summary>Whether there is a rule for a powerup at all; unlike the others, this may be asked about any.</summary>
    public static bool IsBooster(PowerupType type) => mBoosterDetals is not null && mBoosterDetals._RuleSet.Exists(rule => rule._Type == type);

    /// <summary>The cheapest way to pay, or none for a powerup that isn't sold. The list stays in the order of its prices.</summary>
    public static BoosterCostDetails.Details GetMinCostDetailsFor(PowerupType type)
    {
        if (GetCostDetailsFor(type)?._Details is not { Count: > 0 } options) return null;
        options.Sort(static (a, b) => a._Amount.CompareTo(b._Amount));
        return options[0];
    }

    public static PowerupType GetPowerupTypeByID(string ID) => pBoosterDetails?.GetBoosterType(ID) ?? PowerupType.Undefined;

    public static bool IsItemOwend(PowerupType type) => GetKey(type) is { } key && UserData.pInstance.IsItemOwned(key);

    public static int GetQuantityForItem(PowerupType type) => GetKey(type) is { } key ? UserData.pInstance.GetOwnedItemCount(key) : 0;

    public static void AddQuantityToInventory(int quantity, PowerupType type, bool inSave)
    {
        if (GetKey(type) is { } key) UserData.pInstance.AddToOwnedItems(key, quantity, inSave);
    }

    public static void AddQuantityToInventory(int quantity, string ID) =>
        UserData.pInstance.AddToOwnedItems(GetKey(ID), quantity, inSave: true);

    /// <summary>None for a powerup that is no booster.</summary>
    public static string GetKey(PowerupType type) => GetRuleSetFor(type) is { } rule ? GetKey(rule._Key) : null;

    public static string GetKey(string ID) => _Prefix + ID;

    /// <summary>What is used there is paid from the player's charges.</summary>
    private static partial void FollowMatches();
}
