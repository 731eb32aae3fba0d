/*
 * Halts the kicker's run-up and ghost ball routines; without a PrototypePlayer it does nothing.
 */
namespace Ostrelle.Game;

public sealed partial class PlayerModelAligner
{
    private PrototypePlayer mPrototypePlayer;

    private partial void StopKicker()
    {
        if (!mPrototypePlayer) mPrototypePlayer = Get<PrototypePlayer>();
        if (mPrototypePlayer) mPrototypePlayer.StopAllRoutines();
    }
}
