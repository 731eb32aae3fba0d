namespace Ostrelle.Engine;

/// <summary>Small values by key that outlive the program. Saving is atomic; an unreadable file is kept aside.</summary>
public static class Preferences
{
    /// <summary>Where the values are kept; none keeps them in memory only.</summary>
    public static string? File { get; set; }

    public static bool Has(string key) => throw new NotImplementedException();

    public static string GetText(string key, string fallback = "") => throw new NotImplementedException();

    public static int GetInt(string key, int fallback = 0) => throw new NotImplementedException();

    public static float GetFloat(string key, float fallback = 0) => throw new NotImplementedException();

    public static void Set(string key, string value) => throw new NotImplementedException();

    public static void Set(string key, int value) => throw new NotImplementedException();

    public static void Set(string key, float value) => throw new NotImplementedException();

    public static void Delete(string key) => throw new NotImplementedException();

    public static void DeleteAll() => throw new NotImplementedException();

    public static void Save() => throw new NotImplementedException();
}
