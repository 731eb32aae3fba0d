/*
 * Builds the town around the stadium as meshes, one stretch of the footprint after another. Build
 * fills a fresh builder for each stretch with two rows of lots and the bulb strings, while lit
 * panes, bulbs and their halos go to the shared lamps and halos, which grow from stretch to
 * stretch. AddRow walks along a stretch and gives each lot to AddHouse or AddTree; AddHouse goes
 * on to the storeys and the roof. Houses are drawn in the axes of their Lot, where negative z is
 * towards the pitch. A single random generator feeds the choices, so the order of calls shapes the
 * town.
 */
namespace Ostrelle.Baker;

/// <summary>
/// The houses of the quarter, close behind the stands on all sides: plaster and brick, shutters, balconies, awnings, tiled
/// roofs and water tanks, trees in the yards, and strings of bulbs from pole to pole. What the stands hide is left away.
/// </summary>
/// <param name="halos">Gets the light that hangs in the dusty air about bulbs and windows.</param>
internal sealed class Quarter(StadiumStyle style, Footprint footprint, Builder lamps, Builder halos)
{
    private const float Storey = 3.1f;
    /// <summary>
    /// From front wall to back wall, with the ridge at half of it. The rows depend on it: a back
    /// wall in the first row lies at most 2.2 + 1.6 + 8 = 11.8 behind the gardens, and the second
    /// row starts at 16.
    /// </summary>
    private const float Depth = 8;

    /// <summary>Nobody sees the houses below it.</summary>
    private const float Hidden = 3.4f;

    /// <summary>Between two bulbs.</summary>
    private const float BulbStep = 1.25f;

    private static readonly Color[] plaster =
    [
        Color.Parse("#B5634A"), Color.Parse("#D6A06A"), Color.Parse("#C77F62"), Color.Parse("#E0BE92"), Color.Parse("#9C5140"), Color.Parse("#D08A7A"), Color.Parse("#B9A58C"),
    ];

    private static readonly Color[] wood = [Color.Parse("#5C4032"), Color.Parse("#2F5D5A"), Color.Parse("#6E3B2C"), Color.Parse("#3F5468")];
    private static readonly Color[] cloth = [Color.Parse("#E0553D"), Color.Parse("#2FA08C"), Color.Parse("#F0B23C"), Color.Parse("#F2E6CE")];
    private static readonly Color tiles = Color.Parse("#B0492F");
    private static readonly Color trim = Color.Parse("#EAD7B8");
    private static readonly Color glass = Color.Parse("#2C3A4C");
    private static readonly Color iron = Color.Parse("#2A2B33");
    private static readonly Color leaves = Color.Parse("#6C8A34");
    /// <summary>
    /// Paints the bulbs themselves; their halos and the lit windows take the warmer candle.
    /// </summary>
    private static readonly Color bulb = Color.Parse("#FFE6B8");
    private static readonly Color candle = Color.Parse("#FFB765");

    /// <summary>
    /// The same seed gives the same town. Each draw moves the generator on, so a draw added,
    /// dropped or moved changes what is built after it, in later stretches too.
    /// </summary>
    private readonly Random chance = new((int)style.TownSeed);
    /// <summary>
    /// The stretch in work. The Add methods write to it, so stretches have to be built one at a
    /// time.
    /// </summary>
    private Builder quarter = new();

    /// <param name="behind">How far behind the front of the stands the gardens end.</param>
    /// <returns>A part for each stretch, so that those out of sight cost nothing.</returns>
    public IReadOnlyList<Builder> Build(float behind, float wallTop) => [.. footprint.All.Select(stretch =>
    {
        // The list is filled at once and in order, so this field is not replaced before its
        // stretch is done.
        quarter = new Builder();
        AddRow(stretch, behind + 2.2f, built: 0.86f, tall: 0.45f, 2);
        // The farther row looks over the nearer one: its walls reach at least 4 * 3.1 + 0.5 =
        // 12.9, those in front at most 9.8.
        AddRow(stretch, behind + 16, built: 0.4f, tall: 0.4f, 4);
        AddBulbs(stretch, behind + 0.8f, wallTop);
        return quarter;
    })];

