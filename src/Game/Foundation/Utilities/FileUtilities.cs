using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Ostrelle.Game;

/// <summary>
/// The game's files below the persistent data folder. Names may come from a content server: one that leaves the
/// folder is refused by the engine's file access.
/// </summary>
public static partial class FileUtilities
{
    /// <param name="unique">Puts the date and the minute into the name.</param>
    public static void WriteToFile(string fileName, string data, bool unique = false) =>
        Files.Write(Place(unique ? Stamp(fileName) : fileName), data);

    public static void WriteToFile(string fileName, byte[] data) => Files.Write(Place(fileName), data);

    public static void WriteToXMLFile<T>(T inData, string fileName) => Files.Write(Place(fileName), Utilities.Serialize(inData));

    public static string ReadFromFile(string fileName) => Files.ReadText(Place(fileName));

    public static bool FileExists(string fileName) => Files.Exists(Place(fileName));

    /// <summary>None when there is no such file.</summary>
    public static byte[] ReadBytes(string fileName) => FileExists(fileName) ? Files.ReadBytes(Place(fileName)) : null;

    /// <summary>Makes a folder with all folders above it.</summary>
    /// <param name="path">From the player's folder on: "userdata/…".</param>
    public static void CreateDirectoryRecursively(string path) => Files.CreateFolder(path);

    /// <summary>Lower-case digits over the UTF-8 form; <see cref="Utilities.MD5Hash(string)"/> differs in both.</summary>
    public static string GetMD5OfText(string inText) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(inText)));

    /// <summary>"NA" for a file that is not there.</summary>
    /// <param name="fileName">From the player's folder on: "userdata/…".</param>
    public static string GetMD5OfFile(string fileName) => Files.Exists(fileName) ? GetMD5OfText(Files.ReadText(fileName)) : "NA";

    /// <summary>
    /// Keeps a download: data files as preferences, all else as files. The name comes from the content server's lists,
    /// so it may touch neither the profile, nor the stored configuration with its addresses, nor anything outside the data folder.
    /// </summary>
    public static void AddToCache(string fileName, Transfer obj)
    {
        if (obj is null) return;
        if (!ResourceManager.IsTextAsset(fileName))
        {
            WriteToFile(fileName, obj.Bytes);
            ResourceManager.AddToCache(fileName, ResourceManager.GetAssetBundleHash(fileName));
        }
        else if (fileName == GameConfig.ProfileKey || fileName == ProductConfig.Key)
            throw new UnauthorizedAccessException($"'{fileName}' is the game's own.");
        else
        {
            Preferences.Set(fileName, obj.Text);
            ResourceManager.AddToCache(fileName, ResourceManager.GetVersionAssetHash(fileName));
        }
    }

    private static string Place(string fileName) => Files.Join(PlatformUtilities.GetPersistentDataPath(), fileName);

    private static string Stamp(string fileName)
    {
        var stamp = Clock.LocalNow.ToString("-d-M-yyyy(H-m)", CultureInfo.InvariantCulture);
        return Path.ChangeExtension(fileName, null) + stamp + Path.GetExtension(fileName);
    }
}
