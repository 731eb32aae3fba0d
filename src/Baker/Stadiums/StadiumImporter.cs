using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>Builds a stadium from its few measures and colours: the template of a city's stage.</summary>
[Imports(".stadium")]
public sealed class StadiumImporter : Importer
{
    /// <summary>The bundle of what all stadiums use.</summary>
    private const string Shared = "stadium.gpak";

    public override void Import(Source source)
    {
        var style = Recipe.Read<StadiumStyle>(source);
        var moods = style.Moods.Split(' ').Select(name => (Name: name, Mood: Recipe.Read<Mood>(source, $"{Shared}/{name}.mood"))).ToArray();
        if (source.Errors.Count > 0) return;
        var works = new Works(source);

        var footprint = new Footprint(style.Side, style.End, style.Corner);
        works.AddMaterial("Pitch", "Pitch", $"""_Color="{style.Grass}" _Stripes="{Template.Text(style.Stripes)}" _Wear="{Template.Text(style.Wear)}" _Turf="{Shared}/Turf" _Boards="{Shared}/Boards" _BoardLine="{Template.Text(style.End - BoardBuilder.BeforeStands)}" _BoardStart="{Template.Text(footprint.End.Start.X + BoardBuilder.StartOf(footprint.End))}" """);
        works.AddMaterial("Building", "Lit", """_Gloss="0.02" _Rim="0.1" """);
        works.AddMaterial("Seats", "Lit", $"""_Color="{style.Seats}" _Gloss="0.05" _Rim="0.1" _MainTex="{Shared}/Seats" """);
        works.AddMaterial("Paint", "Lit", """_Gloss="0.35" _Polish="0.6" _Rim="0.2" """);
        works.AddMaterial("Net", "Net", "");
        works.AddMaterial("Boards", "Board", $"""_MainTex="{Shared}/Boards" """);

        var ground = new Builder();
        var (side, end) = (style.Side + 1, style.End + 1);
        ground.Quad(new(-side, 0, -end - Footprint.PitchLength), new(-side, 0, end), new(side, 0, end), new(side, 0, -end - Footprint.PitchLength), Color.White);
        works.Add("Ground", ground, "Pitch", receivesShadows: true);
        works.Add("Frame", GoalBuilder.Frame(), "Paint", castsShadows: true, receivesShadows: true);
        works.Add("Furniture", Furniture.Build(style), "Paint", castsShadows: true, receivesShadows: true);
        works.Add("Net", GoalBuilder.Net(), "Net").Add(new XElement("NetCloth"));

        var lamps = new Builder();
        // The pitch mirrors the first row.
        var boards = new BoardBuilder();
        boards.AddRow(footprint.End, -BoardBuilder.BeforeStands, 0);
        foreach (var stretch in new[] { footprint.Left, footprint.Right, footprint.FarEnd }) boards.AddRow(stretch, -BoardBuilder.BeforeStands, 0);
        var glows = AddStands(works, style, footprint, lamps, boards);
        works.AddMaterial("Banners", "Lit", $"""_MainTex="{Shared}/Banners" _Gloss="0" _Rim="0.05" """);
        works.Add("Banners", BannerBuilder.Build(footprint), "Banners");
        works.Add("Boards", boards.Boards, "Boards");

        var city = new City(style).Build();
        foreach (var (i, part) in city.Index()) source.Add(part.ToMesh("City" + i));
        source.Add(lamps.ToMesh("Lamps"));
        works.Root.AddFirst(new XElement("object", new XAttribute("name", "Moods"), moods.Select((m, i) =>
        {
            works.AddMaterial("Lamps_" + m.Name, "Lamp", $"""_Color="{style.Steel}" _Power="{Template.Text(m.Mood.Lamps)}" """);
            works.AddMaterial("City_" + m.Name, "Facade", $"""_Power="{Template.Text(m.Mood.Lamps)}" """);
            source.References.Add($"{Shared}/{MoodImporter.SkyOf(m.Name)}");
            var lights = m.Mood.Write(m.Name, isFirst: i == 0);
            lights.Add(city.Select((_, c) => Template.Model("City" + c, "City_" + m.Name)), Template.Model("Lamps", "Lamps_" + m.Name));
            if (m.Mood.Lamps > 0) lights.Add(glows.Select(g => Glow(g, m.Mood.Lamps)));
            return lights;
        })));
        works.AddMaterial("Confetti", "Particle/Confetti", "");
        works.Root.Add(Confetti(style));
        works.Root.Add(new XElement("CrowdManagerAdder"), new XElement("CrowdCheer", new XAttribute("_Confetti", "#Confetti")));
        works.Finish();
    }

