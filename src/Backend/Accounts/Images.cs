using System.Collections.Concurrent;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Storage;
using Ostrelle.Backend.World;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Accounts;

/// <summary>The players' pictures.</summary>
internal sealed class ImageStore(IDatabase database, Population population)
{
    private const int MostUnderWay = 10_000;

    private readonly ConcurrentDictionary<string, WeakReference<byte[]>> underWay = new();

    /// <summary>False when there is no such account.</summary>
    public async Task<bool> StoreAsync(string account, byte[] png) => await database.WriteAsync(
        "INSERT INTO images (account, png) SELECT id, $1 FROM accounts WHERE id = $0 ON CONFLICT (account) DO UPDATE SET png = $1", account, png) > 0;

    public byte[]? Find(string account) => population.Find(account) is { } invented ? Portraits.Of(invented) : Share(account, Read(account));

    /// <summary>Who has no picture is shown as a shadow.</summary>
    public byte[] FindOrDefault(string account) => Find(account) ?? Portraits.Nobody;

    /// <summary>There may be larger ones, from a time when more was allowed.</summary>
    private byte[]? Read(string account) => database.Read<byte[]>("SELECT png FROM images WHERE account = $0 AND length(png) <= $1", account, PlayerPicture.LargestFile);

    /// <summary>However many are loading a picture, and however slowly, it is in the memory once.</summary>
    private byte[]? Share(string account, byte[]? picture)
    {
        if (picture is null) return null;
        if (underWay.TryGetValue(account, out var last) && last.TryGetTarget(out var same) && same.AsSpan().SequenceEqual(picture)) return same;
        if (underWay.Count >= MostUnderWay) underWay.Clear();
        underWay[account] = new(picture);
        return picture;
    }
}

internal sealed class ImageEndpoints(ImageStore images)
{
    public void Map(EndpointMap endpoints)
    {
        endpoints.Post("/storeUserImage", Store);
        endpoints.Post("/getUserImage", call => Task.FromResult($"\"{Convert.ToBase64String(images.FindOrDefault(call.Data))}\""));

        // The game learns the pattern from the first address, and puts other ids into it.
        endpoints.Post("/getUserImageURL", static call => Task.FromResult($"\"{call.Service}/userImages/{Uri.EscapeDataString(call.Data)}.png\""));
        endpoints.GetPicture("/userImages/{id}.png", images.FindOrDefault);

        // Social accounts have numbers for ids, and everybody may see their faces.
        endpoints.GetPicture("/{id:long}/picture", images.Find);

        // Friends there who don't play; the name of the file tells the game who is who.
        endpoints.GetPicture("/faces/p50x50/{id:length(2):range(10,99)}.jpg", Portraits.OfStranger);
    }

    /// <summary>False tells the game that the picture was refused.</summary>
    private async Task<string> Store(Call call)
    {
        var png = new byte[call.Data.Length];
        if (!Convert.TryFromBase64String(call.Data, png, out var length) || !IsPicture(png.AsSpan(0, length))) return EndpointMap.False;
        return await images.StoreAsync(call.CallerId, png[..length]) ? EndpointMap.True : throw RefusedException.NoAccount;
    }

    private static bool IsPicture(ReadOnlySpan<byte> file) =>
        file.Length <= PlayerPicture.LargestFile && Png.ReadSize(file) is { Width: > 0 and <= PlayerPicture.Largest, Height: > 0 and <= PlayerPicture.Largest } && !Png.HasPackedTexts(file);
}
