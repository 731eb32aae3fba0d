namespace Ostrelle.Game;

/// <summary>The rules of medals, the currency of rank in online matches.</summary>
public static class MedalSystemManager
{
    private const string FileName = "MedalSystemRuleSet.xml";

    /// <summary>Every mode counts as unlocked, for developers.</summary>
    public static bool _OverrideMedalsCountForMode;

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
