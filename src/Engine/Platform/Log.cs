namespace Ostrelle.Engine;

public enum LogKind
{
    Error = 0, Assert = 1, Warning = 2, Message = 3, Exception = 4,
}

/// <summary>The engine's log. Subscribers get the text, the stack and the kind.</summary>
public static class Log
{
    public static readonly Signal<string, string, LogKind> Written = new();

    /// <summary>Whether lines also go to the program's standard streams.</summary>
    public static bool ToConsole { get; set; } = true;

    public static void Message(string text) => Write(text, "", LogKind.Message);

    public static void Warning(string text) => Write(text, "", LogKind.Warning);

    public static void Error(string text) => Write(text, "", LogKind.Error);

    public static void Exception(Exception exception, EngineObject? source = null)
    {
        var at = source is null ? "" : $" [{source}]";
        Write($"{exception.GetType().Name}: {exception.Message}{at}", exception.StackTrace ?? "", LogKind.Exception);
    }

    private static void Write(string text, string stack, LogKind kind)
    {
        if (ToConsole)
        {
            var stream = kind == LogKind.Message ? Console.Out : Console.Error;
            stream.WriteLine(stack.Length == 0 ? $"{kind}: {text}" : $"{kind}: {text}\n{stack}");
        }
        Written.Raise(text, stack, kind);
    }
}
