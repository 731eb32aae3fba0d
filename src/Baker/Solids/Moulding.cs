namespace Ostrelle.Baker;

/// <summary>One piece of a moulded thing, given by its distance.</summary>
/// <param name="Cell">How finely it is looked at, in metres.</param>
/// <param name="Triangles">What it may cost.</param>
/// <param name="Kind">The texture's first coordinate, by which a shader tells the pieces apart.</param>
/// <param name="Shades">Not what will be moved away from the others.</param>
internal sealed record Moulded(Func<Vector3, float> Distance, float Cell, int Triangles, Color Color, float Kind = 0, bool Shades = true);

/// <summary>Makes a mesh of rounded pieces. Their colours are darker where pieces shade each other.</summary>
internal static class Moulding
{
    public static Mesh Make(Vector3 min, Vector3 max, params Moulded[] pieces)
    {
        Moulded[] shading = [.. pieces.Where(static piece => piece.Shades)];
        var shade = new Shade(p => MathF.Min(shading.Min(piece => piece.Distance(p)), p.Y - MathF.Min(min.Y + 0.02f, 0)));
        var mesh = new Mesh();
        foreach (var piece in pieces)
        {
            var solid = new Solid(piece.Distance, min, max);
            var surface = MeshReducer.Reduce(SurfaceMesher.Wrap(solid, piece.Cell), piece.Triangles);
            var first = mesh.Vertices.Length;
            Vector3[] normals = [.. surface.Points.Select(p => solid.Normal(p, 0.003f))];
            mesh.Vertices = [.. mesh.Vertices, .. surface.Points];
            mesh.Normals = [.. mesh.Normals, .. normals];
            mesh.Uvs = [.. mesh.Uvs, .. surface.Points.Select(_ => new Vector2(piece.Kind, 0))];
            mesh.Colors = [.. mesh.Colors, .. surface.Points.Select((p, i) => Color.Lerp(Color.Black, piece.Color, MathF.Min(1, shade.At(p, normals[i]) * 1.15f)))];
            mesh.Triangles = [[.. mesh.Triangles.SelectMany(static t => t), .. surface.Triangles.Select(t => t + first)]];
        }
        mesh.Coarser = MeshReducer.Reduce(mesh, null, 0.33f, 0.11f);
        return mesh;
    }
}
