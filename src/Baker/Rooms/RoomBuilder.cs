/*
 * Collects a room's surfaces in Clay and its light sources in Lamps. Build makes the floor, the
 * wall, the lockers with their contents, the bench and the lamps, most of it through Bar, which
 * cuts boxes into short pieces. It is meant to run once for each builder, since a second run would
 * add everything again; the two collections are complete only after it. Colour variations come
 * from one seeded random sequence, so the order of the steps affects how the room looks.
 */
namespace Ostrelle.Baker;

/// <summary>
/// Puts a dressing room together, in metres. The player stands at 0 and looks towards positive z; behind him is his
/// locker, with the others' beside it.
/// </summary>
internal sealed partial class RoomBuilder(RoomStyle style)
{
    /// <summary>
    /// Has to stay eight times Board, 8 * 0.13 = 1.04: the back boards and the undersides of the
    /// shelves are laid in steps of Board.
    /// </summary>
    private const float Width = 1.04f;
    private const float Depth = 0.5f;
    private const float Wall = -1.65f;
    private const float Seat = 0.44f;
    private const float Shelf = 2.02f;
    private const float Top = 2.42f;
    private const float Ceiling = 3.3f;
    private const float Board = 0.13f;

    /// <summary>Light changes within such a length, so nothing is made of longer pieces.</summary>
    private const float Piece = 0.16f;

    /// <summary>
    /// The fixed seed gives the same room at each bake. One more draw anywhere changes the tints of
    /// all that is made after it.
    /// </summary>
    private readonly Random chance = new(11);

    public Clay Clay { get; } = new();

    /// <summary>
    /// Points of light only, in the form Lamplight takes. The glowing faces and bulbs that show
    /// them are separate, in Clay.
    /// </summary>
    public List<(Vector3 Place, float Power)> Lamps { get; } = [];

    /// <summary>
    /// From the middle to the outer edge of the last locker: 2.6 with two neighbours on each side.
    /// Neighbours should be a whole number, as the loops in Build cut it to an int and this
    /// doesn't.
    /// </summary>
    private float Half => (style.Neighbours + 0.5f) * Width;

    public void Build()
    {
        AddFloor();
        AddWall();
        for (var i = -(int)style.Neighbours; i <= (int)style.Neighbours; i++) AddLocker(i * Width, i);
        // Each locker brings only its right post, so the row still lacks the leftmost one.
        Post(-Half);
        AddBench();
        // Above his own place it is brightest.
        for (var i = -(int)style.Neighbours; i <= (int)style.Neighbours; i++)
        {
            var place = new Vector3(i * Width, Top + 0.34f, Wall + Depth + 0.42f);
            // Each locker adds four lamps: this one, two from its strip and a picture light. With
            // two neighbours on each side and the two below for the room, that makes 22.
            Lamps.Add((place, i == 0 ? 1.7f : 1));
            AddPendant(place);
            AddStrip(i * Width, i == 0 ? 0.3f : 0.16f);
            AddDecoration(i * Width, i);
            // Picture lights wash the wall from above.
            Lamps.Add((new Vector3(i * Width, Ceiling + 0.05f, Wall + 0.42f), 0.55f));
        }
        Lamps.Add((new Vector3(-0.6f, 2.9f, 1.4f), 4.5f));
        Lamps.Add((new Vector3(1.6f, 2.9f, 2.6f), 3));
    }

    private void AddFloor()
    {
        const float plank = 0.2f, length = 1.4f, end = 6;
        // Each row starts up to one plank's length before the wall, so the joints are staggered;
        // what lies behind the wall is left out.
        for (var x = -Half - 0.4f; x < Half + 0.4f; x += plank)
            for (var z = Wall - chance.NextSingle() * length; z < end; z += length)
            {
                // Tinted once for a whole plank, as its pieces would otherwise show as separate
                // ones.
                var color = Tinted(style.Floor, 0.1f);
                for (var from = MathF.Max(z, Wall); from < MathF.Min(z + length, end); from += 0.2f)
                    Clay.Face(color, false, new(x, 0, from), new(x, 0, from + 0.2f), new(x + plank - 0.008f, 0, from + 0.2f), new(x + plank - 0.008f, 0, from));
            }
        // A dark sheet 0.004 lower, which is seen through the gaps of 0.008 between the planks.
        Clay.Face(style.Floor * 0.25f, false, new(-Half - 0.5f, -0.004f, Wall), new(-Half - 0.5f, -0.004f, end), new(Half + 0.5f, -0.004f, end), new(Half + 0.5f, -0.004f, Wall));
    }

