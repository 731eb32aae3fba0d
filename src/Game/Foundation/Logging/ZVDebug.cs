using System.Globalization;
using System.Runtime.CompilerServices;

namespace Ostrelle.Game;

/// <summary>
/// The game's log. Warnings and exceptions are always written; errors when they are important enough or their
/// category is being watched; plain messages only then. Players send the log to whoever helps them: no secret belongs
/// into it, and no whole reply of the service.
/// </summary>
public static class ZVDebug
{
    private static Priority mLogPriority = Priority.High;
    private static Mask mDebugMask = Mask.None;

    static ZVDebug() => Engine.Log.ThrowsOnAssert = true;

    public static Mask pMask => mDebugMask;

    /// <summary>The threshold: an error of at least this priority is written.</summary>
    public static Priority pLogPriority
    {
        get => mLogPriority;
        set => mLogPriority = value;
    }

    public static void Log(Mask mask, [InterpolatedStringHandlerArgument(nameof(mask))] WatchedText text)
    {
        if (CanLog(mask)) Engine.Log.Message(text.Take());
    }

    public static void Log(Mask mask, string text)
    {
        if (CanLog(mask)) Engine.Log.Message(text);
    }

    public static void LogWarning(object message, Mask mask = Mask.None, Priority priority = Priority.Mid) =>
        Engine.Log.Warning(Text(message));

    public static void LogError(object message, Mask mask = Mask.None, Priority priority = Priority.High)
    {
        if (CanLog(mask, priority)) Engine.Log.Error(Text(message));
    }

    public static void LogException(string text, Priority priority = Priority.High) =>
        LogException(new Exception(text), priority);

    public static void LogException(Exception exception, Priority priority = Priority.High) =>
        Engine.Log.Exception(exception);

    public static void Assert(bool condition) { }

    public static void Assert(bool condition, string message) { }

    /// <summary>Whether a category is being watched: ask before building a costly message.</summary>
    public static bool CanLog(Mask mask) => (mask & mDebugMask) != 0;

    public static bool CanLog(Mask mask, Priority priority) => priority >= mLogPriority || CanLog(mask);

    public static void AddMask(int bits) => mDebugMask |= (Mask)bits;

    /// <summary>Adds categories by name, separated by commas.</summary>
    public static void AddMask(string names) =>
        AddEach(names, "AddMask", static piece => Enum.Parse<Mask>(piece, ignoreCase: true));

    /// <summary>Adds categories by number, separated by commas.</summary>
    public static void AddMaskFromArray(string numbers)
    {
        if (string.IsNullOrEmpty(numbers)) return;
        AddEach(numbers, "AddMaskFromArray", static piece => (Mask)int.Parse(piece, CultureInfo.InvariantCulture));
    }

    public static void RemoveMask(int bits) => mDebugMask &= ~(Mask)bits;

    private static void AddEach(string list, string operation, Func<string, Mask> read)
    {
        try
        {
            foreach (var piece in (list ?? "").Split(',')) mDebugMask |= read(piece);
        }
        catch (Exception e) when (e is ArgumentException or FormatException or OverflowException)
        {
            LogError($"{operation}:: Failed to Add mask : {e.Message}");
        }
    }

    private static string Text(object message) => message?.ToString() ?? "";
}
