using System.Collections.Concurrent;
using System.Data.Common;
using System.Diagnostics;
using System.Threading.Channels;
using Microsoft.Data.Sqlite;
using Ostrelle.Backend.Protocol;
using SQLitePCL;

namespace Ostrelle.Backend.Storage;

/// <summary>
/// One SQLite file. All writes go through one connection, as many of them in a transaction as have come in
/// meanwhile; the callers wait until it is on disk. Reads run beside them on connections of their own.
/// </summary>
public sealed class Database : IDatabase
{
    private const int LargestBatch = 1000;

    private readonly string source;
    private readonly Session writer;
    private readonly ConcurrentBag<Session> readers = [];
    private readonly Channel<Write> queue = Channel.CreateUnbounded<Write>(new UnboundedChannelOptions { SingleReader = true });
    private readonly Task writing;

    public Database(string file)
    {
        source = new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString();
        writer = Open(static connection =>
        {
            Schema.Update(connection);
            Execute(connection, "PRAGMA journal_mode = WAL");
        });
        writing = Task.Factory.StartNew(RunWrites, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default).Unwrap();
    }

    /// <summary>Whether a write fails only for now: the database is away or too busy, or its disk is full.</summary>
    internal static bool IsAway(DbException failure) => failure.IsTransient || failure is SqliteException { SqliteErrorCode: raw.SQLITE_BUSY or raw.SQLITE_IOERR or raw.SQLITE_FULL };

    /// <summary>
    /// Makes a whole copy, also of a file that a service is writing to: the file alone lacks what has come last. It takes an older copy's place
    /// when it is done.
    /// </summary>
    public static void Copy(string file, string copy)
    {
        const string unfinished = ".unfinished";
        (file, copy) = (FollowLinks(file), FollowLinks(copy));
        var beside = copy + unfinished;
        // What an earlier attempt has left goes.
        File.WriteAllBytes(beside, []);
        try
        {
            // Whichever way leads to the database: what lies beside its copy would lie beside itself.
            if (File.Exists(file + unfinished)) throw new IOException($"'{copy}' is the database itself: a copy needs a place of its own.");
            WriteCopy(file, beside);
            // Whoever has looked into the older copy may have left them, and they would spoil this one.
            foreach (var rest in (string[])["-wal", "-shm"]) File.Delete(copy + rest);
            File.Move(beside, copy, overwrite: true);
        }
        finally
        {
            File.Delete(beside);
        }
    }

    public async Task<int> WriteAsync(string statement, params object[] values) => (await Enqueue(statement, values, returnsRows: false)).Changed;

    public async Task<List<string>> WriteAndReadAsync(string statement, params object[] values) => (await Enqueue(statement, values, returnsRows: true)).Rows;

    public T? Read<T>(string query, params object[] values) where T : class => Query(query, values, static command => command.ExecuteScalar() as T);

    public List<T> ReadAll<T>(string query, Func<DbDataReader, T> take, params object[] values) => Query(query, values, command =>
    {
        var rows = new List<T>();
        using var reader = command.ExecuteReader();
        while (reader.Read()) rows.Add(take(reader));
        return rows;
    });

    public void Dispose()
    {
        queue.Writer.Complete();
        writing.Wait();
        foreach (var reader in readers) reader.Dispose();
        writer.Dispose();
    }

