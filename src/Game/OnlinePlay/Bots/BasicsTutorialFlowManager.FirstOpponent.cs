namespace Ostrelle.Game;

/// <summary>The first match against somebody else, which is a bot: who it is, and what both shoot.</summary>
public sealed partial class BasicsTutorialFlowManager
{
    public List<BotInfo> _BotInfo = [];
    public string _FTUEBotScenariosPath = "ftuebotscenarios.gpak";

    private List<ScenarioData> mFTUEBotScenarios = [];

    /// <summary>Who changes to a new account while the game runs has a first match again, but its shots were not loaded.</summary>
    public static bool HasFirstMatch => !IsFirstMatchOver && HasInstance() && Instance.mFTUEBotScenarios.Count > 0;

    public static BotInfo GetRandomBotInfo() => Chance.Pick(Instance._BotInfo);

    /// <returns>None for a name that isn't one of the bots'.</returns>
    public static Texture GetBotTextureFor(string inBotName) => Instance._BotInfo.Find(bot => bot._BotName == inBotName)?.mBotImage;

    /// <summary>The match as it is played on the pitch; its shots come in the order of their file.</summary>
    public static MatchData GetFTUEMatchData()
    {
        MultiplayerMatch.Announce();
        return Instance.SetMatch(Instance.mFTUEBotScenarios);
    }

    protected override void OnBegin()
    {
        if (!TutorialManager.IsTutorialComplete(End)) ResourceManager.Load<Bundle>(_FTUEBotScenariosPath, OnShotsLoaded);
    }

    private void OnShotsLoaded(Bundle bundle)
    {
        if (bundle) mFTUEBotScenarios = bundle.GetAll<ScenarioData>();
        else ZVDebug.LogError("Failed to load FTUE bot scenarios at path " + _FTUEBotScenariosPath);
    }
}
