using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Accounts;

/// <summary>Awards that wait for their player.</summary>
internal sealed class AwardStore(IDatabase database, TimeProvider clock)
{
    private const int SecondsKept = 30 * 24 * 60 * 60;

    /// <summary>
    /// An award that is named by an id of its own is kept once, however often it comes in. Any other one gets an id that never comes again, as
    /// the numbers of rows do: games remember which awards they have settled.
    /// </summary>
    public Task AddAsync(string account, string? id, string award) => database.WriteAsync(
        "INSERT INTO awards (account, id, award) VALUES ($0, $1, $2) ON CONFLICT DO NOTHING",
        account, string.IsNullOrEmpty(id) ? "award " + RandomNumberGenerator.GetHexString(16, lowercase: true) : id, award);

    /// <summary>
    /// An answer may be lost, or a game end before it has shown an award. So each request hands them out, until the player's profile names them
    /// among what he has collected, a line for each: their ids tell the game which ones it has settled.
    /// </summary>
    public Task<List<string>> HandOutAsync(string account) => database.WriteAndReadAsync(
        """
        DELETE FROM awards WHERE account = $0 AND (handed_out <= $1 - $2 OR EXISTS (
            SELECT 1 FROM (SELECT $3 || (profile ->> 'CustomData' ->> 'SettledPurchases') || $3 AS lines FROM accounts WHERE id = $0) AS settled
            WHERE replace(lines, $3 || 'Award-' || coalesce(awards.id, 'award ' || number) || $3, '') <> lines));
        UPDATE awards SET handed_out = coalesce(handed_out, $1) WHERE account = $0 RETURNING json_set(award, '$.id', coalesce(id, 'award ' || number))
        """, account, clock.GetUtcNow().ToUnixTimeSeconds(), SecondsKept, "\n");
}

internal sealed class AwardEndpoints(AwardStore awards, Rounds rounds, string addPath)
{
    public void Map(EndpointMap endpoints)
    {
        endpoints.Get("/requestAwardStatus", HandOut);
        if (addPath.Length > 0) endpoints.Post("/" + addPath.TrimStart('/'), Add);
    }

    private async Task<string> HandOut(Call call)
    {
        await rounds.CatchUpAsync();
        return $"[{string.Join(',', await awards.HandOutAsync(call.CallerId))}]";
    }

    private async Task<string> Add(Call call)
    {
        try
        {
            if (JsonNode.Parse(call.Data) is not JsonObject award) throw new JsonException();
            await awards.AddAsync(call.CallerId, award["id"]?.ToString(), call.Data);
        }
        catch (Exception e) when (e is JsonException or ArgumentException)
        {
            // The second kind is an object that names one of its members twice.
            throw new RefusedException(500, "The award can't be read");
        }
        return EndpointMap.True;
    }
}
