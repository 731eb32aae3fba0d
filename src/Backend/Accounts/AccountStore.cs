using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Accounts;

/// <summary>The profiles, one a player, and beside each what others see of him.</summary>
internal sealed class AccountStore(Database database)
{
    /// <summary>A code stays with the player who had it first: whoever sends the same one later doesn't get his friends.</summary>
    private const string Show = """
        INSERT INTO players (id, is_guest, country, place, card) SELECT id, $2, $3, random(), $4 FROM accounts WHERE id = $0
        ON CONFLICT DO UPDATE SET country = $3, card = $4 WHERE card <> $4;
        INSERT OR IGNORE INTO codes (code, player) SELECT $5, id FROM accounts WHERE id = $0 AND $5 <> '';
        """;

    private const string Save = $"UPDATE accounts SET profile = $1 WHERE id = $0;{Show}";
    private const string Store = $"INSERT INTO accounts (id, profile) VALUES ($0, $1) ON CONFLICT DO UPDATE SET profile = $1;{Show}";

    /// <summary>The guest's friends and his places on the boards are the social account's from now on.</summary>
    private const string Move = """
        UPDATE codes SET player = $0 WHERE player = $1;
        UPDATE OR REPLACE friends SET player = $0 WHERE player = $1;
        UPDATE OR REPLACE friends SET friend = $0 WHERE friend = $1;
        UPDATE OR REPLACE friend_requests SET receiver = $0 WHERE receiver = $1;
        UPDATE OR REPLACE friend_requests SET sender = $0 WHERE sender = $1;
        UPDATE OR REPLACE gifts SET receiver = $0 WHERE receiver = $1;
        UPDATE OR REPLACE challenges SET receiver = $0 WHERE receiver = $1;
        UPDATE challenges SET sender = $0 WHERE sender = $1;
        UPDATE OR IGNORE board_entries SET member = $0 WHERE member = $1;
        DELETE FROM board_entries WHERE member = $1;
        """;

    public string? Find(string id) => database.Read<string>("SELECT profile FROM accounts WHERE id = $0", id);

    /// <summary>False when the player has an account already; its profile stays.</summary>
    public async Task<bool> AddAsync(Profile profile) =>
        await database.WriteAsync("INSERT INTO accounts (id, profile) VALUES ($0, $1) ON CONFLICT DO NOTHING", profile.Card.Id, profile.Json) > 0
        && await SaveAsync(profile);

    /// <summary>False when there is no such account.</summary>
    public async Task<bool> SaveAsync(Profile profile) => await WriteAsync(Save, profile) > 0;

    public Task StoreAsync(Profile profile) => WriteAsync(Store, profile);

    public Task MoveGuestAsync(string guest, string social) => database.WriteAsync(Move, social, guest);

    /// <summary>The profile that an operator has changed since the game last asked, once.</summary>
    public async Task<string?> TakeChangedAsync(string id)
    {
        var rows = await database.WriteAndReadAsync(
            "UPDATE accounts SET changed_by_operator = 0 WHERE id = $0 AND changed_by_operator <> 0 RETURNING profile", id);
        return rows.Count > 0 ? rows[0] : null;
    }

    private Task<int> WriteAsync(string statement, Profile profile) => database.WriteAsync(
        statement, profile.Card.Id, profile.Json, profile.Card.IsGuest, profile.Card.Country, profile.Card.ToJson(), profile.Card.BuddyCode ?? "");
}
