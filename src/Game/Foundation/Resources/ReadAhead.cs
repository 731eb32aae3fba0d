namespace Ostrelle.Game;

/// <summary>Reads the heavy assets of a bundle beside the frame, so that handing out what is wanted costs little.</summary>
internal static class ReadAhead
{
    private const float DesignHeight = 1536;

    public static Task Start(Bundle bundle, List<string> wanted)
    {
        var pixelsPerUnit = Screen.Height / DesignHeight;
        // Where nobody sees a long frame, short ones only add to the wait.
        var isCovered = ResourceManager.IsCovered;
        return Task.Run(() =>
        {
            // One that was asked for by its own name may be somebody's shirt, of which the graphics card needs less.
            var pictures = wanted.SelectMany(name => bundle.ReadAhead(name).Where(picture => !picture.Name.Equals(name, StringComparison.OrdinalIgnoreCase))).ToList();
            pictures.AddRange(bundle.GetAll<Atlas>().SelectMany(static atlas => atlas.Sheets).Select(sheet => sheet.TextureFor(pixelsPerUnit)).Where(static texture => texture));
            return isCovered ? Task.CompletedTask : Rendering.Send(pictures);
        });
    }
}
