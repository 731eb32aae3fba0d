/*
 * Turns each frame's typing and the pointer's presses and drags into changes of the field's text,
 * caret and selection, and draws the last two. The selection is what lies between caret and
 * anchor, in either order; where they are equal there is none. Edits by key or paste run through
 * Write, which filters and cuts the text before Show stores it and raises Changed. Mere movements
 * end in ShowMarks, which hands both places to the CaretWidget.
 */
namespace Ostrelle.Engine;

public sealed partial class TextInput
{
    private const float RepeatDelay = 0.4f;
    private const float RepeatInterval = 0.04f;

    private Key repeated;
    /// <summary>
    /// Real time from which the held key counts as typed again; only the key pressed last repeats.
    /// </summary>
    private double repeatAt;

    /// <summary>The frame of the key that has led here: it leads no further.</summary>
    private int enteredIn;

    protected override void OnFrame()
    {
        if (!IsSelected) return;
        marks?.Blink();
        if (Input.Text.Length > 0) Write(Input.Text);
        if (Input.IsHeld(Key.Control)) RunShortcuts();
        else RunKeys();
    }

    /// <summary>Puts text in the selection's place, as much as the limit allows.</summary>
    private void Write(string text)
    {
        // Filtered before it is measured, so that dropped characters use up none of the limit.
        text = Accept(text);
        var (start, end) = (Math.Min(caret, anchor), Math.Max(caret, anchor));
        // With a limit of 10, 8 characters present and 3 of them selected, 5 fit. The clamp gives
        // 0 where the value is already over the limit.
        if (Limit > 0) text = text[..Math.Clamp(Limit - value.Length + end - start, 0, text.Length)];
        // Set before Show, which draws the marks and raises Changed, whose listeners may read or
        // set the value.
        caret = anchor = start + text.Length;
        Show(value[..start] + text + value[end..]);
    }

    private void RunShortcuts()
    {
        if (Input.WasPressed(Key.A)) (anchor, caret) = (0, value.Length);
        else if (Input.WasPressed(Key.C) && !IsSecret) Copy();
        else if (Input.WasPressed(Key.X) && !IsSecret)
        {
            Copy();
            Write("");
        }
        else if (Input.WasPressed(Key.V)) Write(Application.Clipboard);
        else return;
        // Selecting all or copying changes no text, so nothing else would redraw the marks.
        ShowMarks();
    }

    private void Copy()
    {
        // Without a selection the clipboard keeps what it has.
        if (caret != anchor) Application.Clipboard = Selection;
    }

    private void RunKeys()
    {
        if (Input.WasPressed(Key.Enter)) Submitted.Raise(value);
        else if (Input.WasPressed(Key.Tab) && enteredIn < Clock.Frame) EnterNext();
        else if (IsTyped(Key.Backspace)) Erase(-1);
        else if (IsTyped(Key.Delete)) Erase(1);
        else if (IsTyped(Key.Left)) MoveCaret(caret != anchor && !Input.IsHeld(Key.Shift) ? Math.Min(caret, anchor) : Step(-1));
        else if (IsTyped(Key.Right)) MoveCaret(caret != anchor && !Input.IsHeld(Key.Shift) ? Math.Max(caret, anchor) : Step(1));
        else if (Input.WasPressed(Key.Home)) MoveCaret(0);
        else if (Input.WasPressed(Key.End)) MoveCaret(value.Length);
    }

    /// <summary>The player goes on in the screen's next field, or begins again in the first. What he types takes the place of all that it holds.</summary>
    private void EnterNext()
    {
        var fields = Scenes.FindAll<TextInput>().FindAll(static field => WidgetCamera.IsWithinReach(field.Object));
        if (fields.Count == 0) return;
        // The last field leads to index 0, and so does a field that is not in the list, as IndexOf
        // then gives -1.
        var next = fields[(fields.IndexOf(this) + 1) % fields.Count];
        (next.IsEntered, next.enteredIn, next.anchor, next.caret) = (true, Clock.Frame, 0, next.value.Length);
        WidgetCamera.Select(next.Object);
        next.ShowMarks();
    }

