using System.Globalization;
using SDL;
using static SDL.SDL3;

namespace Ostrelle.Engine;

/// <summary>Where the player has put the window: kept from one launch to the next. F11 or Alt+Enter fills the screen.</summary>
internal sealed unsafe class WindowPlace(SDL_Window* window)
{
    private const string Kept = "Window";
    private const string KeptMaximised = "Maximised";
    private const string KeptFullScreen = "FullScreen";

    private bool fillsScreen;
    private SDL_Rect? restored;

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
            Preferences.Save();
        }
    }

    private SDL_Rect Place
    {
        get
        {
            SDL_Rect place;
            SDL_GetWindowPosition(window, &place.x, &place.y);
            SDL_GetWindowSize(window, &place.w, &place.h);
            return place;
        }
    }

    /// <summary>Puts a new window back. False for a player who has never had one.</summary>
    public bool Restore()
    {
        restored = Read(Preferences.GetText(Kept));
        if (restored is { } kept) PutInSight(kept);
        if (Preferences.GetInt(KeptMaximised) != 0) SDL_MaximizeWindow(window);
        if (Preferences.GetInt(KeptFullScreen) != 0) SDL_SetWindowFullscreen(window, true);
        return restored is not null;
    }

    /// <summary>The window has got its frame with the first picture: that is to be seen too.</summary>
    public void TakeInFrame()
    {
        if (restored is not { } kept) return;
        SDL_SyncWindow(window);
        if ((SDL_GetWindowFlags(window) & (SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED)) == 0) PutInSight(kept);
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

    /// <summary>
    /// Moves a window with its frame so that all of it can be seen, and shrinks one that is too large for the monitor. It may also lie on
    /// several.
    /// </summary>
    internal static SDL_Rect Fit(SDL_Rect frame, SDL_Rect[] monitors)
    {
        var (right, bottom) = (frame.x + frame.w - 1, frame.y + frame.h - 1);
        if (IsOnMonitor(frame.x, frame.y) && IsOnMonitor(right, frame.y) && IsOnMonitor(frame.x, bottom) && IsOnMonitor(right, bottom)) return frame;
        var (x, y) = (frame.x + frame.w / 2, frame.y + frame.h / 2);
        var nearest = monitors.MinBy(m => Vector2.Distance(new(x, y), new(Math.Clamp(x, m.x, m.x + m.w), Math.Clamp(y, m.y, m.y + m.h))));
        var (width, height) = (Math.Min(frame.w, nearest.w), Math.Min(frame.h, nearest.h));
        return new SDL_Rect
        {
            x = Math.Clamp(frame.x, nearest.x, nearest.x + nearest.w - width), y = Math.Clamp(frame.y, nearest.y, nearest.y + nearest.h - height), w = width, h = height,
        };

        bool IsOnMonitor(int x, int y) => monitors.Any(m => x >= m.x && x < m.x + m.w && y >= m.y && y < m.y + m.h);
    }

    private static bool IsSwitch(in SDL_KeyboardEvent key) =>
        key.key == SDL_Keycode.SDLK_F11 || key.key is SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;

    private void Keep()
    {
        var state = SDL_GetWindowFlags(window);
        if ((state & (SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) != 0) return;
        var isMaximised = state.HasFlag(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED);
        Preferences.Set(KeptMaximised, isMaximised ? 1 : 0);
        if (isMaximised) return;
        var place = Place;
        Preferences.Set(Kept, string.Create(CultureInfo.InvariantCulture, $"{place.x} {place.y} {place.w} {place.h}"));
    }

    private void PutInSight(SDL_Rect place)
    {
        int top, left, bottom, right;
        SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
        var monitors = FindMonitors();
        if (monitors.Length == 0) return;
        // Some desktops tell no places: then only the size counts.
        if ((place.x, place.y) == (0, 0)) place = Centre(place, monitors.MaxBy(static m => m.w * m.h));
        var frame = Fit(new SDL_Rect { x = place.x - left, y = place.y - top, w = place.w + left + right, h = place.h + top + bottom }, monitors);
        var fitting = (X: frame.x + left, Y: frame.y + top, Width: frame.w - left - right, Height: frame.h - top - bottom);
        if (Place is var now && fitting == (now.x, now.y, now.w, now.h)) return;
        SDL_SetWindowSize(window, fitting.Width, fitting.Height);
        SDL_SetWindowPosition(window, fitting.X, fitting.Y);
    }

    private static SDL_Rect Centre(SDL_Rect place, SDL_Rect monitor) =>
        new() { x = monitor.x + (monitor.w - place.w) / 2, y = monitor.y + (monitor.h - place.h) / 2, w = place.w, h = place.h };

    /// <summary>What they have free.</summary>
    private static SDL_Rect[] FindMonitors()
    {
        using var displays = SDL_GetDisplays();
        if (displays is null) return [];
        var free = new SDL_Rect[displays.Count];
        for (var i = 0; i < free.Length; i++)
            fixed (SDL_Rect* bounds = &free[i]) SDL_GetDisplayUsableBounds(displays[i], bounds);
        return free;
    }

    private static SDL_Rect? Read(string text) =>
        text.Split(' ') is [var x, var y, var w, var h] && int.TryParse(x, out var left) && int.TryParse(y, out var top)
        && int.TryParse(w, out var width) && int.TryParse(h, out var height) && width > 0 && height > 0
            ? new SDL_Rect { x = left, y = top, w = width, h = height }
            : null;
}
