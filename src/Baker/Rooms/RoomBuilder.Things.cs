/*
 * Furnishes the lockers with small things and decorates the wall above them. AddThings and
 * AddDecoration choose by the locker's number, so a room comes out the same each time. Simple
 * shapes are stacked from drums, faces and bars; towels, bag and boots are moulded from distance
 * functions, where Min unites shapes, Max intersects them and subtracting a little swells them.
 * All of it ends up in the shared Clay.
 */
using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>What footballers leave lying about, and what clubs hang above it.</summary>
internal sealed partial class RoomBuilder
{
    private static readonly Color white = Color.Parse("#F4F4F0");
    private static readonly Color black = Color.Parse("#17181C");
    private static readonly Color red = Color.Parse("#F0384B");
    private static readonly Color gold = Color.Parse("#FFC533");
    private static readonly Color lime = Color.Parse("#B6F03C");

    private void AddThings(float x, int number)
    {
        // Seat + 0.05 is the top of the bench's cushion, and front lies on the floor 0.12 before
        // the bench's edge, at z = -0.99.
        var (seat, front) = (Seat + 0.05f, Wall + Depth + 0.16f);
        // In C# the remainder of a negative number is negative or zero. Adding 4 brings it into 0
        // to 3: locker -1 gives -1, then 3, and so takes the default case.
        switch (((number % 4) + 4) % 4)
        {
            case 0:
                // Shelf + 0.035 is the upper side of the shelf's board. At 0.4 to the side the
                // trophy clears the towels that other lockers have in the middle of the shelf.
                AddTrophy(new(x + 0.4f, Shelf + 0.035f, Wall + 0.2f));
                AddBoots(new(x - 0.2f, 0, front), red);
                break;
            case 1:
                AddBottle(new(x - 0.38f, seat, Wall + 0.24f), Color.Parse("#3FA9F5"));
                Clay.Thing(Towels(white, style.Cushion), new(x + 0.2f, seat, Wall + 0.28f), 0);
                AddBoots(new(x + 0.1f, 0, front), gold);
                break;
            case 2:
                Clay.Thing(Bag(), new(x - 0.04f, seat, Wall + 0.27f), 8);
                break;
            default:
                Clay.Thing(Towels(lime, white), new(x - 0.2f, seat, Wall + 0.28f), 0);
                AddBottle(new(x + 0.36f, seat, Wall + 0.22f), Color.Parse("#FF8A1F"));
                AddBoots(new(x + 0.04f, 0, front), white);
                break;
        }
    }

    /// <summary>
    /// Foot, stem and bowl stand on each other: each drum starts where the one below ends, at 0,
    /// 0.03 and 0.08. Changing one height means moving all that is above it.
    /// </summary>
    private void AddTrophy(Vector3 foot)
    {
        Clay.Drum(foot, 0.05f, 0.04f, 0.03f, 14, black);
        Clay.Drum(foot + new Vector3(0, 0.03f, 0), 0.014f, 0.014f, 0.05f, 10, style.Metal);
        Clay.Drum(foot + new Vector3(0, 0.08f, 0), 0.02f, 0.055f, 0.09f, 14, style.Metal);
    }

    /// <summary>
    /// Stacked like the trophy: the body ends at 0.15, where the shoulder starts, and the cap sits
    /// on that at 0.18.
    /// </summary>
    private void AddBottle(Vector3 foot, Color color)
    {
        Clay.Drum(foot, 0.036f, 0.036f, 0.15f, 12, color);
        Clay.Drum(foot + new Vector3(0, 0.15f, 0), 0.034f, 0.014f, 0.03f, 12, white);
        Clay.Drum(foot + new Vector3(0, 0.18f, 0), 0.012f, 0.01f, 0.03f, 8, black);
    }

