using System.Collections.Concurrent;
using System.Threading.Channels;
using Microsoft.Data.Sqlite;

namespace Ostrelle.Backend.Storage;

/// <summary>
/// One SQLite file. All writes go through one connection, as many of them in a transaction as have come in
/// meanwhile; the callers wait until it is on disk. Reads run beside them on connections of their own.
/// </summary>
public sealed class Database : IDisposable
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

    /// <summary>Runs a statement; the answer is the number of rows that it changed.</summary>
    public async Task<int> WriteAsync(string statement, params object[] values) => (await Enqueue(statement, values, returnsRows: false)).Changed;

    /// <summary>Runs a statement that gives back the first column of the rows that it changed.</summary>
    public async Task<List<string>> WriteAndReadAsync(string statement, params object[] values) => (await Enqueue(statement, values, returnsRows: true)).Rows;

    /// <summary>The first column of a query's first row, or none.</summary>
    public T? Read<T>(string query, params object[] values) where T : class => Query(query, values, static command => command.ExecuteScalar() as T);

    /// <summary>All rows of a query, each made into a record by <paramref name="take"/>.</summary>
    public List<T> ReadAll<T>(string query, Func<SqliteDataReader, T> take, params object[] values) => Query(query, values, command =>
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
        catch (SqliteException e)
        {
            foreach (var write in batch) write.Done.TrySetException(e);
            return;
        }
        foreach (var write in batch)
            if (write.Failure is null) write.Done.SetResult(write);
            else write.Done.SetException(write.Failure);
    }

    /// <summary>A statement that fails by itself, say on a constraint, does not take the others with it.</summary>
    private void Run(Write write, SqliteTransaction transaction)
    {
        var command = writer.Prepare(write.Statement, write.Values);
        command.Transaction = transaction;
        try
        {
            if (!write.ReturnsRows) write.Changed = command.ExecuteNonQuery();
            else
            {
                using var rows = command.ExecuteReader();
                while (rows.Read()) write.Rows.Add(rows.GetString(0));
            }
        }
        catch (SqliteException e) when (e.SqliteErrorCode == 19)
        {
            write.Failure = e;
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
        public string Statement { get; } = statement;
        public object[] Values { get; } = values;
        public bool ReturnsRows { get; } = returnsRows;
        public List<string> Rows { get; } = [];
        public int Changed { get; set; }
        public Exception? Failure { get; set; }
        public TaskCompletionSource<Write> Done { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);
    }
}
