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
    private const float Beyond = 96;

    /// <summary>The last metres before the far rim.</summary>
    private const float Horizon = 14;

    /// <summary>From the shore to where the hills have their full height.</summary>
    private const int Slope = 24;

    private const float TileRadius = 3.1f;

    /// <summary>From the land's near rim and from its far one, to the left and to the right, in wide windows and in upright ones.</summary>
    private static readonly Vector3[] toCamera =
        [new(-90, 78, -52), new(90, 78, -52), new(-160, 78, -140), new(160, 78, -140), new(-40, 126, -40), new(40, 126, -40), new(-80, 126, -126), new(80, 126, -126)];

    private readonly Works works = new(source);
    private readonly Ground ground = new(land);
    private readonly Scenery scenery = new(land);
    private Daylight light = null!;

    public void Build()
    {
        scenery.Build();
        light = new Daylight(land, new Rays([.. scenery.Slices, Tiles()]), scenery.Lamps);
        works.AddMaterial("Things", "Unlit", "");
        works.AddMaterial("Smoke", "Particle/Soft", "");
        var ground = AddLand("", -Half, Half);
        ground.SetAttributeValue("id", "_GroundMeshRenderer");
        foreach (var (i, slice) in scenery.Slices.Index())
            if (!slice.IsEmpty) works.Add(WithoutBacks(slice.ToMesh("Things" + i, light.On)), "Things");
        foreach (var (i, mover) in scenery.Movers.Index()) AddMover("Mover" + i, mover);
        AddClouds();
        works.Root.Add(scenery.Chimneys.Select(Smoke));
        var things = Take();
        works.Root.Add(
            new XAttribute("is", "CareerStage"), new XAttribute("_Stage", source.Name),
            new XAttribute("_MatchSlotPrefab", Shared + "/Tile"), new XAttribute("_BagItemPrefab", Shared + "/LevelBag"), new XAttribute("_GiftPrefab", Shared + "/Gift"),
            new XAttribute("_CrownObject", Shared + "/LastLevel"),
            source.Name == "Street" ? null : new XAttribute("_LevelRequirementPrefab", Shared + "/GateSign"),
            new XElement("object", new XAttribute("name", "Land"), Euler(0, -90, 0), things,
                Anchors("_MarkerParent"), Anchors("_GiftMarkerParent", Road.Sides),
                End("_StartMarker", -1), End("_EndMarker", 1)));
        works.Finish();
    }

    /// <summary>Leaves away what looks away from the camera wherever that stands: the backs of roofs, and of trees.</summary>
    private static Mesh WithoutBacks(Mesh mesh)
    {
        int[] corners = [.. mesh.Triangles[0].Chunk(3).Where(IsSeen).SelectMany(static triangle => triangle)];
        int[] kept = [.. corners.Distinct().Order()];
        return new Mesh
        {
            Name = mesh.Name, Vertices = [.. kept.Select(i => mesh.Vertices[i])], Normals = [.. kept.Select(i => mesh.Normals[i])], Colors = [.. kept.Select(i => mesh.Colors[i])],
            Triangles = [[.. corners.Select(corner => Array.BinarySearch(kept, corner))]],
        };

        bool IsSeen(int[] triangle)
        {
            var (a, b, c) = (mesh.Vertices[triangle[0]], mesh.Vertices[triangle[1]], mesh.Vertices[triangle[2]]);
            var normal = Vector3.Cross(b - a, c - a);
            return toCamera.Any(way => Vector3.Dot(normal, way) > 0);
        }
    }

    /// <summary>What has been added to the template so far.</summary>
    private XElement[] Take()
    {
        XElement[] things = [.. works.Root.Elements()];
        works.Root.RemoveNodes();
        return things;
    }

    private void AddMover(string name, Mover mover)
    {
        var model = works.Add(mover.Clay.ToMesh(name, (place, normal, color) => light.On(place + mover.Place, normal, color)), "Things");
        model.Add(Position(mover.Place.X, mover.Place.Y, mover.Place.Z), mover.Motion);
    }

    /// <summary>One soft picture, which drifts to and fro in several places.</summary>
    private void AddClouds()
    {
        var (cloud, x, y) = (new Builder(), Vector3.UnitX * 13, Vector3.UnitY * 4.9f);
        cloud.Quad(-x - y, y - x, x + y, x - y, scenery.CloudColor);
        works.AddMesh("Cloud", cloud);
        foreach (var (i, middle) in scenery.Clouds.Index())
        {
            var model = Model("Cloud", Shared + "/Cloud");
            model.Add(Position(middle.X, middle.Y, middle.Z), Mover.Sway("move", middle - Vector3.UnitX * 5, middle + Vector3.UnitX * 5, 30 + 4 * i));
            works.Root.Add(model);
        }
    }

    private static XElement Smoke(Vector3 place) => XElement.Parse($"""
        <object name="Smoke" pos="{Text(place.X)},{Text(place.Y)},{Text(place.Z)}" euler="-90,0,0">
          <ParticleSystem SharedMaterial="Smoke" Shape="Cone" Spread="9" Radius="0.3" Rate="1.6" Life="3,4.5" Speed="0.9,1.3" Size="1.2,1.9" Growth="0,0.5;1,2"
              Colors="#F4E8E0AA;#D9CFD888" Fade="#FFFFFF00;#FFFFFF;#FFFFFF88;#FFFFFF00"/>
        </object>
        """);

    /// <param name="sides">From each tile to the anchor, which turns its right side there.</param>
    private static XElement Anchors(string id, IReadOnlyList<Vector3>? sides = null) =>
        new("object", new XAttribute("id", id), Road.Places.Select((place, i) =>
        {
            var side = sides?[i] ?? Vector3.Zero;
            return new XElement("object", new XAttribute("name", $"Level{i + 1:00}"), Position(place.X + side.X, 0, place.Z + side.Z),
                Euler(0, MathF.Atan2(-side.Z, side.X) / Maths.DegreesToRadians, 0));
        }));

    /// <summary>The sea beyond the first city or the last one, as far as the camera sees.</summary>
    private XElement End(string id, int side)
    {
        if (!land.IsEnd(side)) return new XElement("object", new XAttribute("id", id), Position(side * Half, 0, 0));
        AddLand(id, side < 0 ? -Half - Beyond : Half, side < 0 ? -Half : Half + Beyond);
        return new XElement("object", new XAttribute("id", id), Position(side * Half, 0, 0),
            new XElement("object", new XAttribute("name", "Sea"), Position(-side * Half, 0, 0), Take()));
    }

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

    /// <summary>A stretch of the row: the ground and the sky behind it.</summary>
    /// <returns>The ground.</returns>
    private XElement AddLand(string name, float from, float to)
    {
        var picture = PaintGround("Picture" + name, from, to);
        var (edgeX, edgeY) = (0.5f / picture.Width, 0.5f / picture.Height);
        source.Add(picture);
        works.AddMaterial("Land" + name, "Unlit", $"""_MainTex="Picture{name}" """);
        var top = new Builder();
        top.Quad(new(from, 0, CityPlan.Near), new(from, 0, CityPlan.Far), new(to, 0, CityPlan.Far), new(to, 0, CityPlan.Near), Color.White,
            new Rect(edgeX, edgeY, 1 - 2 * edgeX, 1 - 2 * edgeY));
        var ground = works.Add("Ground" + name, top, "Land" + name);
        works.Add("Hills" + name, Hills(from, to), "Things");
        works.Add(Sky(from, to).ToMesh("Sky" + name, (place, _, _) =>
            Color.Lerp(land.Mix(place.X, static s => s.SkyLow), land.Mix(place.X, static s => s.SkyTop), Math.Clamp((place.Y + 16) / 26, 0, 1))), "Things");
        return ground;
    }

    /// <summary>The sea fades into the sky, so that no edge shows between them.</summary>
    private float Haze(float x, float z) => MathF.Pow(Math.Clamp((z - CityPlan.Far) / Horizon + 1, 0, 1), 2) * (1 - Inland(x));

    /// <summary>How far the water is at the far rim, from 0 to 1.</summary>
    /// <param name="reach">So many metres are 1.</param>
    private float Inland(float x, int reach = 7) =>
        MathF.Max(1 - Enumerable.Range(-reach - 1, 2 * reach + 3).Count(step => land.At(x + step, CityPlan.Far - 1) == '~') / (float)reach, 0);

    /// <summary>Two ranges behind the last houses, the further one paler. They run down to the shore: where water lies before them one looks out to sea.</summary>
    private Builder Hills(float from, float to)
    {
        var hills = new Builder();
        foreach (var (away, height, air) in new[] { (43.5f, 6, 0.45f), (41.5f, 3.8f, 0.2f) })
            for (var x = from; x <= to; x++)
            {
                var slope = Inland(x, Slope);
                // Both ends are alike, so that they go on in the next city.
                var along = MathF.Abs(x);
                var rise = float.Lerp(-5, height * (1 + 0.5f * Noise.At(new Vector3(along * 0.07f, away, 0)) + 0.14f * Noise.At(new Vector3(along * 0.4f, away, 0))), slope * slope * (3 - 2 * slope));
                var top = hills.Add(new(x, rise, away), Vector3.UnitY, default, Hazy(1.06f, air + 0.1f));
                hills.Add(new(x, -5, CityPlan.Far), Vector3.UnitY, default, Hazy(0.86f, air));
                if (x == from) continue;
                hills.Triangle(top - 1, top - 2, top);
                hills.Triangle(top - 1, top, top + 1);

                Color Hazy(float shade, float share) => Color.Lerp(
                    light.On(new(x, 8, away), Maths.Direction(new Vector3(0, 1, -0.6f)), land.Mix(x, static s => s.Grass) * shade), land.Mix(x, static s => s.SkyLow), share);
            }
        return hills;
    }

    /// <summary>Below a tile it is no darker than at its rim: the tile may jump.</summary>
    private static Vector3 BesideTile(Vector3 place)
    {
        foreach (var tile in Road.Places)
            if (Vector3.DistanceSquared(tile, place) < TileRadius * TileRadius) return tile + Maths.Direction(place - tile + Vector3.UnitX * 0.01f) * TileRadius;
        return place;
    }

    private Texture PaintGround(string name, float from, float to)
    {
        var (width, height) = ((int)((to - from) * Sharpness), (int)((CityPlan.Far - CityPlan.Near) * Sharpness));
        var (columns, rows) = (width / LightStep + 1, height / LightStep + 1);
        var lights = new Vector3[columns * rows];
        Parallel.For(0, rows, y =>
        {
            for (var x = 0; x < columns; x++) lights[y * columns + x] = light.At(BesideTile(Place(x * LightStep, y * LightStep)), Vector3.UnitY);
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
                var color = LitColor.ToScreen(LitColor.ToLight(ground.At(place.X, place.Z)) * Vector3.Lerp(near, far, v - row));
                color = Color.Lerp(color, land.Mix(place.X, static s => s.SkyLow), Haze(place.X, place.Z));
                var i = (y * width + x) * 4;
                (pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) = ((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255), 255);
            }
        });
        return new Texture(width, height, pixels) { Name = name, Wrap = TextureWrap.Clamp };

        Vector3 Light(int column, int row) => lights[Math.Min(row, rows - 1) * columns + Math.Min(column, columns - 1)];
        Vector3 Place(float x, float y) => new(x / Sharpness + from, 0, CityPlan.Far - y / Sharpness);
    }

    /// <summary>A wall behind the land; its colours follow.</summary>
    private static Clay Sky(float from, float to)
    {
        var sky = new Clay();
        for (var x = from; x < to; x += 2)
            for (var low = -30; low < 30; low += 12) sky.Face(Color.White, false, new(x, low, 70), new(x, low + 12, 70), new(x + 2, low + 12, 70), new(x + 2, low, 70));
        return sky;
    }
}