    /// <summary>Above the lockers: pennants of clubs that came to play, and over his own place the team in its frame.</summary>
    private void AddDecoration(float x, int number)
    {
        const float low = Top + 0.32f;
        if (number == 0)
        {
            AddFrame(new(x, Top + 0.14f, Wall + 0.02f));
            return;
        }
        // Neighbouring pennants take neighbouring colours: locker 1 shows red, gold and the
        // cushion's colour, locker -1 the cushion's colour, lime and red.
        Color[] colors = [red, gold, style.Cushion, lime];
        for (var i = -1; i <= 1; i++)
        {
            // With low + 0.46 the pennants hang from y = 3.2 down to 2.78, just under the ceiling
            // at 3.3.
            var (top, color) = (new Vector3(x + i * 0.27f, low + 0.46f, Wall + 0.03f), colors[((number + i) % 4 + 4) % 4]);
            Clay.Face(color, false, top - Vector3.UnitY * 0.42f, top + Vector3.UnitX * 0.11f, top - Vector3.UnitX * 0.11f);
            // Slightly in front of the cloth, as two faces in one plane would flicker through each
            // other.
            var stripe = top - Vector3.UnitY * 0.1f + Vector3.UnitZ * 0.004f;
            // The corners follow the slanting edges. The half width is 0.11 * (1 - depth / 0.42),
            // which is 0.084 at a depth of 0.1 and 0.071 at 0.15.
            Clay.Face(white, false, stripe + new Vector3(0.071f, -0.05f, 0), stripe + new Vector3(0.084f, 0, 0), stripe + new Vector3(-0.084f, 0, 0), stripe + new Vector3(-0.071f, -0.05f, 0));
            Bar(top - new Vector3(0.13f, 0.005f, 0.01f), new(0.26f, 0.018f, 0.018f), style.Metal);
        }
    }

    /// <summary>Whoever stands before the lockers sees only a narrow strip of the wall above them: the frame of a photograph as low.</summary>
    private void AddFrame(Vector3 foot)
    {
        const float width = 0.74f, height = 0.107f, edge = 0.015f;
        // The frame is a whole bar behind the picture, not four strips. Both start at the same
        // back plane, and the picture is 0.003 thicker, so it covers the middle and leaves an edge
        // of 0.015 around it.
        Bar(foot - new Vector3(width / 2 + edge, edge, 0), new(width + edge * 2, height + edge * 2, 0.025f), style.DarkWood * 0.8f);
        Bar(foot - new Vector3(width / 2, 0, 0), new(width, height, 0.028f), Color.Parse("#BFE3F5"));
    }

    /// <summary>Three of them, folded: each shows its round fold in front, and a stripe.</summary>
    private static Mesh Towels(Color color, Color other)
    {
        // The lowest and the top towel have the first colour, the middle one the other. The last
        // shape is the stripe: the outer towels swollen by 0.002 and cut to a band 0.028 wide
        // around x = 0.1, so it lies on the cloth and not in it.
        return Moulding.Make(new(-0.22f, -0.01f, -0.18f), new(0.22f, 0.22f, 0.18f),
            new(static p => MathF.Min(Folded(p, 0), Folded(p, 2)), 0.012f, 260, color), new(static p => Folded(p, 1), 0.012f, 130, other),
            new(static p => MathF.Max(MathF.Min(Folded(p, 0), Folded(p, 2)) - 0.002f, MathF.Abs(p.X - 0.1f) - 0.014f), 0.01f, 120, other));

        static float Folded(Vector3 p, int layer)
        {
            // Layers are 0.062 apart, twice the slab's half height of 0.031, so they touch without
            // overlapping: their centres are at 0.033, 0.095 and 0.157. A thicker towel needs a
            // wider step and perhaps a higher upper bound in Make.
            var height = 0.033f + layer * 0.062f;
            // Each layer is shifted by 0.006, so that the pile isn't perfectly straight.
            var slab = Box(p, new(layer * 0.006f, height, 0), new(0.185f, 0.031f, 0.13f), 0.028f);
            // The gap between the cloth's two halves.
            return Cut(slab, Box(p, new(0.2f, height, 0), new(0.08f, 0.003f, 0.2f), 0.002f), 0.01f);
        }
    }

