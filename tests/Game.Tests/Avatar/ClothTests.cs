/*
 * Plays the clips on the shipped figure and measures how far skin comes out through shirt, shorts
 * or socks. Covered first pairs skin points with cloth points in the resting meshes. For each
 * clip, Show then poses the bones, Follow takes over their matrices, and Point and Normal give the
 * deformed places that are compared. The order matters: a Posed that has not followed since the
 * last Show still answers with the old pose.
 */
namespace Ostrelle.Game.Tests;

/// <summary>Clothes go with the body: whoever moves must not stick out of them.</summary>
public sealed class ClothTests : GameTest
{
    /// <summary>What lies between skin and the cloth over it, at rest about a centimetre, may be used up by this much more.</summary>
    private const float Allowed = 0.004f;

    /// <summary>Above it the neck is bare.</summary>
    private const float CollarHeight = 1.54f;

    /// <summary>
    /// Dividing by one less than this samples both ends of a clip: moment 0 is its start and moment
    /// 7 its full length.
    /// </summary>
    private const int Moments = 8;

    private readonly Bundle players = Bundle.Open(Path.Combine(ShippedData.Files, Footballer.Bundle), out _);
    private readonly SceneObject figure;

    public ClothTests() => figure = players.Get<SceneObject>(Footballer.Template).Clone();

    [Theory]
    [InlineData(Footballer.Shirt)]
    [InlineData(Footballer.Shorts)]
    [InlineData(Footballer.Socks)]
    public void No_clip_lets_skin_through(string part)
    {
        var (skin, cloth) = (new Posed(figure, Footballer.Skin), new Posed(figure, part));
        var covered = Covered(skin.Mesh, cloth.Mesh);
        // Guards against an empty success: with no pairs, no clip could ever fail.
        Assert.True(covered.Count > 40, $"Only {covered.Count} points of the skin lie below it.");
        var holes = new List<string>();
        foreach (var clip in players.GetAll<Clip>().Where(clip => !clip.Name.StartsWith("Face")))
        {
            var worst = 0f;
            for (var moment = 0; moment < Moments; moment++)
            {
                Show(clip, clip.Length * moment / (Moments - 1));
                skin.Follow();
                cloth.Follow();
                // Depth is positive where the skin lies outside the cloth, measured along the
                // cloth's normal. Comparing it with the worst so far first spares the costly walk
                // over the triangles in Hides. A depth of 0.006 is reported as 6 mm.
                foreach (var (under, over) in covered)
                    if (Vector3.Dot(skin.Point(under) - cloth.Point(over), cloth.Normal(over)) is var depth && depth > MathF.Max(worst, Allowed) && !cloth.Hides(skin.Point(under), skin.Normal(under)))
                        worst = depth;
            }
            if (worst > Allowed) holes.Add($"{clip.Name} {worst * 1000:0} mm");
        }
        Assert.True(holes.Count == 0, string.Join(", ", holes));
    }

    private void Show(Clip clip, float time)
    {
        // A missing player converts to false, so one is added the first time and used again
        // afterwards.
        var player = figure.Get<ClipPlayer>() is var own && own ? own : figure.Add<ClipPlayer>();
        player.Clips = [clip];
        var state = player.States[0];
        (state.Enabled, state.Weight, state.Wrap, state.Time) = (true, 1, WrapMode.Clamp, time);
        // Applies the pose at once, without a frame having to pass.
        player.Sample();
    }

