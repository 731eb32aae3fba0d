namespace Ostrelle.Desktop;

/// <summary>Several moments of a scene in one picture, in rows from the top left.</summary>
internal sealed class FilmStrip(int moments)
{
    private readonly int columns = (int)Math.Ceiling(Math.Sqrt(moments));
    private Texture? sheet;
    private int count;

    public Texture Sheet => sheet ?? throw new InvalidOperationException("No moment has been added.");

    public void Add(Texture moment)
    {
        var rows = (moments + columns - 1) / columns;
        var (width, height) = (moment.Width * 4, moment.Height);
        sheet ??= new Texture(moment.Width * columns, height * rows, new byte[width * columns * height * rows]);
        var corner = count / columns * height * width * columns + count % columns * width;
        for (var row = 0; row < height; row++) moment.Pixels.AsSpan(row * width, width).CopyTo(sheet.Pixels.AsSpan(corner + row * width * columns));
        count++;
    }
}
