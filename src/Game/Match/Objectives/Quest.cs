namespace Ostrelle.Game;

/// <summary>Counts stars and items of a round and decides whether its targets were met.</summary>
public class Quest : IQuest
{
    protected RoundData mCurrentQuest;
    protected bool mCompleted;

    public virtual void OnAccepted(RoundData inRound)
    {
        mCompleted = false;
        mCurrentQuest = inRound;
        inRound.pCollecedtStarsCount = inRound._NumberOfAdsViewed = inRound._ExtraKicksUsedCount = 0;
        foreach (var item in inRound.CollectData) item.Reset();
        inRound.BonusCollectData?.Reset();
    }

    public virtual void OnUpdate() { }

    public virtual bool OnUpdateStatus(int goals, int score, int stars)
    {
        var round = mCurrentQuest;
        mCompleted = goals >= round.Goals && (round.Score == 0 || score >= round.Score) || score >= round.Score && round.Goals == 0;
        mCompleted &= round.CollectStarsCount <= 0 || stars >= round.CollectStarsCount;
        if (IsCollectRound) mCompleted &= round.CollectData.TrueForAll(static item => item.GetCollectCount() >= item._CollectCount);
        return mCompleted;
    }

    public virtual bool GetStatus() => mCompleted;

    public virtual void OnItemCollect(CollectibleType inType, int inUnits) =>
        mCurrentQuest.CollectData.Find(item => item._Type == inType)?.OnCollect(inUnits);

    public virtual void OnStarsCollect(int inCount)
    {
        mCurrentQuest.pCurrentCollectedStarsCount = inCount;
        mCurrentQuest.pCollecedtStarsCount += inCount;
    }

    public virtual int GetStarsCollectedCount() => mCurrentQuest.pCollecedtStarsCount;

    public virtual void OnTimerCollected(int inSeconds, bool inCollected, bool inWarning) { }

    public virtual RoundData GetRoundData() => mCurrentQuest;

    public virtual void OnMulliganDone()
    {
        if (mCurrentQuest.CollectStarsCount > 0) mCurrentQuest.pCollecedtStarsCount -= mCurrentQuest.pCurrentCollectedStarsCount;
        mCurrentQuest.pCurrentCollectedStarsCount = 0;
    }

    public virtual void Clear() { }

    /// <summary>With goals, score and stars all asked for, items are an extra.</summary>
    private bool IsCollectRound => mCurrentQuest.Goals <= 0 || mCurrentQuest.Score <= 0 || mCurrentQuest.CollectStarsCount <= 0;
}

/// <summary>A round that ends with its last kick.</summary>
public sealed class QuestShoot : Quest;
