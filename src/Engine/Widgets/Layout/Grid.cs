namespace Ostrelle.Engine;

/// <summary>
/// Places its children in cells of one size, row after row from the top. The first cell's middle is where the
/// children's local positions count from, so row n of a single column stands at a height of -n times the cell's.
/// </summary>
[Element("grid")]
public sealed class Grid : Arrangement
{
    [Markup("cell")] public Vector2 Cell { get; set; } = new(200, 200);

    /// <summary>Cells in a row; 0 puts all in one row.</summary>
    [Markup("cols")] public int Columns { get; set; } = 1;

    /// <summary>Whether the rows share the children evenly; a last row that still isn't full stands in the middle.</summary>
    [Markup("centred")] public bool IsCentred { get; set; }

    /// <summary>With a gap the children of a row share its whole width, and keep so much between them. In a centred grid they do so however few they are.</summary>
    [Markup("share")] public float SharedGap { get; set; }

    /// <summary>How much lower a row is that is the heading of those below it.</summary>
    [Markup("heading-saves")] public float HeadingSaves { get; set; }

    /// <summary>The number of that row; none is below 0.</summary>
    [Runtime] public int Heading { get; set; } = -1;

    public float CellWidth
    {
        get => Cell.X;
        set => Cell = new Vector2(value, Cell.Y);
    }

    public float CellHeight
    {
        get => Cell.Y;
        set => Cell = new Vector2(Cell.X, value);
    }

    /// <summary>How much higher its rows are than their cells ask, to fill a page.</summary>
    [Runtime] public float Spread { get; set; }

    /// <summary>How many of them its children fill.</summary>
    [Runtime] public int Rows => CountItems() is > 0 and var count ? (count + Across(count) - 1) / Across(count) : 0;

    /// <summary>How high a row begins: the first one at 0, and all others below it.</summary>
    public float TopOf(int row) => -row * (Cell.Y + Spread) + (Heading >= 0 && row > Heading ? HeadingSaves : 0);

    internal override Vector2 ChildOrigin =>
        new((Cell.X - (SharedGap > 0 ? Area.Size.X : Measure().X)) / 2, (Area.Size.Y - Cell.Y - Spread) / 2);

    internal override Vector2 RoomOf(WidgetTransform child) => Cell;

    /// <summary>Who shares a row moves when it grows.</summary>
    protected override bool FollowsChildren => SharedGap > 0;

    protected override Vector2 Measure() => new((SharedGap > 0 ? Columns : Across(CountItems())) * Cell.X, -TopOf(Rows));

    protected override void Place()
    {
        var count = CountItems();
        var columns = ColumnsFor(count);
        var index = 0;
        foreach (var child in Items)
        {
            var column = columns > 0 ? index % columns : index;
            var row = columns > 0 ? index / columns : 0;
            var missing = IsCentred && row > 0 ? Math.Max(0, (row + 1) * columns - count) : 0;
            var x = SharedGap > 0 ? Share(child, column, IsCentred ? Math.Min(columns, count - row * columns) : columns) : (column + missing / 2f) * Cell.X;
            child.LocalPosition = new Vector3(x, TopOf(row), child.LocalPosition.Z);
            index++;
        }
    }

    /// <summary>Gives a child its part of the row, and says where that is.</summary>
    private float Share(WidgetTransform child, int column, int inRow)
    {
        child.SizeRule = child.SizeRule with { Width = new Extent(-SharedGap, 1f / inRow) };
        return (column + 0.5f) * Area.Size.X / inRow - Cell.X / 2;
    }

    /// <summary>Cells in the longest row.</summary>
    private int Across(int count) => Columns > 0 ? Math.Min(ColumnsFor(count), Math.Max(count, 1)) : count;

    /// <summary>Four in rows of up to three are two and two.</summary>
    private int ColumnsFor(int count)
    {
        if (!IsCentred || Columns == 0 || count == 0) return Columns;
        var rows = (count + Columns - 1) / Columns;
        return (count + rows - 1) / rows;
    }

    private int CountItems()
    {
        var count = 0;
        foreach (var _ in Items) count++;
        return count;
    }
}
