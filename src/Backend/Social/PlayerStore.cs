using System.Text.Json;
using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Storage;
using Ostrelle.Backend.World;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Social;

/// <summary>What players see of each other, real and invented ones alike.</summary>
internal sealed class PlayerStore(IDatabase database, AccountStore accounts, Population population, TimeProvider clock)
{
    /// <summary>What friends are told of a player: also under which ids they may have known him before he connected his account.</summary>
    public const string Card = """
        CASE WHEN is_guest THEN card ELSE json_set(card, '$._FormerIDs', (SELECT json_group_array(id) FROM accounts WHERE connected = players.id)) END
        """;

    /// <summary>A part of a ring on which all players stand in an order of chance.</summary>
    private const string Some = """
        SELECT id, card FROM (SELECT * FROM players WHERE {0} AND place >= $2 ORDER BY place LIMIT $3) AS next
        UNION ALL SELECT id, card FROM (SELECT * FROM players WHERE {0} AND place < $2 ORDER BY place LIMIT $3) AS first LIMIT $3
        """;

    private static readonly string someAnywhere = string.Format(Some, "is_guest = $0");
    private static readonly string someOfCountry = string.Format(Some, "is_guest = $0 AND country = $1");

    public string? FindCard(string id) => FindInventedCard(id) ?? database.Read<string>($"SELECT {Card} FROM players WHERE id = $0", id);

    public string? FindProfile(string id) => FindInvented(id)?.WriteProfile(Now) ?? accounts.Find(id);

    /// <summary>Who somebody is today: his friends may still know him as the guest that he was.</summary>
    public string FindOwner(string id) => accounts.FindOwner(id);

    /// <summary>Whose friend code it is, or none.</summary>
    public string? FindByCode(string code) => accounts.FindByCode(code);

    /// <summary>Whether a friend code leads to this very player.</summary>
    public bool IsCodeOf(string id, string code) => accounts.IsCodeOf(id, code);

    /// <summary>Whose code somebody has typed, who may have taken an "l" for a "1". None if it could be that of several players.</summary>
    public string? FindByTypedCode(string code)
    {
        if (FindByCode(code) is { } exactly) return exactly;
        string[] readings = [.. FriendCode.ReadingsOf(code)];
        string[] players =
        [
            .. readings.Select(population.FindByCode).OfType<InventedPlayer>().Select(static player => player.Id),
            .. database.ReadAll("SELECT player FROM codes WHERE code IN (SELECT value FROM json_each($0))", static row => row.GetString(0), JsonSerializer.Serialize(readings)),
        ];
        return players is [var only] ? only : null;
    }

    public InventedPlayer? FindInvented(string id) => population.Find(id);

    /// <summary>Invented players have none in the database.</summary>
    public string? FindInventedCard(string id) => FindInvented(id)?.WriteCard(Now);

    /// <summary>
    /// Players to get to know, guests or social accounts: the country's before others, and people before those whom the
    /// service has made up.
    /// </summary>
    public IEnumerable<string> PickCards(string asking, bool isGuest, string country, int count)
    {
        var invented = population.Players.Where(player => player.IsGuest == isGuest).ToArray();
        Random.Shared.Shuffle(invented);
        return Enumerable.Empty<(string Id, string Card)>()
            .Concat(country.Length > 0 ? PickPeople(someOfCountry, isGuest, country, count + 1) : [])
            .Concat(country.Length > 0 ? invented.Where(player => player.Country == country).Select(Show) : [])
            .Concat(PickPeople(someAnywhere, isGuest, country, count + 1))
            .Concat(invented.Select(Show))
            .Where(player => player.Id != asking)
            .DistinctBy(static player => player.Id)
            .Take(count)
            .Select(static player => player.Card);
    }

    private DateTime Now => clock.GetUtcNow().UtcDateTime;

    private (string Id, string Card) Show(InventedPlayer player) => (player.Id, player.WriteCard(Now));

    private IEnumerable<(string Id, string Card)> PickPeople(string query, bool isGuest, string country, int count)
    {
        // Asked only when the players before them don't suffice.
        foreach (var player in database.ReadAll(query, static row => (row.GetString(0), row.GetString(1)), isGuest, country, Random.Shared.NextInt64(long.MinValue, long.MaxValue), count))
            yield return player;
    }
}
