/*
 * Checks what the storage promises: writes that are on the disk when answered, failures that don't
 * spread to other writes, and older files that are brought up to date. Most tests open a Database
 * on a file in a temporary folder. The upgrade tests first shape that file with Change, which goes
 * round the Database class, and then open it to see what the update steps have made of it. A
 * Database has to be closed before Change alters its file and before Dispose deletes the folder.
 */
using Microsoft.Data.Sqlite;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Tests;

public sealed class DatabaseTests : IDisposable
{
    /// <summary>Older files don't tell when somebody has asked to be a friend.</summary>
    private const string WithoutTimes = "DROP INDEX latest_requests; ALTER TABLE friend_requests DROP COLUMN asked; ";

    private readonly string folder = Directory.CreateTempSubdirectory("ostrelle").FullName;

    private string DatabaseFile => Path.Combine(folder, "test.db");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Answered saves were still with the system when the power went.</summary>
    [Fact]
    public async Task A_write_that_is_answered_is_on_the_disk()
    {
        using var database = new Database(DatabaseFile);
        const string full = "2";
        Assert.Equal([full], await database.WriteAndReadAsync("PRAGMA synchronous"));
    }

    /// <summary>The first files had tables and no number.</summary>
    [Fact]
    public async Task A_file_of_the_first_version_is_opened_with_all_that_is_in_it()
    {
        // No version is set, so user_version is 0 although a table exists. The update must take
        // that for the first version and not for an empty file.
        Change("""
            CREATE TABLE accounts (id TEXT PRIMARY KEY, profile TEXT NOT NULL, changed_by_operator INTEGER NOT NULL DEFAULT 0) WITHOUT ROWID;
            INSERT INTO accounts VALUES ('d1', '{"HardCurrency":77}', 0), ('d2', '{}', 0);
            """);
        using var database = new Database(DatabaseFile);
        // The file had no awards table, so this write succeeds only if the missing steps have run.
        // The lengths below show that the old rows survived: {"HardCurrency":77} has 19
        // characters.
        await database.WriteAsync("INSERT INTO awards (account, award) VALUES ($0, $1)", "d1", "{}");
        Assert.Equal([("d1", 19), ("d2", 2)], database.ReadAll("SELECT id, length(profile) FROM accounts ORDER BY id", row => (row.GetString(0), row.GetInt32(1))));
    }

    [Fact]
    public void An_older_file_takes_only_the_steps_that_it_lacks_and_a_failing_one_leaves_it_as_it_was()
    {
        using var connection = new SqliteConnection($"Data Source={DatabaseFile};Pooling=false");
        connection.Open();
        Schema.Update(connection, ["CREATE TABLE a (x)"]);
        // The second step works and the third is no SQL. Table b must vanish with the failure, or
        // the next update would stumble over creating it again.
        Assert.Throws<SqliteException>(() => Schema.Update(connection, ["CREATE TABLE a (x)", "CREATE TABLE b (x)", "no step"]));
        Schema.Update(connection, ["CREATE TABLE a (x)", "CREATE TABLE b (x)", "INSERT INTO b VALUES (1)"]);
        // With all three steps done, the same list must do nothing. A repeated insert would make
        // the count 2.
        Schema.Update(connection, ["CREATE TABLE a (x)", "CREATE TABLE b (x)", "INSERT INTO b VALUES (1)"]);
        using var command = new SqliteCommand("SELECT count(*) FROM b", connection);
        Assert.Equal(1L, command.ExecuteScalar());
    }

    [Fact]
    public void A_file_of_a_newer_version_is_refused_in_a_sentence_and_left_alone()
    {
        // The number only has to be higher than that of the newest known step.
        Change("PRAGMA user_version = 1000");
        // The bytes are compared, since even a refused opening could have changed the file.
        var before = File.ReadAllBytes(DatabaseFile);
        var refusal = Assert.Throws<NewerDatabaseException>(() => new Database(DatabaseFile));
        Assert.StartsWith($"The database '{DatabaseFile}' was written by a newer version", refusal.Message);
        Assert.Equal(before, File.ReadAllBytes(DatabaseFile));
    }

