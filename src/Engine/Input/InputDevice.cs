namespace Ostrelle.Engine;

/// <summary>What a window or a test feeds the game with; read once a frame.</summary>
public interface IInputDevice
{
    /// <summary>Brings the state up to date. Wheel, text and way come empty, all else as the device left it.</summary>
    void Read(InputState state);
}

/// <summary>The raw state of a moment: where the pointer is, what is held. The origin is the picture's lower left corner.</summary>
public sealed class InputState
{
    public Vector2 Pointer;
    public bool PointerDown;
    public float Wheel;
    public string Text = "";

    /// <summary>The fingers on a touch screen, in the order in which they came; with any, the mouse makes no touch.</summary>
    public readonly List<(int Id, Vector2 Position)> Fingers = [];
    public readonly HashSet<Key> Keys = [];

    /// <summary>The moment that the state shows, in seconds; comes as the game's real time.</summary>
    public double Time;

    /// <summary>Every place of the first touch since the last reading, for devices that tell more than one a frame.</summary>
    public readonly List<TouchSample> Way = [];
}

public enum Key
{
    Escape, Enter, Backspace, Delete, Tab, Space, Left, Right, Up, Down, Home, End, Control, Shift,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
}
