using System.Data.Common;
using System.Threading.Channels;
using Npgsql;

namespace Ostrelle.Cluster.Storage;

internal sealed partial class PostgresDatabase
{
    /// <summary>
    /// Writes that need a turn, as many of them in a transaction as have come in meanwhile: a board for which everybody plays is held
    /// for one batch at a time, not for each write.
    /// </summary>
    private sealed class Turns
    {
        private const int LargestBatch = 200;

        private readonly PostgresDatabase database;
        private readonly Channel<Write> queue = Channel.CreateUnbounded<Write>(new UnboundedChannelOptions { SingleReader = true });
        private readonly Task writing;

        public Turns(PostgresDatabase database)
        {
            this.database = database;
            writing = Task.Run(RunAsync);
        }

        public Task WriteAsync(string turn, Statements statements)
        {
            var write = new Write(turn, statements);
            if (!queue.Writer.TryWrite(write)) throw new ObjectDisposedException(nameof(PostgresDatabase));
            return write.Done.Task;
        }

        public void Finish()
        {
            queue.Writer.Complete();
            writing.Wait();
        }

        private async Task RunAsync()
        {
            var batch = new List<Write>();
            while (await queue.Reader.WaitToReadAsync())
            {
                while (batch.Count < LargestBatch && queue.Reader.TryRead(out var write)) batch.Add(write);
                await CommitAsync(batch);
                batch.Clear();
            }
        }

        /// <summary>One that fails takes the others with it, so each is tried alone then; but not if the database is away.</summary>
        private async Task CommitAsync(IReadOnlyList<Write> batch)
        {
            try
            {
                // In one order, so that nobody waits for who waits for him. It is a statement of its own, for each sees what was there when it began.
                string[] turns = [.. batch.Select(static write => write.Turn).Distinct().Order(StringComparer.Ordinal)];
                var take = new Statements("SELECT pg_advisory_xact_lock(hashtextextended(turn, 0)) FROM unnest($0) AS turn", [turns]);
                await database.WriteAsync([take, .. batch.Select(static write => write.Statements)], static command => command.ExecuteNonQueryAsync());
                foreach (var write in batch) write.Done.SetResult();
            }
            catch (Exception e) when (batch.Count > 1 && e is PostgresException or not DbException)
            {
                foreach (var write in batch) await CommitAsync([write]);
            }
            catch (Exception e)
            {
                foreach (var write in batch) write.Done.SetException(e);
            }
        }

        private sealed record Write(string Turn, Statements Statements)
        {
            public TaskCompletionSource Done { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);
        }
    }
}
