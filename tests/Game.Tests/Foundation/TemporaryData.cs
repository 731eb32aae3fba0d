/*
 * Gives a test its own data and user folders under a new temporary directory and writes bundles,
 * scenes and a manifest there. The Add methods return the object itself, so calls can be chained.
 * It changes settings shared by the whole process, among them the working directory, so the test
 * has to call Dispose at its end.
 */
namespace Ostrelle.Game.Tests;

/// <summary>A data folder and a player's folder of a test's own; the data files are written as the test needs them.</summary>
public sealed class TemporaryData : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so this is the directory from before
    /// UserFolder.Enter, and Dispose can return to it.
    /// </summary>
    private readonly string home = Environment.CurrentDirectory;
    private readonly string folder = Directory.CreateTempSubdirectory("ostrelle-").FullName;

    public TemporaryData()
    {
        // Folder is set first because every path below is built from ShippedData.Files.
        ShippedData.Folder = Path.Combine(folder, "data");
        Directory.CreateDirectory(ShippedData.Files);
        UserFolder.Enter(Path.Combine(folder, "user"));
        Transfer.ReadsInPlace = true;
    }

    public TemporaryData Add(string name, string text)
    {
        File.WriteAllText(Path.Combine(ShippedData.Files, name), text);
        return this;
    }

    /// <summary>
    /// Each text serves as both the name and the content of its asset. Without texts the bundle is
    /// empty, but its file exists.
    /// </summary>
    public TemporaryData AddBundle(string name, params ReadOnlySpan<string> texts)
    {
        var assets = new List<PackedAsset>();
        foreach (var text in texts) assets.Add(PackedAsset.OfText(nameof(TextAsset), text, "", text));
        Write(Path.Combine(ShippedData.Files, name), assets);
        return this;
    }

    /// <summary>The bundle of sounds, with clips of any length.</summary>
    public TemporaryData AddSounds(params ReadOnlySpan<(string Name, float Seconds)> clips)
    {
        // A low rate keeps the clips small: half a second is 500 samples. The cast cuts off any
        // part of a sample.
        const int rate = 1000;
        var assets = new List<PackedAsset>();
        foreach (var (name, seconds) in clips) assets.Add(PackedAsset.Of(new SoundClip(new short[(int)(seconds * rate)], rate) { Name = name }));
        Write(Path.Combine(ShippedData.Files, "sounds.gpak"), assets);
        return this;
    }

    /// <summary>A scene in a bundle of its own.</summary>
    public TemporaryData AddScene(string name, string objects)
    {
        // The file's name is in small letters while the asset keeps the scene's own spelling:
        // "Main" lies in main.gpak.
        var path = Path.Combine(ShippedData.Files, name.ToLowerInvariant() + ".gpak");
        Write(path, [PackedAsset.OfText("Template", name, "", $"<scene>{objects}</scene>")]);
        return this;
    }

    /// <summary>Lists the bundles, each with the bundles that it needs.</summary>
    public TemporaryData AddManifest(params (string Name, string Hash, string[] Dependencies)[] bundles)
    {
        // A bundle listed twice makes ToDictionary throw. With no bundles the manifest is written
        // empty.
        var manifest = new BundleManifest(bundles.ToDictionary(b => b.Name, b => new BundleManifest.Entry(b.Hash, b.Dependencies))) { Name = BundleManifest.AssetName };
        Write(Path.Combine(ShippedData.Files, BundleManifest.FileName), [PackedAsset.Of(manifest)]);
        return this;
    }

    /// <summary>
    /// The working directory is set back before the folder is deleted, since some systems refuse to
    /// delete a directory that a process is working in.
    /// </summary>
    public void Dispose()
    {
        Preferences.File = null;
        Environment.CurrentDirectory = home;
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// A file of the same name is replaced. The stream is closed on return, so the bundle can be
    /// read at once.
    /// </summary>
    private static void Write(string path, List<PackedAsset> assets)
    {
        using var stream = File.Create(path);
        BundleFile.Write(stream, assets);
    }
}
