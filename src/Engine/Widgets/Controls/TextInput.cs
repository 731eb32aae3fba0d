namespace Ostrelle.Engine;

public enum TextKind
{
    Any, Number, Name, Email,
}

/// <summary>A line of text that the player writes: with a caret, a selection, copy and paste.</summary>
[Element("input", With = [typeof(SpriteWidget), typeof(WidgetCollider)])]
public sealed partial class TextInput : Component
{
    [Authored] private string value = "";

    private int caret;
    private int anchor;
    private CaretWidget? marks;

    /// <summary>Shows the text; a child of that kind is made if none is given.</summary>
    [Optional] public Label? Label;

    /// <summary>What stands in the field until something is written.</summary>
    [Markup("hint")] public string Hint { get; set; } = "";

    /// <summary>The greatest number of characters; 0 sets no limit.</summary>
    [Markup("limit")] public int Limit { get; set; }

    [Markup("kind")] public TextKind Kind { get; set; }

    [Markup("secret")] public bool IsSecret { get; set; }

    [Markup("text-color")] public Color TextColor { get; set; } = Color.White;

    [Markup("font")] public Font? Font { get; set; }

    [Markup("fs")] public float FontSize { get; set; } = 40;

    /// <summary>Raised with the text whenever it changes.</summary>
    [Markup("change")] public ListenerList Changed = new();

    /// <summary>Raised with the text when the player presses Enter.</summary>
    [Markup("submit")] public ListenerList Submitted = new();

    /// <summary>The caret stays where the player has put it, also when his own change has the text set anew.</summary>
    [Markup("text")]
    public string Value
    {
        get => value;
        set
        {
            var text = Accept(value ?? "");
            if (Limit > 0 && text.Length > Limit) text = text[..Limit];
            caret = anchor = caret >= this.value.Length ? text.Length : Math.Min(caret, text.Length);
            Show(text);
        }
    }

    /// <summary>Whether the player writes here now.</summary>
    public bool IsSelected => WidgetCamera.Selected == Object && IsOn;

    /// <summary>The player has gone into the field himself, and not with the screen that it belongs to: so he also leaves it by itself.</summary>
    internal bool IsEntered { get; private set; }

    /// <summary>Puts the caret behind the text and takes what is typed.</summary>
    public void Select()
    {
        IsEntered = false;
        (caret, anchor) = (value.Length, value.Length);
        WidgetCamera.Select(Object);
    }

    internal string Selection => value[Math.Min(caret, anchor)..Math.Max(caret, anchor)];

    protected override void OnWake()
    {
        Prepare();
        (caret, anchor) = (value.Length, value.Length);
        ShowText();
    }

    protected override void OnSwitchedOff()
    {
        if (WidgetCamera.Selected == Object) WidgetCamera.Select(null);
    }

    private void Prepare()
    {
        Object.GetOrAdd<WidgetCollider>();
        if (!Label) Label = GetInChildren<Label>(includeInactive: true);
        if (Label) return;
        var text = new SceneObject("Text", Object, widget: true);
        ((WidgetTransform)text.Transform).SizeRule = new WidgetSize(new Extent(-48, 1), Extent.Fill);
        Label = text.Add<Label>();
        (Label.Align, Label.Font, Label.FontSize, Label.Color) = (TextAlign.Left, Font, FontSize, TextColor);
    }

    private void Show(string text)
    {
        if (value == text)
        {
            ShowText();
            return;
        }
        value = text;
        ShowText();
        Changed.Raise(value);
    }

    private void ShowText()
    {
        if (!Label) return;
        Label.HasColorCodes = false;
        Label.MostLines = 1;
        var isEmpty = value.Length == 0;
        Label.Text = isEmpty ? Localization.Get(Hint) : IsSecret ? new string('•', value.Length) : value;
        Label.Alpha = isEmpty ? TextColor.A * 0.5f : TextColor.A;
        ShowMarks();
    }

    private void ShowMarks()
    {
        if (!marks)
        {
            if (!IsSelected) return;
            var o = new SceneObject("Caret", Label!.Object, widget: true);
            ((WidgetTransform)o.Transform).SizeRule = WidgetSize.Fill;
            marks = o.Add<CaretWidget>();
        }
        marks.Show(Label!, IsSelected ? caret : -1, anchor);
    }

    private string Accept(string text)
    {
        var kept = new System.Text.StringBuilder(text.Length);
        foreach (var c in text)
            if (!char.IsControl(c) && Kind switch
            {
                TextKind.Number => char.IsAsciiDigit(c),
                TextKind.Name => char.IsLetterOrDigit(c) || c is ' ' or '_' or '-' or '.' or '\'' || char.IsSurrogate(c),
                TextKind.Email => c > ' ' && c < 127,
                _ => true,
            })
                kept.Append(c);
        return kept.ToString();
    }
}
