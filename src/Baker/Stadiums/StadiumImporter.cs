namespace Ostrelle.Baker;

/// <summary>Builds a stadium from its few measures and colours: the template of a city's stage.</summary>
[Imports(".stadium", With = "Templates Solids Figures/Modelling")]
public sealed class StadiumImporter : Importer
{
    /// <summary>The bundle of what all stadiums use.</summary>
    internal const string Shared = "stadium.gpak";

    public override void Import(Source source)
    {
        var style = Recipe.Read<StadiumStyle>(source);
        var moods = style.Moods.Split(' ').Select(name => (name, Recipe.Read<Mood>(source, $"stadiums/{Shared}/{name}.mood"))).ToArray();
        if (source.Errors.Count == 0) new StadiumBuilder(new Works(source), style).Build(moods);
    }
}
