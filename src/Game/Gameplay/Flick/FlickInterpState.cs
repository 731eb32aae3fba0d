/*
 * Lets a flick kick only during PreKickImpact; PostKickImpact then bars a second kick.
 */
namespace Ostrelle.Game;

public enum FlickInterpState
{
    Idle, PreKickImpact, PostKickImpact,
}
