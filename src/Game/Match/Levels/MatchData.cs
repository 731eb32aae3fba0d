namespace Ostrelle.Game;

/// <summary>The definition of a match.</summary>
public sealed class MatchData : DataAsset
{
    public enum Type
    {
        Career, Blitz, Challenge, RealTimeMultiplayer, TurnBasedMultiplayer, FREEKICK, FTUE,
    }

    /// <summary>The city in whose stadium it is played.</summary>
    public Stage stage = Stage.Indoor;

    /// <summary>Charges of a powerup that the player gets for free.</summary>
    public struct FreePowerup
    {
        public PowerupType powerupType;
        public int count;
    }
}
