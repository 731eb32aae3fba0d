/*
 * Bakes two built-in files, runs PlayersData.Make on the data folder and reopens the bundle, to
 * see that the console's password is gone and the other text is kept.
 */
namespace Ostrelle.Baker.Tests;

public sealed class PlayersDataTests : ContentFolder
{
    [Fact]
    public void Players_get_no_phrase_for_the_console_but_all_else()
    {
        Write("builtin/Tizo.xml", "<ProductConfig><TargetFrameRate>50</TargetFrameRate><ConsolePassword>0BBC</ConsolePassword></ProductConfig>");
        Write("builtin/note.txt", "as it was");
        Assert.Empty(Bake());
        var data = Path.Combine(Root, "data");

        PlayersData.Make(data);

        var bundle = Bundle.Open(Path.Combine(data, BuiltIn.FileName), out _)!;
        var product = bundle.Get<TextAsset>("Tizo")!.Text;
        Assert.Contains("<TargetFrameRate>50<", product);
        Assert.DoesNotContain("0BBC", product);
        Assert.Equal("as it was", bundle.Get<TextAsset>("note")!.Text);
        // The test writes no file of this name, yet the bundle must have it.
        Assert.True(bundle.Contains("BundledAssets"));
    }
}
