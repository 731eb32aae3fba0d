/*
 * Compares the frame time of scrolling a list of 10,000 rows with that of one of 100. Measure
 * opens both lists under one root and times them in turn; Scroll hides the one that isn't being
 * timed. BenchList fills itself with a number of widgets that doesn't depend on its rows, and
 * writes a widget's text anew whenever SetNextItemInMenu is called for it.
 */
namespace Ostrelle.Bench;

/// <summary>
/// How much longer a frame takes while a list of 10,000 rows scrolls than with 100 rows. A list that keeps objects for
/// the rows in view only makes no difference.
/// </summary>
internal sealed class ListScrollRatio : Figure
{
    private const float FrameTime = 1f / 60;
    private const string Markup = """
        <screen is="BenchList" _OptimizedMenu="true" _ScrollView="#_Panel">
          <sprite id="_TemplateWidget" size="700,92" hit="true" active="false"><label size="500,60"/><button at="right" size="80,80"/></sprite>
          <scroll id="_Panel" size="700,1200"><grid id="_Grid" cell="700,100" at="top"/></scroll>
        </screen>
        """;

    public override string Name => "list-10000-vs-100";

    public override double Aim => 1.1;

    public override double Measure()
    {
        // The markup names BenchList, so its assembly is registered before Open loads the markup.
        ComponentTypes.Register(typeof(Startup).Assembly);
        ComponentTypes.Register(typeof(BenchList).Assembly);
        var root = WidgetRoot.Create();
        var (few, many) = (Open(root, 100), Open(root, 10_000));
        var (fewTime, manyTime) = (double.MaxValue, double.MaxValue);
        // Both lists take a turn in each round, so a slow spell of the machine falls on both. The
        // least time of each counts, which leaves out disturbed rounds: 3.3 ms against 3.0 ms
        // gives 1.1.
        for (var round = 0; round < 40; round++)
        {
            fewTime = Math.Min(fewTime, Scroll(few, many));
            manyTime = Math.Min(manyTime, Scroll(many, few));
        }
        return manyTime / fewTime;
    }

    private static BenchList Open(WidgetRoot root, int rows)
    {
        var template = TemplateLoader.Load(Markup, "list", static (_, _) => null, new TemplateLibrary()).Root!;
        var list = template.Clone(root.Object).Get<BenchList>()!;
        list.Fill(rows);
        return list;
    }

    /// <summary>Milliseconds for sixty frames on the way down and up again.</summary>
    private static double Scroll(BenchList list, BenchList other)
    {
        other.Object.SetActive(false);
        list.Object.SetActive(true);
        // These frames aren't timed: they take up the work that follows from switching the lists.
        for (var i = 0; i < 5; i++) FrameLoop.Step(FrameTime);
        return Best(1, () =>
        {
            for (var i = 0; i < 60; i++)
            {
                // Thirty steps of 90 go 2,700 units one way, or 27 cells of 100, and thirty lead
                // back. So each round starts where the last one did, and 100 rows are enough for
                // the way.
                list._ScrollView.MoveBy(new Vector2(0, i < 30 ? 90 : -90));
                FrameLoop.Step(FrameTime);
            }
        });
    }
}

/// <summary>Writes the number of each row.</summary>
internal sealed class BenchList : ZVUIMenu
{
    public void Fill(int rows)
    {
        mMaxItems = rows;
        for (var row = 0; row < mItemsInMenu + _BufferItemsCount; row++)
        {
            var item = AddTemplateWidget();
            // Write reads the index, so it has to be set first.
            item.Get<ZVWidget>()!.SetIndex(row);
            item.SetActive(true);
            Write(item.Get<ZVWidget>()!);
        }
        _Grid.Reposition();
    }

    protected override void SetNextItemInMenu(ZVWidget widget)
    {
        // Write comes after the base call, so that it shows the index which the widget has by
        // then.
        base.SetNextItemInMenu(widget);
        Write(widget);
    }

    private static void Write(ZVWidget item) => item.GetInChildren<Label>(includeInactive: true)!.Text = $"Row {item.GetIndex()}";
}
