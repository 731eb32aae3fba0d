namespace Ostrelle.Engine;

/// <summary>
/// Places its children by their own sizes, row after row from the top; columns are as wide as their widest child.
/// It follows when children grow, show or hide.
/// </summary>
[Element("table")]
public sealed class Table : Arrangement
{
    private readonly List<float> widths = [];
    private readonly List<float> heights = [];

    [Markup("cols")] public int Columns { get; set; } = 1;

    [Markup("gap")] public Vector2 Gap { get; set; }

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
        var size = Measure();
        var index = 0;
        var corner = new Vector2(-size.X / 2, size.Y / 2);
        foreach (var child in Items)
        {
            var (column, row) = (index % Columns, index / Columns);
            if (column == 0 && row > 0) corner = new Vector2(-size.X / 2, corner.Y - heights[row - 1] - Gap.Y);
            var cell = new Vector2(widths[column], heights[row]);
            var room = cell - RoomOf(child);
            child.LocalPosition = new Vector3(
                corner.X + cell.X / 2 + (ChildAnchor.X - 0.5f) * room.X, corner.Y - cell.Y / 2 + (ChildAnchor.Y - 0.5f) * room.Y, child.LocalPosition.Z);
            corner.X += cell.X + Gap.X;
            index++;
        }
    }

    private void MeasureCells()
    {
        widths.Clear();
        heights.Clear();
        var index = 0;
        foreach (var child in Items)
        {
            var (column, row) = (index % Columns, index / Columns);
            if (column == widths.Count) widths.Add(0);
            if (row == heights.Count) heights.Add(0);
            var size = RoomOf(child);
            (widths[column], heights[row]) = (Math.Max(widths[column], size.X), Math.Max(heights[row], size.Y));
            index++;
        }
    }

    private static float Total(List<float> lengths, float gap)
    {
        var total = lengths.Count > 1 ? (lengths.Count - 1) * gap : 0;
        foreach (var length in lengths) total += length;
        return total;
    }
}
