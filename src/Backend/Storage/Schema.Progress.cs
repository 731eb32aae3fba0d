namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    /// <summary>
    /// A guest who has "connected" a social account plays on that one's profile, also when his game has forgotten it. What an
    /// operator changes gets a stretch of play of its own: only a game that has taken the change names it.
    /// </summary>
    private const string Progress = $"""
        ALTER TABLE accounts ADD COLUMN connected TEXT;
        CREATE TABLE profiles_aside (
            number INTEGER PRIMARY KEY, account TEXT NOT NULL, stretch TEXT NOT NULL, since INTEGER NOT NULL DEFAULT (unixepoch()), profile TEXT NOT NULL,
            UNIQUE (account, stretch));
        {BeginStretch}
        UPDATE accounts SET changed_by_operator = 1 WHERE changed_by_operator <> 0;
        """;

    private const string BeginStretch = """
        CREATE TRIGGER account_changed_by_operator AFTER UPDATE OF changed_by_operator ON accounts WHEN NEW.changed_by_operator <> 0 BEGIN
            UPDATE accounts SET profile = json_patch(profile, json_object('CustomData', json_object(
                'Lineage', coalesce(json_extract(profile, '$.CustomData.Lineage') || ' ', '') || lower(hex(randomblob(4))) || ':1')))
            WHERE id = NEW.id;
        END;
        """;
}
