using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Ostrelle.Backend.Storage;
using Ostrelle.Backend.World;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Accounts;

/// <summary>
/// Whose id is whose. All players see each other's ids, so each game sends a key of its own along: the first that comes
/// with an id is the one that opens it from then on.
/// </summary>
internal sealed class PlayerKeys(IDatabase database, Population population, string operatorKey)
{
    /// <summary>What is remembered beside the database, so that most requests don't ask it.</summary>
    private const int MostKnown = 100_000;

    private readonly ConcurrentDictionary<string, byte[]> known = new();

    /// <summary>Whether somebody has come under the id before.</summary>
    public bool Knows(string id) => population.Find(id) is not null || Find(id) is not null;

    /// <summary>Whether it is the key of a player who has been here lately. It asks no database.</summary>
    public bool Remembers(string id, string key) => known.TryGetValue(id, out var own) && Fits(own, key);

    /// <summary>Whether the caller may speak for a player. An id that nobody has is his from now on.</summary>
    public async Task<bool> OpensAsync(string id, string key)
    {
        if (key.Length == 0) return false;
        if (IsOwn(id, key) || IsOperators(key)) return true;
        if (Knows(id)) return false;
        await database.WriteAsync("INSERT INTO keys (id, digest) VALUES ($0, $1) ON CONFLICT DO NOTHING", id, Signature.DigestKey(key));
        return IsOwn(id, key);
    }

    /// <summary>Whether it is that player's own game which comes with the key.</summary>
    public bool IsOwn(string id, string key) => Find(id) is { } own && Fits(own, key);

    public bool IsOperators(string key) => operatorKey.Length > 0 && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(operatorKey), Encoding.UTF8.GetBytes(key));

    /// <summary>Whether one game plays under both ids: a guest's, and that of his social account.</summary>
    public bool AreOneGame(string id, string other) => id == other || (Find(id) is { } own && Find(other) is { } second && own.AsSpan().SequenceEqual(second));

    private static bool Fits(byte[] own, string key) => CryptographicOperations.FixedTimeEquals(own, Signature.DigestKey(key));

    private byte[]? Find(string id)
    {
        if (known.TryGetValue(id, out var own)) return own;
        own = database.Read<byte[]>("SELECT digest FROM keys WHERE id = $0", id);
        if (own is null) return null;
        if (known.Count >= MostKnown) known.Clear();
        return known[id] = own;
    }
}
