/*
 * Brings a PostgreSQL database up to the layout that the program's statements expect, by running
 * numbered steps of SQL and keeping in schema_steps how many have run. The constructor of
 * PostgresDatabase calls Update before it starts its queue of writes, so no statement of that
 * object meets an older layout. A step's number is its place in the array, so new ones go only at
 * the end. Part of the work then stays in the database: triggers keep the member counts of the
 * board blocks, and the view board_ranking adds the counts of the higher blocks to the entries
 * counted within one block to get a rank.
 */
using Npgsql;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Cluster.Storage;

/// <summary>
/// The tables of the service's SQLite file, with the same names and columns. What SQLite learns in a new step comes here as a step
/// at the end, too.
/// </summary>
internal static class PostgresSchema
{
    /// <summary>What the statements use and PostgreSQL lacks. Records lie in columns of text: they come back as they went in.</summary>
    private const string Functions = """
        CREATE COLLATION nocase (provider = icu, locale = 'und-u-ks-level2', deterministic = false);

        CREATE FUNCTION json_each(list TEXT) RETURNS TABLE (value TEXT) LANGUAGE sql IMMUTABLE AS 'SELECT json_array_elements_text(list::json)';
        CREATE AGGREGATE json_group_array(TEXT) (SFUNC = array_append, STYPE = TEXT[], INITCOND = '{}', FINALFUNC = array_to_json);
        CREATE AGGREGATE json_group_array(JSON) (SFUNC = array_append, STYPE = JSON[], INITCOND = '{}', FINALFUNC = array_to_json);

        CREATE FUNCTION json_member(record TEXT, name TEXT) RETURNS TEXT LANGUAGE sql IMMUTABLE AS 'SELECT record::json ->> name';
        CREATE OPERATOR ->> (LEFTARG = TEXT, RIGHTARG = TEXT, FUNCTION = json_member);

        CREATE FUNCTION json_set(record TEXT, path TEXT, value ANYELEMENT) RETURNS TEXT LANGUAGE sql IMMUTABLE STRICT AS $$
            SELECT json_object_agg(name, member) FROM (
                SELECT name, member FROM json_each(record::json) AS old (name, member) WHERE '$.' || name <> path
                UNION ALL SELECT substr(path, 3), to_json(value)) AS members
        $$;
        """;

    /// <summary>
    /// It relies on Functions standing before it in the same step: codes needs the collation
    /// nocase. The unique index awards_once lets an account have many awards without an id, because
    /// PostgreSQL takes NULLs for different, but just one for each id. The trigger fires whenever
    /// an UPDATE sets changed_by_operator to true, even if it was true already, and appends to
    /// Lineage: "a:3" becomes "a:3 1f2e3d4c:1", and a missing one becomes "1f2e3d4c:1". The cast to
    /// json keeps CustomData an object; as text it would be stored as a quoted string.
    /// </summary>
    private const string Players = """
        CREATE TABLE accounts (id TEXT PRIMARY KEY, profile TEXT NOT NULL, changed_by_operator BOOLEAN NOT NULL DEFAULT FALSE, connected TEXT);
        CREATE INDEX accounts_by_connected ON accounts (connected) WHERE connected IS NOT NULL;
        CREATE TABLE profiles_aside (
            number BIGINT GENERATED ALWAYS AS IDENTITY PRIMARY KEY, account TEXT NOT NULL, stretch TEXT NOT NULL,
            since BIGINT NOT NULL DEFAULT extract(epoch FROM now()), profile TEXT NOT NULL, UNIQUE (account, stretch));
        CREATE TABLE keys (id TEXT PRIMARY KEY, digest BYTEA NOT NULL);
        CREATE TABLE images (account TEXT PRIMARY KEY, png BYTEA NOT NULL);
        CREATE TABLE awards (number BIGINT GENERATED ALWAYS AS IDENTITY PRIMARY KEY, account TEXT NOT NULL, award TEXT NOT NULL, id TEXT, handed_out BIGINT);
        CREATE INDEX awards_of_account ON awards (account);
        CREATE UNIQUE INDEX awards_once ON awards (account, id);
        CREATE TABLE room_servers (number BIGINT GENERATED ALWAYS AS IDENTITY PRIMARY KEY, id TEXT NOT NULL UNIQUE, life DOUBLE PRECISION NOT NULL);

        CREATE TABLE players (id TEXT PRIMARY KEY, is_guest BOOLEAN NOT NULL, country TEXT NOT NULL, place BIGINT NOT NULL, card TEXT NOT NULL);
        CREATE INDEX players_by_place ON players (is_guest, place);
        CREATE INDEX players_by_country ON players (is_guest, country, place);
        CREATE TABLE codes (code TEXT COLLATE nocase PRIMARY KEY, player TEXT NOT NULL);
        CREATE INDEX codes_of_player ON codes (player);
        CREATE TABLE friends (player TEXT NOT NULL, friend TEXT NOT NULL, arrives BIGINT NOT NULL DEFAULT 0, PRIMARY KEY (player, friend));
        CREATE TABLE friend_requests (receiver TEXT NOT NULL, sender TEXT NOT NULL, PRIMARY KEY (receiver, sender));
        CREATE TABLE gifts (
            receiver TEXT NOT NULL, id TEXT NOT NULL, gift TEXT NOT NULL, arrives BIGINT NOT NULL, settled BIGINT, PRIMARY KEY (receiver, id));
        CREATE TABLE challenges (
            receiver TEXT NOT NULL, id TEXT NOT NULL, sender TEXT NOT NULL, state INTEGER NOT NULL, challenge TEXT NOT NULL,
            arrives BIGINT NOT NULL, expires BIGINT NOT NULL, settled BIGINT, PRIMARY KEY (receiver, id));
        CREATE TABLE bots (id TEXT PRIMARY KEY, medals INTEGER NOT NULL, profile TEXT NOT NULL);
        CREATE INDEX bots_by_medals ON bots (medals);

        -- What an operator changes gets a stretch of play of its own: only a game that has taken the change names it.
        CREATE FUNCTION begin_stretch() RETURNS TRIGGER LANGUAGE plpgsql AS $$
        DECLARE
            data TEXT := coalesce(NEW.profile ->> 'CustomData', '{}');
        BEGIN
            NEW.profile := json_set(NEW.profile, '$.CustomData', json_set(
                data, '$.Lineage', coalesce(data ->> 'Lineage' || ' ', '') || substr(md5(random()::text), 1, 8) || ':1')::json);
            RETURN NEW;
        END $$;
        CREATE TRIGGER account_changed_by_operator BEFORE UPDATE OF changed_by_operator ON accounts
            FOR EACH ROW WHEN (NEW.changed_by_operator) EXECUTE FUNCTION begin_stretch();
        """;

