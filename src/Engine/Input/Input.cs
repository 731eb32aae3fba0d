using System.Runtime.InteropServices;

namespace Ostrelle.Engine;

/// <summary>
/// The input of this frame; constant while it lasts. The mouse is touch 0 while its left button is down, with one
/// last frame in which the touch has ended.
/// </summary>
public static partial class Input
{
    /// <summary>Where keys put their fingers: they press nothing.</summary>
    private static readonly Vector2 nowhere = new(-1);

    private static readonly List<Touch> touches = [];
    private static readonly List<Touch> previous = [];
    private static readonly HashSet<Key> heldBefore = [];
    private static readonly InputState state = new();
    private static bool swallowing;

    /// <summary>What the input is read from; a window or a test sets it.</summary>
    public static IInputDevice? Device { get; set; }

    /// <summary>Lets Ctrl with a digit stand for so many fingers, for the developers' console.</summary>
    public static bool AllowsManyFingers { get; set; }

    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>
    /// The way of the first touch since the last frame: each place that the device told, at its own time, however long the
    /// frame took. One that rests has a single sample, at the time of the frame.
    /// </summary>
    public static ReadOnlySpan<TouchSample> Way => CollectionsMarshal.AsSpan(state.Way);

    /// <summary>Where the primary pointer is, also while nothing is pressed.</summary>
    public static Vector2 Pointer => state.Fingers.Count > 0 ? state.Fingers[0].Position : state.Pointer;

    /// <summary>Whether the mouse pointer is to be out of sight.</summary>
    internal static bool IsPointerHidden { get; private set; }

    /// <summary>The first finger or the left button went down in this frame.</summary>
    public static bool WentDown => touches.Count > 0 && touches[0].Phase == TouchPhase.Began;

    public static bool IsDown => touches.Count > 0 && touches[0].IsDown;

    public static float Wheel => state.Wheel;

    /// <summary>What was typed since the last frame.</summary>
    public static string Text => state.Text;

    public static bool IsHeld(Key key) => state.Keys.Contains(key);

    /// <summary>The key went down in this frame, and not to write a letter into a text field.</summary>
    public static bool WasPressed(Key key) => IsHeld(key) && !heldBefore.Contains(key) && !WritesText(key);

    public static bool WasAnyPressed
    {
        get
        {
            foreach (var key in state.Keys)
                if (WasPressed(key)) return true;
            return false;
        }
    }

    /// <summary>The player writes into a text field.</summary>
    public static bool IsWriting => Field is not null;

    private static TextInput? Field =>
        WidgetCamera.Selected is { } selected && selected && selected.Get<TextInput>() is { } text && text && text.IsSelected ? text : null;

    /// <summary>Hides all touches from everything that runs later, until every finger has left the screen.</summary>
    public static void SwallowTouches()
    {
        swallowing = touches.Exists(static touch => touch.IsDown);
        touches.Clear();
        state.Way.Clear();
    }

    /// <summary>Keeps the mouse pointer out of sight until the touch ends.</summary>
    public static void HidePointer() => IsPointerHidden = true;

    internal static void BeginFrame()
    {
        heldBefore.Clear();
        heldBefore.UnionWith(state.Keys);
        state.Wheel = 0;
        state.Text = "";
        state.Time = Clock.PreciseRealTime;
        state.Way.Clear();
        Device?.Read(state);
        if (WasPressed(Key.Escape) && Field is { IsEntered: true }) LeaveField();

        previous.Clear();
        previous.AddRange(touches);
        touches.Clear();
        if (state.Fingers.Count > 0)
            foreach (var (id, position) in state.Fingers) Follow(id, position);
        else if (KeyFingers() is > 0 and var fingers)
            for (var id = 0; id < fingers; id++) Follow(id, nowhere);
        else if (state.PointerDown) Follow(0, state.Pointer);
        if (swallowing)
        {
            swallowing = touches.Count > 0;
            touches.Clear();
        }
        else EndMissing();
        IsPointerHidden &= IsDown;
        if (touches.Count == 0) state.Way.Clear();
        else if (state.Way.Count == 0) state.Way.Add(new TouchSample(touches[0].Position, state.Time));
    }

    /// <summary>That was the key's whole work: the screen would go with the next press.</summary>
    private static void LeaveField()
    {
        heldBefore.Add(Key.Escape);
        WidgetCamera.Select(null);
    }

    /// <summary>With Control, letters are commands also there.</summary>
    private static bool WritesText(Key key) => key is Key.Space or (>= Key.D0 and <= Key.Z) && !IsHeld(Key.Control) && IsWriting;

    private static int KeyFingers()
    {
        if (AllowsManyFingers && IsHeld(Key.Control))
            for (var count = 1; count <= 9; count++)
                if (IsHeld(Key.D0 + count)) return count;
        return 0;
    }

    private static void Follow(int id, Vector2 position)
    {
        var phase = Find(previous, id) is not { IsDown: true } before ? TouchPhase.Began
            : before.Position == position ? TouchPhase.Stationary
            : TouchPhase.Moved;
        touches.Add(new Touch(id, phase, position));
    }

    private static void EndMissing()
    {
        foreach (var touch in previous)
            if (touch.IsDown && Find(touches, touch.Id) is null)
                touches.Add(touch with { Phase = TouchPhase.Ended, Position = touch.Id == 0 && state.Fingers.Count == 0 ? state.Pointer : touch.Position });
    }

    private static Touch? Find(List<Touch> list, int id)
    {
        foreach (var touch in list)
            if (touch.Id == id) return touch;
        return null;
    }
}
