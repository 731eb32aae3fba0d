/*
 * Translates the window's mouse, keys and typed characters into the engine's InputState, once for
 * each call of Read. The key table is built once by Map. The fit is asked for anew at each
 * reading, so the pointer follows a resized window.
 */
using System.Text;
using Raylib_cs;

namespace Ostrelle.Engine;

/// <summary>Mouse and keyboard of the window, in pixels of the game's picture.</summary>
internal sealed class WindowInput(Func<PictureFit> fit) : IInputDevice
{
    private static readonly (Key Key, KeyboardKey Code)[] keys = Map();

    private readonly StringBuilder typed = new();

    public void Read(InputState state)
    {
        var picture = fit();
        var mouse = Raylib.GetMousePosition() * Raylib.GetWindowScaleDPI();
        // The mouse counts from the top, the picture from the bottom: at a render height of 900,
        // mouse y 100 and picture y 50 give 750. Outside the picture the values are not clamped.
        state.Pointer = new Vector2(mouse.X - picture.X, Raylib.GetRenderHeight() - mouse.Y - picture.Y);
        state.PointerDown = Raylib.IsMouseButtonDown(MouseButton.Left);
        state.Wheel = Raylib.GetMouseWheelMove();
        state.Keys.Clear();
        foreach (var (key, code) in keys)
            if (Raylib.IsKeyDown(code) || Raylib.IsKeyPressedRepeat(code)) state.Keys.Add(key);
        ReadText(state);
    }

    private void ReadText(InputState state)
    {
        typed.Clear();
        // Zero marks the end of the queue; invalid code points are skipped, since Rune's
        // constructor throws on them.
        while (Raylib.GetCharPressed() is var code and not 0)
            if (Rune.IsValid(code)) typed.Append(new Rune(code).ToString());
        if (typed.Length > 0) state.Text = typed.ToString();
    }

    private static (Key, KeyboardKey)[] Map()
    {
        var map = new List<(Key, KeyboardKey)>
        {
            (Key.Enter, KeyboardKey.KpEnter), (Key.Control, KeyboardKey.LeftControl), (Key.Control, KeyboardKey.RightControl),
            (Key.Control, KeyboardKey.LeftSuper), (Key.Shift, KeyboardKey.LeftShift), (Key.Shift, KeyboardKey.RightShift),
        };
        foreach (var key in Enum.GetValues<Key>())
        {
            // Digits are matched by offset, so D3 becomes Zero + 3; others need the same name in
            // both enums or are left out here.
            var code = key is >= Key.D0 and <= Key.D9 ? KeyboardKey.Zero + (key - Key.D0)
                : Enum.TryParse<KeyboardKey>(key.ToString(), out var same) ? same : KeyboardKey.Null;
            if (code != KeyboardKey.Null) map.Add((key, code));
        }
        return [.. map];
    }
}
