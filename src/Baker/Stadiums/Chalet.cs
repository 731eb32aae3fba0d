/*
 * Builds one house from quads and boxes in its own frame: x across the front, z from front to
 * back, with the front at -Depth. Build adds walls, balcony, windows, door and roof in turn, and
 * Place or the walls' own copy of it turns their measures into world places. The glowing panes go
 * to lamps, everything else to view. Only a front and two side walls are made, so the house has to
 * be set with its front or sides to the viewer. Build is meant to run once, as each call adds the
 * house again.
 */
namespace Ostrelle.Baker;

/// <summary>A house in the mountains: logs on a foot of stone, a balcony, lit windows with shutters, and a roof deep in snow.</summary>
/// <param name="lamps">Gets the windows, where somebody is at home.</param>
internal sealed class Chalet(Builder view, Builder lamps, Vector3 foot, float turn)
{
    /// <summary>
    /// Half the width, as Depth is half the depth: walls stand at plus and minus these.
    /// </summary>
    private const float Half = 2.9f;
    private const float Depth = 2.6f;

    /// <summary>Where logs take over from stone, where the roof begins at the sides, and where it ends.</summary>
    private const float Floor = 1.65f, Eaves = 3.8f, Ridge = 5.75f;

    /// <summary>The roof's reach over the walls.</summary>
    private const float Reach = 1;

    private static readonly Color timber = Color.Parse("#8C5534");
    private static readonly Color dark = Color.Parse("#4A2C20");
    private static readonly Color stone = Color.Parse("#A9A5A8");
    private static readonly Color snow = Color.Parse("#EEF4FC");
    private static readonly Color shade = Color.Parse("#A9BCDC");
    private static readonly Color[] paint = [Color.Parse("#2F6B4F"), Color.Parse("#A8352E")];

    /// <summary>
    /// The seed comes from the place, so a house looks the same each time: 12.34 gives 123. Houses
    /// whose x gives the same whole number share their draws.
    /// </summary>
    private readonly Random chance = new((int)(foot.X * 10));
    /// <summary>
    /// Together with z and the world's up this makes a frame of unit length. At turn 0 they are the
    /// world's axes and the front looks along -z.
    /// </summary>
    private readonly Vector3 x = new(MathF.Cos(turn), 0, -MathF.Sin(turn));
    private readonly Vector3 z = new(MathF.Sin(turn), 0, MathF.Cos(turn));

    public void Build()
    {
        // Each wall runs so that the outside lies on the same hand, which makes its quads face
        // outwards. Turning one of them round would show its back.
        AddWall(-x * Half - z * Depth, x * 2 * Half, isGable: true);
        AddWall(x * Half - z * Depth, z * 2 * Depth, isGable: false);
        AddWall(-x * Half + z * Depth, -z * 2 * Depth, isGable: false);
        AddBalcony();
        // Three windows over the balcony, one in the gable, and two in the stone beside the door.
        foreach (var (across, up) in new[] { (-1.75f, 2.85f), (0f, 2.85f), (1.75f, 2.85f), (0f, 4.4f), (-1.75f, 0.85f), (1.75f, 0.85f) }) AddWindow(across, up);
        Box(0, 0.75f, -Depth - 0.03f, 0.95f, 1.5f, 0.1f, dark);
        AddRoof();
    }

    /// <summary>Stones below, logs above: each is light where it bulges and dark where it lies on the next.</summary>
    private void AddWall(Vector3 from, Vector3 along, bool isGable)
    {
        const float course = 0.41f, log = 0.27f;
        // Four courses end at 1.64. Without the 0.1 a fifth would start there and rise to 2.05, in
        // the same plane as the logs.
        for (var up = 0f; up < Floor - 0.1f; up += course)
            for (var part = 0f; part < 1;)
            {
                // Stones take 0.09 to 0.18 of the wall's length. The last one is cut to end at
                // exactly 1, which also ends the loop.
                var next = MathF.Min(part + 0.09f + 0.09f * chance.NextSingle(), 1);
                Face(part, next, part, next, up, up + course, (stone * (0.72f + 0.32f * chance.NextSingle())).WithAlpha(1));
                part = next;
            }
        for (var up = Floor; up < (isGable ? Ridge - 0.1f : Eaves); up += log)
        {
            // Each log is cut at both ends along the roof's slope. At 4.775, halfway from eaves to
            // ridge, Cut gives 0.25, so the wall spans 0.25 to 0.75 of its length. Up to the eaves
            // it gives 0 and logs run the whole way.
            var (low, high) = (Cut(up), Cut(up + log));
            var color = (timber * (0.86f + 0.2f * chance.NextSingle())).WithAlpha(1);
            var first = Face(low, 1 - low, high, 1 - high, up, up + log, color);
            // The first and fourth corners are the lower ones.
            view.Paint(first, dark);
            view.Paint(first + 3, dark);
        }

        int Face(float lowLeft, float lowRight, float highLeft, float highRight, float low, float high, Color color) => view.Quad(
            Place(lowLeft, low), Place(highLeft, high), Place(highRight, high), Place(lowRight, low), color);

        Vector3 Place(float part, float up) => foot + from + along * part + Vector3.UnitY * up;

        // A gable gets narrower under the roof.
        static float Cut(float up) => 0.5f * Math.Clamp((up - Eaves) / (Ridge - Eaves), 0, 1);
    }

