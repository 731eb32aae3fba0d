/*
 * Keeps the profiles of bots in one table and hands them out again as the JSON that was stored, by
 * a range of medals or by id.
 */
using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Social;

/// <summary>Opponents that developers' tools make and keep here.</summary>
internal sealed class BotEndpoints(IDatabase database)
{
    public void Map(EndpointMap endpoints)
    {
        endpoints.Post("/createBot", CreateAsync);
        // Both ends count: [100, 200] also finds bots with 100 or 200 medals. Anything but two
        // numbers is refused.
        endpoints.Post("/getBot", call => call.Read<long[]>() is [var low, var high]
            ? Show("SELECT profile FROM bots WHERE medals BETWEEN $0 AND $1 ORDER BY random() LIMIT 1", low, high)
            : throw Call.Unreadable);
        endpoints.Post("/getBotData", call => Show("SELECT profile FROM bots WHERE id = $0", call.Data));
    }

    /// <summary>
    /// The row goes by the caller's own id, so a second call under it replaces medals and profile.
    /// </summary>
    private async Task<string> CreateAsync(Call call)
    {
        call.RequireOperator();
        var profile = Profile.Read(call);
        await database.WriteAsync(
            "INSERT INTO bots (id, medals, profile) VALUES ($0, $1, $2) ON CONFLICT (id) DO UPDATE SET medals = $1, profile = $2", call.CallerId, profile.Card.Medals, profile.Json);
        return EndpointMap.True;
    }

    /// <summary>
    /// No matching row is no error: the game gets EndpointMap.False.
    /// </summary>
    private Task<string> Show(string query, params object[] values) => Task.FromResult(database.Read<string>(query, values) ?? EndpointMap.False);
}