    /// <summary>House beside house, with a tree where there is a gap. Low roofs leave room for the sky.</summary>
    /// <param name="built">The share of lots with a house.</param>
    /// <param name="tall">The share of houses with a storey more than the others.</param>
    private void AddRow(Stretch stretch, float outward, float built, float tall, int storeys)
    {
        var length = stretch.LengthAt(outward);
        // Lots are 7 to 13 wide, the last one cut to what is left; a rest of 3 or less stays
        // empty. With a length of 20, lots of 9 and 10 end at 19, and the loop stops.
        for (var way = 0f; way < length - 3;)
        {
            var width = MathF.Min(7 + chance.NextSingle() * 6, length - way);
            var house = Lot.At(stretch, (way + width / 2) / length, outward + chance.NextSingle() * 1.6f);
            // A cut lot of 5.5 or less gets a tree without a draw for the house. The 0.3 keeps
            // neighbouring walls apart.
            if (width > 5.5f && chance.NextSingle() < built) AddHouse(house, width - 0.3f, storeys + (chance.NextSingle() < tall ? 1 : 0));
            else AddTree(house.At(0, 0, 2), 4.6f + chance.NextSingle() * 2);
            way += width;
        }
    }

    private void AddHouse(Lot lot, float width, int storeys)
    {
        var color = Dim(Pick(plaster), 0.9f + 0.2f * chance.NextSingle());
        var (height, half) = (storeys * Storey + 0.5f, width / 2);
        var shade = Dim(color, 0.86f);
        // The four walls run round the house in one direction, so that all their quads face
        // outward.
        Wall(lot.At(-half, 0, 0), lot.At(half, 0, 0), color);
        Wall(lot.At(half, 0, 0), lot.At(half, 0, Depth), shade);
        Wall(lot.At(half, 0, Depth), lot.At(-half, 0, Depth), shade);
        Wall(lot.At(-half, 0, Depth), lot.At(-half, 0, 0), shade);
        var (shutters, awning) = (Pick(wood), chance.Next(3) == 0 ? Pick(cloth) : (Color?)null);
        // Starts at 1 because the ground floor ends at 3.1, below Hidden. Two storeys thus give
        // one row of windows, and an awning hangs in the top row.
        for (var floor = 1; floor < storeys; floor++) AddStorey(lot, width, floor * Storey, shutters, floor == storeys - 1 ? awning : null);
        // From four storeys on the roof is flat, which includes the whole second row; lower houses
        // get tiles three times in five.
        if (storeys < 4 && chance.Next(5) < 3) AddTiles(lot, half, height, Color.Lerp(tiles, color, 0.55f));
        else AddTerrace(lot, half, height, color);

        // It is darker below the roof.
        void Wall(Vector3 a, Vector3 b, Color paint)
        {
            // Quad gives the index of its first corner; the next two are the upper ones, which are
            // darkened so that the paint fades towards the top.
            var corner = quarter.Quad(a + Up(Hidden), a + Up(height), b + Up(height), b + Up(Hidden), paint);
            quarter.Paint(corner + 1, Dim(paint, 0.72f));
            quarter.Paint(corner + 2, Dim(paint, 0.72f));
        }
    }

