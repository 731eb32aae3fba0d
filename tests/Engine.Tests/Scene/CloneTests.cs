/*
 * Clones scene objects and compares the copies with their sources. Author fills a FullRow with
 * many kinds of value: plain data, references inside and outside the copied tree, an asset,
 * listeners and run-time state. The first two tests clone that row and check what is copied,
 * shared, redirected or left at its default. The others check when a copy wakes and where it
 * stands.
 */
namespace Ostrelle.Engine.Tests;

public sealed class CloneTests : EngineTest
{
    /// <summary>
    /// As an asset it is shared: the copy must hold the very same instance.
    /// </summary>
    private sealed class Sheet(string text) : Asset
    {
        public string Text = text;
    }

    private record struct Slot(string Name, SceneObject? Target);

    /// <summary>
    /// A plain class, which the copy must duplicate, while a Target inside the copied tree is
    /// redirected to its twin.
    /// </summary>
    private sealed class Entry
    {
        public string Name = "";
        public Component? Target;
        public Entry? Next;
    }

    /// <summary>
    /// The field is private to a base class, so the copy has to look beyond the members FullRow
    /// itself declares.
    /// </summary>
    private abstract class Row : Component
    {
        [Authored] private int hidden;

        public int Hidden
        {
            get => hidden;
            set => hidden = value;
        }
    }

    private sealed class FullRow : Row
    {
        public string Text = "";
        public float[] Numbers = [];
        public List<Entry> Entries = [];
        public Dictionary<string, SceneObject> ByName = [];
        public readonly List<int> Fixed = [];
        public readonly ListenerList OnClick = new();
        public readonly Signal OnChange = new();
        public Slot Slot;
        public Sheet? Sheet;
        public object? Anything;
        public Action? Callback;
        /// <summary>
        /// Count is public like the copied fields, but the copy must start at 0; the mark is what
        /// sets it apart from them.
        /// </summary>
        [Runtime] public int Count;
        private int state;

        public int Size { get; set; }
        /// <summary>
        /// Declared just like Size, yet expected to be false in the copy, whereas Size keeps its 5.
        /// </summary>
        public bool pIsReady { get; set; }
        public int State => state;

        public void Advance() => state++;

        public void Press() => Count++;
    }

    /// <summary>
    /// Expects inner below root, since the tests look for its twin there. Whatever lies outside the
    /// tree must stay the same object in the copy.
    /// </summary>
    private static FullRow Author(SceneObject root, SceneObject inner, SceneObject outside)
    {
        var row = root.Add<FullRow>();
        (row.Text, row.Hidden, row.Size, row.Numbers, row.Slot) = ("text", 3, 5, [1, 2], new Slot("slot", inner));
        row.Entries = [new Entry { Name = "e", Target = inner.Transform }, new Entry { Target = outside.Transform }];
        // The entry points to itself, so copying has to remember what it has already copied or it
        // would never finish.
        row.Entries[0].Next = row.Entries[0];
        row.ByName["in"] = inner;
        row.Fixed.Add(7);
        // Bound by target and name, this listener can be redirected to the copy; the delegates
        // added below it are not copied.
        row.OnClick.Bind(row, "Press");
        row.OnClick.Add(_ => row.Advance());
        row.OnChange.Add(row.Advance);
        row.Callback = row.Advance;
        (row.Sheet, row.Anything, row.Count, row.pIsReady) = (new Sheet("shared"), inner, 9, true);
        // Raises State to 1, so that a state copied by mistake would show up against the expected
        // 0.
        row.Advance();
        return row;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_copy_holds_the_authored_values_and_points_into_itself(bool fromTemplate)
    {
        var outside = new SceneObject("Outside");
        var root = fromTemplate ? SceneObject.Template("Root") : new SceneObject("Root");
        var inner = new SceneObject("Inner", root) { Tag = "tag", Layer = 3 };
        inner.SetActive(false);
        var row = Author(root, inner, outside);
        row.Enabled = false;

        var copy = root.Clone().Get<FullRow>()!;
        // Inner is the single child of the root, so its twin is the first child of the copy.
        var twin = copy.Object.Children[0];

        Assert.Equal(("text", 3, 5, false), (copy.Text, copy.Hidden, copy.Size, copy.Enabled));
        Assert.Equal(("tag", 3, false), (twin.Tag, twin.Layer, twin.ActiveSelf));
        Assert.Equal(new Slot("slot", twin), copy.Slot);
        Assert.Same(twin.Transform, copy.Entries[0].Target);
        Assert.Same(copy.Entries[0], copy.Entries[0].Next);
        Assert.NotSame(row.Entries[0], copy.Entries[0]);
        Assert.Same(outside.Transform, copy.Entries[1].Target);
        Assert.Same(twin, copy.ByName["in"]);
        Assert.Same(twin, copy.Anything);
        Assert.Same(row.Sheet, copy.Sheet);
        Assert.Equal([7], copy.Fixed);
        // Changing the source after the clone shows that the copy has its own array and its own
        // list, even for the readonly field.
        row.Numbers[0] = 100;
        row.Fixed.Clear();
        Assert.Equal([1, 2], copy.Numbers);
        Assert.Equal([7], copy.Fixed);
    }

    [Fact]
    public void Run_time_state_begins_anew_and_only_bound_listeners_are_copied()
    {
        var root = new SceneObject("Root");
        var row = Author(root, new SceneObject("Inner", root), root);
        var copy = root.Clone().Get<FullRow>()!;
        Assert.Equal((0, 0, false), (copy.State, copy.Count, copy.pIsReady));
        Assert.Null(copy.Callback);
        Assert.False(copy.OnChange.HasSubscribers);
        // One raise calls Press on the copy, whose Count goes from 0 to 1. The source keeps Count
        // 9 and State 1, so neither its Press nor its added listener ran.
        copy.OnClick.Raise();
        Assert.Equal((1, 9), (copy.Count, row.Count));
        Assert.Equal((0, 1), (copy.State, row.State));
    }

    [Fact]
    public void An_inactive_copy_wakes_inside_the_call_that_switches_it_on()
    {
        var template = SceneObject.Template("T");
        template.Add<Probe>();
        template.SetActive(false);
        // The copy inherits the template's inactive state, so a whole step passes without a wake.
        var copy = template.Clone(new SceneObject("Parent"), "Row 1");
        Step();
        Assert.Equal(("Parent/Row 1", 0), (copy.Path, Probe.Calls.Count));
        copy.SetActive(true);
        // Taken with no step in between: both callbacks ran inside SetActive. The label is empty,
        // hence the leading blanks.
        Assert.Equal([" wake", " on"], Probe.Take());
    }

    [Fact]
    public void Copies_stand_where_they_are_asked_to()
    {
        var parent = new SceneObject("Parent") { Layer = 4 };
        parent.Transform.Position = Vector3.UnitX;
        var template = SceneObject.Template("T");
        template.Transform.LocalScale = new Vector3(2);
        template.Transform.LocalPosition = Vector3.UnitY;
        // Without a position, the copy keeps the template's local one: (1, 0, 0) of the parent
        // plus (0, 1, 0).
        Assert.Equal(new Vector3(1, 1, 0), template.Clone(parent).Transform.Position);
        // A given position replaces the template's local one and counts from the parent: (1, 0, 0)
        // plus (0, 0, 5).
        Assert.Equal(new Vector3(1, 0, 5), template.Clone(new Vector3(0, 0, 5), Quaternion.Identity, parent).Transform.Position);
    }
}
