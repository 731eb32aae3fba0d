namespace Ostrelle.Game;

/// <summary>Reads the heavy assets of a bundle beside the frame, so that handing out what is wanted costs little.</summary>
internal static class ReadAhead
{
    private const float DesignHeight = 1536;

    public static Task Start(Bundle bundle, List<string> wanted)
    {
        var pixelsPerUnit = Screen.Height / DesignHeight;
        return Task.Run(() =>
        {
            foreach (var name in wanted) bundle.ReadAhead(name);
            foreach (var atlas in bundle.GetAll<Atlas>()) atlas.TextureFor(pixelsPerUnit);
        });
    }
}