    /// <summary>Painted plaster above the lockers; behind their boards it is dark.</summary>
    private void AddWall()
    {
        Clay.Face(style.DarkWood * 0.3f, false, new(Half, 0, Wall), new(Half, Top, Wall), new(-Half, Top, Wall), new(-Half, 0, Wall));
        // Starts 0.1 below the lockers' top, hidden by their boards, so no gap shows. Rows are
        // whole pieces and may pass the ceiling's height: the seventh starts at 3.28 and ends at
        // 3.44.
        for (var x = -Half - 0.4f; x < Half + 0.4f; x += Piece)
            for (var y = Top - 0.1f; y < Ceiling; y += Piece)
                Clay.Face(style.Wall, false, new(x + Piece, y, Wall), new(x + Piece, y + Piece, Wall), new(x, y + Piece, Wall), new(x, y, Wall));
    }

    private void AddLocker(float x, int number)
    {
        for (var board = 0; board < 8; board++)
        {
            var left = x - Width / 2 + board * Board;
            // 0.003 less on each side leaves a groove of 0.006, through which the dark wall behind
            // shows.
            Bar(new(left + 0.003f, Seat, Wall), new(Board - 0.006f, Shelf - Seat, 0.02f), Tinted(style.Wood, 0.09f));
        }
        Post(x + Width / 2);
        var front = Wall + Depth;
        Bar(new(x - Width / 2 + 0.022f, Shelf, Wall), new(Width - 0.044f, 0.035f, Depth), style.Wood);
        // Bar draws no undersides, so the shelf and the top board, both seen from below, get
        // theirs here.
        Under(x, Shelf, front);
        Under(x, Top - 0.05f, front + 0.03f);
        Bar(new(x - Width / 2, Top - 0.05f, Wall), new(Width, 0.05f, Depth + 0.03f), style.DarkWood);
        Bar(new(x - Width / 2 + 0.02f, Shelf + 0.035f, Wall), new(Width - 0.04f, Top - Shelf - 0.08f, 0.02f), style.DarkWood);
        // His own place has a board for the name. It needs no hook: he wears his shirt.
        if (number == 0) Bar(new(x - 0.37f, Shelf + 0.075f, front - 0.025f), new(0.74f, 0.19f, 0.03f), style.Cushion);
        else
        {
            Clay.Thing(Towels(white, style.Cushion), new(x, Shelf + 0.04f, front - 0.2f), 0);
            AddHook(new(x, Shelf - 0.28f, Wall + 0.02f));
        }
        AddThings(x, number);
    }

    private void Post(float x) => Bar(new(x - 0.022f, 0, Wall), new(0.044f, Top, Depth), style.DarkWood);

    private void AddBench()
    {
        var depth = Depth + 0.04f;
        // Half - 0.1 keeps a rounding error in x from adding a bench past the last locker.
        for (var x = -Half; x < Half - 0.1f; x += Width)
        {
            Bar(new(x + 0.022f, Seat - 0.05f, Wall), new(Width - 0.044f, 0.05f, depth), style.Wood);
            // Its top is at Seat + 0.05, the height at which AddThings puts things down.
            Bar(new(x + 0.05f, Seat, Wall + 0.05f), new(Width - 0.1f, 0.05f, depth - 0.07f), style.Cushion);
            Bar(new(x + 0.022f, 0.03f, Wall + 0.03f), new(Width - 0.044f, Seat - 0.08f, 0.02f), style.DarkWood * 0.7f);
        }
    }

    /// <summary>
    /// A plate on the boards, an arm 0.09 long and, at its end, a tip that rises above the arm.
    /// </summary>
    private void AddHook(Vector3 place)
    {
        Bar(place - new Vector3(0.03f, 0.04f, 0), new(0.06f, 0.08f, 0.012f), style.Metal);
        Bar(place - new Vector3(0.009f, 0.02f, 0), new(0.018f, 0.018f, 0.09f), style.Metal);
        Bar(place + new Vector3(-0.009f, -0.02f, 0.08f), new(0.018f, 0.05f, 0.016f), style.Metal);
    }