    private void AddStorey(Lot lot, float width, float floor, Color shutters, Color? awning)
    {
        // A house is more than 5.2 wide here, so there are at least two windows.
        var count = (int)(width / 2.5f);
        // One storey in four has a balcony, at one window that becomes a door; -1 matches no
        // window.
        var balcony = chance.Next(4) == 0 ? chance.Next(count) : -1;
        for (var i = 0; i < count; i++)
        {
            // Centres the windows on the front. A width of 8.7 gives 3 of them, 7.9 / 3 = 2.63
            // apart, at -2.63, 0 and 2.63.
            var x = (i + 0.5f - count / 2f) * (width - 0.8f) / count;
            var isDoor = i == balcony;
            var (low, high) = (floor + (isDoor ? 0.15f : 0.85f), floor + 2.35f);
            // The layers need different lifts, or they would flicker in one plane: trim 0.04,
            // glass 0.06, bar 0.07, light 0.08, shutters 0.1. The trim is larger than the glass
            // and shows as a frame.
            Panel(x, 0.64f, low - 0.1f, high + 0.1f, 0.04f, trim);
            Panel(x, 0.52f, low, high, 0.06f, glass);
            if (chance.Next(5) < 3) Light(x, low, high);
            else Panel(x, 0.03f, low, high, 0.07f, trim);
            var isOpen = chance.Next(6) > 0;
            // Closed shutters reach from 0.01 to 0.55 on each side and cover the glass, which ends
            // at 0.52; open ones start at 0.63, beside it.
            foreach (var side in new[] { -1, 1 }) Panel(x + side * (isOpen ? 0.9f : 0.28f), 0.27f, low, high, 0.1f, shutters);
            if (isDoor) AddBalcony(lot, x, floor);
            else if (awning is { } color) AddAwning(lot, x, high + 0.25f, color);
        }

        void Panel(float x, float half, float low, float high, float lift, Color color) =>
            quarter.Quad(lot.At(x - half, low, -lift), lot.At(x - half, high, -lift), lot.At(x + half, high, -lift), lot.At(x + half, low, -lift), color);

        // Somebody is at home. The rim of a floodlight's glass is no part of a window.
        void Light(float x, float low, float high)
        {
            // Two panes from 0.05 to 0.49 on each side leave a dark gap in the middle, in place of
            // the bar of an unlit window.
            foreach (var side in new[] { -0.27f, 0.27f })
                lamps.Quad(lot.At(x + side - 0.22f, low + 0.06f, -0.08f), lot.At(x + side - 0.22f, high - 0.06f, -0.08f), lot.At(x + side + 0.22f, high - 0.06f, -0.08f), lot.At(x + side + 0.22f, low + 0.06f, -0.08f),
                    Dim(candle, 0.62f), new Rect(0.25f, 0.2f, 0.5f, 0.6f));
            AddHalo(lot.At(x, (low + high) / 2, -0.3f), lot.Along, 1.3f, candle.WithAlpha(0.4f));
        }
    }

    private void AddBalcony(Lot lot, float x, float floor)
    {
        quarter.Box(lot.At(x, floor + 0.05f, -0.55f), lot.Along * 2.3f, Up(0.14f), lot.Away * 1.1f, Dim(trim, 0.85f), hasFloor: true);
        quarter.Box(lot.At(x, floor + 1.05f, -1.05f), lot.Along * 2.3f, Up(0.07f), lot.Away * 0.07f, iron, hasFloor: true);
        // Eleven bars; the bound lies a little above 1.1 so that rounding in the sum does not lose
        // the last.
        for (var bar = -1.1f; bar <= 1.11f; bar += 0.22f)
            quarter.Quad(lot.At(x + bar - 0.02f, floor + 0.1f, -1.05f), lot.At(x + bar - 0.02f, floor + 1.05f, -1.05f), lot.At(x + bar + 0.02f, floor + 1.05f, -1.05f), lot.At(x + bar + 0.02f, floor + 0.1f, -1.05f), iron);
    }

    private void AddAwning(Lot lot, float x, float top, Color color)
    {
        var (a, b, c, d) = (lot.At(x - 0.75f, top - 0.55f, -0.95f), lot.At(x - 0.75f, top, -0.05f), lot.At(x + 0.75f, top, -0.05f), lot.At(x + 0.75f, top - 0.55f, -0.95f));
        quarter.Quad(a, b, c, d, color);
        // The same corners in reverse order make the underside, darker, for whoever looks up at
        // it.
        quarter.Quad(d, c, b, a, Dim(color, 0.6f));
        quarter.Quad(a - Up(0.16f), a, d, d - Up(0.16f), Dim(color, 1.1f));
    }

