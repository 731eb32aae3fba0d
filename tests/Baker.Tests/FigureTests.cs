/*
 * Checks the meshes that FigureModeller makes from the shipped skeleton and faces, and the hair
 * and hats worn with them. xUnit makes one Figure for the class and hands it to the constructor of
 * each test, so the tests share its meshes and must not alter them. Many checks rest on lists that
 * run side by side: entry i of a shape's offsets, of the weights, uvs or colours belongs to vertex
 * i. Names feeds the tests that are run for each mesh, while the others pick their mesh, clip or
 * part themselves.
 */
using System.Runtime.CompilerServices;

namespace Ostrelle.Baker.Tests;

/// <summary>The modelled footballer, as the game gets him.</summary>
public class FigureTests(FigureTests.Figure figure) : IClassFixture<FigureTests.Figure>
{
    public static TheoryData<string> Names => ["Player_Geo", "Shirt_Geo", "Pants_Geo", "Socks_Geo", "Shoe_Geo"];

    [Theory]
    [InlineData("Smile")]
    [InlineData("Shout")]
    [InlineData("Anger")]
    [InlineData("Blink")]
    public void Expressions_move_the_face_and_nothing_else(string name)
    {
        var body = figure["Player_Geo"];
        var shape = Assert.Single(body.Shapes, s => s.Name == name);
        // The comparison with zero is exact, so the least stir outside the face fails the test.
        var moved = body.Vertices.Where((_, i) => shape.Offsets[i] != Vector3.Zero).ToArray();
        Assert.True(moved.Length > 40, "It is hardly seen.");
        Assert.All(moved, v => Assert.True(v.Y > 1.5f && v.Z > -0.03f, $"{v} is no part of the face."));
    }

    /// <summary>In the distance only the face keeps more triangles than it seems to need.</summary>
    [Fact]
    public void Only_skin_has_a_face() =>
        Assert.Equal((true, false, false), (figure["Player_Geo"].HasFace, figure["Shirt_Geo"].HasFace, figure["Socks_Geo"].HasFace));

    /// <summary>Colours alone don't tell men apart in the distance.</summary>
    [Fact]
    public void Every_face_has_a_head_of_its_own()
    {
        var body = figure["Player_Geo"];
        var forms = Figure.Faces.Select(face => Assert.Single(body.Shapes, s => s.Name == face.Name).Offsets).ToArray();
        // Each pair is compared once, as j stays below i. One vertex that lies more than 0.006
        // apart in the two shapes is enough.
        for (var i = 0; i < forms.Length; i++)
            for (var j = 0; j < i; j++)
                Assert.True(forms[i].Zip(forms[j], Vector3.Distance).Max() > 0.006f, $"{Figure.Faces[i].Name} and {Figure.Faces[j].Name} look alike.");
    }

    /// <summary>Lids that come down in a straight line would run through the ball.</summary>
    [Fact]
    public void Shut_lids_lie_over_the_eyeball()
    {
        var body = figure["Player_Geo"];
        var blink = body.Shapes.Single(s => s.Name == "Blink").Offsets;
        // Part 1 of the triangles is narrowed by place to the eye at positive X. Indices repeat
        // here, which does no harm as only extremes are read.
        var ball = body.Triangles[1].Select(i => body.Vertices[i]).Where(v => v.X > 0.005f && v.Y > 1.66f).ToArray();
        var centre = new Vector3((ball.Min(v => v.X) + ball.Max(v => v.X)) / 2, (ball.Min(v => v.Y) + ball.Max(v => v.Y)) / 2, (ball.Min(v => v.Z) + ball.Max(v => v.Z)) / 2);
        var radius = ball.Max(v => v.X) - centre.X;
        var shut = body.Vertices.Zip(blink, (v, way) => (Place: v + way, Way: way.Length())).Where(v => v.Place.X > 0 && v.Way > 0.008f).ToArray();
        Assert.True(shut.Length > 5);
        // A lid may dip 7 percent into the ball, and further only behind its front. With a radius
        // of 0.01 a vertex must be over 0.0093 from the centre, unless its Z is less than 0.007
        // ahead of it.
        Assert.All(shut, v => Assert.True(Vector3.Distance(v.Place, centre) > radius * 0.93f || v.Place.Z < centre.Z + radius * 0.7f, $"{v.Place} lies inside."));

        // Between its corners a triangle is flat: there the iris came through.
        var iris = ball.Max(v => v.Z) - centre.Z;
        // Chunk gives the three corners of one triangle. A single corner that the blink moves is
        // enough, but all three must end in front of this eye.
        var lids = body.Triangles[0].Chunk(3).Where(t => t.Any(i => blink[i].Length() > 0.004f) && t.All(i => Shut(i).X > 0 && Shut(i).Z > centre.Z + radius * 0.5f));
        Assert.All(lids, t => Assert.True(Vector3.Distance((Shut(t[0]) + Shut(t[1]) + Shut(t[2])) / 3, centre) > iris, $"The eye shows at {Shut(t[0])}."));

        Vector3 Shut(int i) => body.Vertices[i] + blink[i];
    }

