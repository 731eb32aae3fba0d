/*
 * Keeps friend requests and friendships, and answers with lists of player cards. A request between
 * people is a row in friend_requests until the one asked accepts it, asks back or deletes it;
 * accepting writes two rows in friends, one for each side. An invented player gets no request:
 * only the caller's row is written, and the friend list leaves it out until its time in arrives
 * has come. Lists read by a query go through Show, which turns to PlayerStore for a card where the
 * row has none.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Storage;
using Ostrelle.Backend.World;

namespace Ostrelle.Backend.Social;

/// <summary>Friends find each other by their codes: one asks, the other accepts, or asks as well.</summary>
internal sealed class FriendEndpoints(IDatabase database, PlayerStore players, TimeProvider clock)
{
    /// <summary>Of those who ask, the last ones. The others follow when they are answered, and whoever is asked himself is a friend at once.</summary>
    private const int MostShown = 50;

    /// <summary>
    /// Here $0 asks $1 at the time $2. Friends get no new request, and asking again leaves one row
    /// with the newer time.
    /// </summary>
    private const string Ask = """
        INSERT INTO friend_requests (receiver, sender, asked) SELECT $1, $0, $2
        WHERE NOT EXISTS (SELECT 1 FROM friends WHERE player = $0 AND friend = $1) ON CONFLICT (receiver, sender) DO UPDATE SET asked = $2
        """;

    /// <summary>
    /// Here $0 accepts $1. Both inserts read the request, so the delete must come last; without a
    /// request they add nothing. The delete also takes a request that went the other way.
    /// </summary>
    private const string Accept = """
        INSERT INTO friends (player, friend) SELECT receiver, sender FROM friend_requests WHERE receiver = $0 AND sender = $1 ON CONFLICT (player, friend) DO UPDATE SET arrives = 0;
        INSERT INTO friends (player, friend) SELECT sender, receiver FROM friend_requests WHERE receiver = $0 AND sender = $1 ON CONFLICT (player, friend) DO UPDATE SET arrives = 0;
        DELETE FROM friend_requests WHERE (receiver = $0 AND sender = $1) OR (receiver = $1 AND sender = $0);
        """;

    private static RefusedException UnknownCode => new(RefusedException.Expected, "Nobody has this code");

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    public void Map(EndpointMap endpoints)
    {
        endpoints.Post("/sendBuddyRequest", AskAsync);
        endpoints.Post("/getBuddyRequests", call => Show(
            $"SELECT sender, card FROM friend_requests JOIN players ON id = sender WHERE receiver = $0 ORDER BY asked DESC LIMIT {MostShown}", call.CallerId));
        endpoints.Post("/acceptBuddyRequests", AcceptAsync);
        endpoints.Post("/deleteBuddyRequests", DeleteAsync);
        // The left join keeps invented friends, who have no row in players: their card comes back
        // null and Show fills it in.
        endpoints.Post("/getAllBuddies", call => Show(
            $"SELECT friend, {PlayerStore.Card} FROM friends LEFT JOIN players ON id = friend WHERE player = $0 AND arrives <= $1", call.CallerId, Now));
        // json_each has an id column of its own, so players.id must be written in full here.
        endpoints.Post("/getAllFacebookFriends", call => Show(
            $"SELECT value, {PlayerStore.Card} FROM json_each($0) AS asked LEFT JOIN players ON players.id = value",
            JsonSerializer.Serialize(call.ReadTexts().Where(static id => !PlayerCard.IsGuestId(id)))));
        endpoints.Post("/getRandomUsersByLocation", PickAsync);
        endpoints.Post("/getRandomUsersGlobal", PickAsync);
        endpoints.Post("/reportOnline", static _ => Task.FromResult(EndpointMap.True));
    }

    private async Task<string> AskAsync(Call call)
    {
        var friend = players.FindByTypedCode(call.ReadText());
        if (friend is null || friend == call.CallerId) throw UnknownCode;
        // An answer finds him by his code, and who has none of his own is shown to nobody.
        if (players.FindCard(call.CallerId) is null) throw new RefusedException(RefusedException.Expected, "Only who has a friend code can ask");
        // For an invented player a repeated request changes nothing, so it can't put off his
        // arrival. Between people Accept runs first: if the friend has asked already, both are
        // friends by the time Ask runs, and it inserts nothing.
        if (players.FindInvented(friend) is { } invented)
            await database.WriteAsync(
                "INSERT INTO friends (player, friend, arrives) VALUES ($0, $1, $2) ON CONFLICT DO NOTHING",
                call.CallerId, friend, Now + (long)invented.TimeFor(call.CallerId, 1, 20).TotalSeconds);
        else await database.WriteInTurnAsync("friends", Accept + Ask, call.CallerId, friend, Now);
        return EndpointMap.True;
    }

    /// <summary>Only who has been asked can accept. Whoever is a friend already stays one: the game may ask again.</summary>
    private async Task<string> AcceptAsync(Call call)
    {
        var friend = players.FindByCode(call.Read<Acceptance>().Code ?? "") ?? throw UnknownCode;
        await database.WriteInTurnAsync("friends", Accept, call.CallerId, friend);
        // Accept adds nothing when there was no request, so the friendship itself is looked up.
        // That also lets a repeated acceptance succeed.
        return database.Read<string>("SELECT friend FROM friends WHERE player = $0 AND friend = $1", call.CallerId, friend) is not null
            ? EndpointMap.True
            : throw new RefusedException(RefusedException.Expected, "There is no such request");
    }

    /// <summary>
    /// Removes only what was sent to the caller, and answers true even if the code or the request
    /// is unknown.
    /// </summary>
    private async Task<string> DeleteAsync(Call call)
    {
        if (players.FindByCode(call.ReadText()) is { } sender)
            await database.WriteAsync("DELETE FROM friend_requests WHERE receiver = $0 AND sender = $1", call.CallerId, sender);
        return EndpointMap.True;
    }

    private Task<string> PickAsync(Call call)
    {
        var wish = call.Read<Wish>();
        // A count of 250 becomes 100 and -5 becomes 0. PickCards adds one to it and uses it as an
        // SQL limit, where a negative number would mean no limit.
        return Task.FromResult(List(players.PickCards(call.CallerId, wish.IsGuest, wish.Country ?? "", Math.Clamp(wish.Count, 0, Wish.Most))));
    }

    private Task<string> Show(string query, params object[] values) => Task.FromResult(List(
        database.ReadAll(query, static row => (Id: row.GetString(0), Card: row.IsDBNull(1) ? null : row.GetString(1)), values)
            .Select(player => player.Card ?? players.FindInventedCard(player.Id))));

    /// <summary>
    /// Cards are JSON already, so they are joined and not serialized again. Nulls, from ids without
    /// any card, drop out.
    /// </summary>
    private static string List(IEnumerable<string?> cards) => $"[{string.Join(',', cards.OfType<string>())}]";

    private sealed record Acceptance([property: JsonPropertyName("buddy_id")] string? Code);

    private sealed record Wish(
        [property: JsonPropertyName("count")] int Count, [property: JsonPropertyName("is_guest")] bool IsGuest, [property: JsonPropertyName("country")] string? Country)
    {
        public const int Most = 100;
    }
}
