namespace Ostrelle.Engine;

/// <summary>The data folder beside the program, which the content is baked into.</summary>
public static class ShippedData
{
    private const string LongPath = @"\\?\", LongSharedPath = @"\\?\UNC\";

    public static string Folder { get; set; } = Path.Combine(Plain(AppContext.BaseDirectory), "data");

    /// <summary>Where the bundles and data files lie.</summary>
    public static string Files => Path.Combine(Folder, "en-US", "Data");

    /// <summary>
    /// Windows puts a sign before the program's folder where that has more than 260 characters, and then finds nothing whose path has a "/" in it.
    /// .NET knows itself when the system wants the sign.
    /// </summary>
    internal static string Plain(string folder) =>
        folder.StartsWith(LongSharedPath, StringComparison.Ordinal) ? @"\\" + folder[LongSharedPath.Length..]
        : folder.StartsWith(LongPath, StringComparison.Ordinal) ? folder[LongPath.Length..] : folder;
}
