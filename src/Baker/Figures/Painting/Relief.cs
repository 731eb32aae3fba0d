namespace Ostrelle.Baker;

/// <summary>
/// Keeps what a mesh of few triangles has lost of its solid: red and green lean the normal along u and v, blue darkens
/// the creases.
/// </summary>
internal static class Relief
{
    public static Texture Make(string name, Mesh mesh, Solid solid, int size, Func<Vector3, bool>? hidden = null, float depth = 0.012f) =>
        new UvPainter(mesh, size, size, hidden: hidden).Paint(name, new Color(0.5f, 0.5f, 0.8f), place =>
        {
            var point = solid.Settle(place.Point, 1);
            if (Vector3.DistanceSquared(point, place.Point) > 0.0001f) point = place.Point;
            var fine = solid.Normal(point, 0.002f);
            if (Vector3.Dot(fine, place.Normal) < 0.3f) fine = place.Normal;
            var (u, v) = (Flat(place.AlongU, place.Normal), Flat(place.AlongV, place.Normal));
            var open = Math.Clamp(solid.Distance(point + fine * depth) / depth, 0, 1.2f);
            return new Color(0.5f + Vector3.Dot(fine, u) * 0.5f, 0.5f + Vector3.Dot(fine, v) * 0.5f, 0.42f + 0.43f * open);
        });

    private static Vector3 Flat(Vector3 direction, Vector3 normal) => Maths.Direction(direction - normal * Vector3.Dot(direction, normal));
}
