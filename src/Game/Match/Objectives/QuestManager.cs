namespace Ostrelle.Game;

/// <summary>Counts what a level asks of the player.</summary>
public sealed class QuestManager : WaitList
{
    private int _missCount;

    public static QuestManager Instance { get; private set; }

    public void QuestEventMiss() => _missCount++;

    protected override void OnWake() => Instance = this;
}
