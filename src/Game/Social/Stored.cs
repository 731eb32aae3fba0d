using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>Records that friends' features keep in the device's preferences.</summary>
internal static class Stored
{
    /// <summary>None if there is none that can be read.</summary>
    public static T Get<T>(string key) where T : class
    {
        if (Preferences.GetText(key) is not { Length: > 0 } text) return null;
        try
        {
            return Json.Read<T>(text);
        }
        catch (JsonException e)
        {
            ZVDebug.LogException(e);
            return null;
        }
    }

    public static void Keep(string key, object record)
    {
        Preferences.Set(key, Json.Write(record));
        Preferences.Save();
    }
}
