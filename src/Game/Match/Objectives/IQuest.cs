namespace Ostrelle.Game;

/// <summary>What the round being played asks for.</summary>
public interface IQuest
{
    void OnAccepted(RoundData inRound);

    /// <summary>Once a frame while the player may flick.</summary>
    void OnUpdate();

    /// <summary>Decides at the end of a level whether it was won.</summary>
    bool OnUpdateStatus(int goals, int score, int stars);

    bool GetStatus();

    /// <param name="inUnits">-1 when a retake takes an item back.</param>
    void OnItemCollect(CollectibleType inType, int inUnits);

    void OnStarsCollect(int inCount);

    int GetStarsCollectedCount();

    /// <param name="inCollected">The player has hit an item that brings time.</param>
    /// <param name="inWarning">The clock may warn of little time.</param>
    void OnTimerCollected(int inSeconds, bool inCollected, bool inWarning);

    RoundData GetRoundData();

    void OnMulliganDone();

    void Clear();
}
