namespace Ostrelle.Game;

/// <summary>An online match between a fixed number of players.</summary>
public class ZVMatch : BaseBehaviour
{
    /// <summary>The one that this game's own player takes part in.</summary>
    public static ZVMatch mLocalMatch;

    public List<Player> mPlayers = [];

    public List<T> GetPlayersInMatch<T>() where T : Player => [.. mPlayers.OfType<T>()];
}
