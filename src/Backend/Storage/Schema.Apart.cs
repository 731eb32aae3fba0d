namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    /// <summary>
    /// Profiles and pictures lie beside the index that finds them: inside it, each look-up read those of the neighbours, too. The profile comes
    /// last in its row, so that nobody goes through it to what is behind.
    /// </summary>
    private const string Apart = $"""
        CREATE TABLE moved (id TEXT PRIMARY KEY, changed_by_operator INTEGER NOT NULL DEFAULT 0, connected TEXT, profile TEXT NOT NULL);
        INSERT INTO moved SELECT id, changed_by_operator, connected, profile FROM accounts;
        DROP TABLE accounts;
        ALTER TABLE moved RENAME TO accounts;
        CREATE INDEX accounts_by_connected ON accounts (connected) WHERE connected IS NOT NULL;
        {BeginStretch}

        CREATE TABLE moved (account TEXT PRIMARY KEY, png BLOB NOT NULL);
        INSERT INTO moved SELECT account, png FROM images;
        DROP TABLE images;
        ALTER TABLE moved RENAME TO images;
        """;

    /// <summary>What a player's friends are told of his levels, and room to try whether a whole profile can still be written.</summary>
    internal const string Levels = """
        CREATE TABLE level_results (account TEXT PRIMARY KEY, results TEXT NOT NULL);
        CREATE TABLE trials (number INTEGER PRIMARY KEY, filling TEXT NOT NULL);
        """;
}
