namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    /// <summary>When somebody has asked to be a friend. Only the last ones are shown: so strangers hide nobody who comes after them.</summary>
    internal const string Requests = """
        ALTER TABLE friend_requests ADD COLUMN asked BIGINT NOT NULL DEFAULT 0;
        CREATE INDEX latest_requests ON friend_requests (receiver, asked);
        """;

    /// <summary>A guest who logs in takes along what lies with others because of him: nobody goes through all that they have.</summary>
    internal const string Senders = """
        CREATE INDEX IF NOT EXISTS friends_by_friend ON friends (friend);
        CREATE INDEX IF NOT EXISTS requests_by_sender ON friend_requests (sender);
        CREATE INDEX IF NOT EXISTS challenges_by_sender ON challenges (sender);
        """;
}
