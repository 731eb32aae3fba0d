using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using SDL;

namespace Ostrelle.Engine;

/// <summary>The system's own box, for troubles that the game has no means to show.</summary>
public static unsafe partial class MessageBox
{
    private const uint ErrorIcon = 0x10;

    /// <summary>Comes back when the player has closed it.</summary>
    public static void Show(string title, string text, SDL_Window* window = null)
    {
        // Without a window, the library that opens them may itself be what is missing.
        if (window is null && OperatingSystem.IsWindows()) ShowOnWindows(0, text, title, ErrorIcon);
        else SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, Wrap(text), window);
    }

    /// <summary>Some systems make the box as wide as its longest line, wider than the screen.</summary>
    internal static string Wrap(string text) => LongLine().Replace(text, "$1\n");

    [GeneratedRegex("(?=.{71})(.{1,70}) ")]
    private static partial Regex LongLine();

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowOnWindows(nint owner, string text, string title, uint kind);
}