    /// <summary>A glowing line below the front of a locker's shelf, which lights what hangs there.</summary>
    private void AddStrip(float x, float power)
    {
        var place = new Vector3(x, Shelf, Wall + Depth - 0.05f);
        var (right, down, ahead) = (new Vector3(Width / 2 - 0.06f, 0, 0), new Vector3(0, -0.012f, 0), new Vector3(0, 0, 0.012f));
        var glow = Color.Parse("#FFEFC8");
        // The front and the underside of the line; these are the sides one can see from the room.
        Clay.Face(glow, true, place + right + down + ahead, place + right + ahead, place - right + ahead, place - right + down + ahead);
        Clay.Face(glow, true, place - right + down + ahead, place - right + down - ahead, place + right + down - ahead, place + right + down + ahead);
        // Two lamps, 0.253 to either side, spread the light along the line. At 0.048 below the
        // shelf they are clear of its board.
        for (var side = -1; side <= 1; side += 2) Lamps.Add((place + right * (side * 0.55f) + down * 4, power));
    }

    /// <summary>A shade on a cord, with its bulb.</summary>
    private void AddPendant(Vector3 place)
    {
        Clay.Drum(place + new Vector3(0, 0.2f, 0), 0.006f, 0.006f, Ceiling - place.Y, 5, Color.Parse("#17181C"));
        // The shade starts 0.05 above place, where Build puts the lamp, so the light comes from
        // below its rim.
        Clay.Drum(place + new Vector3(0, 0.05f, 0), 0.16f, 0.035f, 0.16f, 18, style.Metal);
        Clay.Lump(place + new Vector3(0, 0.045f, 0), new Vector3(0.062f), Color.Parse("#FFF3D0"), 0, 0, shines: true);
    }

    /// <summary>A box from its lower left back corner, in pieces short enough for the light.</summary>
    private void Bar(Vector3 corner, Vector3 size, Color color)
    {
        // Rounded to whole pieces, at least one each way: a post of 0.044 by 2.42 by 0.5 becomes 1
        // by 15 by 3. A piece can therefore be somewhat longer than Piece.
        var pieces = Vector3.Max(new(MathF.Round(size.X / Piece), MathF.Round(size.Y / Piece), MathF.Round(size.Z / Piece)), Vector3.One);
        var piece = size / pieces;
        for (var x = 0; x < pieces.X; x++)
            for (var y = 0; y < pieces.Y; y++)
                for (var z = 0; z < pieces.Z; z++)
                {
                    // Only the outer ones can be seen.
                    if (x > 0 && x < pieces.X - 1 && y > 0 && y < pieces.Y - 1 && z > 0 && z < pieces.Z - 1) continue;
                    var low = corner + piece * new Vector3(x, y, z);
                    var high = low + piece;
                    // Only the front, the two sides and the top are drawn. The corners run
                    // anticlockwise as seen from outside, as in the other faces here; a new face
                    // should keep to that.
                    if (z == pieces.Z - 1) Clay.Face(color, false, new(high.X, low.Y, high.Z), high, new(low.X, high.Y, high.Z), new(low.X, low.Y, high.Z));
                    if (x == 0) Clay.Face(color, false, new(low.X, low.Y, high.Z), new(low.X, high.Y, high.Z), new(low.X, high.Y, low.Z), low);
                    if (x == pieces.X - 1) Clay.Face(color, false, new(high.X, low.Y, low.Z), new(high.X, high.Y, low.Z), high, new(high.X, low.Y, high.Z));
                    if (y == pieces.Y - 1) Clay.Face(color, false, new(low.X, high.Y, low.Z), new(low.X, high.Y, high.Z), high, new(high.X, high.Y, low.Z));
                }
    }

    /// <summary>The underside of a locker's shelf, which is above the eyes.</summary>
    private void Under(float x, float y, float front)
    {
        // Eight pieces for a locker; the 0.01 guards against a ninth from rounding.
        for (var left = x - Width / 2; left < x + Width / 2 - 0.01f; left += Board)
            Clay.Face(style.Wood * 0.8f, false, new(left, y, front), new(left, y, Wall), new(left + Board, y, Wall), new(left + Board, y, front));
    }

    /// <summary>
    /// Brightens or darkens by up to the given part: with 0.1, a draw of 0.75 gives a factor of
    /// 1.05.
    /// </summary>
    private Color Tinted(Color color, float by) => color * (1 + (chance.NextSingle() * 2 - 1) * by);
}
