namespace Ostrelle.Desktop;

/// <summary>Several moments of a scene in one file: a film, or a picture with all of them in rows from the top left.</summary>
internal sealed class FilmStrip
{
    /// <summary>Enough for a stadium full of people, in a file that a page can show.</summary>
    private const float FilmQuality = 30;

    private readonly List<Texture> moments = [];

    public void Add(Texture moment) => moments.Add(moment);

    /// <param name="seconds">From the first moment to the last.</param>
    public void Save(string file, float seconds) => File.WriteAllBytes(file, Path.GetExtension(file) == ".webp"
        ? Picture.EncodeFilm(moments, TimeSpan.FromSeconds(seconds / Math.Max(1, moments.Count - 1)), FilmQuality)
        : Picture.EncodePng(Join()));

    private Texture Join()
    {
        var columns = (int)Math.Ceiling(Math.Sqrt(moments.Count));
        var rows = (moments.Count + columns - 1) / columns;
        var (width, height) = (moments[0].Width * 4, moments[0].Height);
        var sheet = new Texture(moments[0].Width * columns, height * rows, new byte[width * columns * height * rows]);
        for (var i = 0; i < moments.Count; i++)
        {
            var corner = i / columns * height * width * columns + i % columns * width;
            for (var row = 0; row < height; row++) moments[i].Pixels.AsSpan(row * width, width).CopyTo(sheet.Pixels.AsSpan(corner + row * width * columns));
        }
        return sheet;
    }
}
