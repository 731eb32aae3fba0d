namespace Ostrelle.Engine;

public enum TextAlign
{
    Center, Left, Right,
}

/// <summary>
/// A text. Without a size of its own the label is as large as the text; with a width the text wraps; with width and
/// height it also shrinks until it fits.
/// </summary>
[Element("label")]
public partial class Label : Widget
{
    private const float LineHeight = 1.21f;
    private const float SmallestShrink = 0.4f;

    [Authored] private string text = "";
    [Authored] private string key = "";
    [Authored] private Font? font;
    [Authored] private float fontSize = 40;
    [Authored] private TextAlign align;
    [Authored] private Anchor lineAnchor = Anchor.Center;
    [Authored] private float lineSpacing = 1;
    [Authored] private int mostLines;
    [Authored] private bool shrinks = true;
    [Authored] private bool hasColorCodes = true;
    [Authored] private float outline;
    [Authored] private Color outlineColor = Color.Black;
    [Authored] private Vector2 shadow;
    [Authored] private Color shadowColor = new(0, 0, 0, 0.5f);

    /// <summary>Raised once, when the label has been laid out and drawn for the first time.</summary>
    public readonly Signal<Label> FirstDrawn = new();

    /// <summary>The text as given, colour codes and all. Setting it ends the tie to a localised key.</summary>
    public string Text
    {
        get => text;
        set
        {
            key = "";
            Show(value);
        }
    }

    /// <summary>The key of a localised text, which follows changes of the language.</summary>
    public string Key
    {
        get => key;
        set
        {
            key = value ?? "";
            if (key.Length > 0) Show(Localization.Get(key));
        }
    }

    /// <summary>What a template says: "@key" for a localised text, anything else as it stands.</summary>
    [Markup("text")]
    public string Caption
    {
        get => key.Length > 0 ? "@" + key : text;
        set
        {
            if (value.StartsWith('@')) Key = value[1..];
            else Text = value;
        }
    }

    /// <summary>None stands for <see cref="Font.Default"/>.</summary>
    [Markup("font")]
    public Font? Font
    {
        get => font;
        set => SetContent(ref font, value);
    }

    [Markup("fs")]
    public float FontSize
    {
        get => fontSize;
        set => SetContent(ref fontSize, value);
    }

    /// <summary>Where the lines begin or end in the label's width.</summary>
    [Markup("align")]
    public TextAlign Align
    {
        get => align;
        set => SetContent(ref align, value);
    }

    /// <summary>Where the lines stand in the label's height: top, center or bottom.</summary>
    [Markup("valign")]
    public Anchor LineAnchor
    {
        get => lineAnchor;
        set => SetLook(ref lineAnchor, value);
    }

    /// <summary>The distance of lines, 1 being the font's own.</summary>
    [Markup("spacing")]
    public float LineSpacing
    {
        get => lineSpacing;
        set => SetContent(ref lineSpacing, value);
    }

    /// <summary>Text beyond that many lines is left out; 0 sets no limit.</summary>
    [Markup("lines")]
    public int MostLines
    {
        get => mostLines;
        set => SetContent(ref mostLines, value);
    }

    /// <summary>Whether a text that does not fit the label gets smaller.</summary>
    [Markup("shrink")]
    public bool Shrinks
    {
        get => shrinks;
        set => SetContent(ref shrinks, value);
    }

    /// <summary>Whether "[FF8800]" colours what follows; off for what players typed.</summary>
    [Markup("codes")]
    public bool HasColorCodes
    {
        get => hasColorCodes;
        set => SetContent(ref hasColorCodes, value);
    }

    /// <summary>The width of the line round the letters, in units.</summary>
    [Markup("outline")]
    public float Outline
    {
        get => outline;
        set => SetLook(ref outline, value);
    }

    [Markup("outline-color")]
    public Color OutlineColor
    {
        get => outlineColor;
        set => SetLook(ref outlineColor, value);
    }

    /// <summary>How far the shadow falls, in units; zero is none.</summary>
    [Markup("shadow")]
    public Vector2 Shadow
    {
        get => shadow;
        set => SetLook(ref shadow, value);
    }

    [Markup("shadow-color")]
    public Color ShadowColor
    {
        get => shadowColor;
        set => SetLook(ref shadowColor, value);
    }

    /// <summary>The text with a line break wherever it wraps.</summary>
    public string ProcessedText
    {
        get
        {
            Fit(Area.Size);
            return layout.Processed();
        }
    }

    /// <summary>The size of the laid-out text itself.</summary>
    public Vector2 TextSize
    {
        get
        {
            Fit(Area.Size);
            return textSize;
        }
    }

    /// <summary>Looks the key up again; called when the language changes.</summary>
    internal void Localize()
    {
        if (key.Length > 0) Show(Localization.Get(key));
    }

    protected override void OnSwitchedOn()
    {
        base.OnSwitchedOn();
        Localize();
    }

    private void Show(string? value)
    {
        value = (value ?? "").Replace("\r", "");
        if (text == value) return;
        text = value;
        isShaped = false;
        MarkContentChanged();
    }

    private void SetContent<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        isShaped = false;
        MarkContentChanged();
    }

    private void SetLook<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkChanged();
    }
}
