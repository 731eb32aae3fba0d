/*
 * Charges the price of a match by handing Blitz to its pre-match logic and the career to
 * ChargeLevel, with mHasReducedEnergy set only when a charge is made, so a call that finds nothing
 * due leaves the next one to decide.
 */
namespace Ostrelle.Game;

/// <summary>A match costs energy with its first kick, and only once.</summary>
public sealed partial class MatchLogic
{
    private const string SwipeLesson = "TutorialSwipe_Saga";
    private const string LevelStarted = "IsLevelStarted";

    private bool mHasReducedEnergy;

    private void ChargeEnergy()
    {
        if (mHasReducedEnergy) return;
        if (StageManager.CurrentMatchType == MatchData.Type.Blitz && BlitzLogic.Instance)
        {
            mHasReducedEnergy = true;
            BlitzLogic.Instance._BlitzPreMatchLogic.ChargeEntry();
        }
        if (IsCareer) ChargeLevel();
    }

    private void ChargeLevel()
    {
        var cost = StageManager.Instance.GetLivesForAllRounds(StageManager.currentMatch);
        if (!cost._ReduceLivesOnLevelComplete) return;
        if (StageManager.currentMatch == 0)
        {
            mHasReducedEnergy = true;
            if (Data.Persistent.IsTutorialComplete(SwipeLesson)) Data.Persistent.MarkTutorialComplete(LevelStarted);
            Spend(cost._LivesDeduction);
        }
        else if (Match.currentScenario == 0 && Quests.GetRoundData()?.GetMulliganRecordCount() == 0
            && (StageManager.pCurrentRound == 0 || StageManager.pReduceEnergyForRound))
        {
            // Reached only at shot 0 without recorded retakes, in the first round or when
            // pReduceEnergyForRound asks for it. With one retake on record the first shot is free,
            // and so it is without round data, as null is not 0.
            mHasReducedEnergy = true;
            StageManager.pReduceEnergyForRound = false;
            Spend(StageManager.Instance.GetLivesForCurrentRound(StageManager.currentMatch));
        }
    }

    private static void Spend(int energy)
    {
        if (PlayerIOManager.Energy is { } store && store) store.LostEnergy(energy);
    }
}
