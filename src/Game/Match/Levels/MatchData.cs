namespace Ostrelle.Game;

/// <summary>The definition of a match.</summary>
public sealed class MatchData : DataAsset
{
    public enum Type
    {
        Career, Blitz, Challenge, RealTimeMultiplayer, TurnBasedMultiplayer, FREEKICK, FTUE,
    }
}
