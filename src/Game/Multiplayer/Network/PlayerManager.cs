namespace Ostrelle.Game;

/// <summary>The players of the room.</summary>
public class PlayerManager : RoomBehaviour
{
    private static readonly List<Player> mPlayers = [];

    /// <summary>Raised when a player has left for good.</summary>
    public static readonly Signal<Player> OnPlayerDisconnectingPermanently = new();

    public static List<Player> Players => [.. mPlayers];

    public static void DeInit() { }
}
