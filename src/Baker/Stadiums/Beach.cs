/*
 * Adds the shore behind the goal to one mesh builder, from the wall at z = wall outwards, while
 * the pitch lies towards smaller z. Build is the way in and calls each part once; a second call
 * would add the same kinds of things again on top. Hedge, screen and palms draw in turn from one
 * Random with a fixed seed, so the same wall gives the same beach. One draw more or less in an
 * early part changes the look of the parts after it.
 */
namespace Ostrelle.Baker;

/// <summary>What one sees behind the goal where no stand hides the sea: sand, palms, huts, parasols.</summary>
internal sealed class Beach(Builder beach, float wall)
{
    /// <summary>From the wall to the water.</summary>
    private const float Width = 17;

    /// <summary>
    /// The screen builds on it too: its canes end at 3 + 1.75 = 4.75.
    /// </summary>
    public const float HedgeHeight = 3;

    private static readonly Color sand = Color.Parse("#EBD6A4");
    private static readonly Color wet = Color.Parse("#C9AE7C");
    private static readonly Color bark = Color.Parse("#8A6A48");
    private static readonly Color frond = Color.Parse("#4F9A3A");
    private static readonly Color straw = Color.Parse("#D9A65A");
    private static readonly Color hedge = Color.Parse("#1F4A34");
    private static readonly Color wood = Color.Parse("#6B4A34");
    /// <summary>
    /// Flowers take the first three only; the pale last one is for the counter, the poles and the
    /// parasols' second colour.
    /// </summary>
    private static readonly Color[] paint = [Color.Parse("#F0715A"), Color.Parse("#19A5A0"), Color.Parse("#FFC533"), Color.Parse("#F4F1E6")];

    private readonly Random chance = new(4);

    public void Build()
    {
        AddSand();
        AddHedge();
        AddScreen();
        // It stands at -0.7, the height at which the sand ends at the water.
        new Headland(beach, new Vector3(0, -0.7f, wall + 160)).Build();
        // Each entry is x, distance from the wall, and height. No trunk has its foot between x =
        // -8.2 and 8.9, which keeps the view behind the goal open.
        foreach (var (x, z, height) in new[] { (-16.4f, 3f, 7.2f), (-13.6f, 8f, 9.2f), (-8.9f, 5f, 8f), (-8.2f, 9f, 5.6f), (8.9f, 6f, 8.6f), (13.4f, 8f, 9.4f), (16.2f, 3.5f, 7.4f), (22.5f, 13f, 9.8f), (-22.5f, 13f, 9.6f), (-30f, 13f, 10.2f), (31f, 13f, 10.6f) })
            AddPalm(new Vector3(x, 0, wall + z), height);
        AddHut(new Vector3(-10.6f, 0, wall + 5.5f), paint[0]);
        AddHut(new Vector3(10.9f, 0, wall + 6.5f), paint[1]);
        // Away from where boats sail between the palms and the stand.
        AddParasol(new Vector3(-12.9f, 0, wall + 9), paint[1]);
        AddParasol(new Vector3(13.2f, 0, wall + 12), paint[2]);
    }

    /// <summary>
    /// Strips of 4 metres run from x = -62 to 62, each with a flat part and a slope that falls 0.7
    /// over the last 5 metres. A strip takes its far edge from Shore(x + step), which is the next
    /// one's Shore(x), so no gap opens between them.
    /// </summary>
    private void AddSand()
    {
        const float side = 62, step = 4;
        for (var x = -side; x < side; x += step)
        {
            // The shore runs in and out.
            var (a, b) = (Shore(x), Shore(x + step));
            beach.Quad(new(x, -0.02f, wall), new(x, 0, wall + a - 5), new(x + step, 0, wall + b - 5), new(x + step, -0.02f, wall), sand);
            var first = beach.Quad(new(x, 0, wall + a - 5), new(x, -0.7f, wall + a), new(x + step, -0.7f, wall + b), new(x + step, 0, wall + b - 5), sand);
            // The second and third corners of the quad lie at the water, so the sand darkens down
            // the slope.
            beach.Paint(first + 1, wet);
            beach.Paint(first + 2, wet);
        }

        // The two waves together move the shore by at most 3.3, so it stays between 13.7 and 20.3
        // metres from the wall.
        static float Shore(float x) => Width + 2.2f * MathF.Sin(x * 0.13f) + 1.1f * MathF.Sin(x * 0.31f + 1);
    }

