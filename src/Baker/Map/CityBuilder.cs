using System.Xml.Linq;
using static Ostrelle.Baker.Template;

namespace Ostrelle.Baker;

/// <summary>Puts a city of the map together. Its land looks towards the camera, which stands to the right of the row.</summary>
internal sealed class CityBuilder(Works works, string name)
{
    private const string Shared = "map.gpak";

    public void Build()
    {
        var ground = new Builder();
        ground.Quad(new(-68, 0, -60), new(-68, 0, 90), new(68, 0, 90), new(68, 0, -60), Color.Parse("#7DBB55"));
        works.AddMaterial("Ground", "Lit", "");
        works.Add("Ground", ground, "Ground");
        var land = works.Root.Elements().Single();
        land.Remove();
        land.SetAttributeValue("id", "_GroundMeshRenderer");
        works.Root.Add(
            new XAttribute("is", "CareerStage"), new XAttribute("_Stage", name),
            new XAttribute("_MatchSlotPrefab", Shared + "/Tile"), new XAttribute("_BagItemPrefab", Shared + "/LevelBag"), new XAttribute("_GiftPrefab", Shared + "/Gift"),
            new XElement("object", new XAttribute("name", "Land"), Euler(0, -90, 0), land,
                Anchors("_MarkerParent", Vector3.Zero), Anchors("_GiftMarkerParent", new Vector3(4.6f, 0, -1.5f)),
                End("_StartMarker", -1), End("_EndMarker", 1)));
        if (name != "Street") works.Root.Add(new XAttribute("_LevelRequirementPrefab", Shared + "/GateSign"));
        works.Finish();
    }

    private static XElement Anchors(string id, Vector3 beside) =>
        new("object", new XAttribute("id", id), Road.Places.Select((place, i) =>
            new XElement("object", new XAttribute("name", $"Level{i + 1:00}"), Position(place.X + beside.X, place.Y, place.Z + beside.Z))));

    private static XElement End(string id, int side) => new("object", new XAttribute("id", id), Position(side * Road.Length / 2, 0, 0));
}
