namespace Ostrelle.Game;

/// <summary>Counts stars and items of a round.</summary>
public abstract class Quest
{
    private RoundData mCurrentQuest;

    public virtual void OnAccepted(RoundData inRound)
    {
        mCurrentQuest = inRound;
        inRound.pCollecedtStarsCount = inRound._NumberOfAdsViewed = inRound._ExtraKicksUsedCount = 0;
        foreach (var item in inRound.CollectData) item.Reset();
        inRound.BonusCollectData?.Reset();
    }

    /// <summary>Once a frame while the player may flick.</summary>
    public virtual void OnUpdate() { }

    /// <param name="inUnits">-1 when a retake takes an item back.</param>
    public void OnItemCollect(CollectibleType inType, int inUnits) =>
        mCurrentQuest.CollectData.Find(item => item._Type == inType)?.OnCollect(inUnits);

    public void OnStarsCollect(int inCount)
    {
        mCurrentQuest.pCurrentCollectedStarsCount = inCount;
        mCurrentQuest.pCollecedtStarsCount += inCount;
    }

    public int GetStarsCollectedCount() => mCurrentQuest.pCollecedtStarsCount;

    /// <param name="inCollected">The player has hit an item that brings time.</param>
    /// <param name="inWarning">The clock may warn of little time.</param>
    public virtual void OnTimerCollected(int inSeconds, bool inCollected, bool inWarning) { }

    public RoundData GetRoundData() => mCurrentQuest;

    public void OnMulliganDone()
    {
        if (mCurrentQuest.CollectStarsCount > 0) mCurrentQuest.pCollecedtStarsCount -= mCurrentQuest.pCurrentCollectedStarsCount;
        mCurrentQuest.pCurrentCollectedStarsCount = 0;
    }

    public virtual void Clear() { }
}

/// <summary>A round that ends with its last kick.</summary>
public sealed class QuestShoot : Quest;