    /// <summary>Points of the skin, each with the point of the outer cloth that lies over it when he stands still.</summary>
    private static List<(int Skin, int Cloth)> Covered(Mesh skin, Mesh cloth)
    {
        var pairs = new List<(int, int)>();
        for (var s = 0; s < skin.Vertices.Length; s++)
        {
            if (skin.Vertices[s].Y > CollarHeight) continue;
            // The starting distance is also the limit: cloth 12 mm or more to the side is no
            // partner, and -1 then leaves the point out.
            var (best, nearest) = (-1, 0.012f);
            for (var c = 0; c < cloth.Vertices.Length; c++)
            {
                var way = cloth.Vertices[c] - skin.Vertices[s];
                var outward = Vector3.Dot(way, skin.Normals[s]);
                // Partners lie 1 to 35 mm outward and face roughly the same way; a dot product of
                // 0.6 is about 53 degrees.
                if (outward is < 0.001f or > 0.035f || Vector3.Dot(cloth.Normals[c], skin.Normals[s]) < 0.6f) continue;
                // What is left of the way without its outward part. With normal (0, 0, 1), a way
                // of (0.003, 0, 0.01) goes 10 mm outward and 3 mm aside.
                var aside = (way - skin.Normals[s] * outward).Length();
                if (aside < nearest) (best, nearest) = (c, aside);
            }
            if (best >= 0) pairs.Add((s, best));
        }
        return pairs;
    }

    /// <summary>A mesh as its bones have it now.</summary>
    private sealed class Posed
    {
        private readonly SkinnedRenderer renderer;
        private readonly Matrix4x4[] bones;

        public Posed(SceneObject figure, string part)
        {
            renderer = Footballer.RendererOf(figure, part);
            bones = new Matrix4x4[renderer.Bones.Length];
        }

        public Mesh Mesh => renderer.Mesh;

        public void Follow()
        {
            // Vectors are rows here, so the bind pose acts first and takes the point into the
            // bone's space, and the bone's matrix then takes it into the world.
            for (var i = 0; i < bones.Length; i++) bones[i] = Mesh.BindPoses[i] * renderer.Bones[i].WorldMatrix;
        }

        public Vector3 Point(int i) => Vector3.Transform(Mesh.Vertices[i], Blend(Mesh.Weights[i]));

        /// <summary>
        /// Blended matrices need not keep lengths, so the normal is made a unit again; depths are
        /// measured along it.
        /// </summary>
        public Vector3 Normal(int i) => Vector3.Normalize(Vector3.TransformNormal(Mesh.Normals[i], Blend(Mesh.Weights[i])));

        /// <summary>Whether the way out from a point leads through the mesh: into a fold, or under another part of it.</summary>
        public bool Hides(Vector3 point, Vector3 outward)
        {
            var corners = Mesh.Triangles[0];
            for (var t = 0; t < corners.Length; t += 3)
                if (Crosses(point, outward, Point(corners[t]), Point(corners[t + 1]), Point(corners[t + 2]))) return true;
            return false;
        }

        /// <summary>
        /// Solves for where the ray meets the triangle's plane: u and v are the shares along the
        /// two edges, the last value is the distance. From (0.25, 0.25, 0) along z, the triangle
        /// (0, 0, 0.1), (1, 0, 0.1), (0, 1, 0.1) gives u = v = 0.25 and distance 0.1, a hit. Only
        /// hits nearer than 0.2 ahead count, from either side.
        /// </summary>
        private static bool Crosses(Vector3 from, Vector3 way, Vector3 a, Vector3 b, Vector3 c)
        {
            var (ab, ac) = (b - a, c - a);
            var side = Vector3.Cross(way, ac);
            var area = Vector3.Dot(ab, side);
            // The ray runs along the plane, or the triangle has no area; dividing would give
            // nonsense.
            if (MathF.Abs(area) < 1e-9f) return false;
            var u = Vector3.Dot(from - a, side) / area;
            var rest = Vector3.Cross(from - a, ab);
            var v = Vector3.Dot(way, rest) / area;
            return u >= 0 && v >= 0 && u + v <= 1 && Vector3.Dot(ac, rest) / area is > 0 and < 0.2f;
        }

        private Matrix4x4 Blend(BoneWeights w) =>
            bones[w.Bone0] * w.Weights.X + bones[w.Bone1] * w.Weights.Y + bones[w.Bone2] * w.Weights.Z + bones[w.Bone3] * w.Weights.W;
    }
}
