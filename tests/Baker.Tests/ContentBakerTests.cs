namespace Ostrelle.Baker.Tests;

public sealed class ContentBakerTests : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("bake").FullName;
    private int imported;

    public void Dispose() => Directory.Delete(root, recursive: true);

    private void Write(string file, string text)
    {
        var path = Path.Combine(root, "content", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    private IReadOnlyList<string> Bake()
    {
        var baker = new ContentBaker(Path.Combine(root, "content"), Path.Combine(root, "data"), Path.Combine(root, "cache"));
        var errors = baker.Run();
        imported = baker.Imported;
        return errors;
    }

    private Bundle Open(string file)
    {
        var bundle = Bundle.Open(Path.Combine(root, "data", "en-US", "Data", file), out var error);
        Assert.Equal("", error);
        return bundle!;
    }

    [Fact]
    public void OnlyWhatChangedIsBakedAgain()
    {
        Write("a.gpak/one.txt", "1");
        Write("a.gpak/two.txt", "2");
        Write("b.gpak/three.txt", "3");
        Write("data/Setup.xml", "<a/>");
        Assert.Empty(Bake());
        Assert.Equal(3, imported);
        var untouched = File.GetLastWriteTimeUtc(Path.Combine(root, "data/en-US/Data/b.gpak"));

        Assert.Empty(Bake());
        Assert.Equal(0, imported);

        Write("a.gpak/two.txt", "zwei");
        Assert.Empty(Bake());
        Assert.Equal(1, imported);
        Assert.Equal("zwei", Open("a.gpak").Get<TextAsset>("TWO")!.Text);
        Assert.Equal("1", Open("a.gpak").Get<TextAsset>("one")!.Text);
        Assert.Equal(untouched, File.GetLastWriteTimeUtc(Path.Combine(root, "data/en-US/Data/b.gpak")));
    }

    [Fact]
    public void WhatIsGoneFromTheContentIsGoneFromTheData()
    {
        Write("a.gpak/one.txt", "1");
        Write("b.gpak/two.txt", "2");
        Write("data/Setup.xml", "<a/>");
        Bake();
        Directory.Delete(Path.Combine(root, "content", "b.gpak"), true);
        File.Delete(Path.Combine(root, "content", "data", "Setup.xml"));
        Assert.Empty(Bake());
        Assert.Equal(["Data_Android", "a.gpak"],
            Directory.GetFiles(Path.Combine(root, "data/en-US/Data")).Select(Path.GetFileName).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void TheManifestNamesAllNeedsButNoScreensThatAreOpenedLater()
    {
        Write("grass.gpak/grass.txt", "");
        Write("pitch.gpak/pitch.material.xml", "<material shader='Lit' _MainTex='grass.gpak/grass'/>");
        Write("shop.gpak/Panel-Shop.ui.xml", "<screen/>");
        Write("menu.gpak/Menu.scene.xml", "<scene><object mat='pitch.gpak/pitch' path='shop.gpak/Panel-Shop'/></scene>");
        Assert.Empty(Bake());
        var manifest = Open("Data_Android").Get<BundleManifest>("AssetBundleManifest")!;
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
    public void WhatIsWrongIsReportedWithItsPlace(string file, string place, string text)
    {
        Write(file, "<a>\n<b>\n</a>");
        var error = Assert.Single(Bake());
        Assert.StartsWith(Path.Combine(root, "content", place) + ": error: ", error);
        Assert.Contains(text, error);
    }

    [Fact]
    public void TwoAssetsOfOneNameAreReported()
    {
        Write("a.gpak/x/Ball.txt", "");
        Write("a.gpak/y/ball.txt", "");
        Assert.Contains("There are 2 assets", Assert.Single(Bake()));
    }
}
