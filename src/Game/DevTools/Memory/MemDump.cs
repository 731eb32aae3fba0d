/*
 * Writes a text report of the loaded textures, sound clips, meshes, materials and animation clips
 * and their sizes. WriteToFile has Report build the whole text in memory, hands it to the file
 * helper, then logs and returns the path. Report takes one sorted list per kind through Enlist,
 * which turns each asset into a row with Describe; the totals and the detailed sections both read
 * these lists.
 */
namespace Ostrelle.Game;

/// <summary>A report of the assets in memory, kind by kind, the largest first.</summary>
public static class MemDump
{
    private static readonly string shortLine = new('-', 54);
    private static readonly string longLine = new('-', 63);

    /// <summary>
    /// Dump takes the rows apart by position, so swapping the two strings here would swap its
    /// columns without a compile error.
    /// </summary>
    public sealed record MemDumpData(string _Name, string _Info, long _Size);

    /// <summary>Gives the path of the report.</summary>
    /// <param name="identifier">Tells reports of one scene apart; what has no place in a file's name drops out.</param>
    public static string WriteToFile(string identifier = "")
    {
        // Only letters and digits survive, so "run-2" and "run2" both end in "run2" and name the
        // same file.
        var file = $"MemDump_{Scenes.Current}{string.Concat(identifier.Where(char.IsLetterOrDigit))}.txt";
        FileUtilities.WriteToFile(file, Report());
        // The write above gets the bare name only; this path is joined separately for the log and
        // the caller, so both must mean the same folder.
        var path = Files.Join(PlatformUtilities.GetPersistentDataPath(), file);
        Log.Message("Memory usage dumped to : " + path);
        return path;
    }

    /// <summary>All loaded assets of a kind.</summary>
    public static List<MemDumpData> Enlist<T>() where T : Asset =>
        [.. Asset.AllLoaded.OfType<T>().Select(Describe).OrderByDescending(static entry => entry._Size)];

    /// <summary>
    /// The arms are tried in order: 1023 stays in bytes, 1536 gives 1.50 KB, and 1024 * 1024 gives
    /// 1.00 MB. Megabytes are the largest unit, so 2 GB reads 2048.00 MB.
    /// </summary>
    public static string GetFormattedSize(double inSize) => inSize switch
    {
        < 1024 => $"{inSize:0.00} Bytes",
        < 1024 * 1024 => $"{inSize / 1024:0.00} KB",
        _ => $"{inSize / (1024 * 1024):0.00} MB",
    };

    /// <summary>
    /// Sound and animation clips take the last arm and get an empty info column. A material names
    /// its main texture only if that is non-null and also converts to true.
    /// </summary>
    internal static MemDumpData Describe(Asset asset) => asset switch
    {
        Texture texture => new(texture.Name, $"{texture.Width}x{texture.Height} ({texture.Format})", AssetUtilities.CalculateTextureSizeBytes(texture)),
        Mesh mesh => new(mesh.Name, $"Vertices {mesh.Vertices.Length}, Triangles {mesh.Triangles.Sum(static part => part.Length)}", mesh.SizeInBytes),
        Material material => new(material.Name, material.Shader + (material.MainTexture is { } main && main ? ", Texture : " + main.Name : ""), material.SizeInBytes),
        _ => new(asset.Name, "", asset.SizeInBytes),
    };

    private static string Report()
    {
        var textures = Enlist<Texture>();
        var clips = Enlist<SoundClip>();
        var meshes = Enlist<Mesh>();
        var materials = Enlist<Material>();
        var animations = Enlist<Clip>();
        using var text = new StringWriter();
        text.WriteLine($"Platform : {PlatformUtilities.GetCurrentPlatform()}");
        text.WriteLine($"Time : {Clock.LocalNow:G}");
        text.WriteLine();
        text.WriteLine(longLine);
        text.WriteLine("Total Memory of all Textures : " + GetFormattedSize(Sum(textures)));
        text.WriteLine("Total Memory of all AudioClip : " + GetFormattedSize(Sum(clips)));
        text.WriteLine("Total Memory of all Meshes : " + GetFormattedSize(Sum(meshes)));
        text.WriteLine("Total Memory of all Materials : " + GetFormattedSize(Sum(materials)));
        text.WriteLine("Total Memory of all AnimationClips : " + GetFormattedSize(Sum(animations)));
        text.WriteLine(longLine);
        text.WriteLine("Used Heap Size : " + GetFormattedSize(MobileUtilities.GetGCMemory()));
        text.WriteLine(longLine);
        // Adds up the five lists only; the heap size above is not part of it.
        text.WriteLine("Total Memory of all Assets in Memory : "
            + GetFormattedSize(Sum(textures) + Sum(clips) + Sum(meshes) + Sum(materials) + Sum(animations)));
        Dump(text, "Textures", textures);
        Dump(text, "Meshes", meshes);
        Dump(text, "AudioClip", clips);
        Dump(text, "Materials", materials);
        Dump(text, "AnimationClips", animations);
        // Appends to the same writer, so it must run before the text is taken.
        ResourceManager.Dump(text);
        return text.ToString();
    }

    private static void Dump(StringWriter text, string tag, List<MemDumpData> entries)
    {
        var heading = new string('=', 54);
        text.WriteLine($"\n\n{heading}\n{heading}\nTotal {tag} : {entries.Count}");
        // Padding never cuts: a name longer than 35 characters pushes its row's other columns to
        // the right.
        foreach (var (name, info, size) in entries) text.WriteLine($"{name,-35}{info,25} : {Utilities.FormatBytes(size),20}");
        text.WriteLine(shortLine);
        text.WriteLine($"Total {tag} Memory :  : {Utilities.FormatBytes(Sum(entries))}");
    }

    /// <summary>
    /// An empty list gives 0; a total beyond the range of long throws instead of wrapping.
    /// </summary>
    private static long Sum(List<MemDumpData> entries) => entries.Sum(static entry => entry._Size);
}
