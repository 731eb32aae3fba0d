using System.Runtime.InteropServices;

namespace Ostrelle.Desktop;

/// <summary>
/// Where the program's words go. For Windows it is built as one without a console, so that none opens beside the game;
/// it then has to ask for the terminal that it was started from, and shows its errors in a box where nobody would read them.
/// </summary>
internal static partial class Terminal
{
    private const int Parent = -1;
    private const uint ErrorIcon = 0x10;

    private static bool needsBox;

    /// <summary>Call it before anything is written.</summary>
    public static void Join() =>
        needsBox = OperatingSystem.IsWindows() && !AttachConsole(Parent) && Console.OpenStandardError() == Stream.Null;

    public static void Complain(string text)
    {
        Console.Error.WriteLine(text);
        if (needsBox) MessageBox(0, text, "Ostrelle", ErrorIcon);
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint window, string text, string title, uint kind);
}
