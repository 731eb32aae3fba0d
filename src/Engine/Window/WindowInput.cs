using System.Text;
using SDL;

namespace Ostrelle.Engine;

/// <summary>
/// Mouse, fingers and keyboard of the window, in pixels of the game's picture. A press that was let go again within the
/// same frame is still seen for one: what undoes it, and all that came later, waits for the next. So a touch begins and ends
/// just where it did, and no part of its way is lost, however long a frame takes.
/// </summary>
internal sealed class WindowInput : IInputDevice
{
    private const double NanosecondsPerSecond = 1e9;

    private static readonly Dictionary<SDL_Keycode, Key> keys = MapKeys();

    private readonly Queue<Happening> waiting = new();
    private readonly List<Key> turned = [];
    private readonly List<long> fingers = [];
    private readonly StringBuilder typed = new();
    private PictureFit picture;
    private Vector2 window;
    private float height, density;
    private double now;
    private bool wentDown, wentUp;
    private ulong? lastDown, lastUp;

    private enum Kind
    {
        Move, Down, Up, Wheel, KeyDown, KeyUp, Text, FingerDown, FingerMove, FingerUp,
    }

    /// <summary>Where the picture lies in the window, whose size is given in pixels, and until when all events have come.</summary>
    public void Follow(PictureFit fit, float windowHeight, float pixelsPerUnit, Vector2 windowSize, double seconds) =>
        (picture, height, density, window, now) = (fit, windowHeight, pixelsPerUnit, windowSize, seconds);

