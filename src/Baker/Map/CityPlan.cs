namespace Ostrelle.Baker;

/// <summary>
/// A ".city" file: settings as "name = value", and behind bars a drawing of the city seen from above, one sign for four
/// metres, the far side first. <see cref="Ground"/> and <see cref="Scenery"/> say what the signs mean.
/// </summary>
internal sealed class CityPlan
{
    public const float Cell = 4;
    public const int Columns = (int)(Road.Length / Cell);
    public const int Rows = 19;

    /// <summary>The far rim of the land, where the drawing begins, and the near one, which lies beyond the screen's lower edge.</summary>
    public const float Far = 40;
    public const float Near = -48;

    private readonly List<string> drawing = [];

    public CityStyle Style { get; } = new();

    public static CityPlan Read(Source source, string file)
    {
        var plan = new CityPlan();
        var lines = source.Text(file).Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var line = lines[i].TrimEnd();
            if (line.StartsWith('|')) plan.drawing.Add(line[1..]);
            else if (line.Length > 0 && !line.StartsWith('#') && line.Split('=', 2, StringSplitOptions.TrimEntries) is var words
                && Recipe.Set(plan.Style, words[0], words[^1]) is { } wrong)
                source.Report(i + 1, wrong, file);
        }
        for (var row = 0; row < plan.drawing.Count; row++)
            if (plan.drawing[row].Length != Columns) source.Report(Array.IndexOf(lines, "|" + plan.drawing[row]) + 1, $"A row has {Columns} signs, not {plan.drawing[row].Length}.", file);
        if (plan.drawing.Count != Rows) source.Report(lines.Length, $"A city has {Rows} rows, not {plan.drawing.Count}.", file);
        return plan;
    }

    /// <summary>Places beyond the rims are like those at the rims.</summary>
    public char At(int column, int row) => drawing[Math.Clamp(row, 0, Rows - 1)][column];

    /// <summary>The middle of a cell; x along the row from the city's middle, z away from the camera.</summary>
    public static Vector3 Middle(int column, int row) => new((column + 0.5f) * Cell - Road.Length / 2, 0, Far - (row + 0.5f) * Cell);
}