    /// <summary>It hangs on beams and casts its shade on the wall below.</summary>
    private void AddBalcony()
    {
        const float front = -Depth - 0.95f, rail = Floor + 0.95f;
        Box(0, Floor, -Depth - 0.5f, 2 * Half + 0.3f, 0.12f, 1, timber);
        foreach (var side in new[] { -2.6f, -0.9f, 0.9f, 2.6f }) Box(side, Floor - 0.17f, -Depth - 0.45f, 0.16f, 0.2f, 0.9f, dark);
        // Twenty-two steps make 23 planks with narrow gaps. The 0.01 lets the last one in when
        // rounding has carried the sum just past Half.
        for (var across = -Half; across <= Half + 0.01f; across += Half / 11)
            Plank(across, Floor + 0.06f, rail, 0.17f, front, (timber * (0.95f + 0.2f * chance.NextSingle())).WithAlpha(1));
        Box(0, rail, front, 2 * Half + 0.34f, 0.1f, 0.16f, timber);
        Box(0, rail + 0.09f, front, 2 * Half + 0.3f, 0.09f, 0.18f, snow);
        // Posts end 0.2 above the eaves, inside the roof's thickness of 0.42, so no gap shows over
        // them.
        foreach (var side in new[] { -Half, Half }) Box(side, (Floor + Eaves + 0.2f) / 2, front, 0.16f, Eaves + 0.2f - Floor, 0.16f, dark);
    }

    private void AddWindow(float across, float up)
    {
        // Frame, pane, shutters and bars each lie a centimetre or two further out than the last.
        // In one plane they would flicker through each other.
        const float front = -Depth - 0.04f, wide = 0.36f, high = 0.42f;
        // It depends on the house's place alone, so its windows match: x = 12.7 gives 12 and the
        // first paint.
        var shutter = paint[(int)MathF.Abs(foot.X) % 2];
        Plank(across, up - high - 0.07f, up + high + 0.07f, 2 * wide + 0.14f, front, snow);
        var middle = Place(across, up, front - 0.02f);
        lamps.Quad(middle - x * wide - Vector3.UnitY * high, middle - x * wide + Vector3.UnitY * high, middle + x * wide + Vector3.UnitY * high, middle + x * wide - Vector3.UnitY * high,
            Color.Parse("#FFC070"), new Rect(0.3f, 0.25f, 0.4f, 0.5f));
        Plank(across, up - high, up + high, 0.06f, front - 0.04f, dark);
        Plank(across, up + 0.08f, up + 0.14f, 2 * wide, front - 0.04f, dark);
        foreach (var side in new[] { -1, 1 }) Plank(across + side * 0.6f, up - high - 0.04f, up + high + 0.04f, 0.3f, front - 0.03f, shutter);
        Box(across, up - high - 0.08f, front - 0.08f, 2 * wide + 0.2f, 0.1f, 0.2f, snow);
    }

    private void AddRoof()
    {
        const float front = -Depth - 1.25f, back = Depth + 0.6f, thick = 0.42f;
        // As steep as the gable.
        const float drop = (Ridge - Eaves) / Half * Reach;
        foreach (var side in new[] { -1, 1 })
        {
            var (low, high) = (new Vector2(side * (Half + Reach), Eaves - drop), new Vector2(0, Ridge));
            // Snow lies from 0.14 to 0.42 on boards from 0 to 0.14, so the two share a border
            // without overlapping.
            Slab(low, high, 0.14f, thick, snow, shade);
            Slab(low, high, 0, 0.14f, timber, dark);
            // Purlins look out from under it.
            foreach (var part in new[] { 0.3f, 0.66f })
            {
                var end = Vector2.Lerp(low, high, part);
                Box(end.X, end.Y - 0.12f, front + 0.6f, 0.17f, 0.2f, 1.1f, dark);
            }
        }
        Box(1.3f, Ridge - 0.1f, 1, 0.62f, 1.7f, 0.62f, stone);
        Box(1.3f, Ridge + 0.83f, 1, 0.78f, 0.16f, 0.78f, snow);

        void Slab(Vector2 low, Vector2 high, float from, float to, Color top, Color edge)
        {
            // Left and right are sorted by x, so that both halves of the roof wind their quads
            // alike. The edge along the eaves needs near and far swapped for the same reason.
            var (a, b) = low.X < 0 ? (low, high) : (high, low);
            view.Quad(At(a, to, front), At(a, to, back), At(b, to, back), At(b, to, front), top);
            view.Quad(At(a, from, front), At(a, to, front), At(b, to, front), At(b, from, front), edge);
            var (near, far) = low.X < 0 ? (back, front) : (front, back);
            view.Quad(At(low, from, near), At(low, to, near), At(low, to, far), At(low, from, far), edge);
            // Only the boards get an underside; that of the snow would lie hidden on them.
            if (from == 0) view.Quad(At(a, 0, back), At(a, 0, front), At(b, 0, front), At(b, 0, back), edge);
        }

        Vector3 At(Vector2 point, float up, float ahead) => Place(point.X, point.Y + up, ahead);
    }

    /// <summary>Only the side that one sees.</summary>
    private void Plank(float across, float low, float high, float width, float ahead, Color color) => view.Quad(
        Place(across - width / 2, low, ahead), Place(across - width / 2, high, ahead), Place(across + width / 2, high, ahead), Place(across + width / 2, low, ahead), color);

    /// <summary>
    /// Takes the middle of the box and its full sizes. The underside is drawn as well, since beams
    /// and balcony are seen from below.
    /// </summary>
    private void Box(float across, float up, float ahead, float width, float height, float depth, Color color) =>
        view.Box(Place(across, up, ahead), x * width, Vector3.UnitY * height, z * depth, color, hasFloor: true);

    private Vector3 Place(float across, float up, float ahead) => foot + x * across + Vector3.UnitY * up + z * ahead;
}
