using System.Text.Json;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Social;

/// <summary>
/// A challenge goes to a friend, his answers come back under the same id. Each player has one copy, the latest. A copy that
/// he has deleted leaves a trace: it tells a repeated request from a new one, and his answer is made from it.
/// </summary>
internal sealed class ChallengeEndpoints(IDatabase database, PlayerStore players, TimeProvider clock)
{
    private const int SecondsTraced = 30 * 24 * 60 * 60;
    private const double LongestMinutes = 366 * 24 * 60;

    /// <summary>In the order in which they follow each other.</summary>
    private static readonly string[] states = [Challenge.Waiting, "Accepted", "Rejected", Challenge.Completed];

    private const string Keep = """
        INSERT INTO challenges (receiver, id, sender, state, challenge, arrives, expires) VALUES ($0, $1, $2, $3, $4, $5, $6)
        ON CONFLICT (receiver, id) DO UPDATE SET state = $3, challenge = $4, arrives = $5, expires = $6, settled = NULL
        WHERE challenges.sender = $2 AND ($3 > challenges.state OR ($3 = challenges.state AND challenges.settled IS NULL));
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
        var sent = call.Read<Challenge>();
        if (sent is not { ChallengeID: { Length: > 0 and <= Call.LongestId } id, Receivers: [{ } receiver] } || !states.Contains(sent.State)) throw Call.Unreadable;
        if (sent.Challenger != call.CallerId) throw new RefusedException(500, "The challenge is another player's");
        var known = Find(call.CallerId, id);
        if (sent.State != Challenge.Waiting)
        {
            if (known is not { State: 0 }) throw new RefusedException(500, "Only who has been challenged can answer");
            var now = clock.GetUtcNow();
            await KeepAsync(Call.Read<Challenge>(known.Text).AnsweredBy(call.CallerId, known.Sender, sent, now.UtcDateTime), now);
        }
        else if (known is { State: 0 }) throw new RefusedException(500, "The id is another challenge's");
        // An answer is there: the request comes a second time.
        else if (known is null) await AskAsync(sent.From(call.CallerId), players.FindOwner(receiver));
        return EndpointMap.True;
    }

    private Task AskAsync(Challenge challenge, string friend) =>
        players.FindInvented(friend) is { } invented ? KeepAsync(challenge.AnsweredBy(invented), clock.GetUtcNow() + invented.TimeFor(challenge.ChallengeID!, 3, 60))
        : players.FindCard(friend) is not null ? KeepAsync(challenge with { Receivers = [friend] }, clock.GetUtcNow())
        : throw new RefusedException(RefusedException.Expected, "There is no such player");

    /// <summary>A player's copy, and whose game has sent it.</summary>
    private Copy? Find(string player, string id) => database.ReadAll(
        "SELECT sender, state, challenge FROM challenges WHERE receiver = $0 AND id = $1", static row => new Copy(row.GetString(0), row.GetInt32(1), row.GetString(2)), player, id).FirstOrDefault();

    /// <summary>The time that a copy has left counts from its arrival: answers still carry the challenge's own end.</summary>
    private Task KeepAsync(Challenge challenge, DateTimeOffset arrives)
    {
        var expires = arrives.AddMinutes(Math.Clamp(challenge.ExpiryTime, 0, LongestMinutes)).ToUnixTimeSeconds();
        var copy = challenge with { ChallengeExpiryTime = DateTimeOffset.FromUnixTimeSeconds(expires).UtcDateTime };
        return database.WriteAsync(
            Keep, copy.Receivers![0]!, copy.ChallengeID!, copy.Challenger!, Array.IndexOf(states, copy.State), copy.ToJson(), arrives.ToUnixTimeSeconds(), expires, SecondsTraced);
    }

    private async Task<string> DeleteAsync(Call call)
    {
        await database.WriteAsync(
            "UPDATE challenges SET settled = $2 WHERE receiver = $0 AND id IN (SELECT value FROM json_each($1))",
            call.CallerId, JsonSerializer.Serialize(call.ReadTexts()), Now);
        return EndpointMap.True;
    }

    private sealed record Copy(string Sender, int State, string Text);
}
