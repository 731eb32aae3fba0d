namespace Ostrelle.Engine;

/// <summary>
/// Places its children by their own sizes, row after row from the top, or column after column; columns are as wide as their widest child.
/// It follows when children grow, show or hide.
/// </summary>
[Element("table")]
public sealed class Table : Arrangement
{
    private readonly List<float> widths = [];
    private readonly List<float> heights = [];

    [Markup("cols")] public int Columns { get; set; } = 1;

    /// <summary>Fills columns of so many children, one after the other; 0 fills rows.</summary>
    [Markup("rows")] public int Rows { get; set; }

    [Markup("gap")] public Vector2 Gap { get; set; }

    /// <summary>Whether the last column takes all the width that the others leave.</summary>
    [Markup("fills")] public bool IsFilled { get; set; }

    /// <summary>Where a child smaller than its cell stands in it.</summary>
    [Markup("align")] public Anchor ChildAnchor { get; set; } = Anchor.Center;

    protected override bool FollowsChildren => true;

    protected override Vector2 Measure()
    {
        MeasureCells();
        return new Vector2(Total(widths, Gap.X), Total(heights, Gap.Y));
    }

    protected override void Place()
    {
        if (IsFilled) WidenLast();
        var size = Measure();
        var index = 0;
        foreach (var child in Items)
        {
            var (column, row) = CellOf(index++);
            var room = new Vector2(widths[column], heights[row]) - RoomOf(child);
            child.LocalPosition = new Vector3(
                StartOf(column, widths, Gap.X) + widths[column] / 2 + (ChildAnchor.X - 0.5f) * room.X - size.X / 2,
                size.Y / 2 - StartOf(row, heights, Gap.Y) - heights[row] / 2 + (ChildAnchor.Y - 0.5f) * room.Y, child.LocalPosition.Z);
        }
    }

    private void WidenLast()
    {
        MeasureCells();
        var others = Total(widths, Gap.X) - (widths.Count > 0 ? widths[^1] : 0);
        var index = 0;
        foreach (var child in Items)
            if (CellOf(index++).Column == widths.Count - 1) child.SizeRule = child.SizeRule with { Width = new Extent(-others, 1) };
    }

    private (int Column, int Row) CellOf(int index) => Rows > 0 ? (index / Rows, index % Rows) : (index % Columns, index / Columns);

    private void MeasureCells()
    {
        widths.Clear();
        heights.Clear();
        var index = 0;
        foreach (var child in Items)
        {
            var (column, row) = CellOf(index++);
            if (column == widths.Count) widths.Add(0);
            if (row == heights.Count) heights.Add(0);
            var size = RoomOf(child);
            (widths[column], heights[row]) = (Math.Max(widths[column], size.X), Math.Max(heights[row], size.Y));
        }
    }

    private static float StartOf(int cell, List<float> lengths, float gap)
    {
        var start = cell * gap;
        for (var i = 0; i < cell; i++) start += lengths[i];
        return start;
    }

    private static float Total(List<float> lengths, float gap)
    {
        var total = lengths.Count > 1 ? (lengths.Count - 1) * gap : 0;
        foreach (var length in lengths) total += length;
        return total;
    }
}
