namespace Ostrelle.Engine;

/// <summary>
/// Controls for developers' screens, which ask for them anew in each frame: <c>if (panel.Button("Kick")) Kick();</c>. They
/// stand one below the other; what is no longer asked for is gone.
/// </summary>
public sealed partial class DevPanel : Component
{
    private const float Gap = 4;
    private const float Margin = 8;

    /// <summary>Higher lines are only easier to hit.</summary>
    private const float HighestText = 17;

    private readonly List<Item> items = [];
    private Component? owner;
    private TextureWidget ground = null!;
    private Rect area;
    private float unit;
    private float bottom;
    private int next;
    private int columns;
    private int column;
    private int askedAt = -1;

    /// <summary>Enlarges everything, also the places that <see cref="Begin"/> is given, for screens with many pixels.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>The height of a line in pixels.</summary>
    public float LineHeight { get; set; } = 30;

    /// <summary>Makes a panel that lasts as long as the component that asks for its controls.</summary>
    public static DevPanel For(Component owner)
    {
        var made = WidgetRoot.Create("[Developer]", depth: 1000).Object.Add<DevPanel>();
        made.owner = owner;
        return made;
    }

    /// <summary>Begins this frame's controls.</summary>
    /// <param name="place">In pixels from the upper left corner; the panel grows beyond its height where it must.</param>
    public void Begin(Rect place)
    {
        askedAt = Clock.Frame;
        (area, bottom) = (place, Margin);
        (next, columns, column) = (0, 1, 0);
        unit = Scale * ((WidgetTransform)Transform).Size.Y / Screen.Height;
    }

    /// <summary>Has the next controls share a line.</summary>
    public void Row(int count) => (columns, column) = (count, 0);

    public void Space(float height) => bottom += height;

    public void Label(string text) => Next(ItemKind.Label, LineHeight).Show(text);

    /// <summary>True in the frame after a click.</summary>
    public bool Button(string text, bool isEnabled = true, bool isChosen = false)
    {
        var item = Next(ItemKind.Button, LineHeight);
        item.Show(text, isEnabled, isChosen);
        return item.TakeClick();
    }

    /// <summary>A button for each name; gives the number of the chosen one.</summary>
    public int Toolbar(int chosen, params ReadOnlySpan<string> names)
    {
        Row(names.Length);
        for (var i = 0; i < names.Length; i++)
            if (Button(names[i], isChosen: i == chosen)) chosen = i;
        return chosen;
    }

    /// <summary>Gives the value as the player has set it.</summary>
    public float Slider(float value, float least, float most) =>
        least + (most - least) * Next(ItemKind.Slider, LineHeight).Follow(Maths.InverseLerp(least, most, value));

    /// <summary>A long text that scrolls.</summary>
    public void Text(string text, float height) => Next(ItemKind.Text, height).Show(text);

    public void Picture(Texture? texture, float height) => Next(ItemKind.Picture, height).Show(texture);

    protected override void OnWake()
    {
        ground = new SceneObject("Ground", Object, widget: true).Add<TextureWidget>();
        (ground.Texture, ground.Color, ground.TakesTouches) = (Texture.Default("white"), Color.Parse("#0B1322E8"), true);
        ground.Area.Anchor = Anchor.TopLeft;
        ground.Object.SetActive(false);
    }

    /// <summary>By now all that want controls in this frame have asked for them.</summary>
    protected override void OnLateFrame()
    {
        if (!owner) Object.Destroy();
        var isShown = askedAt == Clock.Frame;
        ground.Object.SetActive(isShown);
        if (!isShown) return;
        Place(ground.Area, new Rect(area.X, area.Y, area.Width, Math.Max(area.Height, bottom + Margin - Gap)));
        for (var i = 0; i < items.Count; i++) items[i].Object.SetActive(i < next);
    }

    /// <summary>The next control, made if there is none of its kind at its place.</summary>
    private Item Next(ItemKind kind, float height)
    {
        if (next == items.Count) items.Add(new Item(kind, ground.Object));
        else if (items[next].Kind != kind)
        {
            items[next].Object.Destroy();
            items[next] = new Item(kind, ground.Object);
        }
        var item = items[next++];
        var width = (area.Width - 2 * Margin - (columns - 1) * Gap) / columns;
        Place(item.Area, new Rect(Margin + column * (width + Gap), bottom, width, height));
        item.SetTextSize(Math.Min(LineHeight * 0.56f, HighestText) * unit);
        if (++column < columns) return item;
        (columns, column) = (1, 0);
        bottom += height + Gap;
        return item;
    }

    private void Place(WidgetTransform target, Rect pixels)
    {
        var (position, size) = (new Vector3(pixels.X * unit, -pixels.Y * unit, 0), new Vector2(pixels.Width, pixels.Height) * unit);
        if (target.LocalPosition != position) target.LocalPosition = position;
        if (target.Size != size) target.Size = size;
    }
}