    /// <summary>Dark behind the goal, so that white posts stand out.</summary>
    private void AddHedge()
    {
        const float half = BackFence.Half, low = 0.9f, high = HedgeHeight;
        var front = wall + 1.1f;
        beach.Box(new Vector3(0, high / 2, front + 0.5f), Vector3.UnitX * 2 * half, Vector3.UnitY * high, Vector3.UnitZ, (hedge * 0.6f).WithAlpha(1));
        for (var i = 0; i < 1700; i++)
        {
            // Leaves reach 0.12 over the dark box behind them, which breaks up its straight upper
            // edge.
            var (x, y) = ((2 * chance.NextSingle() - 1) * half, float.Lerp(low, high + 0.12f, chance.NextSingle()));
            // The factor grows with height: at y = 0.9 it is at most 0.6 + 0.7 * 0.3 = 0.81, at
            // the top it can pass 1.3.
            AddLeaf(new Vector3(x, y, front - 0.12f * chance.NextSingle()), 0.2f + 0.12f * chance.NextSingle(), (hedge * (0.6f + 0.7f * chance.NextSingle() * y / high)).WithAlpha(1));
        }
        for (var i = 0; i < 26; i++)
        {
            // Flowers sit 0.2 before the hedge's front and leaf stalks at most 0.12, so their
            // stalks lie in front.
            var (flower, color) = (new Vector3((2 * chance.NextSingle() - 1) * half, float.Lerp(low + 0.4f, high, chance.NextSingle()), front - 0.2f), (paint[i % 3] * 0.85f).WithAlpha(1));
            for (var leaf = 0; leaf < 4; leaf++) AddLeaf(flower, 0.13f, color);
        }
    }

