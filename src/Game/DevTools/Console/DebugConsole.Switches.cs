/*
 * Carries out the "dbg" words for logging and for stored preferences. ChangeMask and
 * ChangePriority set values on ZVDebug; SaveLogging copies these two into the preferences, and
 * ForgetLogging deletes the stored pair but leaves ZVDebug as it is. UseLocalTime and Switch turn
 * something off by deleting its key, not by storing another value.
 */
namespace Ostrelle.Game;

/// <summary>What is logged, and the switches that outlive the run.</summary>
public sealed partial class DebugConsole
{
    private const string PriorityKey = "LogPriority";
    private const string MaskKey = "DebugMask";

    private static void ChangeMask(string[] values)
    {
        if (values is not [var way, var flags])
        {
            Write($"Current mask : {ZVDebug.pMask}");
            return;
        }
        // The number is read as decimal, so flags of 0x10 are typed as 16; "0x10" itself ends the
        // command with an exception.
        var bits = Number(flags);
        if (way == "add") ZVDebug.AddMask(bits);
        else if (way is "remove" or "rm") ZVDebug.RemoveMask(bits);
        Write($"Updated mask : {ZVDebug.pMask}");
    }

    private static void ChangePriority(string[] values)
    {
        if (values is not [var name])
        {
            Write("Invalid aruments. usage : dbg logpriority all/high/mid/low");
            return;
        }
        // An unknown word assigns the present priority to itself, so the line written below shows
        // what stayed in force.
        ZVDebug.pLogPriority = name switch
        {
            "all" or "a" => Priority.Always,
            "high" or "h" => Priority.High,
            "mid" or "m" => Priority.Mid,
            "low" or "l" => Priority.Low,
            _ => ZVDebug.pLogPriority,
        };
        Write($"Logging Priority : {ZVDebug.pLogPriority}");
    }

    /// <summary>
    /// All four flags are set at once from the letters: "we" turns warnings and errors on, plain
    /// logs and stack traces off.
    /// </summary>
    private static void ChooseLogged(string[] values)
    {
        if (values is not [var letters]) Write("Invalid aruments. usage : dbg log lwes");
        else if (LogConsole.pInstance is not { } log || !log) Write("There is no device log.");
        else
            (log._ShowLog, log._ShowWarning, log._ShowError, log._ShowStackTrace) =
                (letters.Contains('l'), letters.Contains('w'), letters.Contains('e'), letters.Contains('s'));
    }

    private static void SaveLogging()
    {
        Preferences.Set(PriorityKey, (int)ZVDebug.pLogPriority);
        Preferences.Set(MaskKey, ZVDebug.pMask.ToString());
        Write("Saved all debug info.");
    }

    private static void ForgetLogging()
    {
        Preferences.Delete(PriorityKey);
        Preferences.Delete(MaskKey);
        Write("Cleared all debug info.");
    }

    private static void DeletePreferences(string[] values)
    {
        // Without a key this deletes the whole store, saved logging and switches included; words
        // after the first are ignored.
        if (values is not [var key, ..])
        {
            Preferences.DeleteAll();
            Write("Deleted all preferences.");
        }
        else if (Preferences.Has(key))
        {
            Preferences.Delete(key);
            Write($"Deleted {key} from preferences");
        }
        else Write($"Could not find {key} in preferences");
    }

    private static void UseLocalTime(bool isLocal)
    {
        if (isLocal) Preferences.Set(GameConfig.LocalTimeKey, 1);
        else Preferences.Delete(GameConfig.LocalTimeKey);
        Write(isLocal ? "Using local time." : "Use Server time.");
    }

    /// <summary>A preference that counts as soon as it exists, whatever it holds.</summary>
    private static void Switch(string key, string[] values, string answer, bool save = false)
    {
        // "dbg s3 on" stores 0 under "s3"; "off", or any other single word, deletes the key. No
        // word or several change nothing and write nothing.
        if (values is not [var state]) return;
        if (state == "on") Preferences.Set(key, 0);
        else Preferences.Delete(key);
        if (save) Preferences.Save();
        Write($"{answer}{state == "on"}");
    }
}