    /// <summary>A roof of red tiles in rows, with wide eaves and perhaps a chimney.</summary>
    private void AddTiles(Lot lot, float half, float height, Color tiles)
    {
        const int rows = 7;
        var (side, rise) = (half + 0.5f, 2.5f + chance.NextSingle() * 0.9f);
        // Both slopes run from the eaves, 0.7 outside the wall, up to the ridge.
        foreach (var (from, to) in new[] { (-0.7f, Depth / 2), (Depth + 0.7f, Depth / 2) })
            for (var row = 0; row < rows; row++)
            {
                var (a, b) = ((float)row / rows, (row + 1f) / rows);
                var (near, far) = (float.Lerp(from, to, a), float.Lerp(from, to, b));
                // The back slope runs the other way, so its ends are swapped to keep the quads
                // facing outward.
                var left = from < to ? -side : side;
                var (foot, top, light) = (height + rise * a, height + rise * b, 0.92f + 0.16f * chance.NextSingle());
                // Each row starts with a dark step of 0.12 and ends where the next step begins.
                // With a rise of 2.8, the fourth row goes from 1.2 to 1.6 above the walls.
                quarter.Quad(lot.At(left, foot, near), lot.At(left, foot + 0.12f, near), lot.At(-left, foot + 0.12f, near), lot.At(-left, foot, near), Dim(tiles, 0.6f));
                quarter.Quad(lot.At(left, foot + 0.12f, near), lot.At(left, top, far), lot.At(-left, top, far), lot.At(-left, foot + 0.12f, near), Dim(tiles, light));
            }
        // A gable is a triangle, so two corners meet at the ridge. The order of the others depends
        // on the end, so that both face outward.
        foreach (var x in new[] { -half, half })
            quarter.Quad(lot.At(x, height, x < 0 ? Depth : 0), lot.At(x, height + rise, Depth / 2), lot.At(x, height + rise, Depth / 2), lot.At(x, height, x < 0 ? 0 : Depth), Dim(trim, 0.8f));
        // Closes the front eaves from below, between their edge and the wall.
        quarter.Quad(lot.At(side, height, -0.7f), lot.At(side, height, 0), lot.At(-side, height, 0), lot.At(-side, height, -0.7f), Dim(tiles, 0.4f));
        if (chance.Next(2) > 0) return;
        // At one end of the ridge it hides no window of the houses behind.
        var chimney = lot.At(half * (chance.NextSingle() < 0.5f ? -0.86f : 0.86f), height + rise, Depth * 0.35f);
        quarter.Box(chimney, lot.Along * 0.7f, Up(1.5f), lot.Away * 0.7f, Dim(tiles, 0.75f));
        quarter.Box(chimney + Up(0.8f), lot.Along * 0.95f, Up(0.16f), lot.Away * 0.95f, Dim(trim, 0.8f), hasFloor: true);
    }

    /// <summary>A flat roof with what people keep there: a tank, an aerial, washing.</summary>
    private void AddTerrace(Lot lot, float half, float height, Color color)
    {
        quarter.Quad(lot.At(-half, height - 0.1f, 0), lot.At(-half, height - 0.1f, Depth), lot.At(half, height - 0.1f, Depth), lot.At(half, height - 0.1f, 0), Dim(color, 0.7f));
        quarter.Box(lot.At(0, height + 0.2f, 0), lot.Along * (2 * half + 0.4f), Up(0.4f), lot.Away * 0.4f, Dim(trim, 0.9f), hasFloor: true);
        var place = lot.At((chance.NextSingle() - 0.5f) * half, height, Depth * 0.4f);
        // Half of the terraces get a tank and a quarter washing; at 3 there is nothing but the
        // aerial below.
        switch (chance.Next(4))
        {
            case 0 or 1:
                foreach (var leg in new[] { -0.6f, 0.6f }) quarter.Tube(place + lot.Along * leg, place + lot.Along * leg + Up(1.3f), 0.08f, 4, iron);
                quarter.Tube(place + Up(1.3f), place + Up(2.9f), 1.05f, 12, Color.Parse("#B98F62"));
                quarter.Cone(place + Up(2.9f), 1.15f, 0.5f, 12, Dim(iron, 1.4f));
                break;
            case 2:
                for (var i = 0; i < 6; i++)
                {
                    var sheet = place + lot.Along * (i * 0.85f - 2.4f) + Up(1.75f);
                    quarter.Quad(sheet - Up(0.7f + 0.3f * chance.NextSingle()), sheet, sheet + lot.Along * 0.7f, sheet + lot.Along * 0.7f - Up(0.95f), Pick(cloth));
                }
                break;
        }
        var foot = lot.At(half * (chance.Next(2) == 0 ? 0.7f : -0.7f), height, 1.4f);
        quarter.Tube(foot, foot + Up(3.2f), 0.035f, 4, iron);
        foreach (var (up, wide) in new[] { (3.1f, 0.9f), (2.7f, 1.2f), (2.3f, 0.7f) }) quarter.Tube(foot + Up(up) - lot.Along * wide / 2, foot + Up(up) + lot.Along * wide / 2, 0.025f, 4, iron);
    }

