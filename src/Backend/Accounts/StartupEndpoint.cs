using System.Text.Json;
using Ostrelle.Backend.Protocol;

namespace Ostrelle.Backend.Accounts;

/// <summary>Tells a starting game the time, the player's country and when the boards are reset.</summary>
internal sealed class StartupEndpoint(string country, TimeProvider clock)
{
    public void Map(EndpointMap endpoints) => endpoints.Post("/startup", call => Task.FromResult(Answer(call.Address)));

    private string Answer(string address)
    {
        var now = clock.GetUtcNow();
        var midnight = new DateTimeOffset(now.UtcDateTime.Date, TimeSpan.Zero);
        return JsonSerializer.Serialize(new
        {
            userIpAddress = address,
            userCountry = country,
            isoTime = now.ToString("yyyy-MM-dd'T'HH:mm:ss'Z'", System.Globalization.CultureInfo.InvariantCulture),
            unixTime = now.ToUnixTimeSeconds(),
            dailyLBReset = SecondsUntil(midnight.AddDays(1)),
            weeklyLBReset = SecondsUntil(midnight.AddDays(7 - (int)now.UtcDateTime.DayOfWeek)),
        });

        long SecondsUntil(DateTimeOffset moment) => moment.ToUnixTimeSeconds() - now.ToUnixTimeSeconds();
    }
}
