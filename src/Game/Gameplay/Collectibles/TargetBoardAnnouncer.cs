/*
 * Reports a ball's touch to the TargetBoard among its parents, with its own name as the zone.
 */
namespace Ostrelle.Game;

/// <summary>A scoring zone of a target board.</summary>
public sealed class TargetBoardAnnouncer : Component
{
    public float _ScoreMultiplier = 1;

    protected override void OnOverlap(Collider own, Collider other)
    {
        if (!other.Name.Contains("Ball")) return;
        var board = GetInParents<TargetBoard>();
        // The cast drops fractions: 2.5 counts as 2.
        if (board) board.TargetCollected((int)_ScoreMultiplier, Name);
    }
}