    /// <summary>One forged score used to make everybody's saves fail.</summary>
    [Fact]
    public async Task A_write_that_fails_fails_alone_and_whole()
    {
        using var database = new Database(DatabaseFile);
        await database.WriteAsync("CREATE TABLE numbers (x INTEGER)");
        // The first insert succeeds and the second overflows, because the largest 64-bit integer
        // is added to a positive $0. A -1 left in the table would show that the failed write was
        // undone only in part.
        const string Overflow = "INSERT INTO numbers VALUES (-1); INSERT INTO numbers SELECT sum(x) FROM (SELECT 9223372036854775807 AS x UNION ALL SELECT $0)";
        // Of 100 writes, the ten with i ending in 5 overflow and the ten ending in 6 carry a null.
        // The brackets are needed there: a bare null would be taken for the whole parameter array.
        var writes = Enumerable.Range(0, 100).Select(i => i % 10 == 5 ? database.WriteAsync(Overflow, i) : i % 10 == 6 ? database.WriteAsync("INSERT INTO numbers VALUES ($0)", [null!])
            : database.WriteAsync("INSERT INTO numbers VALUES ($0)", i)).ToList();
        // The continuation swallows the expected exceptions; awaiting WhenAll directly would end
        // the test at the first one.
        await Task.WhenAll(writes).ContinueWith(static _ => { });
        Assert.Equal(20, writes.Count(static write => write.IsFaulted));
        // The 80 good rows must all be there, and the smallest is the 0 of the first write, not a
        // -1.
        Assert.Equal([(80, 0)], database.ReadAll("SELECT count(*), min(x) FROM numbers", static row => (row.GetInt32(0), row.GetInt32(1))));
    }

    /// <summary>It takes all writes of its turn with it. The others used to fail for a reason that nobody understood.</summary>
    [Fact]
    public async Task On_a_full_disk_every_write_says_so_and_with_room_all_goes_on()
    {
        using var database = new Database(DatabaseFile);
        IDatabase any = database;
        // The page limit makes SQLite report a full database without filling a real disk.
        await database.WriteAsync("PRAGMA max_page_count = 500");
        var count = 0;
        while (!await Fails(Add())) count++;
        // These hundred are started together so that they can share a turn, and each of them must
        // fail with the error for a full disk.
        Assert.All(await Task.WhenAll(Enumerable.Range(0, 100).Select(_ => Fails(Add()))), Assert.True);
        Assert.False(await any.IsWritableAsync());
        await database.WriteAsync("PRAGMA max_page_count = 5000");
        Assert.True(await any.IsWritableAsync());
        await Add();
        // The rows are those that fitted before the limit and the one added after it was raised.
        // None of the failed writes may have left a row.
        Assert.Equal($"{count + 1}", database.Read<string>("SELECT CAST(count(*) AS TEXT) FROM images"));

        // Random keys keep the rows from colliding, so a failure can only come from the lack of
        // room.
        Task Add() => database.WriteAsync("INSERT INTO images VALUES (hex(randomblob(8)), randomblob(100000))");

        // Only errors that Database.IsAway recognises count as the expected failure. Any other
        // exception passes through and fails the test.
        async Task<bool> Fails(Task write)
        {
            try
            {
                await write;
                return false;
            }
            catch (SqliteException e) when (Database.IsAway(e))
            {
                return true;
            }
        }
    }

