using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>Builds a stadium from its few measures and colours: the template of a city's stage.</summary>
[Imports(".stadium")]
public sealed class StadiumImporter : Importer
{
    private const string Shared = "stadium.gpak";

    public override void Import(Source source)
    {
        var style = Recipe.Read<StadiumStyle>(source);
        if (source.Errors.Count > 0) return;
        var root = new XElement("object", new XAttribute("name", source.Name));
        AddMoods(source, style, root);

        source.AddText(nameof(Material), $"""<material shader="Pitch" _Color="{style.Grass}" _Stripes="{Template.Text(style.Stripes)}" _Wear="{Template.Text(style.Wear)}" _Turf="{Shared}/Turf"/>""", "Pitch");
        source.AddText(nameof(Material), """<material shader="Lit" _Gloss="0.02" _Rim="0.1"/>""", "Building");
        source.AddText(nameof(Material), """<material shader="Lit" _Gloss="0.35" _Polish="0.6" _Rim="0.2"/>""", "Paint");
        source.References.Add(Shared + "/Turf");

        var ground = new Builder();
        ground.Quad(new(-110, 0, -130), new(-110, 0, 90), new(110, 0, 90), new(110, 0, -130), Color.White);
        Add("Ground", ground, "Pitch", receivesShadows: true);

        var footprint = new Footprint(style.Side, style.End, style.Corner, style.Length);
        var stands = new StandBuilder(style);
        foreach (var stretch in footprint.All) stands.AddTier(stretch, 0, 1.3f, (int)style.Rows);
        Add("Stands", stands.Structure, "Building");
        Add("Frame", GoalBuilder.Frame(), "Paint", castsShadows: true, receivesShadows: true);
        source.AddText(MarkupImporter.Template, root.ToString());

        void Add(string name, Builder builder, string material, bool castsShadows = false, bool receivesShadows = false)
        {
            source.Add(builder.ToMesh(name));
            root.Add(Template.Model(name, material, castsShadows, receivesShadows));
        }
    }

    private static void AddMoods(Source source, StadiumStyle style, XElement root)
    {
        var lights = new XElement("object", new XAttribute("name", "Moods"));
        foreach (var name in style.Moods.Split(' '))
        {
            var mood = Recipe.Read<Mood>(source, $"{Shared}/{name}.mood");
            lights.Add(mood.Write(name, isFirst: !lights.HasElements));
            source.References.Add($"{Shared}/{MoodImporter.SkyOf(name)}");
        }
        root.Add(lights);
    }
}
