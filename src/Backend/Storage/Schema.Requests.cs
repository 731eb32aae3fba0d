namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    /// <summary>When somebody has asked to be a friend. Only the last ones are shown: so strangers hide nobody who comes after them.</summary>
    internal const string Requests = """
        ALTER TABLE friend_requests ADD COLUMN asked BIGINT NOT NULL DEFAULT 0;
        CREATE INDEX latest_requests ON friend_requests (receiver, asked);
        """;
}
