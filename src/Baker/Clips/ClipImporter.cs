namespace Ostrelle.Baker;

/// <summary>Makes clips from the texts of a folder; its files share their poses.</summary>
[Imports("clips/")]
public sealed class ClipImporter : Importer
{
    /// <summary>The bones of all figures.</summary>
    internal const string SkeletonFile = "match/players.gpak/skeleton.txt";

    public override void Import(Source source)
    {
        var book = new ClipBook();
        foreach (var file in source.Files()) book.Add(source.Text(file), file);
        foreach (var clip in book.Build(Skeleton.Parse(source.Text(SkeletonFile)))) source.Add(clip);
        foreach (var (file, line, text) in book.Messages) source.Report(line, text, file);
    }
}
