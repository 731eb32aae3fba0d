using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Accounts;

/// <summary>The players' pictures.</summary>
internal sealed class ImageStore(Database database)
{
    public Task StoreAsync(string account, byte[] png) =>
        database.WriteAsync("INSERT INTO images (account, png) VALUES ($0, $1) ON CONFLICT DO UPDATE SET png = $1", account, png);
}

internal sealed class ImageEndpoints(ImageStore images)
{
    private static ReadOnlySpan<byte> PngSignature => [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A];

    public void Map(EndpointMap endpoints) => endpoints.Post("/storeUserImage", Store);

    /// <summary>False tells the game that the picture was refused.</summary>
    private async Task<string> Store(Call call)
    {
        var png = new byte[call.Data.Length];
        if (!Convert.TryFromBase64String(call.Data, png, out var length) || !png.AsSpan(0, length).StartsWith(PngSignature)) return EndpointMap.False;
        await images.StoreAsync(call.CallerId, png[..length]);
        return EndpointMap.True;
    }
}
