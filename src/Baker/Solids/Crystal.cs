/*
 * Shapes a convex stone from planes whose normals look outwards; the body is what lies behind all
 * of them. Cut collects them from Planes, has Outline clip a large square on each plane by all the
 * others, and makes a fan of triangles from what is left. Faces share no vertices, so each looks
 * flat in the light.
 */
namespace Ostrelle.Baker;

/// <summary>
/// What is left of a box when planes have cut off its corners. The texture's x is 0 along the edges of a face and 1 in its
/// middle, so that a surface can tell how near an edge is.
/// </summary>
internal static class Crystal
{
    private const float Lean = 0.05f;

    public static Mesh Cut(SolidRecipe recipe)
    {
        var half = new Vector3(recipe.Width, recipe.Height, recipe.Depth) / 2;
        // The array keeps the planes fixed: running through Planes again would draw new numbers
        // from the same Random. A seed gives the same stone only while the order of draws stays
        // the same.
        var planes = Planes(recipe, half, new Random((int)recipe.Seed)).ToArray();
        var (vertices, normals, uvs, triangles) = (new List<Vector3>(), new List<Vector3>(), new List<Vector2>(), new List<int>());
        foreach (var (i, plane) in planes.Index())
        {
            var face = Outline(planes, i, half.Length() * 4);
            // The other planes can cut a face away entirely, and then it adds nothing to the mesh.
            if (face.Count < 3) continue;
            var middle = face.Aggregate(Vector3.Zero, static (sum, corner) => sum + corner) / face.Count;
            var first = vertices.Count;
            vertices.AddRange([middle, .. face]);
            normals.AddRange(Enumerable.Repeat(plane.Normal, face.Count + 1));
            uvs.AddRange([Vector2.One, .. Enumerable.Repeat(Vector2.Zero, face.Count)]);
            for (var corner = 0; corner < face.Count; corner++)
                triangles.AddRange([first, first + 1 + corner, first + 1 + (corner + 1) % face.Count]);
        }
        return new Mesh { Vertices = [.. vertices], Normals = [.. normals], Uvs = [.. uvs], Triangles = [[.. triangles]] };
    }

    /// <summary>The sides of the box, none of them quite upright, and the cuts.</summary>
    private static IEnumerable<Plane> Planes(SolidRecipe recipe, Vector3 half, Random chance)
    {
        foreach (var side in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ])
            yield return new Plane(Vector3.Normalize(side + Direction() * Lean), -Vector3.Dot(Vector3.Abs(side), half));
        for (var i = 0; i < recipe.Cuts; i++)
        {
            // Dividing by half cuts a long box like a stretched cube. A plane with this normal
            // just touches the box at the distance corner; the cut lies further in, with a Bite of
            // 0.5 at 0.8 down to 0.5 of it. A Bite below 1 keeps the centre inside.
            var normal = Vector3.Normalize(Direction() / half);
            var corner = Vector3.Dot(Vector3.Abs(normal), half);
            yield return new Plane(normal, -corner * (1 - recipe.Bite * (0.4f + 0.6f * chance.NextSingle())));
        }

        Vector3 Direction() => Vector3.Normalize(new Vector3(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f));
    }

    /// <summary>What the others leave of a plane, clockwise as seen from outside.</summary>
    private static List<Vector3> Outline(Plane[] planes, int index, float reach)
    {
        var plane = planes[index];
        var turn = Maths.LookRotation(plane.Normal, MathF.Abs(plane.Normal.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY);
        var (right, up) = (Vector3.Transform(Vector3.UnitX, turn) * reach, Vector3.Transform(Vector3.UnitY, turn) * reach);
        var middle = plane.Normal * -plane.D;
        List<Vector3> face = [middle - right - up, middle + right - up, middle + right + up, middle - right + up];
        foreach (var (i, cut) in planes.Index())
            if (i != index) face = Clip(face, cut);
        return face;
    }

    private static List<Vector3> Clip(List<Vector3> face, Plane cut)
    {
        var left = new List<Vector3>();
        for (var i = 0; i < face.Count; i++)
        {
            var (a, b) = (face[i], face[(i + 1) % face.Count]);
            var (heightA, heightB) = (Plane.DotCoordinate(cut, a), Plane.DotCoordinate(cut, b));
            if (heightA <= 0) left.Add(a);
            // Heights of 1 and -3 put the new corner at 1 / (1 + 3), a quarter of the way. A
            // corner exactly on the plane has height 0 and is already kept, so it adds no second
            // point here.
            if (heightA * heightB < 0) left.Add(Vector3.Lerp(a, b, heightA / (heightA - heightB)));
        }
        return left;
    }
}
