/*
 * Tells listeners of MatchStateData.OnChange what kind of change was recorded.
 */
namespace Ostrelle.Game;

public enum MatchChangeType
{
    Goal, Miss, Mulligan, Empty,
}