    /// <summary>A holdall with its straps and a pocket.</summary>
    private static Mesh Bag() => Moulding.Make(new(-0.36f, -0.01f, -0.22f), new(0.36f, 0.42f, 0.24f),
        new(static p => Body(p), 0.016f, 420, gold),
        new(static p => MathF.Max(Body(p) - 0.004f, 0.215f - MathF.Abs(p.X)), 0.016f, 260, black),
        new(static p => MathF.Max(Body(p) - 0.008f, MathF.Abs(MathF.Abs(p.X) - 0.12f) - 0.018f), 0.012f, 300, black),
        // The handles stand up in a bow from strap to strap.
        new(static p => MathF.Abs(new Vector2(new Vector2(p.X, (p.Y - 0.24f) * 0.95f).Length() - 0.12f, MathF.Abs(p.Z) - 0.05f).Length()) - 0.013f + MathF.Max(0, 0.24f - p.Y), 0.012f, 260, black),
        new(static p => Ellipsoid(p, new(0, 0.13f, 0.155f), new(0.062f, 0.062f, 0.014f)), 0.01f, 120, white));

    /// <summary>
    /// The bag's end caps and straps are this shape swollen by 0.004 and 0.008, so they follow any
    /// change here. Handles and pocket have their own numbers, such as the front at z = 0.155, and
    /// have to be moved by hand.
    /// </summary>
    private static float Body(Vector3 p) => Box(p, new(0, 0.135f, 0), new(0.3f, 0.135f, 0.155f), 0.11f);

    /// <summary>One stands, one has fallen over beside it. They show their sides, by which one knows a boot.</summary>
    private void AddBoots(Vector3 foot, Color color)
    {
        // One mesh serves both boots, which differ only in place and turn.
        var boot = Boot(color);
        Clay.Thing(boot, foot, -14);
        Clay.Thing(boot, foot + new Vector3(0.13f, 0, -0.15f), 22);
    }

    private static Mesh Boot(Color color)
    {
        // White stripes would vanish on a white boot.
        var stripe = color == white ? red : white;
        return Moulding.Make(new(-0.19f, -0.01f, -0.08f), new(0.2f, 0.2f, 0.08f),
            new(Upper, 0.01f, 300, color),
            new(static p => MathF.Max(Upper(p) - 0.003f, MathF.Min(MathF.Abs(p.X + 0.02f + p.Y * 0.5f) - 0.009f, MathF.Abs(p.X - 0.02f + p.Y * 0.5f) - 0.009f)), 0.008f, 160, stripe),
            new(static p => Box(p, new(0.005f, 0.033f, 0), new(0.158f, 0.011f, 0.05f), 0.01f), 0.012f, 80, stripe),
            new(static p => MathF.Min(MathF.Min(Stud(p, -0.12f), Stud(p, -0.07f)), MathF.Min(Stud(p, 0.05f), Stud(p, 0.11f))), 0.01f, 90, black),
            // What one sees of its inside.
            new(static p => Ellipsoid(p, new(-0.085f, 0.152f, 0), new(0.05f, 0.012f, 0.032f)), 0.01f, 50, black));

        // Two joined limbs, one along the foot and one up the ankle, cut flat at y = 0.035 for the
        // sole and at 0.155 for the opening. The stripes are derived from it as well.
        static float Upper(Vector3 p) => MathF.Max(
            Join(Limb(p, new(-0.1f, 0.085f, 0), new(0.11f, 0.062f, 0), 0.052f, 0.036f), Limb(p, new(-0.09f, 0.08f, 0), new(-0.085f, 0.16f, 0), 0.05f, 0.045f), 0.06f),
            MathF.Max(p.Y - 0.155f, 0.035f - p.Y));

        // X and Z are swapped before Mirrored, so 0.028 is an offset across the boot and x a place
        // along it. The lower end, at 0.008 with a radius of 0.008, just reaches the floor.
        static float Stud(Vector3 p, float x) => Limb(Mirrored(new(p.Z, p.Y, p.X)), new(0.028f, 0.03f, x), new(0.028f, 0.008f, x), 0.013f, 0.008f);
    }
}
