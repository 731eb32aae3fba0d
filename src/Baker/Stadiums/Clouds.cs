using System.Xml.Linq;
using static Ostrelle.Baker.Template;

namespace Ostrelle.Baker;

/// <summary>Heaps of fair weather round a place with a wide sky, as crisp as the land below them.</summary>
internal static class Clouds
{
    private const float Away = 330;

    /// <summary>Where each floats: degrees to the right of the goal, metres up, and how large it is.</summary>
    private static readonly (float Side, float Height, float Size)[] places =
    [
        (-10, 72, 0.55f), (4, 86, 0.75f), (-26, 88, 0.9f), (17, 62, 0.5f), (32, 90, 0.95f), (-44, 60, 0.7f), (56, 66, 0.7f),
        (-68, 86, 1), (88, 84, 0.9f), (-100, 64, 0.7f), (122, 66, 0.8f), (-134, 88, 1), (155, 86, 1), (-170, 64, 0.7f),
    ];

    public static IEnumerable<XElement> Add(Works works)
    {
        works.AddMaterial("Clouds", "Unlit/Transparent", $"""_MainTex="{StadiumImporter.Shared}/Clouds" """);
        var (x, y) = (Vector3.UnitX * 40, Vector3.UnitY * 20);
        for (var i = 0; i < 2; i++)
        {
            var cloud = new Builder();
            cloud.Quad(-x - y, y - x, x + y, x - y, Color.White, new Rect(i * 0.5f, 0, 0.5f, 1));
            works.AddMesh("Cloud" + i, cloud);
        }
        return places.Select(static (place, i) =>
        {
            var (sin, cos) = MathF.SinCos(place.Side * Maths.DegreesToRadians);
            var cloud = Model("Cloud" + i % 2, "Clouds");
            cloud.Add(Position(sin * Away, place.Height, cos * Away), Euler(0, place.Side, 0), new XAttribute("scale", place.Size));
            return cloud;
        });
    }
}
