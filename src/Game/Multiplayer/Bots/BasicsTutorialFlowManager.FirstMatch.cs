namespace Ostrelle.Game;

/// <summary>A player's first online match is against a bot that he can beat: easy shots, few points, no fee.</summary>
public sealed partial class BasicsTutorialFlowManager
{
    /// <summary>What the bot is drawn from; all ends can come up but the highest score.</summary>
    public int _MinBotMedals = 5;
    public int _MaxBotMedals = 10;
    public int _MinBotKickRange = 10;
    public int _MaxBotKickRange = 13;
    public int _MinBotScoreRange = 120;
    public int _MaxBotScoreRange = 340;

    /// <summary>Until the lesson of that name is complete, the next match is the first.</summary>
    public static bool IsFirstMatchOver => TutorialManager.IsTutorialComplete(End);

    /// <summary>The menus ask later how it went.</summary>
    public static void EndFirstMatch(bool hasWon)
    {
        if (IsFirstMatchOver) return;
        Data.Persistent.MarkTutorialComplete(End);
        Preferences.Set("PMSAFB", hasWon ? 1 : -1);
        Preferences.Save();
    }

    public static List<MatchScenarioData> GetFTUEBotScenarios() =>
        ScenarioManager.pInstance ? ScenarioManager.pInstance.GetRandomEasyScenarios(Stage.Street) : null;

    public static string GetRandomBotName() => HasInstance() && Instance._BotInfo.Count > 0 ? GetRandomBotInfo()._BotName : "Halvek";
}
