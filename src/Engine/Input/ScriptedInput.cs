namespace Ostrelle.Engine;

/// <summary>
/// An input device that plays back what a test or a demonstration writes down. Each call adds one frame, those with
/// a number of frames as many; when the script is through, everything stays as it is.
/// </summary>
public sealed class ScriptedInput : IInputDevice
{
    private readonly Queue<Action<InputState>> frames = [];
    private Vector2 end;

    /// <summary>Makes a device and lets the game read it.</summary>
    public static ScriptedInput Install()
    {
        var input = new ScriptedInput();
        Input.Device = input;
        return input;
    }

    /// <summary>The number of frames that are still to play.</summary>
    public int Remaining => frames.Count;

    public ScriptedInput Press(Vector2 position) => Add(s => (s.Pointer, s.PointerDown) = (position, true), position);

    /// <summary>Moves the pointer in even steps, pressed or not.</summary>
    public ScriptedInput Move(Vector2 position, int frames = 1)
    {
        var start = end;
        for (var i = 1; i <= frames; i++)
        {
            var step = Vector2.Lerp(start, position, i / (float)frames);
            Add(s => s.Pointer = step, step);
        }
        return this;
    }

    public ScriptedInput Release() => Add(static s => s.PointerDown = false, end);

    public ScriptedInput Tap(Vector2 position) => Press(position).Release();

    /// <summary>Presses, follows the points with a frame each, and lets go.</summary>
    public ScriptedInput Flick(params ReadOnlySpan<Vector2> points)
    {
        Press(points[0]);
        foreach (var point in points[1..]) Move(point);
        return Release();
    }

    public ScriptedInput Wait(int frames)
    {
        for (var i = 0; i < frames; i++) Add(static _ => { }, end);
        return this;
    }

    public ScriptedInput Hold(Key key) => Add(s => s.Keys.Add(key), end);

    public ScriptedInput LetGo(Key key) => Add(s => s.Keys.Remove(key), end);

    /// <summary>Presses a key and lets it go in the next frame.</summary>
    public ScriptedInput Hit(Key key) => Hold(key).LetGo(key);

    public ScriptedInput Type(string text) => Add(s => s.Text = text, end);

    public ScriptedInput Scroll(float wheel) => Add(s => s.Wheel = wheel, end);

    /// <summary>Any other change, for instance several fingers.</summary>
    public ScriptedInput Set(Action<InputState> change) => Add(change, end);

    public void Read(InputState state)
    {
        if (frames.TryDequeue(out var change)) change(state);
    }

    private ScriptedInput Add(Action<InputState> change, Vector2 position)
    {
        frames.Enqueue(change);
        end = position;
        return this;
    }
}