    public void Take(in SDL_Event e)
    {
        var time = e.common.timestamp / NanosecondsPerSecond;
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                waiting.Enqueue(new Happening(Kind.Move, time, new Vector2(e.motion.x, e.motion.y) * density));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                if (!IsToldAgain(e.button)) waiting.Enqueue(new Happening(e.button.down ? Kind.Down : Kind.Up, time, new Vector2(e.button.x, e.button.y) * density));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                waiting.Enqueue(new Happening(Kind.Wheel, time, new Vector2(e.wheel.x, e.wheel.y)));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP when !e.key.repeat && keys.TryGetValue(e.key.key, out var key):
                waiting.Enqueue(new Happening(e.key.down ? Kind.KeyDown : Kind.KeyUp, time, default, Key: key));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                waiting.Enqueue(new Happening(Kind.Text, time, default, Text: e.text.GetText() ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN: TakeFinger(Kind.FingerDown, time, e.tfinger); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: TakeFinger(Kind.FingerMove, time, e.tfinger); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED: TakeFinger(Kind.FingerUp, time, e.tfinger); break;
        }
    }

    public void Read(InputState state)
    {
        typed.Clear();
        turned.Clear();
        wentDown = wentUp = false;
        while (waiting.TryPeek(out var next) && !Undoes(next, state))
        {
            waiting.Dequeue();
            Apply(next, state);
        }
        // What waits has not happened yet.
        state.Time = waiting.TryPeek(out var later) ? later.Time : now;
        if (typed.Length > 0) state.Text = typed.ToString();
    }

    private bool Undoes(in Happening next, InputState state) => next.Kind switch
    {
        Kind.Up or Kind.FingerUp => wentDown,
        Kind.Move or Kind.FingerMove => wentDown || wentUp,
        Kind.Down or Kind.FingerDown => wentUp,
        Kind.KeyDown or Kind.KeyUp => turned.Contains(next.Key) && IsCommand(next.Key, state) || Alters(next.Key, state),
        _ => false,
    };

    /// <summary>
    /// While the player writes, letters need not wait, or fast typing would lag: they arrive as text. Otherwise, and with Control, they
    /// are commands.
    /// </summary>
    private static bool IsCommand(Key key, InputState state) =>
        !Input.IsWriting || key is (< Key.D0 or > Key.Z) and not Key.Space || state.Keys.Contains(Key.Control);

    /// <summary>Control and Shift count for a key as they were when it was pressed: many let them go first.</summary>
    private bool Alters(Key modifier, InputState state)
    {
        if (modifier is not (Key.Control or Key.Shift)) return false;
        foreach (var key in turned)
            if (state.Keys.Contains(key) && (modifier == Key.Control || IsCommand(key, state))) return true;
        return false;
    }

    private void Apply(in Happening next, InputState state)
    {
        switch (next.Kind)
        {
            case Kind.Move:
                state.Pointer = InPicture(next.Place);
                if (state.PointerDown) state.Way.Add(new TouchSample(state.Pointer, next.Time));
                break;
            case Kind.Down or Kind.Up:
                state.Pointer = InPicture(next.Place);
                state.PointerDown = next.Kind == Kind.Down;
                wentDown |= state.PointerDown;
                wentUp |= !state.PointerDown;
                state.Way.Add(new TouchSample(state.Pointer, next.Time));
                break;
            case Kind.Wheel: state.Wheel += next.Place.Y; break;
            case Kind.Text: typed.Append(next.Text); break;
            case Kind.KeyDown:
                state.Keys.Add(next.Key);
                turned.Add(next.Key);
                break;
            case Kind.KeyUp:
                state.Keys.Remove(next.Key);
                turned.Add(next.Key);
                break;
            default: ApplyFinger(next, state); break;
        }
    }

    private void ApplyFinger(in Happening next, InputState state)
    {
        var place = InPicture(next.Place);
        var slot = fingers.IndexOf(next.Finger);
        if (next.Kind == Kind.FingerDown && slot < 0)
        {
            // The lowest free number, so that the first finger is always touch 0.
            slot = fingers.IndexOf(0);
            if (slot < 0)
            {
                slot = fingers.Count;
                fingers.Add(0);
            }
            fingers[slot] = next.Finger;
            state.Fingers.Add((slot, place));
            if (state.Fingers.Count == 1) state.Way.Add(new TouchSample(place, next.Time));
            wentDown = true;
            return;
        }
        var index = state.Fingers.FindIndex(f => f.Id == slot);
        if (index < 0) return;
        // The last finger's touch ends where the pointer is.
        if (slot == 0) state.Pointer = place;
        if (index == 0) state.Way.Add(new TouchSample(place, next.Time));
        if (next.Kind == Kind.FingerUp)
        {
            state.Fingers.RemoveAt(index);
            wentUp = true;
            fingers[slot] = 0;
        }
        else state.Fingers[index] = (slot, place);
    }

    /// <summary>
    /// Some window managers look at each click first, to raise the window, and hand it on. Then the same click may come twice, one after the
    /// other, with the same times: what the first one has chosen the second one would buy.
    /// </summary>
    private bool IsToldAgain(in SDL_MouseButtonEvent button)
    {
        ref var last = ref button.down ? ref lastDown : ref lastUp;
        var isKnown = last == button.timestamp;
        last = button.timestamp;
        return isKnown;
    }

    /// <summary>Fingers on a trackpad are over no window; they only move the mouse.</summary>
    private void TakeFinger(Kind kind, double time, in SDL_TouchFingerEvent finger)
    {
        if (finger.windowID != 0) waiting.Enqueue(new Happening(kind, time, new Vector2(finger.x, finger.y) * window, Finger: (long)finger.fingerID));
    }

    private Vector2 InPicture(Vector2 place) => new(place.X - picture.X, height - place.Y - picture.Y);

    private static Dictionary<SDL_Keycode, Key> MapKeys()
    {
        var map = new Dictionary<SDL_Keycode, Key>
        {
            [SDL_Keycode.SDLK_RETURN] = Key.Enter, [SDL_Keycode.SDLK_KP_ENTER] = Key.Enter,
            [SDL_Keycode.SDLK_LCTRL] = Key.Control, [SDL_Keycode.SDLK_RCTRL] = Key.Control,
            [SDL_Keycode.SDLK_LGUI] = Key.Control, [SDL_Keycode.SDLK_RGUI] = Key.Control,
            [SDL_Keycode.SDLK_LSHIFT] = Key.Shift, [SDL_Keycode.SDLK_RSHIFT] = Key.Shift,
        };
        foreach (var key in Enum.GetValues<Key>())
        {
            var name = key is >= Key.D0 and <= Key.D9 ? (key - Key.D0).ToString() : key.ToString().ToUpperInvariant();
            if (Enum.TryParse<SDL_Keycode>("SDLK_" + name, out var code)) map.TryAdd(code, key);
        }
        return map;
    }

    private readonly record struct Happening(Kind Kind, double Time, Vector2 Place, Key Key = default, string Text = "", long Finger = 0);
}
