namespace Ostrelle.Game;

/// <summary>
/// Reads the heavy assets of a bundle beside the frame, so that handing them out costs nothing. Templates are left out:
/// building objects is work for the main thread.
/// </summary>
internal static class ReadAhead
{
    private const float DesignHeight = 1536;

    public static Task Start(Bundle bundle, List<string> wanted)
    {
        var pixelsPerUnit = Screen.Height / DesignHeight;
        return Task.Run(() =>
        {
            foreach (var name in wanted)
            {
                bundle.Get<Texture>(name);
                bundle.Get<Mesh>(name);
                bundle.Get<SoundClip>(name);
            }
            foreach (var atlas in bundle.GetAll<Atlas>()) atlas.TextureFor(pixelsPerUnit);
        });
    }
}
