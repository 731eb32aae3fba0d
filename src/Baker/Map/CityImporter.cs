namespace Ostrelle.Baker;

/// <summary>Builds a city of the career's map from a short text.</summary>
[Imports(".city", With = "Templates")]
public sealed class CityImporter : Importer
{
    public override void Import(Source source)
    {
        var land = Landscape.Read(source);
        if (source.Errors.Count == 0) new CityBuilder(source, land).Build();
    }
}
