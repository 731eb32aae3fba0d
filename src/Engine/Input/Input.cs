namespace Ostrelle.Engine;

/// <summary>
/// The input of this frame; constant while it lasts. The mouse is touch 0 while its left button is down, with one
/// last frame in which the touch has ended.
/// </summary>
public static class Input
{
    private static readonly List<Touch> touches = [];
    private static readonly List<Touch> previous = [];
    private static readonly HashSet<Key> heldBefore = [];
    private static InputState? state;
    private static bool swallowing;

    /// <summary>What the input is read from; a window or a test sets it.</summary>
    public static IInputDevice? Device { get; set; }

    /// <summary>Lets Ctrl with a digit stand for so many fingers, for the developers' console.</summary>
    public static bool AllowsManyFingers { get; set; }

    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>Where the primary pointer is, also while nothing is pressed.</summary>
    public static Vector2 Pointer => State.Fingers.Count > 0 ? State.Fingers[0].Position : State.Pointer;

    /// <summary>The first finger or the left button went down in this frame.</summary>
    public static bool WentDown => touches.Count > 0 && touches[0].Phase == TouchPhase.Began;

    public static bool IsDown => touches.Count > 0 && touches[0].IsDown;

    public static float Wheel => State.Wheel;

    /// <summary>What was typed since the last frame.</summary>
    public static string Text => State.Text;

    private static InputState State => state ??= new InputState();

    public static bool IsHeld(Key key) => State.Keys.Contains(key);

    public static bool WasPressed(Key key) => IsHeld(key) && !heldBefore.Contains(key);

    /// <summary>Hides all touches from everything that runs later, until every finger has left the screen.</summary>
    public static void SwallowTouches()
    {
        swallowing = touches.Count > 0;
        touches.Clear();
    }

    internal static void BeginFrame()
    {
        heldBefore.Clear();
        heldBefore.UnionWith(State.Keys);
        State.Wheel = 0;
        State.Text = "";
        Device?.Read(State);

        previous.Clear();
        previous.AddRange(touches);
        touches.Clear();
        if (State.Fingers.Count > 0)
            foreach (var (id, position) in State.Fingers) Follow(id, position);
        else
            for (var id = 0; id < MouseFingers(); id++) Follow(id, State.Pointer);
        if (swallowing)
        {
            swallowing = touches.Count > 0;
            touches.Clear();
        }
        else EndMissing();
    }

    private static int MouseFingers()
    {
        if (AllowsManyFingers && IsHeld(Key.Control))
            for (var count = 1; count <= 9; count++)
                if (IsHeld(Key.D0 + count)) return count;
        return State.PointerDown ? 1 : 0;
    }

    private static void Follow(int id, Vector2 position)
    {
        var before = previous.FindIndex(t => t.Id == id && t.IsDown);
        var phase = before < 0 ? TouchPhase.Began
            : previous[before].Position == position ? TouchPhase.Stationary
            : TouchPhase.Moved;
        touches.Add(new Touch(id, phase, position));
    }

    private static void EndMissing()
    {
        foreach (var touch in previous)
            if (touch.IsDown && !touches.Exists(t => t.Id == touch.Id))
                touches.Add(touch with { Phase = TouchPhase.Ended, Position = touch.Id == 0 && State.Fingers.Count == 0 ? State.Pointer : touch.Position });
    }
}
