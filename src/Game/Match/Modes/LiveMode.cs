namespace Ostrelle.Game;

/// <summary>Against others who shoot at the same time.</summary>
public sealed class LiveMode : MatchMode
{
    public override bool HasPickedBoosters => true;

    public override bool ClearsPitch => true;

    public override bool IsRace => ZVMatch.pCurrentMatch is not null;

    /// <summary>The room knows who has won.</summary>
    public override void Submit(MatchScoreRecord record, Action onKept) { }
}
