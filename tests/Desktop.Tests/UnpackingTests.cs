/*
 * Points the static data folder at a name that doesn't exist and expects the hint in German;
 * Dispose puts the folder back for the tests that follow.
 */
namespace Ostrelle.Desktop.Tests;

public sealed class UnpackingTests : IDisposable
{
    private readonly string folder = ShippedData.Folder;

    public void Dispose() => ShippedData.Folder = folder;

    [Fact]
    public void Who_has_unpacked_only_the_program_reads_in_his_language_what_to_do()
    {
        using var system = new GermanSystem();
        Assert.Null(Unpacking.FindMissing());
        ShippedData.Folder = "nowhere";
        Assert.Equal("Bitte entpack erst den ganzen Ordner, dann starte Ostrelle dort.", Unpacking.FindMissing());
    }
}
