namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    /// <summary>Whoever was shown under another player's friend code asks no more. With his next login he gets a code of his own.</summary>
    internal const string Codes = """
        DELETE FROM players WHERE NOT EXISTS (SELECT 1 FROM codes WHERE code = (card ->> '_BuddyCode') AND player = players.id);
        DELETE FROM friend_requests WHERE sender NOT IN (SELECT id FROM players);
        """;
}
