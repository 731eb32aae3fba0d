/*
 * Checks where files are written and what a download may overwrite. FileUtilities.WriteToFile
 * works below the player's folder, while AddToCache sorts finished transfers into preferences or
 * files.
 */
namespace Ostrelle.Game.Tests;

public class FileUtilitiesTests : GameTest
{
    private readonly TemporaryData data;

    public FileUtilitiesTests() => data = new TemporaryData();

    public override void Dispose()
    {
        data.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Files_are_kept_below_the_players_folder()
    {
        // The folders a and b don't exist yet and are made on the way. Reading a missing file
        // gives null, not an exception.
        FileUtilities.WriteToFile("a/b/c.bin", [1, 2, 3]);
        Assert.Equal([1, 2, 3], FileUtilities.ReadBytes("a/b/c.bin"));
        Assert.Null(FileUtilities.ReadBytes("a/b/d.bin"));
        Assert.True(File.Exists("userdata/a/b/c.bin"));
    }

    /// <summary>Blanks and colons are taken out of the data path, and the files of such a player used to land elsewhere.</summary>
    [Fact]
    public void The_players_folder_may_have_any_name()
    {
        // Entering the folder makes it the current directory, from which the paths below are
        // built.
        UserFolder.Enter("C: home of John Smith");
        FileUtilities.WriteToFile("Avatar.png", [1]);
        Assert.True(File.Exists(Path.Combine(Environment.CurrentDirectory, "userdata", "Avatar.png")));
        Assert.EndsWith("John Smith", Environment.CurrentDirectory);
    }

    /// <summary>Names come from the content server's lists: one with ".." used to be written wherever it pointed.</summary>
    [Theory]
    [InlineData("../preferences.json.gpak")]
    [InlineData("/tmp/outside.gpak")]
    [InlineData("playerData.json")]
    [InlineData("Tizo.xml")]
    public void Downloads_cannot_touch_what_is_not_theirs(string name)
    {
        // The app's name makes "Tizo.xml" the key of the game's own configuration, which a
        // download must not replace.
        ProductSettings.pInstance = new ProductSettings { _AppName = "Tizo" };
        Transfer.Script = _ => new TransferReply("evil");
        var transfer = Transfer.Get("https://example.org/" + name);
        Step(2);
        // A name with a leading slash raises no exception, but nothing may appear at that place.
        // The other names are refused outright.
        if (name.StartsWith('/')) FileUtilities.AddToCache(name, transfer);
        else Assert.Throws<UnauthorizedAccessException>(() => FileUtilities.AddToCache(name, transfer));
        Assert.False(File.Exists("/tmp/outside.gpak"));
        Assert.False(Preferences.Has(name));
    }

    [Fact]
    public void Downloaded_data_files_become_preferences_and_bundles_files()
    {
        Transfer.Script = _ => new TransferReply("content");
        var transfer = Transfer.Get("https://example.org/any");
        Step(2);
        // The ending decides: the .xml file goes into the preferences and leaves no file, the
        // bundle into the cache.
        FileUtilities.AddToCache("PrefetchList.xml", transfer);
        FileUtilities.AddToCache("Shoes.gpak", transfer);
        Assert.Equal("content", Preferences.GetText("PrefetchList.xml"));
        Assert.False(FileUtilities.FileExists("PrefetchList.xml"));
        // Asked in lower case though added as "Shoes.gpak", so the case of a name doesn't matter.
        Assert.True(ResourceManager.IsCached("shoes.gpak"));
    }
}
