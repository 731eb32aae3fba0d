using System.Text.Json;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Accounts;

/// <summary>Awards that wait for their player.</summary>
internal sealed class AwardStore(Database database)
{
    public Task AddAsync(string account, string award) =>
        database.WriteAsync("INSERT INTO awards (account, award) VALUES ($0, $1)", account, award);

    public Task<List<string>> TakeAsync(string account) =>
        database.WriteAndReadAsync("DELETE FROM awards WHERE account = $0 RETURNING award", account);
}

internal sealed class AwardEndpoints(AwardStore awards, string addPath)
{
    public void Map(EndpointMap endpoints)
    {
        endpoints.Get("/requestAwardStatus", async call => $"[{string.Join(',', await awards.TakeAsync(call.CallerId))}]");
        if (addPath.Length > 0) endpoints.Post("/" + addPath.TrimStart('/'), Add);
    }

    private async Task<string> Add(Call call)
    {
        try
        {
            using var award = JsonDocument.Parse(call.Data);
            if (award.RootElement.ValueKind != JsonValueKind.Object) throw new JsonException();
        }
        catch (JsonException)
        {
            throw new RefusedException(500, "The award can't be read");
        }
        await awards.AddAsync(call.CallerId, call.Data);
        return EndpointMap.True;
    }
}
