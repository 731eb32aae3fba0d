using System.Numerics;
using System.Runtime.CompilerServices;

namespace Ostrelle.Baker.Tests;

/// <summary>The modelled footballer, as the game gets him.</summary>
public class FigureTests(FigureTests.Figure figure) : IClassFixture<FigureTests.Figure>
{
    public static TheoryData<string> Names => ["Player_Geo", "Shirt_Geo", "Pants_Geo", "Socks_Geo", "Shoe_Geo"];

    [Theory]
    [InlineData("Smile")]
    [InlineData("Shout")]
    [InlineData("Blink")]
    public void Expressions_move_the_face_and_nothing_else(string name)
    {
        var body = figure["Player_Geo"];
        var shape = Assert.Single(body.Shapes, s => s.Name == name);
        var moved = body.Vertices.Where((_, i) => shape.Offsets[i] != Vector3.Zero).ToArray();
        Assert.True(moved.Length > 40, "It is hardly seen.");
        Assert.All(moved, v => Assert.True(v.Y > 1.5f && v.Z > -0.03f, $"{v} is no part of the face."));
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
        var number = mesh.Vertices.Select(v => places.TryGetValue(v, out var known) ? known : places[v] = places.Count).ToArray();
        var open = new Dictionary<(int, int), int>();
        foreach (var part in mesh.Triangles)
            for (var t = 0; t < part.Length; t += 3)
                for (var k = 0; k < 3; k++)
                {
                    var (a, b) = (number[part[t + k]], number[part[t + (k + 1) % 3]]);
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
    [InlineData("wardrobe/shoes.gpak/Cowboy", ".footwear")]
    public void Worn_parts_fit_the_skeleton(string part, string ending)
    {
        var source = new Source(Figure.Content, part + ending, ending);
        Importer importer = ending == ".hair" ? new HairImporter() : new FootwearImporter();
        importer.Import(source);
        Assert.Empty(source.Errors);
        using var file = new MemoryStream();
        BundleFile.Write(file, source.Assets);
        var bundle = Bundle.Read("parts.gpak", file.ToArray(), out _)!;
        var renderer = bundle.Get<SceneObject>(source.Name)!.GetInChildren<SkinnedRenderer>()!;
        Assert.Equal(renderer.Mesh!.BoneNames, renderer.Bones.Select(b => b.Name));
        Assert.All(renderer.Mesh.BoneNames, bone => Assert.True(figure.Skeleton.Number(bone) >= 0, bone));
        Assert.NotNull(renderer.SharedMaterial);
    }

    public sealed class Figure
    {
        public Skeleton Skeleton { get; } = Skeleton.Parse(File.ReadAllText(Path.Combine(Content, ClipImporter.SkeletonFile)));

        /// <summary>Made when the first test asks: it takes seconds, and another process may run these tests.</summary>
        internal IReadOnlyList<Mesh> Meshes => field ??= new FigureModeller(Skeleton).Make();

        internal Mesh this[string name] => Meshes.Single(m => m.Name == name);

        public static string Content => Folder();

        private static string Folder([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../content");
    }
}
