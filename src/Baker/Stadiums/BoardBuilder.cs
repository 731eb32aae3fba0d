namespace Ostrelle.Baker;

/// <summary>Rows of light boards, between pitch and stands and along the upper tiers.</summary>
internal sealed class BoardBuilder
{
    /// <summary>How far the boards of the pitch stand before the front wall.</summary>
    public const float BeforeStands = 3.2f;

    private const float Length = 8;
    private const float Height = 1;

    private int count;

    /// <summary>By the names of their objects, so that code can take those away that stand in its picture.</summary>
    public SortedDictionary<string, Builder> Rows { get; } = new(StringComparer.Ordinal);

    /// <summary>Where the row of a stretch begins, in metres along it.</summary>
    public static float StartOf(Stretch stretch) => (stretch.Length - CountOf(stretch) * Length) / 2;

    /// <param name="names">The row's object, or several that share it from left to right.</param>
    public void AddRow(Stretch stretch, float outward, float height, params ReadOnlySpan<string> names)
    {
        foreach (var name in names) Rows.TryAdd(name, new Builder());
        for (var i = 0; i < CountOf(stretch); i++)
        {
            var row = Rows[names[i * names.Length / CountOf(stretch)]];
            var from = (StartOf(stretch) + i * Length) / stretch.Length;
            var to = from + (Length - 0.04f) / stretch.Length;
            // They lean back a little. The whole part of the uv tells the shader which board it is.
            row.Quad(stretch.At(from, outward, height), stretch.At(from, outward + 0.12f, height + Height), stretch.At(to, outward + 0.12f, height + Height), stretch.At(to, outward, height),
                Color.White, new Rect(count++, 0, 0.9999f, 1));
        }
    }

    private static int CountOf(Stretch stretch) => (int)(stretch.Length / Length);
}
