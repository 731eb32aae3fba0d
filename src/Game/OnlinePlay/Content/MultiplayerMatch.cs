namespace Ostrelle.Game;

/// <summary>Draws the content of an online match, and turns content that has come from elsewhere into a match to play.</summary>
public sealed class MultiplayerMatch
{
    private static readonly string[] startVoices = ["VO_Lets_Do_This_3", "VO_May_The_Games_Begin_4"];

    public MatchData.Type mMatchType;

    private MultiplayerMatchData mMatchGenerated = new();

    public void Init(MatchData.Type type) => mMatchType = type;

    public void SetMatchData(MultiplayerMatchData data) => mMatchGenerated = data;

    public MultiplayerMatchData GetGeneratedMatchData() => mMatchGenerated;

    /// <summary>The city's mix says how many shots there are. A player's first match has shots of its own.</summary>
    public MultiplayerMatchData GenerateRandomMatchData(int stageId)
    {
        var shots = !BasicsTutorialFlowManager.IsFirstMatchOver ? BasicsTutorialFlowManager.GetFTUEBotScenarios()
            : ScenarioManager.pInstance ? ScenarioManager.pInstance.GetRandomScenarios((Stage)stageId)
            : null;
        return mMatchGenerated = new MultiplayerMatchData { _Stage = stageId, _Scenarios = shots?.ToArray() ?? [] };
    }

    /// <summary>Some matches begin with a word from the announcer.</summary>
    public static void Announce() => AudioController.PlayVO(startVoices, percentage: 40);

    public MatchData GetMatchDataToSetup()
    {
        var stage = (Stage)mMatchGenerated._Stage;
        var match = new MatchData { id = -1, type = mMatchType, stage = stage, stageModel = $"{stage}.gpak/{stage}", scoreBonus = 0, scenarios = FindShots() };
        StageManager.currentStage = stage;
        StageManager.SetCustomMatchData(match);
        Announce();
        return match;
    }

    /// <summary>Shots that this game doesn't know are left out.</summary>
    private List<ScenarioData> FindShots() => ScenarioManager.pInstance
        ? [.. mMatchGenerated._Scenarios.Where(static shot => shot is not null).Select(ScenarioManager.pInstance.GetScenarioData).Where(static shot => shot)]
        : [];
}
