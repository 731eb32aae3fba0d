namespace Ostrelle.Game;

/// <summary>
/// Plays one chosen match at the key P: <c>./play --scene quick-play</c>. While it exists, every level is that match, and
/// powerups are out of play.
/// </summary>
public sealed class QuickPlay : BaseBehaviour
{
    /// <summary>The match to play in place of the level.</summary>
    [Optional] public MatchData _MatchData;

    public static QuickPlay pInstance { get; private set; }

    protected override void OnWake() => pInstance = this;

    protected override void OnFrame()
    {
        var (quests, stages) = (QuestManager.Instance, StageManager.Instance);
        if (!Input.WasPressed(Key.P) || !quests || !stages || !quests.IsReady() || !stages.IsReady()) return;
        StageManager.currentMatch = 0;
        StageManager.CurrentStageMatchInfo = PlayerIOManager.Database.GetStageData();
        quests.ResetRoundScenarios();
        GraskFSM.pInstance.ChangeState(States.SinglePlayer);
    }
}
