using System.Globalization;
using SDL;
using static SDL.SDL3;

namespace Ostrelle.Engine;

/// <summary>Where the player has put the window: kept from one launch to the next. F11 or Alt+Enter fills the screen.</summary>
internal sealed unsafe class WindowPlace(SDL_Window* window)
{
    private const string Kept = "Window";
    private const string KeptFullScreen = "FullScreen";

    private const SDL_WindowFlags NotItsOwnSize = SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_MINIMIZED;

    private bool fillsScreen;

    /// <summary>Setting it is kept for the next launch.</summary>
    public bool FillsScreen
    {
        get => fillsScreen;
        set
        {
            if (!SDL_SetWindowFullscreen(window, value)) return;
            // The system follows some frames later.
            fillsScreen = value;
            Preferences.Set(KeptFullScreen, value ? 1 : 0);
        }
    }

    /// <summary>
    /// Puts a new window back; one that would be out of sight, as after a change of monitors, stays where it is. False for a player
    /// who has never had one.
    /// </summary>
    public static bool Restore(SDL_Window* window)
    {
        var kept = Read(Preferences.GetText(Kept));
        if (kept is { } place && IsInSight(place))
        {
            SDL_SetWindowSize(window, place.w, place.h);
            SDL_SetWindowPosition(window, place.x, place.y);
        }
        if (Preferences.GetInt(KeptFullScreen) != 0) SDL_SetWindowFullscreen(window, true);
        return kept is not null;
    }

    /// <summary>True for what is the window's business alone.</summary>
    public bool Take(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_WINDOW_MOVED or SDL_EventType.SDL_EVENT_WINDOW_RESIZED:
                Keep();
                return true;
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN or SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                fillsScreen = e.Type == SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN;
                return true;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when IsSwitch(e.key):
                if (!e.key.repeat) FillsScreen = !FillsScreen;
                return true;
            default: return false;
        }
    }

    private static bool IsSwitch(in SDL_KeyboardEvent key) =>
        key.key == SDL_Keycode.SDLK_F11 || key.key is SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;

    private void Keep()
    {
        if ((SDL_GetWindowFlags(window) & NotItsOwnSize) != 0) return;
        SDL_Rect place;
        SDL_GetWindowPosition(window, &place.x, &place.y);
        SDL_GetWindowSize(window, &place.w, &place.h);
        Preferences.Set(Kept, string.Create(CultureInfo.InvariantCulture, $"{place.x} {place.y} {place.w} {place.h}"));
    }

    private static SDL_Rect? Read(string text) =>
        text.Split(' ') is [var x, var y, var w, var h] && int.TryParse(x, out var left) && int.TryParse(y, out var top)
        && int.TryParse(w, out var width) && int.TryParse(h, out var height) && width > 0 && height > 0
            ? new SDL_Rect { x = left, y = top, w = width, h = height }
            : null;

    /// <summary>The middle of its upper edge, by which one drags it, is on a monitor.</summary>
    private static bool IsInSight(SDL_Rect place)
    {
        var handle = new SDL_Point { x = place.x + place.w / 2, y = place.y };
        SDL_Rect bounds;
        var display = SDL_GetDisplayForPoint(&handle);
        return SDL_GetDisplayBounds(display, &bounds) && handle.x >= bounds.x && handle.x < bounds.x + bounds.w && handle.y >= bounds.y && handle.y < bounds.y + bounds.h;
    }
}
