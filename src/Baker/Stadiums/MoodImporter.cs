namespace Ostrelle.Baker;

/// <summary>Makes the sky of a mood; its lights become part of the stadiums that name it.</summary>
[Imports(".mood", With = "Templates Solids Figures/Modelling")]
public sealed class MoodImporter : Importer
{
    public override void Import(Source source) =>
        source.AddText(nameof(Material), Recipe.Read<Mood>(source).WriteSky(), SkyOf(source.Name));

    public static string SkyOf(string mood) => "Sky_" + mood;
}