    /// <summary>Each stretch has its own meshes, so that those out of sight cost nothing. The answer is where floodlights glow.</summary>
    private static List<Vector3> AddStands(Works works, StadiumStyle style, Footprint footprint, Builder lamps, BoardBuilder boards)
    {
        var glows = new List<Vector3>();
        foreach (var (i, stretch) in footprint.All.Index())
        {
            var fans = new Builder();
            var stands = new StandBuilder(style, seed: i);
            var roofs = new RoofBuilder(style, stands.Structure, lamps, glows);
            stands.Sweep(stretch, 0, 1, 0, 0, 0, 2.1f, style.Trim);
            stands.Sweep(stretch, 0, 1, 0, 2.1f, 0.25f, 2.1f, style.Steel);
            var (outward, height) = stands.AddTier(stretch, 0.25f, 1.3f, (int)style.Rows, fans);
            if (stretch == footprint.Left || stretch == footprint.Right)
            {
                var (edge, floor) = (outward - 2, height + 3);
                roofs.AddWall(stretch, outward, height, floor, style.Concrete);
                stands.Sweep(stretch, 0, 1, outward, floor - 1.1f, edge, floor - 1.1f, style.Concrete * 0.5f);
                stands.Sweep(stretch, 0, 1, edge, floor - 1.1f, edge, floor + 0.7f, style.Trim);
                boards.AddRow(stretch, edge - 0.15f, floor - 0.9f);
                var (back, top) = stands.AddTier(stretch, edge, floor, (int)style.UpperRows, fans);
                roofs.AddWall(stretch, back, top, top + 4, style.Concrete);
                roofs.AddRoof(stretch, back + 0.5f, outward - 4, top + 4, 3.5f);
            }
            else
            {
                roofs.AddWall(stretch, outward, height, height + 1.1f, style.Trim);
                if (stretch.IsRound) roofs.AddMast(stretch, outward + 4, 36);
                else roofs.AddGantry(stretch, outward + 1, height, height + 3.1f, 0.9f);
            }
            works.Add("Stands" + i, stands.Structure, "Building");
            works.Add("Seats" + i, stands.Seats, "Seats");
            works.Add("Fans" + i, fans, Shared + "/Fans");
        }
        return glows;
    }

    /// <summary>Paper that shoots up beside the goal when a ball goes in, and falls over the whole penalty area.</summary>
    private static XElement Confetti(StadiumStyle style)
    {
        return new XElement("object", new XAttribute("name", "Confetti"),
            Paper("Left", Template.Position(-4.9f, 0.3f, 1), Template.Euler(-74, 130, 0), """Duration="0.2" Rate="0" Burst="160" Speed="6,15" Spread="20" Drag="1.4" """),
            Paper("Right", Template.Position(4.9f, 0.3f, 1), Template.Euler(-74, -130, 0), """Duration="0.2" Rate="0" Burst="160" Speed="6,15" Spread="20" Drag="1.4" """),
            Paper("Rain", Template.Position(0, 6.6f, -8), Template.Euler(0, 0, 0), """Duration="3" Rate="170" Shape="Box" Box="13,2.4,17" Speed="0,0.4" Drag="2.6" StartDelay="0.3" """));

        XElement Paper(string name, XAttribute place, XAttribute turn, string flight)
        {
            var paper = XElement.Parse($"""<ParticleSystem {flight} PlaysOnWake="false" Loops="false" Life="4,7" Size="0.11,0.19" Gravity="0.45" Turbulence="4" Tumbles="true" Spin="200,600" Floor="0.03"/>""");
            paper.Add(new XAttribute("Colors", style.Confetti.Replace(' ', ';')), new XElement("Materials", new XElement("item", "Confetti")));
            return new XElement("object", new XAttribute("name", name), place, turn, paper);
        }
    }

    private static XElement Glow(Vector3 place, float power) =>
        new("object", new XAttribute("name", "Glow"), Template.Position(place.X, place.Y, place.Z),
            new XElement("Flare", new XAttribute("Size", "9,9"), new XAttribute("Color", new Color(1, 0.95f, 0.85f, 0.55f * power)),
                new XElement("Materials", new XElement("item", Shared + "/Glow"))));
}
