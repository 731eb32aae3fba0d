namespace Ostrelle.Game;

/// <summary>Reads the heavy assets of a bundle beside the frame, so that handing out what is wanted costs little.</summary>
internal static class ReadAhead
{
    private const float DesignHeight = 1536;

    /// <summary>The pictures that all screens share.</summary>
    public static IEnumerable<AtlasSheet> SharedSheets => BuiltIn.Get<Atlas>(Bundle.SharedName + "/art") is var art && art ? art.Sheets : [];

    public static Task Start(Bundle bundle, List<string> wanted)
    {
        var pixelsPerUnit = Screen.Height / DesignHeight;
        return Task.Run(() =>
        {
            // One that was asked for by its own name may be somebody's shirt, of which the graphics card needs less.
            var pictures = wanted.SelectMany(name => bundle.ReadAhead(name).Where(picture => !picture.Name.Equals(name, StringComparison.OrdinalIgnoreCase))).ToList();
            pictures.AddRange(TexturesOf(bundle.GetAll<Atlas>().SelectMany(static atlas => atlas.Sheets)));
            return Task.WhenAll(Rendering.Send(TexturesOf(SharedSheets)), Rendering.Send(pictures));
        });

        List<Texture> TexturesOf(IEnumerable<AtlasSheet> sheets) => [.. sheets.Select(sheet => sheet.TextureFor(pixelsPerUnit)).Where(static texture => texture)];
    }
}
