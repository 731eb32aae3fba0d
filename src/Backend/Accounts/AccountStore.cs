using Ostrelle.Backend.Storage;
using Ostrelle.Backend.World;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Accounts;

/// <summary>
/// The profiles, one a player, and beside each what others see of him. The one that a game sends takes the kept one's place
/// only if it was played on from that. Two that have grown apart are both kept: one of them counts, the other lies aside.
/// </summary>
internal sealed class AccountStore(IDatabase database, Population population)
{
    /// <summary>A guest who has connected a social account plays on that one's profile.</summary>
    private const string Owner = "coalesce((SELECT connected FROM accounts WHERE id = $0), $0)";

    /// <summary>Whether a row is not that of a guest who has connected his account, perhaps in this very moment.</summary>
    private const string IsOwn = "(id <> $0 OR coalesce(connected, $0) = $0)";

    /// <summary>
    /// Replaces the very profile that was compared, or does nothing. A code stays with the player who had it first: whoever
    /// sends the same one later doesn't get his friends, nor is he shown under it. Nobody needs twenty of them.
    /// Others meet a player once: not as the guest, too, that he was.
    /// </summary>
    private const string Replace = $"""
        INSERT INTO accounts (id, profile) SELECT {Owner}, $1 WHERE $6 = '' ON CONFLICT DO NOTHING;
        UPDATE accounts SET profile = $1, changed_by_operator = FALSE WHERE id = {Owner} AND profile = $6 AND {IsOwn};
        INSERT INTO level_results (account, results) SELECT id, $8 FROM accounts WHERE id = {Owner} AND profile = $1
        ON CONFLICT (account) DO UPDATE SET results = $8 WHERE level_results.results <> $8;
        INSERT INTO codes (code, player) SELECT $5, id FROM accounts WHERE id = {Owner} AND profile = $1 AND $5 <> ''
        AND (SELECT count(*) FROM codes WHERE player = accounts.id) < 20 ON CONFLICT DO NOTHING;
        INSERT INTO players (id, is_guest, country, place, card) SELECT $0, $2, $3, $7, $4 FROM accounts
        WHERE id = $0 AND profile = $1 AND {IsOwn} AND EXISTS (SELECT 1 FROM codes WHERE code = $5 AND player = $0)
        ON CONFLICT (id) DO UPDATE SET country = $3, card = $4 WHERE players.card <> $4;
        """;

    /// <summary>
    /// Of each branch of a player's progress the best state. When there is no more room, the branches with the fewest goals go: so
    /// later ones never push out the best. Each counts for a little more than its text, or there could be thousands of short ones.
    /// </summary>
    private const string PutAside = $"""
        DELETE FROM profiles_aside WHERE account = {Owner} AND stretch = $1 AND goals <= $3;
        INSERT INTO profiles_aside (account, stretch, profile, goals) VALUES ({Owner}, $1, $2, $3) ON CONFLICT DO NOTHING;
        DELETE FROM profiles_aside WHERE number IN (SELECT number FROM (
            SELECT number, sum(1000 + octet_length(profile)) OVER (ORDER BY stretch = $1 DESC, goals DESC, number) AS size
            FROM profiles_aside WHERE account = {Owner}) AS all_of_his WHERE size > $4);
        """;

    /// <summary>A row on a board keeps the name under which its score came in.</summary>
    private const string Rename = $"""
        UPDATE board_entries SET name = $1 WHERE member = {Owner} AND name <> $1;
        UPDATE board_winners SET name = $1 WHERE member = {Owner} AND name <> $1;
        """;

    /// <summary>What a guest's row on a board is called when it becomes the account's.</summary>
    private const string Name = "coalesce((SELECT card ->> '_Name' FROM players WHERE id = $0), name)";

    /// <summary>In bytes, for each player: the latest profile and the best at the least, and some dozens of usual ones.</summary>
    private const int RoomAside = 2 * PlayerProfile.Largest;

