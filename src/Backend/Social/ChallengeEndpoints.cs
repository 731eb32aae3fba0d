using System.Text.Json;
using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Social;

/// <summary>
/// A challenge goes to a friend, his answers come back under the same id. Each player has one copy, the latest. A copy that
/// he has deleted leaves a trace: it tells a repeated request from a new one, and who may answer whom.
/// </summary>
internal sealed class ChallengeEndpoints(Database database, PlayerStore players, TimeProvider clock)
{
    private const int SecondsTraced = 30 * 24 * 60 * 60;
    private const double LongestMinutes = 366 * 24 * 60;

    /// <summary>In the order in which they follow each other.</summary>
    private static readonly string[] states = ["Waiting", "Accepted", "Rejected", "Completed"];

    private const string Keep = """
        INSERT INTO challenges (receiver, id, sender, state, challenge, arrives, expires) VALUES ($0, $1, $2, $3, $4, $5, $6)
        ON CONFLICT DO UPDATE SET sender = $2, state = $3, challenge = $4, arrives = $5, expires = $6, settled = NULL
        WHERE $3 > state OR ($3 = state AND settled IS NULL);
        DELETE FROM challenges WHERE receiver = $0 AND expires < $5 - $7;
        """;

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    public void Map(EndpointMap endpoints)
    {
        endpoints.Post("/sendChallenge", SendAsync);
        endpoints.Post("/getChallenge", call => Task.FromResult($"[{string.Join(',', database.ReadAll(
            "SELECT challenge FROM challenges WHERE receiver = $0 AND settled IS NULL AND arrives <= $1 AND expires > $1 ORDER BY arrives",
            static row => row.GetString(0), call.CallerId, Now))}]"));
        endpoints.Post("/deleteChallenge", DeleteAsync);
        endpoints.Post("/buzzFriend", static _ => Task.FromResult(EndpointMap.True));
    }

    private async Task<string> SendAsync(Call call)
    {
        var challenge = call.Read<Challenge>();
        if (challenge is not { ChallengeID: { Length: > 0 } id, Receivers: [{ } receiver], State: var state } || !states.Contains(state)) throw Call.Unreadable;
        if (challenge.Challenger != call.CallerId) throw new RefusedException(500, "The challenge is another player's");
        if (challenge.ChallengeOwnerUUID != call.CallerId && !HasAsked(receiver, call.CallerId, id)) throw new RefusedException(500, "Only who has been challenged can answer");
        if (players.FindInvented(receiver) is { } invented)
            await KeepAsync(challenge.AnswerOf(invented), clock.GetUtcNow() + invented.TimeFor(id, 3, 60));
        else if (players.FindCard(receiver) is not null) await KeepAsync(challenge, clock.GetUtcNow());
        else throw new RefusedException(RefusedException.Expected, "There is no such player");
        return EndpointMap.True;
    }

    private bool HasAsked(string asking, string asked, string id) =>
        database.Read<string>("SELECT id FROM challenges WHERE receiver = $0 AND id = $1 AND sender = $2", asked, id, asking) is not null;

    /// <summary>The time that a copy has left counts from its arrival: answers still carry the challenge's own end.</summary>
    private Task KeepAsync(Challenge challenge, DateTimeOffset arrives)
    {
        var expires = arrives.AddMinutes(Math.Clamp(challenge.ExpiryTime, 0, LongestMinutes));
        var copy = challenge with { ChallengeExpiryTime = PlayerCard.WriteTime(expires.UtcDateTime) };
        return database.WriteAsync(
            Keep, copy.Receivers![0]!, copy.ChallengeID!, copy.Challenger!, Array.IndexOf(states, copy.State), JsonSerializer.Serialize(copy, Challenge.Options),
            arrives.ToUnixTimeSeconds(), expires.ToUnixTimeSeconds(), SecondsTraced);
    }

    private async Task<string> DeleteAsync(Call call)
    {
        await database.WriteAsync(
            "UPDATE challenges SET settled = $2 WHERE receiver = $0 AND id IN (SELECT value FROM json_each($1))",
            call.CallerId, JsonSerializer.Serialize(call.ReadTexts()), Now);
        return EndpointMap.True;
    }
}
