/*
 * Plays a career level round by round: shots, clock and restart price follow the round that
 * QuestManager has current, while the score sums up all rounds. Energy is taken in two places that
 * must not overlap: Charge at a kick, and PayRestart for rounds after the first. The flag
 * pReduceEnergyForRound in StageManager tells Charge whether a later round still has to be paid
 * for.
 */
namespace Ostrelle.Game;

/// <summary>A level of the career.</summary>
public sealed class LevelMode : MatchMode
{
    private const string LevelStarted = "IsLevelStarted";

    public override bool HasRounds => true;

    public override bool HasLessons => true;

    public override bool HasRetakes => true;

    public override bool SellsPowerups => true;

    public override bool HasWords => true;

    public override bool ClearsPitch => true;

    /// <summary>
    /// Can change from one round to the next, as it follows the quest now running.
    /// </summary>
    public override bool IsRace => Quests && Quests.pCurrentQuest is QuestTimer;

    private static QuestManager Quests => QuestManager.Instance;

    private static int RoundEnergy => StageManager.Instance ? StageManager.Instance.GetLivesForCurrentRound(StageManager.currentMatch) : 0;

    /// <summary>
    /// An index outside the career gives null.
    /// </summary>
    public override MatchData FindMatch(int index) => StageManager.GetMatches()?.ElementAtOrDefault(index);

    public override List<ScenarioData> ListShots(MatchData match) => StageManager.GetRound(match)?.pScenariosData;

    /// <summary>Without a round those of the blitz are counted.</summary>
    public override int CountShots(MatchData match) =>
        StageManager.GetRound(match) is not { } round ? base.ListShots(StageManager.GetBlitzMatchData())?.Count ?? 0
        : round.Type == Quest_Type.SHOOT ? round.NumberOfShots : round._Scenarios.Count;

    /// <summary>The shots of all its rounds count.</summary>
    public override int CountScore(MatchScoreRecord record) => Quests ? Quests.GetTotalScenarioScore() : 0;

    public override bool Charge()
    {
        var cost = StageManager.Instance.GetLivesForAllRounds(StageManager.currentMatch);
        // Such a level takes nothing here and stays unsettled.
        if (!cost._ReduceLivesOnLevelComplete) return false;
        if (StageManager.currentMatch == 0)
        {
            if (Data.Persistent.IsTutorialComplete(MatchLogic.SwipeLesson)) Data.Persistent.MarkTutorialComplete(LevelStarted);
            Spend(cost._LivesDeduction);
            return true;
        }
        // Only the first shot of a round pays, and only if no retake is recorded; a missing round
        // counts as not payable, because null differs from 0. Round 0 pays without the flag, round
        // 1 and later need it.
        if (StageManager.matchStateData.currentScenario != 0 || QuestManager.CurrentRound?.GetMulliganRecordCount() != 0
            || StageManager.pCurrentRound > 0 && !StageManager.pReduceEnergyForRound) return false;
        // Cleared so that one flag pays for one start.
        StageManager.pReduceEnergyForRound = false;
        Spend(RoundEnergy);
        return true;
    }

    /// <summary>Before the first kick of the round there is nothing to pay for. Against the clock the first shot comes again and again.</summary>
    public override int GetRestartPrice(bool hasKicked) => hasKicked || QuestManager.CurrentRound is { HasShots: true } ? RoundEnergy : 0;

    /// <summary>The first round is paid for at its first kick.</summary>
    public override bool PayRestart(bool hasKicked)
    {
        if (QuestManager.CurrentRound is { } round) round._FailReason = "restart";
        var price = GetRestartPrice(hasKicked);
        if (!PlayerIOManager.Energy.IsHaveEnergy(price)) return false;
        // With a price of 2, round 0 only checks for the 2 here and leaves them to Charge; round 1
        // spends them at once.
        if (StageManager.pCurrentRound > 0) Spend(price);
        return true;
    }

    public override void Submit(MatchScoreRecord record, Action onKept)
    {
        StageManager.newMatchBalls = OfflineServerCalculations.MatchFinish(record);
        // GetMatchInfo reads this copy and not the progress itself, so it is renewed after each
        // result.
        StageManager.CurrentStageMatchInfo = [.. PlayerIOManager.UserData.pCareerProgress];
        if (Quests.GetCurrentQuestStatus()) LevelRewards.Give();
        onKept?.Invoke();
    }
}
