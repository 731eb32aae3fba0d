/*
 * Turns what the ball hits into effects: ItemCollected first counts a target item for the quest,
 * then applies the effect of its type, then hands out the prizes listed with it. Time, score,
 * energy, gold and boosters take effect at once, while other prizes gather in mRewardData until
 * the level ends or a round begins again. The last target item is remembered with its shot, so
 * that a retake can take it back.
 */
namespace Ostrelle.Game;

/// <summary>What the ball collects on its way.</summary>
public sealed partial class QuestManager
{
    private List<Prize> mRewardData = [];

    /// <summary>What the rounds before the present one have brought.</summary>
    private List<Prize> earlierRewards = [];
    /// <summary>
    /// The round for which BeginRewards last ran; meeting it again means that the round was
    /// restarted.
    /// </summary>
    private int rewardedRound;

    private bool mItemCollected;
    /// <summary>
    /// The shot in which the last target item was hit, or -1 for none.
    /// </summary>
    private int mItemCollectedScenarioIdx = -1;
    private CollectibleType mCollectedType;

    /// <summary>What the items of the level have brought.</summary>
    public List<Prize> GetRewards() => mRewardData;

    /// <summary>The present shot has touched nothing of what the round still asks for, and that is all it asks for.</summary>
    public bool HasPassedItems =>
        GetRoundData() is { } round && round.AsksOnlyForItems() && !(mItemCollected && mItemCollectedScenarioIdx == StageManager.matchStateData?.currentScenario);

    public void ItemCollected(List<CollectibleRewards> inRewards, CollectibleType inType, Vector3 inPosition, SceneObject inObject)
    {
        if (inType.IsTarget()) CountItem(inType);
        switch (inType)
        {
            case CollectibleType.TIMER_5: AddTime(5); break;
            case CollectibleType.TIMER_10: AddTime(10); break;
            // Multipliers and score bonuses replace the value before them: 2 followed by 3 gives
            // 3, not 6.
            case CollectibleType.MULTIPLIER_2X: ScenarioLogic.mScoreMultiplier = 2; break;
            case CollectibleType.MULTIPLIER_3X: ScenarioLogic.mScoreMultiplier = 3; break;
            case CollectibleType.SCORE_100: MatchLogic.mScoreBonus = GameDataConfig.GetInt("Score_100", 100); break;
            case CollectibleType.SCORE_500: MatchLogic.mScoreBonus = GameDataConfig.GetInt("Score_500", 500); break;
            case CollectibleType.SCORE_1000: MatchLogic.mScoreBonus = GameDataConfig.GetInt("Score_1000", 1000); break;
            case CollectibleType.ENERGY: AddEnergy(GameDataConfig.GetInt("CollectibleEnergy", 1)); break;
            case CollectibleType.CASH_CURRENCY: AddGold(GameDataConfig.GetInt("CollectibleCash", 1)); break;
            case CollectibleType.BOOSTER_FIRE: AddBooster(PowerupType.FireBall); break;
            case CollectibleType.BOOSTER_ICE: AddBooster(PowerupType.FreezeBall); break;
            case CollectibleType.BOOSTER_MULTI: AddBooster(PowerupType.MultiBall); break;
        }
        // Runs after the switch, so a listed SCORE prize of 50 replaces the bonus that SCORE_100
        // has just set. Null rewards count as an empty list.
        foreach (var prize in CollectibleRewards.Read(inRewards ?? [])) Take(prize);
    }

    public void StarCollected(int inCount)
    {
        // The quest also keeps this count by itself, as a retake subtracts just the latest one.
        pCurrentQuest?.OnStarsCollect(inCount);
        if (_UiTargetObjective) _UiTargetObjective.OnStarCollected(inCount);
    }

    /// <summary>Gives time to a timed round, or takes it.</summary>
    public void OnTimerCollected(int inSeconds, bool inWarning) => pCurrentQuest?.OnTimerCollected(inSeconds, false, inWarning);

    /// <summary>A new round adds to what the earlier ones have brought; one that begins again does without its first try.</summary>
    private void BeginRewards()
    {
        // If round 0 brought A, round 1 begins with A. When B is added and round 1 starts again,
        // the round equals rewardedRound, earlierRewards is still A, and B is dropped.
        var round = StageManager.pCurrentRound;
        if (round == 0) earlierRewards = [];
        else if (round != rewardedRound) earlierRewards = mRewardData;
        rewardedRound = round;
        // A copy, since Take adds to mRewardData and would otherwise change earlierRewards too.
        mRewardData = [.. earlierRewards];
    }

    private void CountItem(CollectibleType type)
    {
        (mItemCollected, mItemCollectedScenarioIdx, mCollectedType) = (true, StageManager.matchStateData?.currentScenario ?? -1, type);
        // Counted before the signal is raised, so listeners find the new count.
        pCurrentQuest?.OnItemCollect(type, 1);
        OnItemCollect.Raise(type);
    }

    private void Take(Prize prize)
    {
        switch (prize.Kind)
        {
            case ItemListType.TIME: AddTime(prize.Amount); break;
            case ItemListType.SCORE: MatchLogic.mScoreBonus = prize.Amount; break;
            case ItemListType.ENERGY: AddEnergy(prize.Amount); break;
            default: mRewardData.Add(prize); break;
        }
    }

    /// <summary>
    /// Without a quest nothing happens, and a quest that doesn't override OnTimerCollected ignores
    /// the time.
    /// </summary>
    private void AddTime(int seconds) => pCurrentQuest?.OnTimerCollected(seconds, true, true);

    private static void AddEnergy(int amount)
    {
        if (PlayerIOManager.Energy is { } energy && energy) energy.AddEnergy(amount, clamp: true);
    }

    private static void AddGold(int amount)
    {
        PlayerIOManager.UserData.AddCurrency(Money.Gold, amount);
        OnGoldCollected.Raise(amount);
    }

    private static void AddBooster(PowerupType type) => BoosterManager.AddQuantityToInventory(1, type, inSave: true);

    /// <summary>A retake gives back what the shot had collected.</summary>
    private void OnMulliganDone(MatchChangeType inChange)
    {
        if (inChange != MatchChangeType.Mulligan) return;
        pCurrentQuest?.OnMulliganDone();
        // An item hit in shot 2 is taken back by a retake of shot 2, but stays if shot 3 is
        // retaken. The stars above are taken back in either case.
        if (mItemCollectedScenarioIdx != StageManager.matchStateData?.currentScenario) return;
        if (mItemCollected) pCurrentQuest?.OnItemCollect(mCollectedType, -1);
        // Keeps a second retake of the same shot from subtracting the item again.
        ForgetItem();
    }

    private void ForgetItem() => (mItemCollected, mItemCollectedScenarioIdx, mCollectedType) = (false, -1, CollectibleType.NONE);
}