    /// <summary>Canes keep the wind from those who look over the hedge. Without them their heads would stand among the houses across the bay.</summary>
    private void AddScreen()
    {
        const float cane = 0.41f, half = BackFence.Half, high = HedgeHeight + 1.75f;
        var (x, y, z) = (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        // It follows the fence's distance and the depth of the onlookers' rows, so that the canes
        // stay behind them when either changes.
        var back = wall + BackFence.Away + 1.3f + StandBuilder.OnlookersRows * StandBuilder.RowDepth;
        for (var place = -half; place < half; place += cane)
            beach.Box(new Vector3(place + cane / 2, high / 2, back), x * cane, y * high, z * 0.06f, (wood * (0.5f + 0.14f * chance.NextSingle())).WithAlpha(1));
        beach.Box(new Vector3(0, high, back), x * (2 * half + 0.2f), y * 0.1f, z * 0.16f, straw, hasFloor: true);
    }

    /// <summary>It hangs any way, and looks at the pitch.</summary>
    private void AddLeaf(Vector3 stalk, float length, Color color)
    {
        var (sin, cos) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
        // Across is at right angles to along in x and y and turns with it, so the corners keep
        // their order round the leaf at any angle. The -0.35 tips it towards the pitch.
        var (along, across) = (new Vector3(cos, sin, -0.35f) * length, new Vector3(sin, -cos, 0) * length * 0.34f);
        int Corner(Vector3 place) => beach.Add(place, new Vector3(0, 0.6f, -0.8f), default, color);
        var (foot, left, tip, right) = (Corner(stalk), Corner(stalk + along * 0.5f - across), Corner(stalk + along), Corner(stalk + along * 0.5f + across));
        beach.Triangle(foot, left, tip);
        beach.Triangle(foot, tip, right);
    }

    private void AddPalm(Vector3 foot, float height)
    {
        const int pieces = 7;
        var lean = new Vector3(chance.NextSingle() - 0.5f, 0, (chance.NextSingle() - 0.5f) * 0.6f) * height * 0.5f;
        // The lean grows with the square of the part: halfway up the trunk has moved by a quarter
        // of it, so it leaves the ground upright and bends later.
        Vector3 Trunk(float part) => foot + Vector3.UnitY * (height * part) + lean * part * part;
        // Each piece runs 0.05 of its length into the next, which closes the joints where the
        // trunk bends.
        for (var i = 0; i < pieces; i++)
            beach.Tube(Trunk((float)i / pieces), Trunk((i + 1.05f) / pieces), 0.24f - 0.1f * i / pieces, 7, (bark * (0.85f + i % 2 * 0.2f)).WithAlpha(1));
        var crown = Trunk(1);
        var turn = chance.NextSingle() * MathF.Tau;
        // Fronds are 0.57 radians apart and stray by at most 0.15, so they keep their order round
        // the crown. Every other one rises higher.
        for (var i = 0; i < 11; i++) AddFrond(crown, turn + i * MathF.Tau / 11 + (chance.NextSingle() - 0.5f) * 0.3f, height * (0.34f + 0.08f * chance.NextSingle()), i % 2 * 0.35f);
        foreach (var x in new[] { -0.17f, 0.17f }) beach.Ball(crown + new Vector3(x, -0.2f, -0.1f), new Vector3(0.17f), 6, 4, wood);
    }

    /// <summary>A rib that bows to the ground, with leaves on both sides.</summary>
    private void AddFrond(Vector3 from, float turn, float length, float rise)
    {
        const int leaves = 11;
        var (sin, cos) = MathF.SinCos(turn);
        var (ahead, side) = (new Vector3(cos, 0, sin), new Vector3(-sin, 0, cos));
        var shade = 0.72f + 0.5f * chance.NextSingle();
        for (var i = 0; i < leaves; i++)
        {
            // Each leaf spans one step of the rib, and its tip points further out. Only the last
            // would pass 1.08 and is held there.
            var (a, b, tip) = (Rib((float)i / leaves), Rib((i + 1f) / leaves), Rib(MathF.Min((i + 2.3f) / leaves, 1.08f)));
            // The sine makes leaves widest in the middle: about 0.37 of full width at the stem,
            // full at i = 5, 0.38 at the end.
            var wide = length * 0.23f * MathF.Sin(MathF.PI * (0.12f + 0.83f * i / leaves));
            foreach (var way in new[] { -1, 1 })
            {
                var color = (frond * (shade * (0.85f + 0.25f * i / leaves))).WithAlpha(1);
                var normal = Maths.Direction(Vector3.UnitY + side * way * 0.5f);
                var first = beach.Add(a, normal, default, color);
                beach.Add(b, normal, default, color);
                beach.Add(tip + side * (way * wide) - Vector3.UnitY * wide * 0.7f, normal, default, (color * 1.15f).WithAlpha(1));
                // The same three corners in both orders, so that a leaf shows from above and
                // below.
                beach.Triangle(first, first + 1, first + 2);
                beach.Triangle(first, first + 2, first + 1);
            }
        }

        // Without rise the rib climbs to 0.05 of its length a quarter of the way out, then falls
        // to 0.43 below the crown at its end.
        Vector3 Rib(float part) => from + ahead * (length * part * (1 - 0.12f * part)) + Vector3.UnitY * (length * ((0.42f + rise) * part - (0.85f + rise * 0.7f) * part * part));
    }

    /// <summary>A bar under a roof of straw.</summary>
    private void AddHut(Vector3 foot, Color color)
    {
        var (x, y, z) = (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        beach.Box(foot + y * 1.15f, x * 2.5f, y * 2.3f, z * 2, color);
        beach.Box(foot + y * 1.62f - z * 1.01f, x * 1.7f, y * 0.9f, z * 0.06f, (wood * 0.4f).WithAlpha(1));
        // Its upper side is at 1.17, just where the dark opening begins.
        beach.Box(foot + y * 1.12f - z * 1.2f, x * 2.1f, y * 0.1f, z * 0.5f, paint[3], hasFloor: true);
        beach.Cone(foot + y * 2.15f, 2.15f, 1.6f, 10, straw, (straw * 0.88f).WithAlpha(1));
    }

    private void AddParasol(Vector3 foot, Color color)
    {
        beach.Tube(foot, foot + Vector3.UnitY * 2.3f, 0.035f, 5, paint[3]);
        // The cone starts below the top of the pole, which ends at 2.3 under the cloth.
        beach.Cone(foot + Vector3.UnitY * 1.95f, 1.35f, 0.5f, 12, color, paint[3]);
    }
}
