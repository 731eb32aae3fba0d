namespace Ostrelle.Game;

/// <summary>The rules of medals, the currency of rank in online matches.</summary>
public static partial class MedalSystemManager
{
    private const string FileName = "MedalSystemRuleSet.xml";

    /// <summary>Every mode, or every arena, counts as unlocked, for developers.</summary>
    public static bool _OverrideMedalsCountForMode;
    public static bool _OverrideMedalsCountForTiers;

    private static MedalSystemRuleSet mMedalSystemRuleSet;

    public static bool pIsReady => mMedalSystemRuleSet is not null;

    /// <summary>None, with an error in the log, until the data file has been read.</summary>
    public static MedalSystemRuleSet pMedalSystemRuleSet
    {
        get
        {
            if (mMedalSystemRuleSet is null) ZVDebug.LogError("Error, [MedalSystemRuleSet] is null!!");
            return mMedalSystemRuleSet;
        }
    }

    public static void Init()
    {
        ReInit(FileName);
        UpdateManager.AddUpdateListener(FileName, ReInit);
    }

    public static void ReInit(string assetName) => ResourceManager.Load(assetName, OnLoaded, dontDestroyOnLoad: true);

    /// <summary>How many medals open a mode of the menu; 0 for one that is always open.</summary>
    public static int GetRequiredQuantityToUnlockGameMode(string modeName) =>
        pMedalSystemRuleSet?._GameModeUnlockInfo?._UnlockInfo.Find(info => info._ModeName == modeName)?._MedalsToUnlockGameMode ?? 0;

    public static int GetRequiredQuanitityToUnlockMode(GameType gameType) => FindMode(gameType)?._MedalsRequiredToUnlockMode ?? 0;

    public static int GetAmountOnWinForMode(GameType gameType, int tier) => FindTier(gameType, tier)?._MedalsOnWin ?? 0;

    public static int GetAmountOnLoseForMode(GameType gameType, int tier) => FindTier(gameType, tier)?._MedalsOnLose ?? 0;

    public static int GetRequiredAmountToUnlockBagForTier(int tier, GameType gameType) => FindTier(gameType, tier)?._MedalsToUnlockBag ?? 0;

    public static int GetTotalAmountToUnlockTier(int tier, GameType gameType) => FindTier(gameType, tier)?._TotalMedalsToUnlockTier ?? 0;

    private static MedalSystemRuleSet.Mode FindMode(GameType gameType)
    {
        if (pMedalSystemRuleSet is not { } rules) return null;
        var mode = rules._RuleSet.Find(set => set._Mode?._Key == gameType.ToString())?._Mode;
        if (mode is null) ZVDebug.LogError($"Rule Set is null, cant fetch the set for mode {gameType}");
        return mode;
    }

    private static MedalSystemRuleSet.Tier FindTier(GameType gameType, int tier)
    {
        if (tier < 0 || FindMode(gameType) is not { } mode) return null;
        var row = mode._Tiers?._Tier.Find(known => known._TierNo == tier);
        if (row is null) ZVDebug.LogError($"Failed to get the tier rule set for tier {tier}");
        return row;
    }

    /// <summary>A text that can't be read may be a fetched copy, which the reader has dropped by then: the next load finds the one that ships.</summary>
    private static void OnLoaded(ResourceEvent inEvent, string inURL, object inObject, object inUserData)
    {
        if (inEvent == ResourceEvent.PROGRESS) return;
        try
        {
            mMedalSystemRuleSet = Utilities.DeserializeFromXml<MedalSystemRuleSet>((string)inObject, inURL, rethrow: true) ?? mMedalSystemRuleSet;
            if (!pIsReady) DamagedData.Report(inURL);
        }
        catch (InvalidOperationException e)
        {
            ZVDebug.LogError($"Failed to deseriazlie [{FileName}] with error {e.Message}");
            ResourceManager.Load(FileName, OnLoaded);
        }
    }
}
