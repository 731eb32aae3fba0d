namespace Ostrelle.Baker;

/// <summary>Checks a graph and ships its text, which finds its clips when the game loads it.</summary>
[Imports(".graph")]
public sealed class ClipGraphImporter : Importer
{
    public override void Import(Source source)
    {
        var reader = new ClipGraphReader(source.Path, static _ => new Clip());
        reader.Read(source.Text());
        foreach (var (_, line, text) in reader.Messages) source.Report(line, text);
        if (source.Errors.Count == 0) source.AddText(nameof(ClipGraph), source.Text());
    }
}
