using Microsoft.Data.Sqlite;

namespace Ostrelle.Backend.Storage;

/// <summary>
/// All tables, as steps from one version of the file to the next. A step that players have run never changes: whatever
/// is new comes as a further step at the end.
/// </summary>
internal static partial class Schema
{
    private static readonly string[] steps =
    [
        // Files of the first version were not numbered yet, so its tables may be there.
        """
        CREATE TABLE IF NOT EXISTS accounts (id TEXT PRIMARY KEY, profile TEXT NOT NULL, changed_by_operator INTEGER NOT NULL DEFAULT 0) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS awards (number INTEGER PRIMARY KEY, account TEXT NOT NULL, award TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS awards_of_account ON awards (account);
        CREATE TABLE IF NOT EXISTS images (account TEXT PRIMARY KEY, png BLOB NOT NULL) WITHOUT ROWID;
        """,
        Boards,
        Keys,
        Social,
        Progress,
        Rooms,
        Bounds,
        Connected,
        Lists,
        Aside,
        Codes,
        Leagues,
        Apart + Levels,
        Medals,
        Requests,
        Senders,
    ];

    /// <summary>Brings a file up to date, each step whole or not at all.</summary>
    public static void Update(SqliteConnection connection) => Update(connection, steps);

    internal static void Update(SqliteConnection connection, IReadOnlyList<string> steps)
    {
        // The writer's lock comes first: of two services that open an old file at once, the second finds it done.
        using var transaction = connection.BeginTransaction(deferred: false);
        using var command = connection.CreateCommand();
        command.Transaction = transaction;
        command.CommandText = "PRAGMA user_version";
        var version = Convert.ToInt32(command.ExecuteScalar());
        if (version == steps.Count) return;
        if (version > steps.Count) throw new NewerDatabaseException(connection.DataSource);
        command.CommandText = $"{string.Join(";\n", steps.Skip(version))};\nPRAGMA user_version = {steps.Count}";
        command.ExecuteNonQuery();
        transaction.Commit();
    }
}

/// <summary>A file that this service would not understand, and must not write to.</summary>
public sealed class NewerDatabaseException(string file)
    : Exception($"The database '{file}' was written by a newer version of the game. Please update this one, or choose another database.");
