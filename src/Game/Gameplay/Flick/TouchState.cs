/*
 * Says whether a finger is down; FlickTracker.IsTracking also needs a started flick.
 */
namespace Ostrelle.Game;

public enum TouchState
{
    None, Touching,
}
