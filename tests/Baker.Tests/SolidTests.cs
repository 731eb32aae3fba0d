/*
 * Builds meshes from small recipes and checks them by their signed volume, which comes out wrong
 * if faces are missing or turned round.
 */
namespace Ostrelle.Baker.Tests;

public sealed class SolidTests
{
    /// <summary>A face with a gap or turned inside out would be a hole in the ice.</summary>
    [Theory]
    [InlineData(0, 0.98f)]
    [InlineData(40, 0.7f)]
    public void A_crystal_is_closed_and_faces_outwards(float cuts, float leastVolume)
    {
        var mesh = Crystal.Cut(new SolidRecipe { Width = 1, Height = 2, Depth = 0.5f, Cuts = cuts, Bite = 0.2f });
        Assert.InRange(VolumeOf(mesh), leastVolume - 0.05f, 1.05f);
    }

    [Fact]
    public void A_turned_body_is_closed_and_faces_outwards()
    {
        var cone = Turned.Make(Turned.ReadProfile("0 0, 1 0, 0 3")!);
        // The exact cone has π · 1² · 3 / 3 = 3.14; flat sides take a little away.
        Assert.InRange(VolumeOf(cone), 3.0f, 3.15f);
        Assert.Null(Turned.ReadProfile("0 0, 1"));
    }

    private static float VolumeOf(Mesh mesh)
    {
        var (volume, area) = (0f, Vector3.Zero);
        var corners = mesh.Triangles[0];
        for (var i = 0; i < corners.Length; i += 3)
        {
            var (a, b, c) = (mesh.Vertices[corners[i]], mesh.Vertices[corners[i + 1]], mesh.Vertices[corners[i + 2]]);
            var across = Vector3.Cross(b - a, c - a);
            Assert.True(Vector3.Dot(across, mesh.Normals[corners[i]]) >= 0);
            // Each triangle spans a tetrahedron with the origin; the signed volumes add up to the
            // body's.
            volume += Vector3.Dot(a, Vector3.Cross(b, c)) / 6;
            area += across;
        }
        // The area vectors of a closed surface cancel out.
        Assert.True(area.Length() < 0.001f);
        return volume;
    }
}
