/*
 * Keeps the results against a friend as text in UserData, under a key made from his id: Load
 * parses it into counts, and Save writes them back through ToString, so both must agree on the
 * letters.
 */
namespace Ostrelle.Game;

/// <summary>How the player has fared against one friend; kept in the profile as "W:3,L:1,D:0".</summary>
public sealed class PWFStats
{
    private const string Prefix = "Stats-";

    public int Wins;
    public int Losses;
    public int Draws;

    public PWFStats() { }

    public PWFStats(string text)
    {
        // Order doesn't matter, a missing letter leaves its count at zero, and an unknown one is
        // passed over. "W" without a colon throws, which Load turns into zeros.
        foreach (var part in text.Split(','))
        {
            var pieces = part.Split(':');
            switch (pieces[0])
            {
                case "W": Wins = Read(pieces[1]); break;
                case "L": Losses = Read(pieces[1]); break;
                case "D": Draws = Read(pieces[1]); break;
            }
        }
    }

    public int TotalMatchesPlayed => Wins + Losses + Draws;

    /// <summary>Zeros for somebody whom the player has never met.</summary>
    public static PWFStats Load(string uuid)
    {
        try
        {
            return UserData.IsReady && UserData.HasKey(KeyOf(uuid)) ? new PWFStats(UserData.GetString(KeyOf(uuid))) : new PWFStats();
        }
        catch (Exception e)
        {
            ZVDebug.LogException("PWFStats:Load : " + e.Message);
            return new PWFStats();
        }
    }

    public void Save(string uuid)
    {
        UserData.AddData(KeyOf(uuid), ToString());
        UserData.Save();
    }

    /// <summary>A friend has another id from now on.</summary>
    public static void Move(string from, string to)
    {
        if (!UserData.HasKey(KeyOf(from))) return;
        // Both are read before the old key goes, then added: "W:3,L:1,D:0" and "W:1,L:0,D:2"
        // become "W:4,L:1,D:2".
        var (old, record) = (Load(from), Load(to));
        UserData.RemoveKey(KeyOf(from));
        new PWFStats { Wins = old.Wins + record.Wins, Losses = old.Losses + record.Losses, Draws = old.Draws + record.Draws }.Save(to);
    }

    public override string ToString() => $"W:{Wins},L:{Losses},D:{Draws}";

    private static string KeyOf(string uuid) => Prefix + ForeignId.Cut(uuid);

    /// <summary>
    /// Text that is no whole number, or is too large for an int, counts as zero.
    /// </summary>
    private static int Read(string number) => int.TryParse(number, out var count) ? count : 0;
}
