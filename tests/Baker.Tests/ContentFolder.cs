namespace Ostrelle.Baker.Tests;

/// <summary>A content folder of its own for each test, with the way to bake it and look at the result.</summary>
public abstract class ContentFolder : IDisposable
{
    protected string Root { get; } = Directory.CreateTempSubdirectory("bake").FullName;

    /// <summary>How many sources the last bake imported.</summary>
    protected int Imported { get; private set; }

    /// <summary>Kinds of files that only a test knows.</summary>
    protected virtual Importer[] Importers => [];

    public void Dispose() => Directory.Delete(Root, recursive: true);

    protected void Write(string file, string text)
    {
        var path = Path.Combine(Root, "content", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    protected IReadOnlyList<string> Bake()
    {
        using var baker = new ContentBaker(Path.Combine(Root, "content"), Path.Combine(Root, "data"), Path.Combine(Root, "cache"), Importers);
        var errors = baker.Run();
        Imported = baker.Imported;
        return errors;
    }

    protected string Shipped(string file) => Path.Combine(Root, "data", "en-US", "Data", file);

    protected Bundle Open(string file)
    {
        var bundle = Bundle.Open(Shipped(file), out var error);
        Assert.Equal("", error);
        return bundle!;
    }
}
