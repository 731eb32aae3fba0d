namespace Ostrelle.Engine;

public enum TouchPhase
{
    Began, Moved, Stationary, Ended, Cancelled,
}

/// <summary>A finger, or the mouse while its left button is down. The origin is the lower left corner.</summary>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position);

/// <summary>What a window or a test feeds the game with; read once a frame.</summary>
public interface IInputDevice
{
    void Read(InputState state);
}

/// <summary>The raw state of a moment: where the pointer is, what is held.</summary>
public sealed class InputState
{
    public Vector2 Pointer;
    public bool PointerDown;
    public float Wheel;
    public string Text = "";
    public readonly List<(int Id, Vector2 Position)> Fingers = [];
    public readonly HashSet<Key> Keys = [];
}

public enum Key
{
    Escape, Enter, Backspace, Delete, Tab, Space, Left, Right, Up, Down, Home, End, Control, Shift,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
}

/// <summary>The input of this frame; constant while it lasts.</summary>
public static class Input
{
    public static IInputDevice? Device { get; set; }

    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>Where the primary pointer is, also while nothing is pressed.</summary>
    public static Vector2 Pointer { get; private set; }

    /// <summary>The first finger or the left button went down in this frame.</summary>
    public static bool WentDown { get; private set; }

    public static bool IsDown { get; private set; }

    public static float Wheel { get; private set; }

    /// <summary>What was typed since the last frame.</summary>
    public static string Text { get; private set; } = "";

    public static bool IsHeld(Key key) => now.Keys.Contains(key);

    public static bool WasPressed(Key key) => now.Keys.Contains(key) && !before.Contains(key);

    private static readonly List<Touch> touches = [];
    private static readonly InputState now = new();
    private static readonly HashSet<Key> before = [];

    internal static void BeginFrame()
    {
    }
}
