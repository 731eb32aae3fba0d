using System.Text;

namespace Ostrelle.Engine;

/// <summary>
/// The files that the game keeps for its player. Every path is relative to the player's folder and has to lie
/// below <see cref="Data"/>: a name that came from outside can't reach anything else.
/// </summary>
public static class Files
{
    /// <summary>The folder of all that the game writes, as a path that its own code can join and compare.</summary>
    public const string Data = "userdata";

    /// <summary>For what only the player himself may read.</summary>
    internal const UnixFileMode Private = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    public static string Join(params ReadOnlySpan<string> parts) => string.Join('/', parts);

    public static bool Exists(string path) => File.Exists(Locate(path));

    public static bool FolderExists(string path) => Directory.Exists(Locate(path));

    public static string ReadText(string path) => File.ReadAllText(Locate(path));

    public static byte[] ReadBytes(string path) => File.ReadAllBytes(Locate(path));

    /// <summary>Writes a file and the folders on the way to it.</summary>
    public static void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    public static void Write(string path, ReadOnlySpan<byte> bytes) => Replace(Locate(path), bytes);

    public static void Append(string path, string text)
    {
        var place = Locate(path);
        Directory.CreateDirectory(Path.GetDirectoryName(place)!);
        File.AppendAllText(place, text);
    }

    /// <summary>The names of the files in a folder, sorted; none for a folder that is not there.</summary>
    public static string[] List(string folder)
    {
        var place = Locate(folder);
        return Directory.Exists(place)
            ? [.. Directory.GetFiles(place).Select(Path.GetFileName).OfType<string>().Order(StringComparer.Ordinal)]
            : [];
    }

    public static void CreateFolder(string path) => Directory.CreateDirectory(Locate(path));

    public static void Delete(string path) => File.Delete(Locate(path));

    /// <summary>Deletes a folder with all it holds.</summary>
    public static void DeleteFolder(string path)
    {
        var place = Locate(path);
        if (Directory.Exists(place)) Directory.Delete(place, recursive: true);
    }

    /// <summary>Puts a file in the place of an older one so that at any moment one of the two is there whole.</summary>
    /// <param name="isPrivate">Nobody else on the machine reads it. On Windows nobody gets into the player's folder anyway.</param>
    internal static void Replace(string fullPath, ReadOnlySpan<byte> bytes, bool isPrivate = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(fullPath)!);
        var fresh = fullPath + ".new";
        try
        {
            using (var stream = new FileStream(fresh, FileMode.Create, FileAccess.Write, FileShare.None, 1))
            {
                if (isPrivate && !OperatingSystem.IsWindows()) File.SetUnixFileMode(stream.SafeFileHandle, Private);
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            File.Move(fresh, fullPath, overwrite: true);
        }
        catch
        {
            File.Delete(fresh);
            throw;
        }
    }

    internal static bool IsInside(string fullPath, string folder)
    {
        var root = Path.GetFullPath(folder);
        return fullPath == root || fullPath.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal);
    }

    private static string Locate(string path)
    {
        var place = Path.TrimEndingDirectorySeparator(Path.GetFullPath(path));
        return IsInside(place, Data) ? place : throw new UnauthorizedAccessException($"'{path}' lies outside '{Data}'.");
    }
}