    private void AddTree(Vector3 foot, float height)
    {
        quarter.Tube(foot + Up(Hidden), foot + Up(height), 0.22f, 6, Color.Parse("#5A4030"));
        for (var i = 0; i < 4; i++)
        {
            var aside = new Vector3(chance.NextSingle() - 0.5f, 0.4f * chance.NextSingle(), chance.NextSingle() - 0.5f) * 2.8f;
            quarter.Ball(foot + Up(height + 0.9f) + aside, new Vector3(1.7f, 1.4f, 1.7f) * (0.8f + 0.4f * chance.NextSingle()), 9, 6, Dim(leaves, 0.8f + 0.35f * chance.NextSingle()));
        }
    }

    /// <summary>Two strings, one that hangs deeper; those of neighbouring stretches meet at a pole.</summary>
    private void AddBulbs(Stretch stretch, float outward, float foot)
    {
        // At least one gap, or a short stretch would have neither pole nor string. A length of 30
        // gives 3 gaps of about 10.
        var count = Math.Max((int)MathF.Round(stretch.LengthAt(outward) / 11), 1);
        for (var i = 0; i < count; i++)
        {
            var (from, to) = (stretch.At((float)i / count, outward, foot), stretch.At((i + 1f) / count, outward, foot));
            // Only the pole at the start of a gap; the one at its end comes with the next gap or
            // stretch.
            quarter.Tube(from, from + Up(4.4f), 0.07f, 6, iron);
            AddString(from + Up(4.3f), to + Up(4.3f), 1.5f);
            // At the middle this string is at most 2.2 above the foot and the upper one 2.8, so
            // they do not cross.
            AddString(from + Up(2.9f), to + Up(2.9f), 0.7f + 0.4f * chance.NextSingle());
        }
    }

    private void AddString(Vector3 from, Vector3 to, float sag)
    {
        // Ends closer than half a step give 0, and nothing is drawn.
        var count = (int)MathF.Round(Vector3.Distance(from, to) / BulbStep);
        var last = from;
        for (var i = 1; i <= count; i++)
        {
            var part = (float)i / count;
            // A parabola, 0 at both ends and the full sag in the middle: with a sag of 1.5, a
            // quarter of the way hangs 1.5 * 4 * 0.25 * 0.75 = 1.125 lower.
            var next = Vector3.Lerp(from, to, part) - Up(sag * 4 * part * (1 - part));
            quarter.Tube(last, next, 0.022f, 3, iron);
            last = next;
            // The wire still reaches the end, but no bulb hangs at the pole: 8 pieces carry 7
            // bulbs.
            if (i == count) break;
            var glass = next - Up(0.15f);
            lamps.Ball(glass, new Vector3(0.14f, 0.16f, 0.14f), 4, 2, bulb, new Vector2(0.5f));
            AddHalo(glass, Maths.Direction(to - from), 0.62f, candle.WithAlpha(0.6f));
        }
    }

    private void AddHalo(Vector3 middle, Vector3 along, float radius, Color color)
    {
        // An upright square, twice the radius wide if along has length 1; another length would
        // stretch it.
        var (x, y) = (along * radius, Up(radius));
        halos.Quad(middle - x - y, middle - x + y, middle + x + y, middle + x - y, color);
    }

    private static Vector3 Up(float height) => Vector3.UnitY * height;

    /// <summary>
    /// Light above 1 brightens. The alpha is set afresh, so the paint stays opaque at any light.
    /// </summary>
    private static Color Dim(Color color, float light) => (color * light).WithAlpha(1);

    private Color Pick(Color[] colors) => colors[chance.Next(colors.Length)];

    /// <summary>A house's own axes: x along its front as seen from the pitch, y up, z away from it.</summary>
    private readonly record struct Lot(Vector3 Foot, Vector3 Along, Vector3 Away)
    {
        public static Lot At(Stretch stretch, float part, float outward)
        {
            var away = stretch.OutwardAt(part);
            // The axes are taken at one point, so a house stays straight where its stretch bends.
            return new(stretch.At(part, outward), Vector3.Cross(Vector3.UnitY, away), away);
        }

        public Vector3 At(float x, float y, float z) => Foot + Along * x + Up(y) + Away * z;
    }
}
