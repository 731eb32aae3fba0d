using System.Xml.Linq;
using static Ostrelle.Baker.Template;

namespace Ostrelle.Baker;

/// <summary>
/// Puts a city of the map together: a slab of land with its things on it. All light is painted on, so that it costs nothing
/// to draw. The land looks towards the camera, which stands to the right of the row.
/// </summary>
internal sealed class CityBuilder(Source source, Landscape land)
{
    private const string Shared = "map.gpak";

    /// <summary>Points of the ground's picture a metre, and how many of them share a measurement of the light.</summary>
    private const int Sharpness = 11;
    private const int LightStep = 2;

    private const float Half = Road.Length / 2;

    private readonly Works works = new(source);
    private readonly Ground ground = new(land);
    private readonly Scenery scenery = new(land);

    public void Build()
    {
        scenery.Build();
        var light = new Daylight(land, new Rays([.. scenery.Slices, Tiles()]), scenery.Lamps);
        source.Add(PaintGround(light));
        works.AddMaterial("Land", "Unlit", $"""_MainTex="Picture" """);
        works.AddMaterial("Things", "Unlit", "");
        var slab = AddSlab();
        foreach (var (i, slice) in scenery.Slices.Index())
            if (!slice.IsEmpty) works.Add(slice.ToMesh("Things" + i, light.On), "Things");
        works.Add(Backdrop(), "Things");
        XElement[] things = [.. works.Root.Elements()];
        works.Root.RemoveNodes();
        works.Root.Add(
            new XAttribute("is", "CareerStage"), new XAttribute("_Stage", source.Name),
            new XAttribute("_MatchSlotPrefab", Shared + "/Tile"), new XAttribute("_BagItemPrefab", Shared + "/LevelBag"), new XAttribute("_GiftPrefab", Shared + "/Gift"),
            source.Name == "Street" ? null : new XAttribute("_LevelRequirementPrefab", Shared + "/GateSign"),
            new XElement("object", new XAttribute("name", "Land"), Euler(0, -90, 0), slab, things,
                Anchors("_MarkerParent", Vector3.Zero), Anchors("_GiftMarkerParent", Road.Beside),
                End("_StartMarker", -1), End("_EndMarker", 1)));
        works.Finish();
    }

    private static XElement Anchors(string id, Vector3 beside) =>
        new("object", new XAttribute("id", id), Road.Places.Select((place, i) =>
            new XElement("object", new XAttribute("name", $"Level{i + 1:00}"), Position(place.X + beside.X, place.Y, place.Z + beside.Z))));

    private static XElement End(string id, int side) => new("object", new XAttribute("id", id), Position(side * Half, 0, 0));

    /// <summary>The levels' tiles come later, but their shadows lie there already.</summary>
    private static Clay Tiles()
    {
        var tiles = new Clay();
        foreach (var place in Road.Places)
        {
            tiles.Drum(place, 2.9f, 2.5f, 0.75f, 16, Color.White);
            tiles.Lump(place + new Vector3(0, 2.4f, 0.7f), new Vector3(1.4f), Color.White, 0, 0);
        }
        return tiles;
    }

    private Texture PaintGround(Daylight light)
    {
        var (width, height) = ((int)(Road.Length * Sharpness), (int)((CityPlan.Far - CityPlan.Near) * Sharpness));
        var (columns, rows) = (width / LightStep + 1, height / LightStep + 1);
        var lights = new Vector3[columns * rows];
        Parallel.For(0, rows, y =>
        {
            for (var x = 0; x < columns; x++) lights[y * columns + x] = light.At(Place(x * LightStep, y * LightStep), Vector3.UnitY);
        });
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                var place = Place(x + 0.5f, y + 0.5f);
                var (u, v) = ((float)x / LightStep, (float)y / LightStep);
                var (column, row) = ((int)u, (int)v);
                var near = Vector3.Lerp(Light(column, row), Light(column + 1, row), u - column);
                var far = Vector3.Lerp(Light(column, row + 1), Light(column + 1, row + 1), u - column);
                var color = Daylight.ToScreen(Daylight.ToLight(ground.At(place.X, place.Z)) * Vector3.Lerp(near, far, v - row));
                var i = (y * width + x) * 4;
                (pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) = ((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255), 255);
            }
        });
        return new Texture(width, height, pixels) { Name = "Picture", Wrap = TextureWrap.Clamp };

        Vector3 Light(int column, int row) => lights[Math.Min(row, rows - 1) * columns + Math.Min(column, columns - 1)];
        static Vector3 Place(float x, float y) => new(x / Sharpness - Half, 0, CityPlan.Far - y / Sharpness);
    }

    /// <summary>The ground, and the cut through the earth at its near rim.</summary>
    private XElement AddSlab()
    {
        var top = new Builder();
        top.Quad(new(-Half, 0, CityPlan.Near), new(-Half, 0, CityPlan.Far), new(Half, 0, CityPlan.Far), new(Half, 0, CityPlan.Near), Color.White);
        var slab = works.Add("Ground", top, "Land");
        slab.Remove();
        slab.SetAttributeValue("id", "_GroundMeshRenderer");
        var cut = new Clay();
        for (var x = -Half; x < Half; x += 2)
        {
            var (left, right) = (new Vector3(x, 0, CityPlan.Near), new Vector3(x + 2, 0, CityPlan.Near));
            var earth = land.Mix(x + 1, static s => s.Earth);
            Layer(0, -0.9f, land.Mix(x + 1, static s => s.Grass) * 0.8f);
            Layer(-0.9f, -4, earth);
            Layer(-4, -20, earth * 0.72f);

            void Layer(float from, float to, Color color) =>
                cut.Face(color, false, left + Vector3.UnitY * to, left + Vector3.UnitY * from, right + Vector3.UnitY * from, right + Vector3.UnitY * to);
        }
        works.Add(cut.ToMesh("Cut", static (_, _, color) => color), "Things");
        return slab;
    }

    /// <summary>The sky behind the land, painted on a wall.</summary>
    private Mesh Backdrop()
    {
        var sky = new Clay();
        for (var x = -Half; x < Half; x += 4)
            for (var i = 0; i < 4; i++)
            {
                var (low, high) = (-30 + i * 12, -18 + i * 12);
                sky.Face(Color.White, false, new(x, low, 70), new(x, high, 70), new(x + 4, high, 70), new(x + 4, low, 70));
            }
        return sky.ToMesh("Sky", (place, _, _) => Color.Lerp(land.Mix(place.X, static s => s.SkyLow), land.Mix(place.X, static s => s.SkyTop), Math.Clamp((place.Y + 16) / 26, 0, 1)));
    }
}
