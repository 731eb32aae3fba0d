namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    /// <summary>Others met who had connected an account a second time, as the guest that he was.</summary>
    private const string Connected = """
        CREATE INDEX IF NOT EXISTS accounts_by_connected ON accounts (connected) WHERE connected IS NOT NULL;
        DELETE FROM players WHERE id IN (SELECT id FROM accounts WHERE connected IS NOT NULL);
        """;
}
