/*
 * Makes houses in four rings round the middle of the pitch, split by angle into ten meshes. Build
 * runs BuildPart for one slice after another; each puts a new builder into the city field, which
 * AddHouse and AddBlock then fill. They also share one Random, so slices depend on the order they
 * are made in, and a second Build on the same object gives other houses.
 */
namespace Ostrelle.Baker;

/// <summary>The town round the stadium, higher towards its middle. The uv counts windows, alpha tells houses apart.</summary>
internal sealed class City(StadiumStyle style)
{
    private const float WindowWidth = 2.1f;
    private const float Storey = 3.1f;
    private const int Rings = 4;
    private const int Parts = 10;

    private static readonly Color street = new(0.35f, 0.36f, 0.38f);

    /// <summary>What is no wall has no windows.</summary>
    private static readonly Rect blind = new(0, -1, 0, 0);

    private readonly Vector3 middle = new(0, 0, -style.PitchLength / 2);
    private readonly Random chance = new((int)style.TownSeed);
    private Builder city = new();

    /// <summary>The town in parts like those of a cake, so that those out of sight cost nothing.</summary>
    public IReadOnlyList<Builder> Build() => [.. Enumerable.Range(0, Parts).Select(i => BuildPart(MathF.Tau * i / Parts, MathF.Tau * (i + 1) / Parts))];

    private Builder BuildPart(float from, float to)
    {
        city = new Builder();
        // The ground is one flat quad for each slice, its edges straight chords between the two
        // angles.
        city.Quad(At(from, 25), At(from, 700), At(to, 700), At(to, 25), street, blind);
        for (var ring = Rings - 1; ring >= 0; ring--)
        {
            var distance = style.TownDistance + ring * 85;
            // Dividing by the distance keeps the step along the ring at about 15 to 22 metres,
            // whichever ring it is.
            for (var turn = from; turn < to; turn += 13.5f / distance * (1.1f + 0.5f * chance.NextSingle()))
            {
                // Two groups of towers make a skyline that one remembers.
                var centre = Hill(turn, 0.22f, 0.30f) + 0.7f * Hill(turn, -0.75f, 0.22f) + 0.5f * Hill(turn, 2.6f, 0.5f);
                // Away from the hills the nearest ring gets 0.3 to 0.6 of TownHeight and the
                // farthest 0.72 to 1.02. A centre of 1 adds 0.35 to 1.5, and the product of two
                // draws makes the highest towers rare.
                var height = style.TownHeight * (0.30f + ring * 0.14f + centre * (0.35f + 1.15f * chance.NextSingle() * chance.NextSingle()) + 0.3f * chance.NextSingle());
                AddHouse(At(turn, distance + chance.NextSingle() * 50), turn + (chance.NextSingle() - 0.5f) * 0.7f, 9 + chance.NextSingle() * 10, height, centre);
            }
        }
        return city;
    }

    private Vector3 At(float turn, float distance) => middle + new Vector3(MathF.Sin(turn) * distance, -0.3f, MathF.Cos(turn) * distance);

    private static float Hill(float turn, float middle, float width)
    {
        // Takes the shorter way round the circle, so a hill has no break where the angle starts
        // again. For turn 6.2 and middle 0.22 it is -0.30, not 5.98; a width of 0.30 then gives
        // about 0.36.
        var away = MathF.IEEERemainder(turn - middle, MathF.Tau) / width;
        return MathF.Exp(-away * away);
    }

    private void AddHouse(Vector3 foot, float turn, float width, float height, float centre)
    {
        var grey = 0.62f + chance.NextSingle() * 0.38f;
        // Brick stands between plaster and stone.
        var paint = chance.NextSingle();
        // Two fifths are brick, with red up and blue down by 0.3. The rest run from -0.12, bluish,
        // to 0.06.
        var warmth = paint < 0.4f ? 0.3f : (paint - 0.8f) * 0.3f;
        var color = new Color(grey * (1 + warmth), grey, grey * (1 - warmth), chance.NextSingle());
        AddBlock(foot, turn, width, width * (0.7f + chance.NextSingle() * 0.5f), height, color);
        if (height < style.TownHeight * 0.8f) return;
        // Over the stands one sees the high ones' roofs: a ledge, then set-back storeys or a hipped roof.
        AddBlock(foot + Vector3.UnitY * height, turn, width * 1.08f, width * 1.08f, 0.9f, (color * 1.35f).WithAlpha(color.A), isBlind: true);
        var top = height + 0.9f;
        for (var step = chance.Next(3); step > 0; step--)
        {
            var rise = height * (0.06f + 0.10f * chance.NextSingle());
            // The width shrinks before it is passed on, so both sides get the new value and each
            // storey is square: 15 gives 10.8, then 7.8.
            AddBlock(foot + Vector3.UnitY * top, turn, width *= 0.72f, width, rise, color);
            top += rise;
        }
        if (centre > 0.4f && chance.Next(2) == 0) AddBlock(foot + Vector3.UnitY * top, turn, 0.5f, 0.5f, height * 0.22f, color, isBlind: true);
    }

    private void AddBlock(Vector3 foot, float turn, float width, float depth, float height, Color color, bool isBlind = false)
    {
        // At a turn equal to its angle in the ring, z points away from the stadium, so the wall at
        // -z faces it.
        var (x, z) = (new Vector3(MathF.Cos(turn), 0, -MathF.Sin(turn)) * (width / 2), new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn)) * (depth / 2));
        var up = Vector3.UnitY * height;
        // Nobody sees them from behind.
        Wall(-z, x, width);
        Wall(x, z, depth);
        Wall(-x, -z, depth);
        city.Quad(foot - x - z + up, foot - x + z + up, foot + x + z + up, foot + x - z + up, color, blind);

        // Rounding gives whole windows up to each edge: a wall 15 long and 50 high counts 7 by 16.
        void Wall(Vector3 front, Vector3 right, float length) => city.Quad(
            foot + front - right, foot + front - right + up, foot + front + right + up, foot + front + right, color,
            isBlind ? blind : new Rect(0, 0, MathF.Round(length / WindowWidth), MathF.Round(height / Storey)));
    }
}
