using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>
/// Chooses which entries of a board a screen shows: those at the top and those around the player. What separates the two
/// is an entry with the rank -1 that holds its text as member.
/// </summary>
public static class BoardRows
{
    public const int Separator = -1;

    /// <summary>The page on which a rank stands; both count from 1.</summary>
    public static int GetPage(int rank, int pageSize = 100) => rank <= 0 ? 1 : (rank - 1) / pageSize + 1;

    /// <summary>Takes an answer of the boards as their entries: none, and a line in the log, when the service fails or talks nonsense.</summary>
    public static WebServiceEventHandler Read(Action<List<LBEntry>> handler) => (inEvent, inData, _) =>
    {
        if (inEvent == WebServiceEvent.COMPLETE) handler(Read(inData));
        else if (inEvent == WebServiceEvent.ERROR) handler(null);
    };

    /// <summary>The leagues' answers come scrambled.</summary>
    public static WebServiceEventHandler ReadLeague(Action<List<LBEntry>> handler)
    {
        var read = Read(handler);
        return (inEvent, inData, inUserData) => read(inEvent, inEvent == WebServiceEvent.COMPLETE ? Utilities.DecryptAndDecode(inData) : inData, inUserData);
    }

    public static int FindPlayer(List<LBEntry> entries) => entries.FindIndex(static entry => Utilities.IsLocalPlayerID(entry.member));

    /// <summary>Up to <paramref name="count"/> + 1 neighbours with the player in their middle, or the first of the board when the player isn't on it.</summary>
    public static List<LBEntry> Around(List<LBEntry> entries, int count)
    {
        var first = Math.Max(0, FindPlayer(entries) - count / 2);
        var end = Math.Min(entries.Count, first + count + 1);
        if (end - first < count) first = Math.Max(0, end - count - 1);
        return entries[first..end];
    }

    /// <summary>
    /// The league's table: who would go up, the line below them, and the player between his neighbours. As long as nobody
    /// would, it shows the first and counts those left out, as that of the world.
    /// </summary>
    /// <param name="promoted">The number of those above the line, 0 without one.</param>
    /// <param name="neighbours">Of the player, above and below him together.</param>
    public static List<LBEntry> League(List<LBEntry> entries, long? winningsToAdvance, int places, int neighbours, string line, Func<int, string> gap, out int promoted)
    {
        promoted = winningsToAdvance is { } winnings ? entries.Take(places).Count(entry => entry.score >= winnings) : 0;
        // Where the table ends below the player, it shows as many more above him. Who stands among the first sees who comes behind the line.
        var player = FindPlayer(entries);
        var below = Math.Min(Math.Max(neighbours / 2, promoted + neighbours - player), entries.Count - 1 - player);
        return promoted > 0 ? Shorten(entries, promoted, neighbours - below, below, line) : World(entries, places, neighbours - below, below, gap);
    }

    /// <summary>Until somebody has won something, nobody is ahead of anybody: the player stands among others, none of whom has a rank.</summary>
    public static List<LBEntry> Unranked(List<LBEntry> entries, int count)
    {
        entries.ForEach(static entry => entry.rank = 0);
        return Around(entries, count - 1);
    }

    /// <summary>Places that wait for somebody.</summary>
    public static IEnumerable<LBEntry> Free(int first, int count) => Enumerable.Range(first, count).Select(static rank => new LBEntry { rank = rank, member = "" });

    /// <summary>What somebody has yet to win to go up: as much as the league asks for, and more than whoever holds the last place. 0 for who is there.</summary>
    /// <param name="own">His winnings, also when he stands on another page.</param>
    public static long FindWayUp(List<LBEntry> entries, long own, long winningsToAdvance, int places)
    {
        var isAmongFirst = FindPlayer(entries) is >= 0 and var player && player < places;
        var rival = !isAmongFirst && entries.Count >= places ? entries[places - 1].score + 1 : 0;
        return Math.Max(0, Math.Max(winningsToAdvance, rival) - own);
    }

    /// <summary>The first of the world, a line that counts those left out, and the player between his neighbours.</summary>
    /// <param name="line">Takes the number of those left out.</param>
    public static List<LBEntry> World(List<LBEntry> entries, int top, int around, Func<int, string> line) => World(entries, top, around, around, line);

    /// <summary>Friends are ranked by themselves.</summary>
    public static void Renumber(List<LBEntry> entries)
    {
        for (var i = 0; i < entries.Count; i++) entries[i].rank = i + 1;
    }

    private static List<LBEntry> World(List<LBEntry> entries, int top, int above, int below, Func<int, string> line)
    {
        var player = FindPlayer(entries);
        return Shorten(entries, top, above, below, player - above > top ? line(entries[player].rank - top - above - 1) : null);
    }

    /// <summary>A page on which the player isn't stays whole. The line has as its score how many rows are left out there.</summary>
    private static List<LBEntry> Shorten(List<LBEntry> entries, int top, int above, int below, string line)
    {
        var player = FindPlayer(entries);
        var rows = new List<LBEntry>(entries);
        var gap = Math.Max(0, player - above - top);
        if (player >= 0)
        {
            var end = Math.Clamp(player + below + 1, Math.Min(top, rows.Count), rows.Count);
            rows.RemoveRange(end, rows.Count - end);
            if (gap > 0) rows.RemoveRange(top, gap);
        }
        if (line is not null) rows.Insert(top, new LBEntry { rank = Separator, member = line, score = gap });
        return rows;
    }

    /// <summary>Whoever stands there twice counts once.</summary>
    private static List<LBEntry> Read(string data)
    {
        try
        {
            return Json.ReadList<LBEntry>(data).Where(static entry => entry.member is not null).DistinctBy(static entry => entry.member).ToList();
        }
        catch (JsonException e)
        {
            ZVDebug.LogError("Failed to read a board : " + e.Message);
            return null;
        }
    }
}
