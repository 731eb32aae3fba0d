using System.Text.Json;
using Ostrelle.Backend.Boards;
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

    /// <summary>Of all strangers together. Their challenges never take a friend's place.</summary>
    private const int MostOfStrangers = 20;

    /// <summary>For each player, settled ones too.</summary>
    private const int MostKept = 300;

    /// <summary>Between two players. The game says before a match that there are so many.</summary>
    private static readonly int mostOpen = GameData.ReadNumber("MostOpenChallenges", 5);

    /// <summary>In the order in which they follow each other.</summary>
    private static readonly string[] states = [Challenge.Waiting, "Accepted", "Rejected", Challenge.Completed];

    private const string Keep = "INSERT INTO challenges (receiver, id, sender, state, challenge, arrives, expires)";

    /// <summary>Counts those that wait to be played. An invented player's result lies there before it arrives.</summary>
    private const string CountOpen = "SELECT count(*) FROM challenges WHERE receiver = $0 AND settled IS NULL AND (arrives > $7 OR (state = 0 AND expires > $7))";

    /// <summary>The newest stay, those that still wait before all others: a player and his second account could fill the disk with them.</summary>
    private static readonly string forget = $"""
        DELETE FROM challenges WHERE receiver = $0 AND (expires < $7 - {SecondsTraced} OR id IN (
            SELECT id FROM challenges WHERE receiver = $0 ORDER BY settled IS NULL AND expires > $7 DESC, arrives DESC LIMIT 1000 OFFSET {MostKept}))
        """;

    private static readonly string ask = $"""
        {Keep} SELECT $0, $1, $2, $3, $4, $5, $6 WHERE ({CountOpen} AND sender = $2) < {mostOpen} AND (
            $3 > 0 OR EXISTS (SELECT 1 FROM friends WHERE player = $0 AND friend = $2)
            OR ({CountOpen} AND NOT EXISTS (SELECT 1 FROM friends WHERE player = $0 AND friend = sender)) < {MostOfStrangers})
        ON CONFLICT DO NOTHING;
        {forget}
        """;

    /// <summary>Who has begun to play comes to a result, and the first one stays. What he was asked no longer waits for him.</summary>
    private static readonly string answer = $"""
        {Keep} VALUES ($0, $1, $2, $3, $4, $5, $6) ON CONFLICT (receiver, id) DO UPDATE SET state = $3, challenge = $4, arrives = $5, expires = $6, settled = NULL
        WHERE challenges.sender = $2 AND challenges.state = 1 AND $3 > 1;
        UPDATE challenges SET settled = $7 WHERE receiver = $2 AND id = $1 AND settled IS NULL;
        {forget}
        """;

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>Whoever has accepted since then may still play. Nobody hears of it before: by the clock of his own device he might have won already.</summary>
    private long LatestStart => Now - 60 * Challenge.MinutesToPlay;

    public void Map(EndpointMap endpoints)
    {
        endpoints.Post("/sendChallenge", SendAsync);
        endpoints.Post("/getChallenge", call => Task.FromResult($"[{string.Join(',', database.ReadAll(
            "SELECT challenge FROM challenges WHERE receiver = $0 AND settled IS NULL AND arrives <= $1 AND expires > $1 AND (state <> 1 OR arrives <= $2) ORDER BY arrives",
            static row => row.GetString(0), call.CallerId, Now, LatestStart))}]"));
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
            await KeepAsync(answer, Call.Read<Challenge>(known.Text).AnsweredBy(call.CallerId, known.Sender, sent, now.UtcDateTime), now);
        }
        else if (known is { State: 0 }) throw new RefusedException(500, "The id is another challenge's");
        // An answer is there: the request comes a second time.
        else if (known is null) await AskAsync(sent.From(call.CallerId), players.FindOwner(receiver));
        return EndpointMap.True;
    }

    private async Task AskAsync(Challenge challenge, string friend)
    {
        var now = clock.GetUtcNow();
        if (players.FindInvented(friend) is { } invented) await KeepAsync(ask, challenge.AnsweredBy(invented), now + invented.TimeFor(challenge.ChallengeID!, 3, 60));
        else if (players.FindCard(friend) is not null) await KeepAsync(ask, challenge with { Receivers = [friend] }, now);
        else throw new RefusedException(RefusedException.Expected, "There is no such player");
    }

    /// <summary>A player's copy, and whose game has sent it.</summary>
    private Copy? Find(string player, string id) => database.ReadAll(
        "SELECT sender, state, challenge FROM challenges WHERE receiver = $0 AND id = $1", static row => new Copy(row.GetString(0), row.GetInt32(1), row.GetString(2)), player, id).FirstOrDefault();

    /// <summary>The time that a copy has left counts from its arrival: answers still carry the challenge's own end.</summary>
    private async Task KeepAsync(string statement, Challenge challenge, DateTimeOffset arrives)
    {
        var (receiver, id, expires) = (challenge.Receivers![0]!, challenge.ChallengeID!, arrives.AddMinutes(challenge.ExpiryTime).ToUnixTimeSeconds());
        var copy = challenge with { ChallengeExpiryTime = DateTimeOffset.FromUnixTimeSeconds(expires).UtcDateTime };
        await database.WriteInTurnAsync(
            $"challenges of {receiver}", statement, receiver, id, copy.Challenger!, Array.IndexOf(states, copy.State), copy.ToJson(), arrives.ToUnixTimeSeconds(), expires, Now);
        // Whoever challenges gets his stake back.
        if (Find(receiver, id) is null) throw new RefusedException(RefusedException.Expected, "Too many wait there already");
    }

    private async Task<string> DeleteAsync(Call call)
    {
        var ids = JsonSerializer.Serialize(call.ReadTexts());
        if (database.Read<string>(
                "SELECT id FROM challenges WHERE receiver = $0 AND id IN (SELECT value FROM json_each($1)) AND state = 1 AND arrives > $2", call.CallerId, ids, LatestStart) is not null)
            throw new RefusedException(RefusedException.Expected, "It is being played");
        // Who takes his own one back gets his stake, so nobody plays for it any more.
        await database.WriteAsync("""
            UPDATE challenges SET settled = $2 WHERE receiver = $0 AND id IN (SELECT value FROM json_each($1)) AND settled IS NULL;
            UPDATE challenges SET state = 2, settled = $2 WHERE sender = $0 AND state = 0 AND settled IS NULL AND id IN (SELECT value FROM json_each($1));
            """, call.CallerId, ids, Now);
        return EndpointMap.True;
    }

    private sealed record Copy(string Sender, int State, string Text);
}
