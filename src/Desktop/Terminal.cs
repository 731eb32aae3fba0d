using System.Runtime.InteropServices;

namespace Ostrelle.Desktop;

/// <summary>
/// Where the program's words go. For Windows it is built as one without a console, so that none opens beside the game;
/// it then has to ask for the terminal that it was started from. Errors show in a box where nobody would read them.
/// </summary>
internal static partial class Terminal
{
    private const int Parent = -1;

    private static bool needsBox;

    /// <summary>Call it before anything is written.</summary>
    public static void Join() => needsBox = OperatingSystem.IsWindows()
        ? !AttachConsole(Parent) && Console.OpenStandardError() == Stream.Null
        : PackedLibraries.AreThere && Console.IsErrorRedirected;

    public static void Complain(string text)
    {
        Console.Error.WriteLine(text);
        if (needsBox) ShowBox(text);
    }

    private static unsafe void ShowBox(string text) => MessageBox.Show("Ostrelle", text);

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);
}
