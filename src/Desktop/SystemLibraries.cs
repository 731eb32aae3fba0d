using System.Runtime.InteropServices;

namespace Ostrelle.Desktop;

/// <summary>
/// What .NET takes from a Linux system. Where it finds nothing it ends the program at once, with a page that no player
/// understands.
/// </summary>
internal static class SystemLibraries
{
    private const int OldestTables = 50;
    private const int NewestTables = 100;

    private static readonly string[] encryption = ["libssl.so.3", "libssl.so.1.1", "libssl.so.1.0.2", "libssl.so.1.0.0", "libssl.so.10"];

    /// <summary>Call it before anything else: writing a number may ask for the tables of languages.</summary>
    /// <returns>What the player has to do, or none.</returns>
    public static string? FindMissing()
    {
        if (!OperatingSystem.IsLinux()) return null;
        // The texts bring along what the game needs of them. Only names with accents are sorted less well.
        if (!HasLanguages()) AppContext.SetSwitch("System.Globalization.Invariant", true);
        // Some systems have them and tell .NET to do without.
        AppContext.SetSwitch("System.Globalization.PredefinedCulturesOnly", false);
        return Array.Exists(encryption, IsThere) ? null : ProgramTexts.Get("no_encryption");
    }

    private static bool HasLanguages()
    {
        for (var version = NewestTables; version >= OldestTables; version--)
            if (IsThere("libicui18n.so." + version)) return true;
        return false;
    }

    private static bool IsThere(string library) => NativeLibrary.TryLoad(library, out _);
}
