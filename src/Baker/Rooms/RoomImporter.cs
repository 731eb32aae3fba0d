namespace Ostrelle.Baker;

/// <summary>Joins a dressing room from a short text of colours and measures. It is one mesh with all light painted on.</summary>
[Imports(".room", With = "Solids Figures/Modelling")]
public sealed class RoomImporter : Importer
{
    public override void Import(Source source)
    {
        var style = Recipe.Read<RoomStyle>(source);
        if (source.Errors.Count > 0) return;
        var builder = new RoomBuilder(style);
        builder.Build();
        var light = new Lamplight(new Rays(builder.Clay), builder.Lamps, style.Lamp, style.Air);
        source.Add(builder.Clay.ToMesh(source.Name, light.On));
    }
}
