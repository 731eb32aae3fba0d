namespace Ostrelle.Game;

/// <summary>The developers' harness for shots without a match; while it exists, powerups are out of play.</summary>
public sealed class QuickPlay : BaseBehaviour
{
    /// <summary>The match to play in place of the level.</summary>
    [Optional] public MatchData _MatchData;

    public static QuickPlay pInstance { get; private set; }

    protected override void OnWake() => pInstance = this;
}
