using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Accounts;

/// <summary>The profiles, one a player.</summary>
internal sealed class AccountStore(Database database)
{
    public string? Find(string id) => database.Read<string>("SELECT profile FROM accounts WHERE id = $0", id);

    /// <summary>False when the player has an account already; its profile stays.</summary>
    public async Task<bool> AddAsync(string id, string profile) =>
        await database.WriteAsync("INSERT INTO accounts (id, profile) VALUES ($0, $1) ON CONFLICT DO NOTHING", id, profile) > 0;

    /// <summary>False when there is no such account.</summary>
    public async Task<bool> SaveAsync(string id, string profile) =>
        await database.WriteAsync("UPDATE accounts SET profile = $1 WHERE id = $0", id, profile) > 0;

    public Task StoreAsync(string id, string profile) =>
        database.WriteAsync("INSERT INTO accounts (id, profile) VALUES ($0, $1) ON CONFLICT DO UPDATE SET profile = $1", id, profile);

    /// <summary>The profile that an operator has changed since the game last asked, once.</summary>
    public async Task<string?> TakeChangedAsync(string id)
    {
        var rows = await database.WriteAndReadAsync(
            "UPDATE accounts SET changed_by_operator = 0 WHERE id = $0 AND changed_by_operator <> 0 RETURNING profile", id);
        return rows.Count > 0 ? rows[0] : null;
    }
}
