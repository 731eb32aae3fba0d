/*
 * Computes meshes around the origin: a square, a cube and a capsule, of which the ball is the case
 * without a straight part. Vertices, normals and uvs run in step, so one index in the triangles
 * picks all three. The corners of each triangle go round so that the cross product of its first
 * two edges points outwards, as the normals do; a new body has to keep to that.
 */
namespace Ostrelle.Engine;

/// <summary>Simple bodies, for first sketches and for tests.</summary>
public static class Primitives
{
    /// <summary>A flat square of one metre that faces up.</summary>
    public static Mesh Plane(float repeats = 1) => new()
    {
        Name = "Plane",
        Vertices = [new(-0.5f, 0, -0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, 0.5f), new(0.5f, 0, -0.5f)],
        Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
        Uvs = [new(0, 0), new(0, repeats), new(repeats, repeats), new(repeats, 0)],
        Triangles = [[0, 1, 2, 0, 2, 3]],
    };

    /// <summary>
    /// A cube with sides of 1. Its 8 corners become 24 vertices, since the three sides that meet in
    /// one need different normals and uvs there.
    /// </summary>
    public static Mesh Box()
    {
        var (vertices, normals, uvs, triangles) = (new List<Vector3>(), new List<Vector3>(), new List<Vector2>(), new List<int>());
        ReadOnlySpan<Vector3> sides = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ];
        foreach (var normal in sides)
        {
            // Up must not be parallel to the normal, or the cross product below would be zero and
            // the side would shrink to a line.
            var up = MathF.Abs(normal.Y) > 0.5f ? Vector3.UnitZ : Vector3.UnitY;
            var right = Vector3.Cross(up, -normal);
            var first = vertices.Count;
            foreach (var corner in (ReadOnlySpan<Vector2>)[new(0, 0), new(0, 1), new(1, 1), new(1, 0)])
            {
                vertices.Add(normal / 2 + right * (corner.X - 0.5f) + up * (corner.Y - 0.5f));
                normals.Add(normal);
                uvs.Add(corner);
            }
            triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
        return Finish("Box", vertices, normals, uvs, triangles);
    }

    /// <summary>A ball of radius 0.5.</summary>
    public static Mesh Sphere(int segments = 32) => Capsule(1, segments, "Sphere");

    /// <summary>An upright capsule of radius 0.5; the height counts its round ends.</summary>
    public static Mesh Capsule(float height = 2, int segments = 24, string name = "Capsule")
    {
        var (vertices, normals, uvs) = (new List<Vector3>(), new List<Vector3>(), new List<Vector2>());
        var rings = segments / 2 + 1;
        for (var ring = 0; ring <= rings; ring++)
            for (var i = 0; i <= segments; i++)
            {
                // The middle ring stands twice, at the two ends of the straight part.
                var upper = ring > rings / 2;
                // With 24 segments there are 14 rings, and 6 and 7 both get 6 / 12 of the half
                // turn: tilt 0. Only a multiple of 4 puts the doubled ring exactly there.
                var tilt = MathF.PI * (upper ? ring - 1 : ring) / (rings - 1) - MathF.PI / 2;
                // The last column lies on the first but has u = 1; without it the last strip would
                // run the whole picture backwards.
                var turn = MathF.Tau * i / segments;
                var normal = new Vector3(MathF.Cos(tilt) * MathF.Cos(turn), MathF.Sin(tilt), MathF.Cos(tilt) * MathF.Sin(turn));
                vertices.Add(normal / 2 + new Vector3(0, (height / 2 - 0.5f) * (upper ? 1 : -1), 0));
                normals.Add(normal);
                // By the way along the surface, or a picture would be cut at the middle of a ball.
                var way = (tilt + MathF.PI / 2) / 2 + (upper ? height - 1 : 0);
                uvs.Add(new Vector2((float)i / segments, way / (MathF.PI / 2 + height - 1)));
            }
        var capsule = Finish(name, vertices, normals, uvs, Cover(step: 1));
        // From afar every other corner will do.
        capsule.Coarser = [[[.. Cover(step: 2)]]];
        return capsule;

        List<int> Cover(int step)
        {
            var triangles = new List<int>();
            // Both middle rings count as the same number, so the straight part keeps its two ends:
            // for 24 segments step 2 leaves 0, 2, 4, 6, 7, 9, 11 and 13.
            int[] drawn = [.. Enumerable.Range(0, rings + 1).Where(ring => (ring > rings / 2 ? ring - 1 : ring) % step == 0)];
            foreach (var (ring, next) in drawn.Zip(drawn.Skip(1)))
                for (var i = 0; i < segments; i += step)
                {
                    // A ring holds segments + 1 vertices: with 24, ring 2 and i = 3 give 53.
                    var (a, b) = (ring * (segments + 1) + i, next * (segments + 1) + i);
                    triangles.AddRange([a, b, a + step, a + step, b, b + step]);
                }
            return triangles;
        }
    }

    private static Mesh Finish(string name, List<Vector3> vertices, List<Vector3> normals, List<Vector2> uvs, List<int> triangles) =>
        new() { Name = name, Vertices = [.. vertices], Normals = [.. normals], Uvs = [.. uvs], Triangles = [[.. triangles]] };
}
