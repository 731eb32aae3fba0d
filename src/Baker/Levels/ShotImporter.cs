namespace Ostrelle.Baker;

/// <summary>A pool of shots for matches that draw theirs, or shots with names, for code that asks for each.</summary>
[Imports(".shots")]
public sealed class ShotImporter : Importer
{
    private const int LeastShots = 20;

    public override void Import(Source source)
    {
        var reader = new LevelReader((line, text) => source.Report(line, text));
        reader.ReadPool(source.Text());
        foreach (var (shot, _) in reader.Pool) LevelRules.Check(shot, (line, text) => source.Report(line, text));
        if (reader.Pool.Count < LeastShots && reader.Pool.Exists(static entry => entry.Shot.Name.Length == 0)) source.Report(1, $"A pool needs {LeastShots} shots or more, or matches repeat themselves: here are {reader.Pool.Count}.");
        if (source.Errors.Count > 0) return;
        foreach (var (index, (shot, keeper)) in reader.Pool.Index())
            source.AddText("ScenarioData", ShotRecord.Of(shot, keeper).ToString(), shot.Name.Length > 0 ? shot.Name : $"{source.Name} {index + 1:00}");
    }
}