    /// <param name="copy">An empty file, or none.</param>
    private static void WriteCopy(string file, string copy)
    {
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Mode = SqliteOpenMode.ReadWrite, Pooling = false }.ToString());
        connection.Open();
        using var command = new SqliteCommand("VACUUM INTO $copy", connection);
        command.Parameters.AddWithValue("$copy", copy);
        command.ExecuteNonQuery();
    }

    private static string FollowLinks(string file)
    {
        // A link that is named without its folder would be followed from the disk's root.
        file = Path.GetFullPath(file);
        return File.Exists(file) && File.ResolveLinkTarget(file, returnFinalTarget: true) is { } target ? target.FullName : file;
    }

    private T Query<T>(string query, object[] values, Func<SqliteCommand, T> run)
    {
        if (!readers.TryTake(out var reader)) reader = Open();
        try
        {
            return run(reader.Prepare(query, values));
        }
        finally
        {
            readers.Add(reader);
        }
    }

    private Task<Write> Enqueue(string statement, object[] values, bool returnsRows)
    {
        var write = new Write(statement, values, returnsRows);
        if (!queue.Writer.TryWrite(write)) throw new ObjectDisposedException(nameof(Database));
        return write.Done.Task;
    }

    private async Task RunWrites()
    {
        var batch = new List<Write>();
        while (await queue.Reader.WaitToReadAsync())
        {
            while (batch.Count < LargestBatch && queue.Reader.TryRead(out var write)) batch.Add(write);
            Commit(batch);
            batch.Clear();
        }
    }

    private void Commit(List<Write> batch)
    {
        try
        {
            using var transaction = writer.Connection.BeginTransaction();
            foreach (var write in batch) Run(write, transaction);
            transaction.Commit();
        }
        catch (Exception e)
        {
            foreach (var write in batch) write.Done.TrySetException(e);
            return;
        }
        foreach (var write in batch)
        {
            Counters.TellWrite(write.Since);
            if (write.Failure is null) write.Done.SetResult(write);
            else write.Done.SetException(write.Failure);
        }
    }

    /// <summary>A statement that fails undoes its own work and does not take the others with it, unless the whole transaction has gone: so it may on a full disk.</summary>
    private void Run(Write write, SqliteTransaction transaction)
    {
        Prepare("SAVEPOINT own").ExecuteNonQuery();
        try
        {
            var command = Prepare(write.Statement, write.Values);
            if (!write.ReturnsRows) write.Changed = command.ExecuteNonQuery();
            else
            {
                using var rows = command.ExecuteReader();
                while (rows.Read()) write.Rows.Add(rows.GetString(0));
            }
        }
        catch (Exception e)
        {
            if (raw.sqlite3_get_autocommit(writer.Connection.Handle) != 0) throw;
            Prepare("ROLLBACK TO own").ExecuteNonQuery();
            write.Failure = e;
        }
        Prepare("RELEASE own").ExecuteNonQuery();

        SqliteCommand Prepare(string statement, params object[] values)
        {
            var command = writer.Prepare(statement, values);
            command.Transaction = transaction;
            return command;
        }
    }

    /// <summary>A connection that fails is closed, for an open file can't be moved aside on every system.</summary>
    private Session Open(Action<SqliteConnection>? prepare = null)
    {
        var connection = new SqliteConnection(source);
        try
        {
            connection.Open();
            Execute(connection, "PRAGMA synchronous = FULL; PRAGMA busy_timeout = 5000");
            prepare?.Invoke(connection);
            return new Session(connection);
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    private static void Execute(SqliteConnection connection, string text)
    {
        using var command = connection.CreateCommand();
        command.CommandText = text;
        command.ExecuteNonQuery();
    }

    /// <summary>A connection with its statements, each of which is compiled once.</summary>
    private sealed class Session(SqliteConnection connection) : IDisposable
    {
        private readonly Dictionary<string, SqliteCommand> commands = [];

        public SqliteConnection Connection => connection;

        /// <summary>Values fill the statement's parameters $0, $1 …</summary>
        public SqliteCommand Prepare(string text, object[] values)
        {
            if (!commands.TryGetValue(text, out var command))
            {
                commands[text] = command = connection.CreateCommand();
                command.CommandText = text;
                for (var i = 0; i < values.Length; i++) command.Parameters.AddWithValue("$" + i, values[i]);
            }
            for (var i = 0; i < values.Length; i++) command.Parameters[i].Value = values[i];
            return command;
        }

        public void Dispose()
        {
            foreach (var command in commands.Values) command.Dispose();
            connection.Dispose();
        }
    }

    private sealed class Write(string statement, object[] values, bool returnsRows)
    {
        public long Since { get; } = Stopwatch.GetTimestamp();
        public string Statement { get; } = statement;
        public object[] Values { get; } = values;
        public bool ReturnsRows { get; } = returnsRows;
        public List<string> Rows { get; } = [];
        public int Changed { get; set; }
        public Exception? Failure { get; set; }
        public TaskCompletionSource<Write> Done { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);
    }
}
