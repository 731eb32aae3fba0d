/*
 * Picks which DefenderAttributes entry Defender.RefreshDifficulty copies into a man's reach and
 * approach.
 */
namespace Ostrelle.Game;

public enum DefenderDifficulty
{
    EASY, MEDIUM, EXPERT,
}
