namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    /// <summary>
    /// "players" is what others see of somebody; who was here before gets his row with the next profile that he sends. What
    /// "arrives" later is not there yet: so the invented players answer without anything that runs.
    /// </summary>
    private const string Social = """
        CREATE TABLE players (id TEXT PRIMARY KEY, is_guest INTEGER NOT NULL, country TEXT NOT NULL, place INTEGER NOT NULL, card TEXT NOT NULL) WITHOUT ROWID;
        CREATE INDEX players_by_place ON players (is_guest, place);
        CREATE INDEX players_by_country ON players (is_guest, country, place);
        CREATE TABLE codes (code TEXT PRIMARY KEY COLLATE NOCASE, player TEXT NOT NULL) WITHOUT ROWID;
        CREATE INDEX codes_of_player ON codes (player);
        CREATE TABLE friends (player TEXT NOT NULL, friend TEXT NOT NULL, arrives INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (player, friend)) WITHOUT ROWID;
        CREATE TABLE friend_requests (receiver TEXT NOT NULL, sender TEXT NOT NULL, PRIMARY KEY (receiver, sender)) WITHOUT ROWID;
        CREATE TABLE gifts (
            receiver TEXT NOT NULL, id TEXT NOT NULL, gift TEXT NOT NULL, arrives INTEGER NOT NULL, settled INTEGER,
            PRIMARY KEY (receiver, id)) WITHOUT ROWID;
        CREATE TABLE challenges (
            receiver TEXT NOT NULL, id TEXT NOT NULL, sender TEXT NOT NULL, state INTEGER NOT NULL, challenge TEXT NOT NULL,
            arrives INTEGER NOT NULL, expires INTEGER NOT NULL, settled INTEGER, PRIMARY KEY (receiver, id)) WITHOUT ROWID;
        CREATE TABLE bots (id TEXT PRIMARY KEY, medals INTEGER NOT NULL, profile TEXT NOT NULL) WITHOUT ROWID;
        CREATE INDEX bots_by_medals ON bots (medals);
        """;
}
