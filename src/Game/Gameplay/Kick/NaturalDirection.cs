/*
 * Holds what KickHandler.GetNaturalDirection returns; None means neither axis passed its
 * threshold.
 */
namespace Ostrelle.Game;

public enum NaturalDirection
{
    Up, Down, Left, Right, DownLeft, UpLeft, UpRight, DownRight, None,
}
