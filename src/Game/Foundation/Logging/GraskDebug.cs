/*
 * Passes messages, warnings and errors on to the engine's log once their priority reaches one
 * shared threshold. That threshold starts at High, so a call that leaves its priority at Default
 * is dropped, even an error. ParseCallingMethod stands apart and only cuts a piece out of a stack
 * trace.
 */
namespace Ostrelle.Game;

/// <summary>The older logger, by priority alone.</summary>
public static class GraskDebug
{
    public enum Priority
    {
        VeryLow = -10, Low = -5, Default = 0, High = 5, Always = 1000,
    }

    public static Priority MinimumPriorityToLog = Priority.High;

    public static void Log(object message, Priority priority = Priority.Default)
    {
        if (priority >= MinimumPriorityToLog) Engine.Log.Message($"{message}");
    }

    public static void LogWarning(object message, Priority priority = Priority.Default)
    {
        if (priority >= MinimumPriorityToLog) Engine.Log.Warning($"{message}");
    }

    public static void LogError(object message, Priority priority = Priority.Default)
    {
        if (priority >= MinimumPriorityToLog) Engine.Log.Error($"{message}");
    }

    public static void Assert(bool condition) { }

    public static void Assert(bool condition, string message) { }

    /// <summary>The caller's line in a stack trace that ran through this logger.</summary>
    public static string ParseCallingMethod(string stackTrace)
    {
        const int lengthOfOwnLine = 28;
        var start = stackTrace.IndexOf("GraskDebug.cs", StringComparison.Ordinal);
        // Empty when the trace doesn't name this logger or ends too soon after it. Otherwise the
        // result starts 28 characters after the beginning of the file name and stops before the
        // next " in ", or at the end of the trace.
        if (start < 0 || start + lengthOfOwnLine >= stackTrace.Length) return "";
        var rest = stackTrace[(start + lengthOfOwnLine)..];
        var end = rest.IndexOf(" in ", StringComparison.Ordinal);
        return end < 0 ? rest : rest[..end];
    }
}
