using System.Data.Common;
using System.Security.Cryptography;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Storage;

/// <summary>
/// Where all that has to last is kept. Values fill a statement's parameters $0, $1 … Each statement reads alike in the SQL of all
/// databases that a service can have, and the tests run on each of them.
/// </summary>
public interface IDatabase : IDisposable
{
    /// <summary>
    /// How many requests may ask it at once, and as many players who come to the rooms, for a thread waits with each that reads. A database in
    /// this process keeps nobody waiting.
    /// </summary>
    int MostRequests => int.MaxValue;

    /// <summary>Runs statements, all of them or none; the answer is the number of rows that they changed. It comes when they are on the disk.</summary>
    Task<int> WriteAsync(string statements, params object[] values);

    /// <summary>Runs statements of which the last gives back the first column of the rows that it changed.</summary>
    Task<List<string>> WriteAndReadAsync(string statements, params object[] values);

    /// <summary>A write that reckons with what it finds: no other one of the same turn runs meanwhile. Where there is one writer, none ever does.</summary>
    Task WriteInTurnAsync(string turn, string statements, params object[] values) => WriteAsync(statements, values);

    /// <summary>For work that takes several writes: no other service on this database does the same meanwhile.</summary>
    Task WorkInTurnAsync(string turn, Func<Task> work) => work();

    /// <summary>The first column of a query's first row, or none.</summary>
    T? Read<T>(string query, params object[] values) where T : class;

    /// <summary>All rows of a query, each made into a record by <paramref name="take"/>.</summary>
    List<T> ReadAll<T>(string query, Func<DbDataReader, T> take, params object[] values);

    /// <summary>Whether a player's profile still reaches the disk, however long it is, and within seconds.</summary>
    async Task<bool> IsWritableAsync()
    {
        try
        {
            // By chance, or some databases would write less. Its room is left to the profiles.
            await WriteAsync("INSERT INTO trials (number, filling) VALUES ($0, $1)", Random.Shared.Next(), RandomNumberGenerator.GetHexString(PlayerProfile.Largest)).WaitAsync(TimeSpan.FromSeconds(5));
            await WriteAsync("DELETE FROM trials");
            return true;
        }
        catch (Exception e) when (e is DbException or TimeoutException or ObjectDisposedException)
        {
            return false;
        }
    }
}
