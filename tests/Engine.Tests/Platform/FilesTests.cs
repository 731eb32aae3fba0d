/*
 * Checks that Files writes, lists and deletes below userdata, keeps the old file when a write
 * fails, and refuses paths that lead elsewhere.
 */
namespace Ostrelle.Engine.Tests;

public sealed class FilesTests : EngineTest
{
    [Fact]
    public void Files_are_written_with_their_folders_and_listed_in_order()
    {
        Files.Write("userdata/a/b/two.txt", "2");
        Files.Write("userdata/a/b/one.bin", [1, 2, 3]);
        Files.Append("userdata/a/b/two.txt", "!");
        Assert.Equal(["one.bin", "two.txt"], Files.List("userdata/a/b"));
        Assert.Equal("2!", Files.ReadText("userdata/a/b/two.txt"));
        Files.DeleteFolder("userdata/a");
        Assert.False(Files.Exists("userdata/a/b/one.bin"));
        // A folder that is gone lists as empty instead of throwing.
        Assert.Empty(Files.List("userdata/a"));
    }

    [Fact]
    public void A_full_disk_leaves_the_old_file_whole()
    {
        if (!OperatingSystem.IsLinux()) return;
        Files.Write("userdata/full/save.txt", "old");
        // What is written to the .new file goes through the link to a device that reports a full
        // disk, so the failure comes before save.txt is replaced.
        File.CreateSymbolicLink("userdata/full/save.txt.new", "/dev/full");
        Assert.Throws<IOException>(() => Files.Write("userdata/full/save.txt", "new"));
        Assert.Equal("old", Files.ReadText("userdata/full/save.txt"));
        // The test does not remove the link, so this only succeeds if the failed write cleared it
        // away.
        Files.Write("userdata/full/save.txt", "new");
        Assert.Equal("new", Files.ReadText("userdata/full/save.txt"));
        Assert.Equal(["save.txt"], Files.List("userdata/full"));
        Files.DeleteFolder("userdata/full");
    }

    /// <summary>
    /// The second path climbs out again and ends at x; the third merely begins with the same
    /// letters as userdata.
    /// </summary>
    [Theory]
    [InlineData("userdata/../preferences.json")]
    [InlineData("userdata/a/../../x")]
    [InlineData("userdata2/x")]
    [InlineData("/tmp/x")]
    [InlineData("x")]
    public void Nothing_outside_the_players_data_is_touched(string path)
    {
        Assert.Throws<UnauthorizedAccessException>(() => Files.Write(path, "x"));
        Assert.Throws<UnauthorizedAccessException>(() => Files.ReadBytes(path));
        Assert.Throws<UnauthorizedAccessException>(() => Files.DeleteFolder(path));
    }
}
