using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Accounts;

/// <summary>
/// The profiles, one a player, and beside each what others see of him. The one that a game sends takes the kept one's place
/// only if it was played on from that. Two that have grown apart are both kept: one of them counts, the other lies aside.
/// </summary>
internal sealed class AccountStore(IDatabase database)
{
    /// <summary>A guest who has connected a social account plays on that one's profile.</summary>
    private const string Owner = "coalesce((SELECT connected FROM accounts WHERE id = $0), $0)";

    /// <summary>Whether a row is not that of a guest who has connected his account, perhaps in this very moment.</summary>
    private const string IsOwn = "(id <> $0 OR coalesce(connected, $0) = $0)";

    /// <summary>
    /// Replaces the very profile that was compared, or does nothing. A code stays with the player who had it first: whoever
    /// sends the same one later doesn't get his friends. Others meet a player once: not as the guest, too, that he was.
    /// </summary>
    private const string Replace = $"""
        INSERT INTO accounts (id, profile) SELECT {Owner}, $1 WHERE $6 = '' ON CONFLICT DO NOTHING;
        UPDATE accounts SET profile = $1, changed_by_operator = FALSE WHERE id = {Owner} AND profile = $6 AND {IsOwn};
        INSERT INTO players (id, is_guest, country, place, card) SELECT $0, $2, $3, $7, $4 FROM accounts WHERE id = $0 AND profile = $1 AND {IsOwn}
        ON CONFLICT (id) DO UPDATE SET country = $3, card = $4 WHERE players.card <> $4;
        INSERT INTO codes (code, player) SELECT $5, id FROM accounts WHERE id = {Owner} AND profile = $1 AND $5 <> '' ON CONFLICT DO NOTHING;
        """;

    /// <summary>Of each branch of a player's progress the last state, and of branches the last hundred.</summary>
    private const string PutAside = $"""
        DELETE FROM profiles_aside WHERE account = {Owner} AND stretch = $1;
        INSERT INTO profiles_aside (account, stretch, profile) VALUES ({Owner}, $1, $2);
        DELETE FROM profiles_aside WHERE account = {Owner} AND number <= (
            SELECT number FROM profiles_aside WHERE account = {Owner} ORDER BY number DESC LIMIT 1 OFFSET 100);
        """;

    /// <summary>
    /// The social account begins with the guest's profile, unless it has one. His friends and his places on the boards are its
    /// own from now on. What he saves meanwhile comes before or after all of it.
    /// </summary>
    private static readonly string connect = $"""
        INSERT INTO accounts (id, profile) VALUES ($1, $2) ON CONFLICT DO NOTHING;
        UPDATE accounts SET connected = $0 WHERE id = $1;
        INSERT INTO accounts (id, profile) SELECT $0, profile FROM accounts WHERE id = $1 ON CONFLICT DO NOTHING;
        UPDATE codes SET player = $0 WHERE player = $1;
        DELETE FROM players WHERE id = $1;
        {Move("friends", "player", "friend")}
        {Move("friends", "friend", "player")}
        {Move("friend_requests", "receiver", "sender")}
        {Move("friend_requests", "sender", "receiver")}
        {Move("gifts", "receiver", "id")}
        {Move("challenges", "receiver", "id")}
        UPDATE challenges SET sender = $0 WHERE sender = $1;
        DELETE FROM board_entries WHERE member = $1 AND board IN (SELECT board FROM board_entries WHERE member = $0);
        UPDATE board_entries SET member = $0 WHERE member = $1;
        """;

    public string? Find(string id) => database.Read<string>($"SELECT profile FROM accounts WHERE id = {Owner}", id);

    /// <summary>The account on which a guest plays now; anybody else's id is his own.</summary>
    public string FindOwner(string id) => database.Read<string>($"SELECT {Owner}", id)!;

    /// <summary>Decides which profile counts from now on.</summary>
    /// <param name="isReturning">The game has been in line with the service before.</param>
    /// <returns>The kept profile if it is that one; none if it is the one that was sent.</returns>
    public async Task<string?> SettleAsync(Profile profile, bool isReturning)
    {
        while (true)
        {
            var kept = Read(profile.Card.Id);
            if (kept is not null && !profile.HasGrownFrom(kept, isReturning))
            {
                if (kept.Lineage.Includes(profile.Lineage)) return kept.Json;
                var wins = profile.Outplays(kept);
                var loser = wins ? kept : profile;
                await database.WriteAsync(PutAside, profile.Card.Id, loser.Branch, loser.Json);
                if (!wins) return kept.Json;
            }
            if (await ReplaceAsync(kept, profile)) return null;
        }
    }

    /// <summary>Brings a guest to his social account. True if that begins with him.</summary>
    public async Task<bool> ConnectAsync(string guest, Profile profile)
    {
        var begins = Find(profile.Card.Id) is null;
        if (guest != profile.Card.Id && database.Read<string>("SELECT connected FROM accounts WHERE id = $0", guest) != profile.Card.Id)
            await database.WriteAsync(connect, profile.Card.Id, guest, profile.Json);
        return begins;
    }

    private Profile? Read(string id) => database.ReadAll(
        $"SELECT profile, changed_by_operator FROM accounts WHERE id = {Owner}",
        row => Profile.Read(id, row.GetString(0)) with { IsOperators = row.GetBoolean(1) }, id).FirstOrDefault();

    /// <summary>The guest's rows become the account's, in place of any that it had about the same.</summary>
    private static string Move(string table, string owner, string subject) => $"""
        DELETE FROM {table} WHERE {owner} = $0 AND {subject} IN (SELECT {subject} FROM {table} WHERE {owner} = $1);
        UPDATE {table} SET {owner} = $0 WHERE {owner} = $1;
        """;

    /// <summary>False if another one has taken the kept one's place meanwhile.</summary>
    private async Task<bool> ReplaceAsync(Profile? kept, Profile profile) => await database.WriteAsync(
        Replace, profile.Card.Id, profile.Json, profile.Card.IsGuest, profile.Card.Country, profile.Card.ToJson(), profile.Card.BuddyCode ?? "", kept?.Json ?? "",
        Random.Shared.NextInt64(long.MinValue, long.MaxValue)) > 0;
}
