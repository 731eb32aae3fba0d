/*
 * Scrolls a list of 1000 rows that has only 11 row objects, and checks in each frame that a keeper
 * stands at each row in view. The test builds the view and the keepers, then lets the wheel run
 * forward for two thirds of the frames and back for the rest. Each RowKeeper watches its own
 * visibility and calls OnLeft when it goes out of view, which moves another keeper 11 rows on. The
 * keepers reach the scroll offset through the field view, so that is set before them.
 */
namespace Ostrelle.Engine.Tests;

/// <summary>What a list of many rows needs from the toolkit: it keeps a few objects and moves them round as they leave the view.</summary>
public sealed class RecyclingTests : WidgetTest
{
    private const float RowHeight = 100;
    private const int Buffer = 5;
    private const int Kept = 6 + Buffer;
    private const int Rows = 1000;

    private readonly List<RowKeeper> keepers = [];
    private ScrollView view = null!;

    [Theory]
    [InlineData(-40, 60)]
    [InlineData(-1, 300)]
    public void No_row_is_ever_missing_however_fast_the_list_moves(float wheel, int frames)
    {
        view = Add<ScrollView>(new Vector2(400, 6 * RowHeight), default, v => (v.LongestStep, v.ContentLength) = (2 * RowHeight, Rows * RowHeight));
        var grid = Add<Grid>(view.Object, default, default, g => g.Cell = new Vector2(400, RowHeight));
        grid.Area.SizeRule = WidgetSize.Content;
        grid.Area.Anchor = Anchor.Top;
        // The lambda reads the loop's one variable i, so it has to run within Add for each keeper
        // to get its own index.
        for (var i = 0; i < Kept; i++)
            keepers.Add(Add<TextureWidget>(grid.Object, new Vector2(400, RowHeight)).Object.Add<RowKeeper>(k => (k.List, k.Index) = (this, i)));
        Step(2);
        for (var frame = 0; frame < frames; frame++)
        {
            Pointer.Move(Middle).Scroll(frame < frames * 2 / 3 ? wheel : -wheel);
            Play();
            var top = view.Offset.Y / RowHeight;
            // At top = 2.5 this checks rows 2 to 8, seven of them, as both cut rows count.
            for (var row = Math.Max(0, (int)top); row < Math.Min(Rows, top + 6); row++)
                Assert.True(keepers.Exists(k => k.Index == row), $"Row {row} is missing in frame {frame}.");
        }
        Assert.True(view.Offset.Y > 10 * RowHeight);
    }

    /// <summary>A row that leaves the view sends one from beyond it to the other end.</summary>
    private void OnLeft(RowKeeper row, int way)
    {
        // Going forward, row 3 leaves: rows -2 and -1 don't exist, so keeper 0 is found at
        // distance 3 and goes to row 11. The greater distances come first to fetch keepers that
        // fell behind.
        for (var distance = Buffer; distance > Buffer / 2; distance--)
            if (keepers.Find(k => k.Index == row.Index - way * distance) is { } moved)
            {
                var next = moved.Index + way * Kept;
                if (next is < 0 or >= Rows) return;
                moved.Index = next;
                moved.Transform.LocalPosition = new Vector3(0, -RowHeight * next, 0);
                return;
            }
    }

    private sealed class RowKeeper : Component
    {
        private float seenOffset;
        private int way;
        private bool wasVisible;

        public RecyclingTests List = null!;
        public int Index;

        protected override void OnFrame()
        {
            var (isVisible, offset) = (Get<Widget>()!.IsVisible, List.view.Offset.Y);
            // While the offset rests the last direction stays, for a row may be seen to leave a
            // frame later.
            if (offset != seenOffset) way = Math.Sign(offset - seenOffset);
            (seenOffset, var left) = (offset, wasVisible && !isVisible);
            wasVisible = isVisible;
            if (left) List.OnLeft(this, way);
        }
    }
}
