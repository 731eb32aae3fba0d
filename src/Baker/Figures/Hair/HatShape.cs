/*
 * Builds a hat as a list of solids in the space of the head bone, one colour each, chosen by the
 * style's cut. Pieces makes that list anew at each call; Make wraps each solid in a mesh of its
 * own, Distance treats them as one body, and Paint lays their colours side by side. Make and Paint
 * agree only through the order of the list, with the hair below the hat last in both. Distances
 * are negative inside, so MathF.Max keeps what two shapes share and MathF.Min unites them.
 */
using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>A hat from pieces of one colour each, above short hair. Places are those of the head bone.</summary>
internal sealed class HatShape(HatStyle style, HeadShape head)
{
    /// <summary>Where hats sit: above brows and ears, lower at the back.</summary>
    private static readonly Vector3 seat = new(0, 0.168f, -0.012f);

    /// <summary>The size of the colours' fields in the texture.</summary>
    private const int Field = 32;

    private readonly HairShape hair = new(new HairStyle { Top = 2, Sides = 3.2f, Edge = 22, Strands = 1.2f }, head);

    private sealed record Piece(Color Color, int Triangles, Func<Vector3, float> Distance);

    /// <summary>
    /// The nearest piece decides, which makes this the distance to the union of them; the hair is
    /// left out. Scale turns a length in head space back into one in the world.
    /// </summary>
    public float Distance(Vector3 world) => Pieces().Min(piece => piece.Distance(head.ToLocal(world))) * HeadShape.Scale;

    public Texture Paint(string name)
    {
        // A field for each piece and one more for the hair: a sombrero has four pieces, so its
        // texture is 5 * 32 = 160 pixels wide.
        var colors = Pieces().Select(static piece => piece.Color).Append(style.Hair).ToArray();
        using var canvas = new KitCanvas(Field * colors.Length, Field, style.Base);
        foreach (var (i, color) in colors.Index()) canvas.Box((float)i / colors.Length, 0, (i + 1f) / colors.Length, 1, color);
        return canvas.ToTexture(name);
    }

    public Part[] Make()
    {
        var pieces = Pieces();
        // A whole part takes its colour from the middle of one field, away from its neighbours.
        // With five fields the first piece sits at 0.1 and the hair at 0.9, in place of the hair's
        // own unwrapping.
        return
        [
            .. pieces.Select((piece, i) => Make(piece, (i + 0.5f) / (pieces.Length + 1))),
            hair.Make(500) with { Unwrap = (_, _) => new Vector2((pieces.Length + 0.5f) / (pieces.Length + 1), 0.5f) },
        ];
    }

    private Part Make(Piece piece, float u)
    {
        // The box has to enclose the pieces of whichever cut is worn. The sombrero's pompons reach
        // furthest, about 0.232 to the sides and 0.258 to the back.
        var solid = new Solid(p => piece.Distance(head.ToLocal(p)) * HeadShape.Scale, head.ToWorld(new Vector3(-0.27f, 0.10f, -0.28f)), head.ToWorld(new Vector3(0.27f, 0.40f, 0.26f))) { Steepness = 1.6f };
        return new Part(MeshReducer.Reduce(SurfaceMesher.Wrap(solid, 0.0035f), piece.Triangles), p => solid.Normal(p, 0.003f), (_, _) => new Vector2(u, 0.5f));
    }

    private Piece[] Pieces() => style.Cut switch
    {
        HatCut.Sombrero =>
        [
            new(style.Base, 1300, static p => Join(Crown(p, 0.130f, 0.040f), Brim(p, 0.215f, 1.1f, 0), 0.02f)),
            new(style.Band, 260, static p => Band(p, 0.012f)),
            new(style.Band, 500, static p => Edge(p, 0.213f, 1.1f)),
            new(style.Trim, 700, static p => Pompons(p, 0.221f, 1.1f)),
        ],
        HatCut.Cowboy =>
        [
            new(style.Base, 1500, static p => Join(Pinched(p), Brim(p, 0.175f, -0.3f, 8.5f), 0.016f)),
            new(style.Band, 260, static p => Band(p, 0.009f)),
            new(style.Trim, 60, static p => Ellipsoid(p, seat + new Vector3(0, 0.016f, 0.107f), new Vector3(0.011f, 0.011f, 0.006f))),
        ],
        HatCut.Woolly =>
        [
            new(style.Base, 900, static p => Cap(p, 0.010f) - Knit(p)),
            new(style.Band, 800, static p => Cuff(p, 0.020f) - Ribs(p)),
            new(style.Trim, 420, static p => Sphere(p, new Vector3(0, 0.268f, -0.016f), 0.030f) - 0.0035f * Noise.Humps(p / 0.012f)),
        ],
        _ =>
        [
            new(style.Base, 700, static p => Cap(p, 0.008f)),
            new(style.Band, 700, static p => MathF.Min(Cuff(p, 0.012f), MathF.Max(Cap(p, 0.0135f), MathF.Min(MathF.Abs(p.X), MathF.Abs(p.Z + 0.012f)) - 0.010f))),
            new(style.Trim, 700, static p => Horn(Mirrored(p))),
        ],
    };

    /// <summary>Follows the scalp, so far outside of it.</summary>
    private static float Cap(Vector3 p, float away) => MathF.Max(HeadShape.Scalp(Mirrored(p)) - away, Lower(p));

