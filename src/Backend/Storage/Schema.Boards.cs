namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    /// <summary>
    /// Members stand in the order of their scores, and among equals by seniority. To tell a rank without counting a
    /// million rows, each board is cut into blocks of up to 4000 neighbours. A block is named after the highest
    /// place that it may hold; triggers keep its count, cut it in two when it is full and drop it when it is empty.
    /// The plus signs before values take their types off: only then does SQLite use the index for both columns of a pair.
    /// </summary>
    private const string Boards = """
        CREATE TABLE board_entries (
            board TEXT NOT NULL, member TEXT NOT NULL, zone TEXT NOT NULL, score INTEGER NOT NULL, seniority INTEGER NOT NULL,
            name TEXT NOT NULL, picture TEXT NOT NULL, country TEXT NOT NULL, goals INTEGER NOT NULL, levels INTEGER NOT NULL,
            PRIMARY KEY (member, board)) WITHOUT ROWID;
        CREATE UNIQUE INDEX board_order ON board_entries (board, zone, score, seniority);
        CREATE TABLE board_blocks (
            board TEXT NOT NULL, zone TEXT NOT NULL, score INTEGER NOT NULL, seniority INTEGER NOT NULL, members INTEGER NOT NULL,
            PRIMARY KEY (board, zone, score, seniority)) WITHOUT ROWID;

        CREATE VIEW board_changes AS SELECT board, zone, score, seniority, 0 AS members FROM board_blocks;
        CREATE TRIGGER board_changes_are_counted INSTEAD OF INSERT ON board_changes BEGIN
            INSERT INTO board_blocks SELECT NEW.board, NEW.zone, 9223372036854775807, 0, 0
            WHERE NOT EXISTS (SELECT 1 FROM board_blocks WHERE board = NEW.board AND zone = NEW.zone);
            UPDATE board_blocks SET members = members + NEW.members
            WHERE board = NEW.board AND zone = NEW.zone AND (score, seniority) = (
                SELECT score, seniority FROM board_blocks
                WHERE board = NEW.board AND zone = NEW.zone AND (score, seniority) >= (+NEW.score, +NEW.seniority)
                ORDER BY score, seniority LIMIT 1);
        END;
        CREATE TRIGGER board_entry_comes AFTER INSERT ON board_entries BEGIN
            INSERT INTO board_changes VALUES (NEW.board, NEW.zone, NEW.score, NEW.seniority, 1);
        END;
        CREATE TRIGGER board_entry_moves AFTER UPDATE OF zone, score, seniority ON board_entries
        WHEN (OLD.zone, OLD.score, OLD.seniority) <> (NEW.zone, NEW.score, NEW.seniority) BEGIN
            INSERT INTO board_changes VALUES (OLD.board, OLD.zone, OLD.score, OLD.seniority, -1);
            INSERT INTO board_changes VALUES (NEW.board, NEW.zone, NEW.score, NEW.seniority, 1);
        END;
        -- Whoever empties a board takes its blocks away first, and then nothing is counted.
        CREATE TRIGGER board_entry_goes AFTER DELETE ON board_entries
        WHEN EXISTS (SELECT 1 FROM board_blocks WHERE board = OLD.board AND zone = OLD.zone) BEGIN
            INSERT INTO board_changes VALUES (OLD.board, OLD.zone, OLD.score, OLD.seniority, -1);
        END;
        CREATE TRIGGER board_block_is_full AFTER UPDATE ON board_blocks WHEN NEW.members = 4000 BEGIN
            INSERT INTO board_blocks SELECT board, zone, score, seniority, 2000 FROM board_entries
            WHERE board = NEW.board AND zone = NEW.zone AND (score, seniority) <= (+NEW.score, +NEW.seniority)
            ORDER BY score DESC, seniority DESC LIMIT 1 OFFSET 2000;
            UPDATE board_blocks SET members = 2000
            WHERE board = NEW.board AND zone = NEW.zone AND score = NEW.score AND seniority = NEW.seniority;
        END;
        CREATE TRIGGER board_block_is_empty AFTER UPDATE ON board_blocks WHEN NEW.members = 0 AND NEW.seniority < 0 BEGIN
            DELETE FROM board_blocks WHERE board = NEW.board AND zone = NEW.zone AND score = NEW.score AND seniority = NEW.seniority;
        END;

        CREATE VIEW board_ranking AS SELECT *, (
            WITH block AS MATERIALIZED (
                SELECT score, seniority FROM board_blocks AS b
                WHERE b.board = e.board AND b.zone = e.zone AND (b.score, b.seniority) >= (+e.score, +e.seniority)
                ORDER BY b.score, b.seniority LIMIT 1)
            SELECT (SELECT coalesce(sum(members), 0) FROM board_blocks AS above
                    WHERE above.board = e.board AND above.zone = e.zone AND (above.score, above.seniority) > (+block.score, +block.seniority))
                + (SELECT count(*) FROM board_entries AS near
                    WHERE near.board = e.board AND near.zone = e.zone
                    AND (near.score, near.seniority) >= (+e.score, +e.seniority) AND (near.score, near.seniority) <= (+block.score, +block.seniority))
            FROM block) AS rank
        FROM board_entries AS e;

        CREATE TABLE board_exiles (board TEXT NOT NULL, member TEXT NOT NULL, PRIMARY KEY (member, board)) WITHOUT ROWID;
        CREATE TABLE board_winners (
            board TEXT NOT NULL, zone TEXT NOT NULL, rank INTEGER NOT NULL, member TEXT NOT NULL, score INTEGER NOT NULL,
            name TEXT NOT NULL, picture TEXT NOT NULL, country TEXT NOT NULL, goals INTEGER NOT NULL, levels INTEGER NOT NULL,
            PRIMARY KEY (board, zone, rank)) WITHOUT ROWID;
        CREATE INDEX board_winners_by_member ON board_winners (member, board);
        CREATE TABLE board_rounds (name TEXT PRIMARY KEY, start INTEGER NOT NULL) WITHOUT ROWID;

        ALTER TABLE awards ADD COLUMN id TEXT;
        ALTER TABLE awards ADD COLUMN handed_out INTEGER;
        CREATE UNIQUE INDEX awards_once ON awards (account, id);
        """;
}
