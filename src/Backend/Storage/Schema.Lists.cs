namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    /// <summary>What a player has got from each of the others, and what of that still waits: it is counted before he gets more.</summary>
    internal const string Lists = """
        CREATE INDEX IF NOT EXISTS gifts_by_sender ON gifts (receiver, (gift ->> 'SenderUUID'), (gift ->> 'Data'), arrives);
        CREATE INDEX IF NOT EXISTS open_challenges ON challenges (receiver, sender, state, arrives, expires) WHERE settled IS NULL;
        """;
}
