/*
 * Runs whole bakes over small content folders and checks what is imported again, what is shipped
 * and which mistakes are reported. Each test writes sources, calls Bake and then looks at the
 * returned errors, the count of imports or the files in the data folder. A bake uses a new baker,
 * so anything one bake knows of an earlier one comes from the folders on disk.
 */
namespace Ostrelle.Baker.Tests;

public sealed class ContentBakerTests : ContentFolder
{
    [Fact]
    public void Only_what_changed_is_baked_again()
    {
        Write("a.gpak/one.txt", "1");
        Write("a.gpak/two.txt", "2");
        Write("b.gpak/three.txt", "3");
        Write("data/Setup.xml", "<a/>");
        Assert.Empty(Bake());
        // Four files were written, but the plain data file Setup.xml is not counted as an import.
        Assert.Equal(3, Imported);
        var untouched = File.GetLastWriteTimeUtc(Shipped("b.gpak"));

        Assert.Empty(Bake());
        Assert.Equal(0, Imported);

        Write("a.gpak/two.txt", "zwei");
        Assert.Empty(Bake());
        Assert.Equal(1, Imported);
        // Asks for "TWO" although the file is two.txt: names of assets are found regardless of
        // case.
        Assert.Equal("zwei", Open("a.gpak").Get<TextAsset>("TWO")!.Text);
        // This source was not imported again, yet it must still be in the bundle that was written
        // anew.
        Assert.Equal("1", Open("a.gpak").Get<TextAsset>("one")!.Text);
        // An unchanged bundle must not even be rewritten with the same content, which its write
        // time would show.
        Assert.Equal(untouched, File.GetLastWriteTimeUtc(Shipped("b.gpak")));
    }

    [Fact]
    public void What_is_gone_from_the_content_is_gone_from_the_data()
    {
        Write("a.gpak/one.txt", "1");
        Write("b.gpak/two.txt", "2");
        Write("data/Setup.xml", "<a/>");
        // This first bake ships both things, so that the next one has something to remove.
        Bake();
        Directory.Delete(Path.Combine(Root, "content", "b.gpak"), true);
        File.Delete(Path.Combine(Root, "content", "data", "Setup.xml"));
        Assert.Empty(Bake());
        // Data_Android, which holds the manifest, is shipped beside the bundles and stays.
        Assert.Equal(["Data_Android", "a.gpak"],
            Directory.GetFiles(Shipped("")).Select(Path.GetFileName).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void The_manifest_names_all_needs_but_no_screens_that_are_opened_later()
    {
        Write("grass.gpak/grass.txt", "");
        Write("pitch.gpak/pitch.material.xml", "<material shader='Lit' _MainTex='grass.gpak/grass'/>");
        Write("shop.gpak/Panel-Shop.ui.xml", "<screen/>");
        // The scene refers to two bundles: "mat" is a need, while "path" only names a screen to
        // open later and must not become a dependency.
        Write("menu.gpak/Menu.scene.xml", "<scene><object mat='pitch.gpak/pitch' path='shop.gpak/Panel-Shop'/></scene>");
        Assert.Empty(Bake());
        var manifest = Open("Data_Android").Get<BundleManifest>("AssetBundleManifest")!;
        // The grass is needed only through the pitch's material, so needs of needs are included.
        Assert.Equal(["grass.gpak", "pitch.gpak"], manifest.AllDependencies("Menu.gpak"));
        Assert.Empty(manifest.AllDependencies("grass.gpak"));
        Assert.Matches("^[0-9a-f]{32}$", manifest.Hash("shop.gpak"));
    }

    [Theory]
    [InlineData("Menu.gpak/a.txt", "Menu.gpak(1)", "lower-case")]
    [InlineData("a.gpak/v1.2.txt", "a.gpak/v1.2.txt(1)", "dot")]
    [InlineData("a.gpak/a.tiff", "a.gpak/a.tiff(1)", "No importer")]
    [InlineData("data/Flag.png", "data/Flag.png(1)", "lower-case")]
    [InlineData("a.gpak/a.ui.xml", "a.gpak/a.ui.xml(3)", "")]
    [InlineData("shops/a.gpack/a.txt", "shops/a.gpack/a.txt(1)", "no bundle")]
    public void What_is_wrong_is_reported_with_its_place(string file, string place, string text)
    {
        Write(file, "<a>\n<b>\n</a>");
        var error = Assert.Single(Bake());
        Assert.StartsWith(Path.Combine(Root, "content", place) + ": error: ", error);
        Assert.Contains(text, error);
    }

    [Fact]
    public void Bundles_lie_in_folders_that_the_game_does_not_know()
    {
        Write("screens/shops/shop.gpak/Panel.txt", "open");
        Write("data/rules.gpak/Rule.txt", "fair");
        Write("data/Setup.xml", "<a/>");
        Assert.Empty(Bake());
        // The folders above a bundle are dropped, also below "data", so bundles lie side by side
        // in the shipped folder.
        Assert.Equal(["Data_Android", "Setup.xml", "rules.gpak", "shop.gpak"],
            Directory.GetFiles(Shipped(""), "*", SearchOption.AllDirectories).Select(f => Path.GetRelativePath(Shipped(""), f)).Order(StringComparer.Ordinal));
        Assert.Equal("open", Open("shop.gpak").Get<TextAsset>("Panel")!.Text);

        // Since those folders are dropped, a second shop.gpak elsewhere would claim the same
        // shipped file.
        Write("pictures/shop.gpak/Other.txt", "");
        Assert.Contains("two bundles named 'shop.gpak'", Assert.Single(Bake()));
    }

    [Fact]
    public void Two_assets_of_one_name_are_reported()
    {
        Write("a.gpak/x/Ball.txt", "");
        Write("a.gpak/y/ball.txt", "");
        // Neither the subfolder nor the case of letters tells two assets apart.
        Assert.Contains("There are 2 assets", Assert.Single(Bake()));
    }
}
