namespace Ostrelle.Engine;

/// <summary>Keys by the names that the developers' harnesses use.</summary>
public static partial class Input
{
    /// <summary>"Horizontal" or "Vertical": -1, 0 or 1 by the arrow keys or W, A, S, D.</summary>
    public static float Axis(string name) => name switch
    {
        "Horizontal" => Pull(Key.Left, Key.A, Key.Right, Key.D),
        "Vertical" => Pull(Key.Down, Key.S, Key.Up, Key.W),
        _ => 0,
    };

    /// <summary>Whether "Fire1" (Control) or "Fire2" (Shift) went down in this frame.</summary>
    public static bool ButtonWentDown(string name) => name switch
    {
        "Fire1" => WasPressed(Key.Control),
        "Fire2" => WasPressed(Key.Shift),
        _ => false,
    };

    private static float Pull(Key less, Key orLess, Key more, Key orMore) =>
        (IsHeld(more) || IsHeld(orMore) ? 1 : 0) - (IsHeld(less) || IsHeld(orLess) ? 1 : 0);
}
