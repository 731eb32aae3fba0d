namespace Ostrelle.Game;

/// <summary>How far a visit to the free-kick games has come.</summary>
public enum FreeKickState
{
    NONE, READY, READY_TO_PLAY, PRE_WON, WON, PRE_MISS, MISSED, NEXT_FREEKICK, COMPLETED,
}