    /// <summary>
    /// As in the SQLite file, each board is cut into counted blocks of up to 4000 neighbours. Who changes one has the board's turn, and
    /// changes one entry of a board at a time.
    /// </summary>
    private const string Boards = """
        CREATE TABLE board_entries (
            board TEXT COLLATE "C" NOT NULL, member TEXT NOT NULL, zone TEXT NOT NULL, score BIGINT NOT NULL, seniority BIGINT NOT NULL,
            name TEXT NOT NULL, picture TEXT NOT NULL, country TEXT NOT NULL, goals BIGINT NOT NULL, levels BIGINT NOT NULL,
            PRIMARY KEY (member, board));
        CREATE UNIQUE INDEX board_order ON board_entries (board, zone, score, seniority);
        CREATE TABLE board_blocks (
            board TEXT COLLATE "C" NOT NULL, zone TEXT NOT NULL, score BIGINT NOT NULL, seniority BIGINT NOT NULL, members INTEGER NOT NULL,
            PRIMARY KEY (board, zone, score, seniority));

        CREATE FUNCTION count_in_block(entry board_entries, change INTEGER) RETURNS VOID LANGUAGE plpgsql AS $$
        DECLARE
            block board_blocks;
        BEGIN
            PERFORM pg_advisory_xact_lock(hashtextextended(entry.board, 0));
            IF change > 0 THEN
                INSERT INTO board_blocks SELECT entry.board, entry.zone, 9223372036854775807, 0, 0
                WHERE NOT EXISTS (SELECT 1 FROM board_blocks WHERE board = entry.board AND zone = entry.zone);
            END IF;
            UPDATE board_blocks SET members = members + change WHERE board = entry.board AND zone = entry.zone AND (score, seniority) = (
                SELECT score, seniority FROM board_blocks
                WHERE board = entry.board AND zone = entry.zone AND (score, seniority) >= (entry.score, entry.seniority)
                ORDER BY score, seniority LIMIT 1)
            RETURNING * INTO block;
            IF block.members = 4000 THEN
                INSERT INTO board_blocks SELECT board, zone, score, seniority, 2000 FROM board_entries
                WHERE board = block.board AND zone = block.zone AND (score, seniority) <= (block.score, block.seniority)
                ORDER BY score DESC, seniority DESC LIMIT 1 OFFSET 2000;
                UPDATE board_blocks SET members = 2000 WHERE (board, zone, score, seniority) = (block.board, block.zone, block.score, block.seniority);
            ELSIF block.members = 0 AND block.seniority < 0 THEN
                DELETE FROM board_blocks WHERE (board, zone, score, seniority) = (block.board, block.zone, block.score, block.seniority);
            END IF;
        END $$;
        CREATE FUNCTION count_entry() RETURNS TRIGGER LANGUAGE plpgsql AS $$
        BEGIN
            IF TG_OP <> 'INSERT' THEN PERFORM count_in_block(OLD, -1); END IF;
            IF TG_OP <> 'DELETE' THEN PERFORM count_in_block(NEW, 1); END IF;
            RETURN NULL;
        END $$;
        CREATE TRIGGER board_entry_comes_or_goes AFTER INSERT OR DELETE ON board_entries FOR EACH ROW EXECUTE FUNCTION count_entry();
        CREATE TRIGGER board_entry_moves AFTER UPDATE ON board_entries
            FOR EACH ROW WHEN ((OLD.zone, OLD.score, OLD.seniority) <> (NEW.zone, NEW.score, NEW.seniority)) EXECUTE FUNCTION count_entry();

        CREATE VIEW board_ranking AS SELECT *, (
            SELECT (SELECT coalesce(sum(members), 0) FROM board_blocks AS above
                    WHERE above.board = e.board AND above.zone = e.zone AND (above.score, above.seniority) > (block.score, block.seniority))::BIGINT
                + (SELECT count(*) FROM board_entries AS near
                    WHERE near.board = e.board AND near.zone = e.zone
                    AND (near.score, near.seniority) >= (e.score, e.seniority) AND (near.score, near.seniority) <= (block.score, block.seniority))
            FROM (SELECT score, seniority FROM board_blocks AS b
                WHERE b.board = e.board AND b.zone = e.zone AND (b.score, b.seniority) >= (e.score, e.seniority)
                ORDER BY b.score, b.seniority LIMIT 1) AS block) AS rank
        FROM board_entries AS e;

        CREATE TABLE board_exiles (board TEXT NOT NULL, member TEXT NOT NULL, PRIMARY KEY (member, board));
        CREATE TABLE board_winners (
            board TEXT NOT NULL, zone TEXT NOT NULL, rank INTEGER NOT NULL, member TEXT NOT NULL, score BIGINT NOT NULL,
            name TEXT NOT NULL, picture TEXT NOT NULL, country TEXT NOT NULL, goals BIGINT NOT NULL, levels BIGINT NOT NULL,
            PRIMARY KEY (board, zone, rank));
        CREATE INDEX board_winners_by_member ON board_winners (member, board);
        CREATE TABLE board_rounds (name TEXT PRIMARY KEY, start INTEGER NOT NULL);
        """;