    /// <summary>
    /// The social account begins with the guest's profile, unless it has one. His friends, his places on the boards and what waits for him are
    /// its own from now on, and so is what he has given: a friend gets no second gift that day. In a league it stays where it is. What he saves
    /// meanwhile comes before or after all of it.
    /// </summary>
    private static readonly string connect = $"""
        INSERT INTO accounts (id, profile) VALUES ($1, $2) ON CONFLICT DO NOTHING;
        UPDATE accounts SET connected = $0 WHERE id = $1 OR connected = $1;
        INSERT INTO accounts (id, profile) SELECT $0, profile FROM accounts WHERE id = $1 ON CONFLICT DO NOTHING;
        UPDATE codes SET player = $0 WHERE player = $1;
        DELETE FROM players WHERE id = $1;
        {Move("friends", "player", "friend")}
        {Move("friends", "friend", "player")}
        {Move("friend_requests", "receiver", "sender")}
        {Move("friend_requests", "sender", "receiver")}
        {Move("gifts", "receiver", "id")}
        UPDATE gifts SET gift = json_set(gift, '$.SenderUUID', $0) WHERE receiver IN (SELECT friend FROM friends WHERE player = $0) AND gift ->> 'SenderUUID' = $1;
        {Move("challenges", "receiver", "id")}
        UPDATE challenges SET sender = $0 WHERE sender = $1;
        DELETE FROM board_entries WHERE member = $1 AND board IN (SELECT board FROM board_entries WHERE member = $0);
        UPDATE board_entries SET member = $0, name = {Name} WHERE member = $1;
        UPDATE board_winners SET member = $0, name = {Name} WHERE member = $1 AND board NOT IN (SELECT board FROM board_winners WHERE member = $0);
        DELETE FROM awards WHERE account = $1 AND id IN (SELECT id FROM awards WHERE account = $0);
        UPDATE awards SET award = json_set(award, '$.Zone', own.zone) FROM league_players AS own
        WHERE awards.account = $1 AND award ->> 'Zone' <> '' AND own.account = $0 AND own.zone <> '';
        UPDATE awards SET account = $0 WHERE account = $1;
        INSERT INTO league_players (account, zone, prizes, latest, medals) SELECT $0, zone, prizes, latest, medals FROM league_players WHERE account = $1
        ON CONFLICT (account) DO UPDATE SET prizes = league_players.prizes + excluded.prizes, medals = league_players.medals + excluded.medals;
        DELETE FROM league_players WHERE account = $1;
        """;

    public string? Find(string id) => database.Read<string>($"SELECT profile FROM accounts WHERE id = {Owner}", id);

    /// <summary>The account on which a guest plays now; anybody else's id is his own.</summary>
    public string FindOwner(string id) => database.Read<string>($"SELECT {Owner}", id)!;

    /// <summary>Whose friend code it is, or none.</summary>
    public string? FindByCode(string code) =>
        population.FindByCode(code)?.Id ?? database.Read<string>("SELECT player FROM codes WHERE code = $0", code);

    /// <summary>Whether a friend code leads to this very player.</summary>
    public bool IsCodeOf(string id, string code) => FindByCode(code) == FindOwner(id);

    /// <summary>
    /// Decides at a login which profile counts from now on. Whoever comes under a code that another player had first gets one of his
    /// own: without it nobody finds him, and the rooms don't let him in.
    /// </summary>
    /// <returns>The profile to go on with; none if it is the one that was sent.</returns>
    public async Task<string?> WelcomeAsync(Profile profile, bool isReturning)
    {
        if (profile.Card.BuddyCode is not { } code || FindByCode(code) is null || IsCodeOf(profile.Card.Id, code)) return await SettleAsync(profile, isReturning);
        var renamed = profile.WithCode(FriendCode.Draw());
        return await SettleAsync(renamed, isReturning) ?? renamed.Json;
    }

    /// <summary>Decides which profile counts from now on.</summary>
    /// <param name="isReturning">The game has been in line with the service before.</param>
    /// <returns>The kept profile if it is that one; none if it is the one that was sent.</returns>
    public async Task<string?> SettleAsync(Profile profile, bool isReturning)
    {
        while (true)
        {
            var kept = Read(profile.Card.Id);
            if (kept is not null)
            {
                var hasGrown = profile.HasGrownFrom(kept, isReturning);
                if (!hasGrown && kept.Lineage.Includes(profile.Lineage)) return kept.Json;
                var wins = hasGrown || profile.Outplays(kept);
                // Who begins anew may regret it, or it wasn't his doing.
                if (!hasGrown || profile.FallsShortOf(kept)) await PutAsideAsync(wins ? kept : profile);
                if (!wins) return kept.Json;
            }
            if (!await ReplaceAsync(kept, profile)) continue;
            if (kept is not null && profile.Card.Name is { } name && name != kept.Card.Name) await database.WriteAsync(Rename, profile.Card.Id, name);
            return null;
        }
    }

    /// <summary>Brings a guest to his social account, from another one if he had to leave that. True if it begins with him.</summary>
    public async Task<bool> ConnectAsync(string guest, Profile profile)
    {
        var begins = Find(profile.Card.Id) is null;
        var former = FindOwner(guest);
        if (former != FindOwner(profile.Card.Id)) await database.WriteInTurnAsync($"gifts of {former}", connect, profile.Card.Id, former, profile.Json);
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

    private Task PutAsideAsync(Profile profile) => database.WriteAsync(PutAside, profile.Card.Id, profile.Branch, profile.Json, profile.Goals, RoomAside);

    /// <summary>False if another one has taken the kept one's place meanwhile.</summary>
    private async Task<bool> ReplaceAsync(Profile? kept, Profile profile)
    {
        var code = profile.Card.BuddyCode is { } own && population.FindByCode(own) is null ? own : "";
        return await database.WriteAsync(
            Replace, profile.Card.Id, profile.Json, profile.Card.IsGuest, profile.Card.Country, profile.Card.ToJson(), code, kept?.Json ?? "",
            Random.Shared.NextInt64(long.MinValue, long.MaxValue), profile.LevelResults) > 0;
    }
}
