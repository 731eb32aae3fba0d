using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Ostrelle.Engine;

/// <summary>
/// What the log said in the last three runs, in files that a player can send to whoever helps him. Ids, addresses and records are
/// left out, so that nothing in them speaks of him or opens his account.
/// </summary>
public static partial class RunLog
{
    private const int MostLetters = 500_000;

    private static readonly string[] names = ["latest.txt", "before.txt", "earlier.txt"];
    private static readonly string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
    private static StreamWriter? writer;
    private static int letters;

    /// <summary>Empty while nothing is written down.</summary>
    public static string Folder { get; private set; } = "";

    /// <summary>From now on a new file takes down what is logged.</summary>
    public static void Begin(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            for (var i = names.Length - 1; i > 0; i--)
                if (File.Exists(Path.Combine(folder, names[i - 1]))) File.Move(Path.Combine(folder, names[i - 1]), Path.Combine(folder, names[i]), overwrite: true);
            writer = new StreamWriter(Path.Combine(folder, names[0])) { AutoFlush = true };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"This run is not written down: {e.Message}");
            return;
        }
        (Folder, letters) = (folder, 0);
        Write($"Version {typeof(RunLog).Assembly.GetName().Version?.ToString(3)} on {RuntimeInformation.OSDescription}, {DateTime.UtcNow:u}", "", LogKind.Message);
        Log.Written.Add(Write);
    }

    public static void End()
    {
        Log.Written.Remove(Write);
        writer?.Dispose();
        (writer, Folder) = (null, "");
    }

    private static void Write(string text, string stack, LogKind kind)
    {
        if (writer is null || letters > MostLetters) return;
        if (home.Length > 1) text = text.Replace(home, "~");
        var line = $"{Clock.RealTime:0.0} {kind}: {Private().Replace(text, "...")}";
        if (stack.Length > 0) line += "\n" + stack;
        letters += line.Length;
        try
        {
            writer.WriteLine(letters > MostLetters ? "And so on." : line);
        }
        catch (IOException)
        {
            letters = int.MaxValue / 2;
        }
    }

    /// <summary>A record to its end, a long id, the code of a guest, a mail address.</summary>
    [GeneratedRegex("""[{<\[].*|\b[0-9A-Fa-f-]{12,}\b|\bGuest-\w+|\S+@\S+""", RegexOptions.Singleline)]
    private static partial Regex Private();
}
