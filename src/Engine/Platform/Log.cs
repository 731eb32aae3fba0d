using System.Collections.Concurrent;

namespace Ostrelle.Engine;

public enum LogKind
{
    Error = 0, Assert = 1, Warning = 2, Message = 3, Exception = 4,
}

/// <summary>
/// The engine's log. Subscribers get the text, the stack and the kind on the main thread; lines from workers reach
/// them at the start of the next frame.
/// </summary>
public static class Log
{
    public static readonly Signal<string, string, LogKind> Written = new();

    private static readonly ConcurrentQueue<(string, string, LogKind)> fromWorkers = new();
    private static int mainThread;
    private static bool raising;

    /// <summary>Whether lines also go to the program's standard streams.</summary>
    public static bool ToConsole { get; set; } = true;

    /// <summary>Whether a failed assertion throws, for debugging; otherwise it is only logged.</summary>
    [Lasting] public static bool ThrowsOnAssert { get; set; }

    public static void Message(string text) => Write(text, "", LogKind.Message);

    public static void Warning(string text) => Write(text, "", LogKind.Warning);

    public static void Error(string text) => Write(text, "", LogKind.Error);

    /// <summary>Logs "TypeName: message"; the stack begins with the object that the exception came from.</summary>
    public static void Exception(Exception exception, EngineObject? source = null) =>
        Write($"{exception.GetType().Name}: {exception.Message}",
            source is null ? exception.StackTrace ?? "" : $"   in {source}\n{exception.StackTrace}", LogKind.Exception);

    /// <summary>
    /// From now on the log hears of exceptions that nobody catches. They end the program, so their subscribers are
    /// called at once, on the thread that failed. The calling thread counts as the main one.
    /// </summary>
    public static void ListenToCrashes()
    {
        mainThread = Environment.CurrentManagedThreadId;
        AppDomain.CurrentDomain.UnhandledException += static (_, e) =>
        {
            if (e.ExceptionObject is Exception exception) Raise($"{exception.GetType().Name}: {exception.Message}", exception.StackTrace ?? "", LogKind.Exception);
            Preferences.Flush();
        };
        TaskScheduler.UnobservedTaskException += static (_, e) => Exception(e.Exception.GetBaseException());
    }

    public static void Assert(bool condition, string text)
    {
        if (condition) return;
        Write(text, Environment.StackTrace, LogKind.Assert);
        if (ThrowsOnAssert) throw new InvalidOperationException(text);
    }

    /// <summary>Hands on what workers have written; the calling thread counts as the main one.</summary>
    internal static void Deliver()
    {
        mainThread = Environment.CurrentManagedThreadId;
        while (fromWorkers.TryDequeue(out var line)) Raise(line.Item1, line.Item2, line.Item3);
    }

    private static void Write(string text, string stack, LogKind kind)
    {
        if (ToConsole) Print(stack.Length == 0 ? $"{kind}: {text}" : $"{kind}: {text}\n{stack}", kind);
        if (mainThread == 0 || mainThread == Environment.CurrentManagedThreadId) Raise(text, stack, kind);
        else fromWorkers.Enqueue((text, stack, kind));
    }

    /// <summary>A console that leads to a full disk must not end the game.</summary>
    private static void Print(string line, LogKind kind)
    {
        try
        {
            (kind == LogKind.Message ? Console.Out : Console.Error).WriteLine(line);
        }
        catch (IOException)
        {
        }
    }

    /// <summary>What a subscriber logs meanwhile stays with the streams: one that fails would go round for ever.</summary>
    private static void Raise(string text, string stack, LogKind kind)
    {
        if (raising) return;
        raising = true;
        Written.Raise(text, stack, kind);
        raising = false;
    }
}
