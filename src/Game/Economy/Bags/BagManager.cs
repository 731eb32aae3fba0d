namespace Ostrelle.Game;

/// <summary>
/// Knows the loot bags: which there are, what is drawn from them, when they are given, and how the player gets what was
/// in them. The rules lie in three data files.
/// </summary>
public static partial class BagManager
{
    public const string XMLName_BagRuleSet = "BagRuleSet.xml";
    public const string XMLName_BagReward = "BagRewards.xml";
    public const string XMLName_BagDrop = "BagDrops.xml";
    public const string Prob_RuleKey_Default = "Normal";
    public const string BagID_Free = "Free";
    public const string BagID_FTUE = "FTUE";
    public const string BagID_Common = "Common";
    public const string BagID_Rare = "Rare";
    public const string BagID_Premium = "Premium";
    public const string BagID_National = "National";
    public const string Group_Default = Rewards.DefaultGroup;
    public const string SpecialKey_Energy_ID = "ENERGY";

    private const string Missing = "Bag Manager Log: FATAL ERROR!!! Failed to load the Gameplay data, {0}";
    private const string Unreadable = "Bag Manager Log: Failed to deserialise : {0} \n {1}";

    private static readonly DataFile<XMLBagRules> mDataRuleSet = new(XMLName_BagRuleSet, Missing, Unreadable);
    private static readonly DataFile<XMLBagRewards> mDataRewards = new(XMLName_BagReward, Missing, Unreadable);
    private static readonly DataFile<XMLBagDrop> mDataDrops = new(XMLName_BagDrop, Missing, Unreadable);
    private static bool mInitialized;

    public static bool pIsReady => mDataRuleSet.Record is not null && mDataRewards.Record is not null && mDataDrops.Record is not null;

    private static Rewards Pool => mDataRewards.Record?._Rewards ?? new();

    private static BagDrop Drops => mDataDrops.Record?._Drop ?? new();

    public static void Init()
    {
        if (mInitialized)
        {
            ZVDebug.LogError("Bag.Manager is already initialised, ignoring call");
            return;
        }
        mInitialized = true;
        mDataRuleSet.Load();
        mDataRewards.Load();
        mDataDrops.Load();
    }

    /// <summary>None, with an error in the log, for an unknown key. The game uses <see cref="Prob_RuleKey_Default"/>.</summary>
    public static ProbabilityRule.Rule GetRule(string ruleKey)
    {
        var rule = mDataRuleSet.Record?._Rules?._Items.Find(rule => rule.Key == ruleKey);
        if (rule is null) ZVDebug.LogError($" BagProbability:  No Rule for key {ruleKey} found, returning default", Mask.Gameplay);
        return rule;
    }

    public static List<ProbabilityRule.Declaration.Bag> GetAllBags(string ruleKey) => GetRule(ruleKey)?._Declaration._Bags ?? [];

    public static List<string> GetAllBagIDs(string ruleKey) => GetAllBags(ruleKey).ConvertAll(static bag => bag.ID);

    /// <summary>For an unknown bag a declaration without an id, which gives nothing and costs nothing.</summary>
    public static ProbabilityRule.Declaration.Bag GetBag(string ruleKey, string bagId)
    {
        if (GetRule(ruleKey)?.GetBag(bagId) is { } known) return known;
        ZVDebug.LogError($" BagProbability: Bag Declaration Log: Declaration for bag id: {bagId} not found, returning default", Mask.Gameplay);
        return new();
    }

    /// <summary>Whether so much hard currency pays for a bag.</summary>
    public static bool CanRewardBag(string ruleKey, string bagId, int availableGold) => availableGold >= GetBag(ruleKey, bagId).Cost;

    /// <summary>The cheapest bag on sale that can hold an article, or none.</summary>
    public static string FindBagWith(string article) =>
        GetAllBags(Prob_RuleKey_Default).Where(bag => bag.Cost > 0 && Pool.GetItemsInBag(bag.ID).Exists(item => item.ID == article)).MinBy(static bag => bag.Cost)?.ID;

    /// <summary>All that a bag can hold of one kind, whatever the player has.</summary>
    public static List<Rewards.Item> GetRewardItemsOfType(string ruleKey, string bagId, Rewards.Item.Type type) =>
        Pool.GetItemsInGroup(bagId, Group_Default, type, tier: -1);

    public static List<Rewards.Item> GetAllRewards(string bagId) => Pool.GetItemsInBag(bagId);
}
