using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Ostrelle.Engine;

/// <summary>
/// Gives the mouse's events on an X server the time at which they happened. Left alone they carry the time at which they
/// were fetched, the same for all of a frame, and nobody could tell how fast a stroke was.
/// </summary>
internal static unsafe class ServerTimes
{
    private const ulong NanosecondsPerMillisecond = 1_000_000;
    private const ulong LongestWait = 1_000_000_000;

    /// <summary>The server's time of the event that is being taken in; 0 for one without.</summary>
    private static ulong milliseconds;

    /// <summary>From the server's clock to that of the other events.</summary>
    private static ulong shift;

    public static void Use()
    {
        if (SDL_GetCurrentVideoDriver() != "x11") return;
        SDL_SetX11EventHook(&Remember, 0);
        SDL_SetEventFilter(&Stamp, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Remember(nint context, nint serverEvent)
    {
        const int press = 4, motion = 6, extended = 35;
        var type = *(int*)serverEvent;
        var words = (nint*)serverEvent;
        // The extended ones carry a pointer to what they tell; it has the time after the same five words.
        milliseconds = type is >= press and <= motion ? (ulong)words[7] : type == extended && words[6] != 0 ? (ulong)((nint*)words[6])[5] : 0;
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Stamp(nint context, SDL_Event* e)
    {
        if (milliseconds == 0 || e->Type is < SDL_EventType.SDL_EVENT_MOUSE_MOTION or > SDL_EventType.SDL_EVENT_MOUSE_WHEEL) return true;
        var fetched = SDL_GetTicksNS();
        var happened = milliseconds * NanosecondsPerMillisecond;
        // The quickest event shows best how the clocks differ. A wait too long means that the server's has begun anew.
        if (shift == 0 || fetched - (happened + shift) > LongestWait) shift = fetched - happened;
        e->common.timestamp = happened + shift;
        return true;
    }
}
