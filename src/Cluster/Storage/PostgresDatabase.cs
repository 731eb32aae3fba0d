using System.Data.Common;
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Npgsql;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Cluster.Storage;

/// <summary>A PostgreSQL database, which several services can share.</summary>
internal sealed partial class PostgresDatabase : IDatabase
{
    /// <summary>
    /// Of two writes that wait for each other PostgreSQL ends one, and of two that add the same row, too. Tried again, it finds
    /// what the other has done.
    /// </summary>
    private const int MostAttempts = 10;

    /// <summary>
    /// Connections, and threads for those who read. Not all are for requests: players come to the rooms, too. PostgreSQL takes a hundred
    /// unless it is told otherwise, and that is enough for three services.
    /// </summary>
    private const int MostAtOnce = 25;

    private readonly NpgsqlDataSource source;
    private readonly Turns turns;

    /// <summary>Threads would come one by one otherwise, and everybody wait for them.</summary>
    static PostgresDatabase()
    {
        ThreadPool.GetMinThreads(out var workers, out var ports);
        ThreadPool.SetMinThreads(workers + MostAtOnce, ports);
    }

    /// <param name="connection">As Npgsql reads it: "Host=…;Database=…;Username=…;Password=…".</param>
    public PostgresDatabase(string connection)
    {
        // Each connection plans a statement once.
        source = NpgsqlDataSource.Create(new NpgsqlConnectionStringBuilder(connection) { MaxAutoPrepare = 200, MaxPoolSize = MostAtOnce });
        try
        {
            PostgresSchema.Update(source);
        }
        catch
        {
            source.Dispose();
            throw;
        }
        turns = new Turns(this);
    }

    public int MostRequests => MostAtOnce / 2;

    public Task<int> WriteAsync(string statements, params object[] values) => WriteAsync([new(statements, values)], static command => command.ExecuteNonQueryAsync());

    public Task<List<string>> WriteAndReadAsync(string statements, params object[] values) => WriteAsync([new(statements, values)], static async command =>
    {
        var rows = new List<string>();
        await using var reader = await command.ExecuteReaderAsync();
        while (await reader.ReadAsync()) rows.Add(reader.GetString(0));
        return rows;
    });

    public Task WriteInTurnAsync(string turn, string statements, params object[] values) => turns.WriteAsync(turn, new(statements, values));

    public async Task WorkInTurnAsync(string turn, Func<Task> work)
    {
        // Who ends in the middle loses his connection, and the turn with it.
        await using var connection = await source.OpenConnectionAsync();
        await using var transaction = await connection.BeginTransactionAsync();
        await using var command = connection.CreateCommand();
        Fill(command, [new("SELECT pg_advisory_xact_lock(hashtextextended($0, 1))", [turn])]);
        await command.ExecuteNonQueryAsync();
        await work();
    }

    public T? Read<T>(string query, params object[] values) where T : class
    {
        using var command = Fill(source.CreateCommand(), [new(query, values)]);
        return command.ExecuteScalar() as T;
    }

    public List<T> ReadAll<T>(string query, Func<DbDataReader, T> take, params object[] values)
    {
        var rows = new List<T>();
        using var command = Fill(source.CreateCommand(), [new(query, values)]);
        using var reader = command.ExecuteReader();
        while (reader.Read()) rows.Add(take(reader));
        return rows;
    }

    public void Dispose()
    {
        turns.Finish();
        source.Dispose();
    }

    /// <summary>All of them or none.</summary>
    private async Task<T> WriteAsync<T>(IReadOnlyList<Statements> writes, Func<NpgsqlCommand, Task<T>> run)
    {
        var since = Stopwatch.GetTimestamp();
        for (var attempt = 1; ; attempt++)
            try
            {
                await using var command = Fill(source.CreateCommand(), writes);
                var answer = await run(command);
                Counters.TellWrite(since);
                return answer;
            }
            catch (PostgresException e) when (e.SqlState is PostgresErrorCodes.DeadlockDetected or PostgresErrorCodes.UniqueViolation && attempt < MostAttempts)
            {
            }
    }

    /// <summary>Npgsql calls $0 @0, and those of the next statements go on from there.</summary>
    private static NpgsqlCommand Fill(NpgsqlCommand command, IReadOnlyList<Statements> all)
    {
        var texts = new List<string>(all.Count);
        foreach (var (text, values) in all)
        {
            var first = command.Parameters.Count;
            texts.Add(JsonMaker.Replace(Parameter.Replace(text, match => $"@{first + int.Parse(match.ValueSpan[1..], CultureInfo.InvariantCulture)}"), "json_build_"));
            for (var i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"{first + i}", values[i] is string word ? Clean(word) : values[i]);
        }
        command.CommandText = string.Join(";\n", texts);
        return command;
    }

    /// <summary>The character 0 has no place in PostgreSQL's texts, not even as JSON writes it.</summary>
    private static string Clean(string text) => text.Replace('\0', '\uFFFD').Replace(@"\u0000", @"\uFFFD");

    [GeneratedRegex(@"\$\d+")]
    private static partial Regex Parameter { get; }

    /// <summary>These functions of SQLite mean something else here.</summary>
    [GeneratedRegex(@"\bjson_(?=(object|array)\()")]
    private static partial Regex JsonMaker { get; }

    private readonly record struct Statements(string Text, object[] Values);
}