    /// <summary>Else her skin would come through, or stand in sleeves and socks that are too wide.</summary>
    [Theory]
    [InlineData("Shirt_Geo")]
    [InlineData("Pants_Geo")]
    [InlineData("Socks_Geo")]
    public void A_womans_clothes_go_where_her_body_goes(string name)
    {
        var (body, clothes) = (figure["Player_Geo"], figure[name]);
        var (skin, cloth) = (Ways(body), Ways(clothes));
        var covered = 0;
        for (var i = 0; i < cloth.Length; i++)
        {
            var below = Enumerable.Range(0, skin.Length).MinBy(s => Vector3.DistanceSquared(body.Vertices[s], clothes.Vertices[i]));
            // Inside the collar the neck follows her chin.
            if (clothes.Vertices[i].Y > 1.5f || Vector3.Distance(body.Vertices[below], clothes.Vertices[i]) > 0.02f) continue;
            covered++;
            Assert.True(Vector3.Distance(skin[below], cloth[i]) < 0.006f, $"They part at {clothes.Vertices[i]}.");
        }
        // The loop passes over cloth without skin close by, so a mesh that it skipped entirely
        // would pass if nothing were counted.
        Assert.True(covered > 20);
        Assert.True(cloth.Max(way => way.Length()) > 0.005f, "It is a man's.");

        static Vector3[] Ways(Mesh mesh) => mesh.Shapes.Single(shape => shape.Name == "Ida").Offsets;
    }

    [Fact]
    public void Whoever_rejoices_clenches_his_fists()
    {
        var body = figure["Player_Geo"];
        var joy = body.Shapes.Single(shape => shape.Name == "Joy").Offsets;
        Assert.True(body.Vertices.Max(v => v.X) - body.Vertices.Zip(joy, (v, way) => (v + way).X).Max() > 0.015f);
    }

    /// <summary>Where it stood out at the nape the light caught it, and the collar looked torn.</summary>
    [Fact]
    public void The_collar_is_sewn_into_the_shirt_all_the_way_round()
    {
        var shirt = figure["Shirt_Geo"];
        var band = Enumerable.Range(0, shirt.Vertices.Length).Where(i => shirt.Uvs[i].Y is > 0.335f and < 0.405f).ToArray();
        // The rim is what lies within 0.0015 of the band's lowest V. With an empty band Min is not
        // reached, and the count below fails instead.
        var rim = band.Where(i => shirt.Uvs[i].Y < band.Min(b => shirt.Uvs[b].Y) + 0.0015f).ToArray();
        Assert.True(rim.Length > 20);
        Assert.All(rim, i => Assert.True(shirt.Colors[i].R < 0.6f, $"Light falls on {shirt.Vertices[i]}."));
    }