    /// <summary>Pressed now, or held long enough to repeat.</summary>
    private bool IsTyped(Key key)
    {
        if (Input.WasPressed(key))
        {
            (repeated, repeatAt) = (key, Clock.PreciseRealTime + RepeatDelay);
            return true;
        }
        if (repeated != key || !Input.IsHeld(key) || Clock.PreciseRealTime < repeatAt) return false;
        // Counted from the due time, not from now, so that late frames don't slow the rate: a
        // press at 10.00 repeats from 10.40, then 10.44, with at most one repeat a frame.
        repeatAt += RepeatInterval;
        return true;
    }

    private void Erase(int way)
    {
        // Without a selection the neighbouring character becomes one; at the text's end Step stays
        // put and nothing is erased.
        if (caret == anchor) anchor = Step(way);
        Write("");
    }

    /// <summary>The next place for the caret; a pair of surrogates is one character.</summary>
    private int Step(int way)
    {
        var next = Math.Clamp(caret + way, 0, value.Length);
        // With a pair at 1 and 2, a step right from 1 lands on 2, inside it, and goes on to 3; a
        // step left from 3 ends at 1.
        return next > 0 && next < value.Length && char.IsLowSurrogate(value[next]) ? next + way : next;
    }

    private void MoveCaret(int place)
    {
        caret = place;
        if (!Input.IsHeld(Key.Shift)) anchor = caret;
        ShowMarks();
    }

    private void OnSelect(bool selected) => ShowText();

    private void OnPress(bool down)
    {
        if (!down || !IsOn) return;
        IsEntered = true;
        caret = CharacterAt(WidgetCamera.LastPressPosition);
        if (!Input.IsHeld(Key.Shift)) anchor = caret;
        ShowText();
    }

    private void OnDrag(Vector2 way)
    {
        // The anchor stays where the press has put it, so pulling selects.
        caret = CharacterAt(WidgetCamera.LastEventPosition);
        ShowMarks();
    }

    private void OnDoubleClick()
    {
        (anchor, caret) = (0, value.Length);
        ShowMarks();
    }

    private int CharacterAt(Vector2 pixel)
    {
        // An empty field shows its hint, whose places mean nothing in the value.
        if (value.Length == 0 || !Label || WidgetCamera.Current is not { } camera) return value.Length;
        var local = Label.Transform.ToLocal(camera.Camera.ScreenToWorld(new Vector3(pixel, 0)));
        return Math.Min(Label.CharacterAt(local.X), value.Length);
    }
}

/// <summary>Draws caret and selection of a text input.</summary>
internal sealed class CaretWidget : Widget
{
    private const double BlinkTime = 0.5;
    private const float Thickness = 3;

    private static readonly Color selection = new(0.25f, 0.66f, 0.96f, 0.4f);

    private Label? label;
    private int caret = -1;
    private int anchor;
    private double shownAt;
    private bool isLit = true;

    /// <summary>
    /// Restarts the blinking, so the caret is lit right after each move; a negative place hides
    /// caret and selection.
    /// </summary>
    public void Show(Label ownLabel, int at, int from)
    {
        (label, caret, anchor, shownAt, isLit) = (ownLabel, at, from, Clock.PreciseRealTime, true);
        MarkChanged();
    }

    public void Blink()
    {
        // Lit for the first half of each second: at 1.2 s the remainder is 0.2, at 1.7 s it is 0.7
        // and dark.
        var lit = (Clock.PreciseRealTime - shownAt) % (2 * BlinkTime) < BlinkTime;
        if (lit == isLit) return;
        isLit = lit;
        MarkChanged();
    }

    protected internal override void Draw(WidgetGeometry geometry)
    {
        if (caret < 0 || !label) return;
        var (at, from) = (label.PositionOf(caret), label.PositionOf(anchor));
        // Reaches as far above the middle as below: a font size of 40 gives 24 each way.
        var half = label.FontSize * 0.6f;
        if (at != from) geometry.AddPlain(new Vector2(Math.Min(at, from), -half), new Vector2(Math.Max(at, from), half), selection);
        if (isLit) geometry.AddPlain(new Vector2(at, -half), new Vector2(at + Thickness, half), label.Color.WithAlpha(1));
    }
}
