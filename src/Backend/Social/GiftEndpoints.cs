using System.Text.Json;
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Storage;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Social;

/// <summary>
/// Gifts lie with each receiver until he has taken his. A taken one leaves a trace for some days: a game that has had no
/// answer sends its gift again.
/// </summary>
internal sealed class GiftEndpoints(IDatabase database, PlayerStore players, TimeProvider clock)
{
    private const int SecondsTraced = 7 * 24 * 60 * 60;

    /// <summary>The clocks of games go differently, and a lost connection may have delayed the last gift.</summary>
    private const int MinutesOfGrace = 10;

    /// <summary>An invented player thinks for a while each time.</summary>
    private const int MostMinutesToGiveBack = 120;

    /// <summary>To one player in a day: who has made friends with all of them would be rich without playing.</summary>
    private const int MostGivenBack = 5;

    /// <summary>The receiver has one of the same kind from the same player that he hasn't taken yet, or that has come since $4.</summary>
    private const string HasOne = """
        EXISTS (SELECT 1 FROM gifts WHERE receiver = people.id AND (settled IS NULL OR arrives > $4)
            AND gift ->> 'SenderUUID' = $1 ->> 'SenderUUID' AND gift ->> 'Data' = $1 ->> 'Data')
        """;

    /// <summary>To friends only, who may still know each other as the guests that they were.</summary>
    private const string Send = $"""
        INSERT INTO gifts (receiver, id, gift, arrives)
        SELECT people.id, $0, json_set($1, '$.Receivers', json_array(people.id)), $2
        FROM json_each($3) LEFT JOIN accounts ON accounts.id = value JOIN players AS people ON people.id = coalesce(connected, value)
        JOIN friends ON player = people.id AND friend = $1 ->> 'SenderUUID'
        WHERE NOT {HasOne} ON CONFLICT DO NOTHING
        """;

    /// <summary>No invented player has a row.</summary>
    private static readonly string giveBack = $"""
        INSERT INTO gifts (receiver, id, gift, arrives) SELECT people.id, $0, $1, $2 FROM players AS people
        WHERE people.id = $3 AND NOT {HasOne} AND {MostGivenBack} > (SELECT count(*) FROM gifts WHERE receiver = people.id AND arrives > $4
            AND NOT EXISTS (SELECT 1 FROM players WHERE players.id = gift ->> 'SenderUUID')) ON CONFLICT DO NOTHING
        """;

    private const string Settle = """
        UPDATE gifts SET settled = $2 WHERE receiver = $0 AND id IN (SELECT value FROM json_each($1)) AND settled IS NULL;
        DELETE FROM gifts WHERE receiver = $0 AND settled < $2 - $3;
        """;

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    public void Map(EndpointMap endpoints)
    {
        endpoints.Post("/sendGift", SendAsync);
        endpoints.Post("/sendGiftRequest", SendAsync);
        endpoints.Post("/getGiftRequests", call => Task.FromResult($"[{string.Join(',', database.ReadAll(
            "SELECT gift FROM gifts WHERE receiver = $0 AND settled IS NULL AND arrives <= $1 ORDER BY arrives", static row => row.GetString(0), call.CallerId, Now))}]"));
        endpoints.Post("/deleteGiftRequests", DeleteAsync);

        // The social network's own gifts: it has none here.
        endpoints.Post("/getFbGifts", static _ => Task.FromResult("[]"));
        endpoints.Post("/deleteGifts", static _ => Task.FromResult(EndpointMap.True));
    }

    /// <summary>True also if nobody gets it: the game's host is unknown here, and sends his presents himself. Strangers needn't know that they are ignored.</summary>
    private async Task<string> SendAsync(Call call)
    {
        var gift = call.Read<Gift>();
        if (gift.SenderUUID != call.CallerId) throw new RefusedException(500, "The gift is another player's");
        if (gift is not { ID.Length: > 0 and <= Call.LongestId, Data: "CASH" or "ENERGY", RequestType: "Sent" or "Requested" })
            throw Call.Unreadable;
        var receivers = call.Take(gift.Receivers);
        var sent = JsonSerializer.Serialize(gift with { SenderName = PlayerName.Shorten(gift.SenderName), Receivers = null });
        await database.WriteInTurnAsync($"gifts of {call.CallerId}", Send, gift.ID, sent, Now, JsonSerializer.Serialize(receivers), Now - SecondsBetween(gift) + 60 * MinutesOfGrace);
        await Task.WhenAll(receivers.Select(receiver => GiveBackAsync(gift, receiver)));
        return EndpointMap.True;
    }

    /// <summary>An invented player returns the present after a while.</summary>
    private Task GiveBackAsync(Gift gift, string receiver)
    {
        if (players.FindInvented(receiver) is not { } invented) return Task.CompletedTask;
        var arrives = clock.GetUtcNow() + invented.TimeFor(gift.ID!, 10, MostMinutesToGiveBack);
        var back = new Gift(receiver, invented.Name, gift.Data, $"{gift.ID}-{receiver}", [gift.SenderUUID], "Sent", arrives.UtcDateTime.AddDays(1));
        return database.WriteInTurnAsync(
            $"gifts for {gift.SenderUUID}", giveBack, back.ID!, JsonSerializer.Serialize(back), arrives.ToUnixTimeSeconds(), gift.SenderUUID!,
            Now - SecondsBetween(gift) + 60 * (MinutesOfGrace + MostMinutesToGiveBack));
    }

    private static long SecondsBetween(Gift gift) => 60L * GameData.ReadNumber(gift.Data == "CASH" ? "GiftCashWaitTime" : "GiftEnergyWaitTime", 1440);

    private async Task<string> DeleteAsync(Call call)
    {
        await database.WriteAsync(Settle, call.CallerId, JsonSerializer.Serialize(call.ReadTexts()), Now, SecondsTraced);
        return EndpointMap.True;
    }

    /// <summary>The game's own record.</summary>
    private sealed record Gift(string? SenderUUID, string? SenderName, string? Data, string? ID, string?[]? Receivers, string? RequestType, DateTime Time);
}
