namespace Ostrelle.Game;

/// <summary>Against others, one shot each in turn.</summary>
public sealed class TurnMode : MatchMode
{
    public override bool IsWatched => true;

    /// <summary>The room knows who has won.</summary>
    public override void Submit(MatchScoreRecord record, Action onKept) { }
}