    /// <summary>It was wrung to a knot when the arm went up, and sleeve and shoulder came apart.</summary>
    [Theory]
    [InlineData("Win")]
    [InlineData("WinFists")]
    [InlineData("Loss")]
    [InlineData("WallJoyLeap")]
    [InlineData("KeeperJumpHigh")]
    public void An_armhole_stays_open_wherever_the_arm_goes(string clip)
    {
        var shirt = figure["Shirt_Geo"];
        // Vertices at positive X where Armhole is nearly zero. They are picked at rest and kept by
        // index, so the same ring is measured in each pose.
        int[] seam = [.. Enumerable.Range(0, shirt.Vertices.Length).Where(i => shirt.Vertices[i].X > 0 && MathF.Abs(TorsoShape.Armhole(shirt.Vertices[i])) < 0.001f)];
        var width = Width(i => shirt.Vertices[i]);
        var posed = new ClipOnFigure(ShippedClips.All[clip]);
        for (var time = 0f; time < ShippedClips.All[clip].Length; time += 0.1f)
        {
            posed.At(time);
            // The bind pose comes first and takes a vertex into the bone's space, then the world
            // matrix takes it to where the bone is now. The matrices follow the order of
            // BoneNames, which the weights index.
            Matrix4x4[] bones = [.. shirt.BoneNames.Select((name, i) => shirt.BindPoses[i] * posed.Bone(name).WorldMatrix)];
            Assert.True(Width(i => Place(i, bones)) > width * 0.7f, $"It is pinched at {time:0.0} s.");
        }

        float Width(Func<int, Vector3> place)
        {
            // Measured from the ring's own middle, the width doesn't depend on where the arm has
            // carried it.
            var middle = seam.Aggregate(Vector3.Zero, (sum, i) => sum + place(i)) / seam.Length;
            return seam.Average(i => Vector3.Distance(place(i), middle));
        }

        Vector3 Place(int i, Matrix4x4[] bones)
        {
            var w = shirt.Weights[i];
            // The four matrices are blended before the vertex is transformed. That needs weights
            // that add up to 1: with less the vertex would be drawn towards the origin.
            return Vector3.Transform(shirt.Vertices[i], bones[w.Bone0] * w.Weights.X + bones[w.Bone1] * w.Weights.Y + bones[w.Bone2] * w.Weights.Z + bones[w.Bone3] * w.Weights.W);
        }
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Every_bone_is_one_of_the_skeleton(string name) =>
        Assert.All(figure[name].BoneNames, bone => Assert.True(figure.Skeleton.Number(bone) >= 0, bone));

    [Theory]
    [MemberData(nameof(Names))]
    public void Weights_add_up_and_name_bones_of_the_mesh(string name)
    {
        var mesh = figure[name];
        Assert.Equal(mesh.Vertices.Length, mesh.Weights.Length);
        foreach (var w in mesh.Weights)
        {
            Assert.Equal(1, w.Weights.X + w.Weights.Y + w.Weights.Z + w.Weights.W, 0.001f);
            // Bones without weight count too, as skinning reads all four matrices.
            Assert.True(Math.Max(Math.Max(w.Bone0, w.Bone1), Math.Max(w.Bone2, w.Bone3)) < mesh.BoneNames.Length);
        }
    }

    /// <summary>Every side of a triangle is some neighbour's side in the other direction.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void The_surface_has_no_holes(string name)
    {
        var mesh = figure[name];
        var places = new Dictionary<Vector3, int>();
        // Vertices split along a seam share a place and get one number, else the seam would pass
        // for a hole. Their places must be exactly equal. The count is read before the new place
        // goes in, so numbers start at 0.
        var number = mesh.Vertices.Select(v => places.TryGetValue(v, out var known) ? known : places[v] = places.Count).ToArray();
        var open = new Dictionary<(int, int), int>();
        foreach (var part in mesh.Triangles)
            for (var t = 0; t < part.Length; t += 3)
                for (var k = 0; k < 3; k++)
                {
                    var (a, b) = (number[part[t + k]], number[part[t + (k + 1) % 3]]);
                    // Each side adds 1 in its own direction and takes 1 from the other, so
                    // neighbours with the same winding cancel out. A lone triangle 0, 1, 2 leaves
                    // (0, 1) at 1 and (1, 0) at -1, six entries in all.
                    open[(a, b)] = open.GetValueOrDefault((a, b)) + 1;
                    open[(b, a)] = open.GetValueOrDefault((b, a)) - 1;
                }
        Assert.Equal(0, open.Values.Count(v => v != 0));
    }

    [Fact]
    public void He_stays_within_ten_thousand_triangles_or_so() =>
        Assert.InRange(figure.Meshes.Sum(m => m.Triangles.Sum(t => t.Length / 3)), 6_000, 12_000);

    /// <summary>What is worn on top finds its bones by name, and hangs below the last of them.</summary>
    [Theory]
    [InlineData("wardrobe/hair.gpak/Long", ".hair")]
    [InlineData("wardrobe/hair.gpak/Afro", ".hair")]
    [InlineData("wardrobe/hair.gpak/hairSombrero", ".hat")]
    public void Worn_parts_fit_the_skeleton(string part, string ending)
    {
        var source = new Source(Figure.Content, part + ending, ending);
        new HairImporter().Import(source);
        Assert.Empty(source.Errors);
        // Written and read back, so that the checks see what a reader of the bundle gets and not
        // the importer's own objects.
        using var file = new MemoryStream();
        BundleFile.Write(file, source.Assets);
        var bundle = Bundle.Read("parts.gpak", file.ToArray(), out _)!;
        var renderer = bundle.Get<SceneObject>(source.Name)!.GetInChildren<SkinnedRenderer>()!;
        // The order must agree as well as the names, since weights refer to bones by index.
        Assert.Equal(renderer.Mesh!.BoneNames, renderer.Bones.Select(b => b.Name));
        Assert.All(renderer.Mesh.BoneNames, bone => Assert.True(figure.Skeleton.Number(bone) >= 0, bone));
        Assert.NotNull(renderer.SharedMaterial);
    }

    public sealed class Figure
    {
        public Skeleton Skeleton { get; } = Skeleton.Parse(File.ReadAllText(Path.Combine(Content, ClipImporter.SkeletonFile)));

        /// <summary>Made when the first test asks: it takes seconds, and another process may run these tests.</summary>
        internal IReadOnlyList<Mesh> Meshes => field ??= new FigureModeller(Skeleton).Make(Faces);

        internal static FaceLook[] Faces { get; } = [.. File.ReadLines(Path.Combine(Content, "match/players.gpak/Player.figure"))
            .Where(line => line.StartsWith("face ", StringComparison.Ordinal)).Select(line => FaceLook.Read(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)))];

        internal Mesh this[string name] => Meshes.Single(m => m.Name == name);

        public static string Content => Folder();

        /// <summary>
        /// The compiler fills in the path of this source file, as Content passes no argument. So
        /// the content is found whatever the working directory is.
        /// </summary>
        private static string Folder([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../content");
    }
}