    /// <summary>
    /// A step of its own, because databases that have run the first step already hold
    /// profiles_aside without this column. The default gives the existing rows a value, which NOT
    /// NULL demands. The number is then cut out of the profile's text by a pattern:
    /// "TotalGoals":125 gives 125, and a profile without a match gives NULL and so 0. At most nine
    /// digits are taken, which fit into an INTEGER, so the cast can't overflow and undo the whole
    /// update.
    /// </summary>
    private const string Aside = """
        ALTER TABLE profiles_aside ADD COLUMN goals INTEGER NOT NULL DEFAULT 0;
        UPDATE profiles_aside SET goals = coalesce(substring(profile FROM '"TotalGoals":([0-9]{1,9})')::INTEGER, 0);
        """;

    /// <summary>A step that has run somewhere never changes.</summary>
    private static readonly string[] steps = [Functions + Players + Boards, Schema.Lists, Aside, Schema.Codes, Schema.Leagues, Schema.Levels, Schema.Medals, Schema.Requests, Schema.Senders];

    /// <summary>Brings a database up to date. Of several services that start at once, one does it and the others wait.</summary>
    public static void Update(NpgsqlDataSource source)
    {
        // The three are disposed of in reverse order, also when something throws; the exception
        // then reaches the constructor of PostgresDatabase, which disposes of the source.
        using var connection = source.OpenConnection();
        // PostgreSQL creates tables, functions and triggers within transactions, too. A step that
        // fails therefore takes back the steps before it in this run and the new count, and the
        // next start begins from the same place.
        using var transaction = connection.BeginTransaction();
        using var command = connection.CreateCommand();
        // The lock comes first, for two services that both found the table missing could otherwise
        // collide in creating it. It belongs to the transaction, so it is held until the commit or
        // rollback, over everything below.
        command.CommandText = "SELECT pg_advisory_xact_lock(0); CREATE TABLE IF NOT EXISTS schema_steps (count INTEGER NOT NULL)";
        command.ExecuteNonQuery();
        // Asked only after the lock is held: a service that has waited sees here what the one
        // before it has committed, and doesn't run the same steps again.
        command.CommandText = "SELECT count FROM schema_steps";
        // A new table has no row, so the answer is null and counts as 0. The column must stay
        // INTEGER: a BIGINT would arrive as a long, fail the cast and look like a new database.
        var done = command.ExecuteScalar() as int? ?? 0;
        // With nine steps here, a count of 10 comes from a newer program. It stops before anything
        // is changed.
        if (done > steps.Length) throw new NewerDatabaseException(connection.Database);
        if (done < steps.Length)
        {
            // With a count of 3 the first three steps are skipped and those from index 3 on run,
            // then 9 is stored. Nothing but a line break is put between steps, so each must end
            // with its own semicolon. Deleting and inserting leaves exactly one row, whether there
            // was one before or none; an UPDATE would miss the empty table of a first start.
            command.CommandText = $"{string.Join('\n', steps[done..])}\nDELETE FROM schema_steps; INSERT INTO schema_steps VALUES ({steps.Length})";
            // All the outstanding steps run as one command, so together they have to finish within
            // its timeout.
            command.ExecuteNonQuery();
        }
        // Makes the steps and their count visible together and gives the lock to the next service
        // that waits.
        transaction.Commit();
    }
}