    /// <summary>An older service looked at nothing.</summary>
    [Fact]
    public async Task What_spoilt_other_players_lists_goes_with_the_next_version()
    {
        using (var database = new Database(DatabaseFile))
        {
            // Of the four only ann has a score and goals that may stay. The others go beyond what
            // is accepted: eve and oscar with the score, mallory with the goals.
            foreach (var (member, score, goals) in ((string, long, long)[])[("ann", 300, 4), ("eve", long.MaxValue, 4), ("mallory", 5, 9_000_000_000), ("oscar", 90_000, 4)])
                await database.WriteAsync(
                    "INSERT INTO board_entries VALUES ('global/ostrelle_special_mission_lb_0', $0, '', $1, 0 - length($0), $0, '', '', $2, 0)", member, score, goals);
            foreach (var data in (string[])["CASH", "GOLD"]) await database.WriteAsync("INSERT INTO gifts VALUES ('ann', $0, json_object('Data', $0, 'RequestType', 'Sent'), 0, NULL)", data);
            // Both challenges have a stake of 100. The one with a reward of 180 stays, the one
            // with the largest 32-bit integer goes.
            foreach (var prize in (int[])[180, int.MaxValue])
                await database.WriteAsync("INSERT INTO challenges VALUES ('ann', $0, 'eve', 0, json_object('BetAmount', 100, 'RewardAmount', $0, 'MatchData', json('{}')), 0, 0, NULL)", prize);
            foreach (var side in (byte[])[2, 3]) await database.WriteAsync("INSERT INTO images VALUES ($0, $1)", side, (byte[])[.. new byte[18], side, 0, 0, 0, 1, 0]);
            // Here bob's player row names his own code, while eve's names the one that belongs to
            // ann. So eve's row and her friend request go, and bob's stay.
            await database.WriteAsync("INSERT INTO codes VALUES ('ann-code', 'ann'), ('bob-code', 'bob')");
            foreach (var sender in (string[])["bob", "eve"])
                await database.WriteAsync("INSERT INTO players VALUES ($0, 1, '', 0, json_object('_BuddyCode', $1)); INSERT INTO friend_requests (receiver, sender) VALUES ('ann', $0)", sender, sender == "bob" ? "bob-code" : "ann-code");
        }
        // Takes out what later steps add, so that they find the file as they expect it when they
        // run again from version 6. Within WithoutTimes the index goes first, since SQLite doesn't
        // drop a column that an index uses.
        Change("ALTER TABLE profiles_aside DROP COLUMN goals; DROP TABLE league_players; DROP TABLE level_results; DROP TABLE trials; " + WithoutTimes + "PRAGMA user_version = 6");
        using var updated = new Database(DatabaseFile);
        // One survivor is expected from each table, in the order of the query; bob appears twice,
        // as a player and as a sender.
        Assert.Equal(["ann", "CASH", "180", "2", "bob", "bob"], updated.ReadAll(
            "SELECT member FROM board_entries UNION ALL SELECT id FROM gifts UNION ALL SELECT id FROM challenges UNION ALL SELECT account FROM images UNION ALL SELECT id FROM players UNION ALL SELECT sender FROM friend_requests", static row => row.GetString(0)));
    }

    /// <summary>A player's own service is no judge of him.</summary>
    [Theory]
    [InlineData(true, "ann 350 150, bob 12 0")]
    [InlineData(false, "eve 999999999999 0, ann 350 150, bob 12 0")]
    public async Task Typed_medals_leave_the_board_with_the_next_version_and_all_others_count(bool isForMany, string left)
    {
        using (var database = new Database(DatabaseFile))
        {
            foreach (var (member, medals) in ((string, long)[])[("ann", 350), ("bob", 12), ("eve", 999_999_999_999)])
                await database.WriteAsync("INSERT INTO board_entries VALUES ('global/alltime_top_players', $0, '', $1, -1, $0, '', '', 0, 0)", member, medals);
            // A row in room_servers is all that sets the two cases apart. With it eve's typed
            // medals must go; without it they stay.
            if (isForMany) await database.WriteAsync("INSERT INTO room_servers (id, life) VALUES ('first', 60)");
        }
        Change("ALTER TABLE league_players DROP COLUMN medals; " + WithoutTimes + "PRAGMA user_version = 13");
        using var updated = new Database(DatabaseFile);
        // The join keeps members who have no league row and shows 0 for their medals, as with bob.
        Assert.Equal(left, string.Join(", ", updated.ReadAll(
            "SELECT member || ' ' || score || ' ' || coalesce(medals, 0) FROM board_entries LEFT JOIN league_players ON account = member ORDER BY score DESC", static row => row.GetString(0))));
    }

    /// <summary>Where open files can't be moved, a damaged database used to stay in the way for ever.</summary>
    [Fact]
    public void A_file_that_could_not_be_opened_is_let_go_of()
    {
        // The text is no SQLite database, so opening fails after the file has been touched, which
        // is when a handle could be left open.
        File.WriteAllText(DatabaseFile, new string('x', 5000));
        Assert.Throws<SqliteException>(() => new Database(DatabaseFile));
        // Windows refuses to move a file that is still open, so the move itself is the check.
        // Linux would allow it, so there the process's open handles are searched for the file's
        // path. Other systems check the exception only.
        if (OperatingSystem.IsWindows()) File.Move(DatabaseFile, DatabaseFile + ".aside");
        else if (OperatingSystem.IsLinux())
            Assert.DoesNotContain(DatabaseFile, Directory.GetFiles("/proc/self/fd").Select(static handle => new FileInfo(handle).LinkTarget));
    }

    /// <summary>
    /// Opens the file without the Database class, so no update steps run. Pooling is off because a
    /// pooled connection would keep the file open after this returns. A missing file is created.
    /// </summary>
    private void Change(string statements)
    {
        using var connection = new SqliteConnection($"Data Source={DatabaseFile};Pooling=false");
        connection.Open();
        using var command = new SqliteCommand(statements, connection);
        command.ExecuteNonQuery();
    }
}