    /// <summary>
    /// Keeps a strip of the cap's shell, from its lower edge to 0.032 above it.
    /// </summary>
    private static float Cuff(Vector3 p, float away) => Meet(HeadShape.Scalp(Mirrored(p)) - away, MathF.Max(Lower(p), -Lower(p) - 0.032f), 0.008f);

    /// <summary>Above 0 below the edge of a cap, which runs deeper at the back.</summary>
    private static float Lower(Vector3 p) => 0.150f + 0.28f * p.Z - p.Y;

    /// <summary>
    /// Squeezing Z by 0.84 turns a round cone into an oval one: a foot of radius 0.092 becomes
    /// about 0.110 from the middle to the front. The second term cuts it off level, 0.012 below the
    /// seat.
    /// </summary>
    private static float Crown(Vector3 p, float height, float top) => MathF.Max(
        Limb(p with { Z = p.Z * 0.84f }, seat with { Z = -0.010f }, seat + new Vector3(0, height, 0), 0.092f, top), seat.Y - 0.012f - p.Y);

    /// <summary>A crown with a crease from front to back and a dent on each side of it.</summary>
    private static float Pinched(Vector3 p)
    {
        // The oval narrows as it rises: 0.1 above the seat its half width has gone from 0.086 to
        // 0.070. The top slopes up to the front.
        var d = Meet(Oval(p - seat, 0.086f - 0.16f * (p.Y - seat.Y), 0.106f - 0.10f * (p.Y - seat.Y)), MathF.Max(p.Y - 0.272f - 0.10f * p.Z, seat.Y - 0.012f - p.Y), 0.03f);
        d = Cut(d, Limb(p, new Vector3(0, 0.300f, -0.09f), new Vector3(0, 0.300f, 0.10f), 0.030f, 0.032f), 0.02f);
        return Cut(d, Ellipsoid(Mirrored(p), new Vector3(0.078f, 0.262f, 0.062f), new Vector3(0.030f, 0.034f, 0.034f)), 0.02f);
    }

    /// <param name="rise">How strongly it bends up all round, and on the sides alone.</param>
    private static float Brim(Vector3 p, float radius, float rise, float sides)
    {
        // Bending starts 0.09 from the axis, so the part under the crown stays level.
        var away = MathF.Max(Away(p) - 0.09f, 0);
        // Only the cowboy hat passes a value for the sides: at X = 0.175 it adds 8.5 * 0.085 *
        // 0.085, about 0.061, and the brim curls up beside the ears.
        var height = BrimHeight(away, rise) + sides * MathF.Max(MathF.Abs(p.X) - 0.09f, 0) * MathF.Max(MathF.Abs(p.X) - 0.09f, 0);
        return Meet(MathF.Abs(p.Y - height) * 0.8f - 0.0042f, Away(p) - radius, 0.006f);
    }

    /// <summary>
    /// The linear term lowers the brim before the square one lifts it: with a rise of 1.1 it is
    /// lowest about 0.011 out and stands near 0.218 at 0.125 out.
    /// </summary>
    private static float BrimHeight(float away, float rise) => seat.Y - 0.006f - 0.10f * away + rise * away * away * 4;

    private static float Away(Vector3 p) => new Vector2(p.X, (p.Z - seat.Z) * 0.94f).Length();

    /// <summary>
    /// A round tube along the rim. Its radius and rise have to follow those given to Brim, or it
    /// would come away from the brim.
    /// </summary>
    private static float Edge(Vector3 p, float radius, float rise) =>
        new Vector2(Away(p) - radius, p.Y - BrimHeight(radius - 0.09f, rise)).Length() - 0.0075f;

    private static float Pompons(Vector3 p, float radius, float rise)
    {
        const float step = MathF.Tau / 20;
        // Rounds the angle to the nearest of twenty places, so that one sphere does for the whole
        // ring. Dividing by 0.94 below undoes the squeeze used for the angle.
        var turn = MathF.Round(MathF.Atan2(p.X, (p.Z - seat.Z) * 0.94f) / step) * step;
        return Sphere(p, new Vector3(MathF.Sin(turn) * radius, BrimHeight(radius - 0.09f, rise) - 0.012f, MathF.Cos(turn) * radius / 0.94f + seat.Z), 0.0105f);
    }

    private static float Band(Vector3 p, float width)
    {
        var height = p.Y - seat.Y - 0.016f;
        // Narrows upwards with the crown; the width is half the band's height, so 0.012 gives a
        // band 0.024 high.
        return MathF.Max(Oval(p - seat, 0.0935f - 0.10f * height, 0.1115f - 0.10f * height), MathF.Abs(height) - width);
    }

    /// <summary>
    /// The factor must be a whole number, or the waves would not meet at the back, where the angle
    /// jumps from half a turn to minus half a turn. The same holds for Ribs.
    /// </summary>
    private static float Knit(Vector3 p) => 0.0016f * MathF.Sin(MathF.Atan2(p.X, p.Z + 0.012f) * 26);

    private static float Ribs(Vector3 p) => 0.0022f * MathF.Sin(MathF.Atan2(p.X, p.Z + 0.012f) * 34);

    /// <summary>Out of the helmet's side and up to a point.</summary>
    private static float Horn(Vector3 p)
    {
        var (root, knee, tip) = (new Vector3(0.076f, 0.190f, -0.012f), new Vector3(0.135f, 0.215f, -0.006f), new Vector3(0.150f, 0.300f, 0.012f));
        return Join(Limb(p, root, knee, 0.024f, 0.019f), Limb(p, knee, tip, 0.019f, 0.003f), 0.012f);
    }
}
