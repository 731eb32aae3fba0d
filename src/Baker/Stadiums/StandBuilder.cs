namespace Ostrelle.Baker;

/// <summary>Raises rows of concrete along a stretch.</summary>
internal sealed class StandBuilder(StadiumStyle style)
{
    private const float RowDepth = 0.82f;

    public Builder Structure { get; } = new();

    /// <param name="outward">How far the front wall stands from the line.</param>
    /// <param name="height">The height of the first row.</param>
    public void AddTier(Stretch stretch, float outward, float height, int rows)
    {
        var dark = style.Concrete * 0.62f;
        Sweep(stretch, outward, 0, outward, height, dark.WithAlpha(1));
        for (var row = 0; row < rows; row++)
        {
            Sweep(stretch, outward, height, outward + RowDepth, height, style.Concrete);
            Sweep(stretch, outward + RowDepth, height, outward + RowDepth, height + style.Rise, dark.WithAlpha(1));
            (outward, height) = (outward + RowDepth, height + style.Rise);
        }
    }

    /// <summary>A face along the whole stretch, from a lower and nearer edge to a higher or further one.</summary>
    private void Sweep(Stretch stretch, float outward1, float height1, float outward2, float height2, Color color)
    {
        for (var i = 0; i < stretch.Pieces; i++)
        {
            var (from, to) = ((float)i / stretch.Pieces, (i + 1f) / stretch.Pieces);
            Structure.Quad(stretch.At(from, outward1, height1), stretch.At(from, outward2, height2), stretch.At(to, outward2, height2), stretch.At(to, outward1, height1), color);
        }
    }
}
