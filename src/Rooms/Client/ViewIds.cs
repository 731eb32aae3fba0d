namespace Ostrelle.Rooms;

/// <summary>
/// How the numbers of views, below 10000, are shared out: those up to 999 belong to the room, and each player has nine of his
/// own, the first player those from 1001, the second those from 2001, the tenth those from 1011.
/// </summary>
public static class ViewIds
{
    /// <summary>The object of each game that speaks for it as a whole.</summary>
    public const int Game = 500;

    /// <summary>The list of players.</summary>
    public const int Registry = 5000;

    public const int LastOfRoom = 999;

    private const int Blocks = 9;
    private const int EachPlayer = 9;

    /// <summary>The actor to whom a view belongs; 0 is the room.</summary>
    public static int OwnerOf(int id) => id <= LastOfRoom || id % 10 == 0 ? 0 : id % 1000 / 10 * Blocks + id / 1000;

    internal static IEnumerable<int> Of(int actor) => Enumerable.Range(1000 * ((actor - 1) % Blocks + 1) + 10 * ((actor - 1) / Blocks) + 1, EachPlayer);

    internal static IEnumerable<int> OfRoom(int after) => Enumerable.Range(after + 1, LastOfRoom - after).Where(static id => id != Game);
}
