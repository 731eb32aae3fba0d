namespace Ostrelle.Baker;

/// <summary>The other side of the bay, far off and high enough to be seen above those who look over the hedge: a village in many colours climbs out of the haze, with palms, a lighthouse, and mountains behind.</summary>
/// <param name="shore">Its middle, where the water ends.</param>
internal sealed class Headland(Builder view, Vector3 shore)
{
    private const float Half = 84;
    private const float Depth = 42;

    /// <summary>Where the lighthouse stands.</summary>
    private const float Top = -22;

    private static readonly Color haze = Color.Parse("#CFE6F4");

    private static readonly Color stone = Afar("#D2B48A");
    private static readonly Color meadow = Afar("#79AE48");
    private static readonly Color sand = Afar("#EBD6A4");
    private static readonly Color bush = Afar("#3F7F3C");
    private static readonly Color ridge = Color.Parse("#4E7F9C");
    private static readonly Color sunlit = Color.Parse("#8FB39A");
    private static readonly Color tiles = Afar("#D9653F");
    private static readonly Color dome = Afar("#2F7FC4");
    private static readonly Color glass = Afar("#3E6C86");

    /// <summary>What the sky leaves of a colour where the sun, which stands to the right, doesn't reach.</summary>
    private static readonly Color shade = Color.Parse("#DCE0F8");
    private static readonly Color red = Afar("#F0715A");
    private static readonly Color white = Afar("#F8F4EA");
    private static readonly Color[] walls = [white, Afar("#FFC46B"), Afar("#F58E74"), white, Afar("#FFDFA6"), Afar("#8FD0DC"), Afar("#F7B3A0")];
    private static readonly Color[] shutters = [Afar("#1F78B8"), Afar("#2E8B62"), Afar("#B5452F")];

    // A corner of each house looks at the pitch, so that one sees a bright wall and a shaded one.
    private static readonly Vector3 left = Maths.Direction(new Vector3(1, 0, -1));
    private static readonly Vector3 right = Maths.Direction(new Vector3(1, 0, 1));
    private static readonly (Vector3 Along, Vector3 Outward)[] sides = [(left, -right), (right, left)];

    private readonly Random chance = new(6);
    private readonly List<Vector3> houses = [];

    public void Build()
    {
        AddMountains(60, 46, 0.62f);
        AddMountains(36, 35, 0.42f);
        AddVillage();
        AddLand();
        for (var i = 0; i < 110; i++) AddBush(Built((2 * chance.NextSingle() - 1) * Half, 5 + chance.NextSingle() * (Depth - 5)));
        foreach (var x in new[] { -58f, -41f, -36f, -10f, -5f, 9f, 23f, 27f, 44f, 52f }) AddPalm(Ground(x, Depth - 0.5f), 5.2f + 1.8f * chance.NextSingle());
        // Behind the crest, whose grass hides its foot.
        AddLighthouse(Ground(Top, Depth + 1));
        foreach (var x in new[] { -2.3f, -1.5f, 1.9f }) AddBush(Ground(Top + x, Depth - 0.5f));
    }

    /// <summary>What the air over the bay leaves of a colour, so that nobody takes the village for one of dolls behind the hedge.</summary>
    private static Color Afar(string color) => Color.Lerp(Color.Parse(color), haze, 0.24f);

    private Vector3 Ground(float x, float z)
    {
        var hills = 31 * Hill(Top, 17) + 27 * Hill(14, 20) + 19 * Hill(48, 14) + 15 * Hill(-54, 14);
        return shore + new Vector3(x, hills * Shape.Fade(-1, Depth, z) + 0.9f * Noise.At(new Vector3(x * 0.2f, 0, z * 0.2f)), z);

        float Hill(float middle, float wide) => MathF.Exp(-(x - middle) * (x - middle) / (wide * wide));
    }

    /// <summary>The ground with a level place below each house.</summary>
    private Vector3 Built(float x, float z)
    {
        var place = Ground(x, z);
        foreach (var house in houses)
            place.Y = MathF.Max(place.Y, float.Lerp(place.Y, house.Y, Shape.Fade(3, 2.1f, new Vector2(place.X - house.X, place.Z - house.Z).Length())));
        return place;
    }

    /// <summary>A ridge that is little more than an outline, paler towards its foot.</summary>
    private void AddMountains(float away, float height, float air)
    {
        const float half = Half * 1.4f, step = 1.6f;
        var foot = Color.Lerp(ridge, haze, 0.5f + air / 2);
        for (var x = -half; x < half; x += step)
        {
            var (left, right) = (Crest(x), Crest(x + step));
            // What falls to the right lies in the sun.
            var lit = Shape.Fade(1.2f, -1.2f, (right.Y - left.Y) / step);
            var first = view.Quad(left with { Y = shore.Y }, left, right, right with { Y = shore.Y }, Color.Lerp(Color.Lerp(ridge * shade, sunlit, lit), haze, air).WithAlpha(1));
            foreach (var corner in new[] { first, first + 3 }) view.Paint(corner, foot);
        }

        Vector3 Crest(float x)
        {
            var rough = 0.95f * MathF.Abs(Noise.At(new Vector3(x * 0.013f + height, 0, 0))) + 0.2f * MathF.Abs(Noise.At(new Vector3(x * 0.06f, height, 0))) + 0.05f * Noise.At(new Vector3(x * 0.3f, height, 0));
            return shore + new Vector3(x, height * (1.05f - rough) * Shape.Fade(half, Half * 0.4f, MathF.Abs(x)), Depth + away);
        }
    }

    /// <summary>One sees only the slopes towards the pitch.</summary>
    private void AddLand()
    {
        const int rows = (int)Depth + 1;
        for (var x = -Half; x <= Half; x++)
            for (var z = 0; z < rows; z++)
            {
                var place = Built(x, z);
                var color = Color.Lerp(Color.Lerp(meadow, bush, 0.5f * Shape.Fade(-0.3f, 0.4f, Noise.At(place * 0.2f))), sand, Shape.Fade(2.4f, 0.9f, place.Y - shore.Y));
                var corner = view.Add(place, Maths.Direction(Vector3.Cross(Built(x, z + 1) - place, Built(x + 1, z) - place)), default, Color.Lerp(color, color * shade, ShadowAt(place)));
                if (x == -Half || z == 0) continue;
                view.Triangle(corner - rows - 1, corner - rows, corner);
                view.Triangle(corner - rows - 1, corner, corner - 1);
            }

        // Each house throws one to the left.
        float ShadowAt(Vector3 place) => houses.Max(house => Shape.Fade(3.4f, 1.4f, Vector3.Distance(place, house - Vector3.UnitX)));
    }

    private void AddVillage()
    {
        for (var i = 0; i < 2400 && houses.Count < 104; i++)
        {
            var place = Ground(float.Lerp(-56, 60, chance.NextSingle()), 6 + 33 * chance.NextSingle());
            if (place.Y - shore.Y < 2 || MathF.Abs(place.X - shore.X - Top) < 4 || houses.Exists(other => Vector3.Distance(other, place) < 3.2f)) continue;
            houses.Add(place);
            AddHouse(place, walls[houses.Count % walls.Length], hasTerrace: houses.Count % 3 == 0);
        }
        AddChurch(Ground(15, 36));
    }

    /// <summary>Its bells hang over the village, below a blue dome.</summary>
    private void AddChurch(Vector3 foot)
    {
        var (up, tower) = (Vector3.UnitY, foot + left * 2.2f);
        AddWalls(foot, 3.4f, 3.4f, white);
        view.Ball(foot + up * 3.4f, new Vector3(1.5f, 1.6f, 1.5f), 12, 6, dome);
        AddWalls(tower, 1.4f, 5.8f, white);
        view.Ball(tower + up * 5.8f, new Vector3(0.8f, 1, 0.8f), 10, 5, dome);
        foreach (var (along, outward) in sides)
        {
            AddPane(tower + up * 4.8f + outward * 0.73f, along * 0.28f, up * 0.5f, glass);
            AddPane(foot + up * 2 + outward * 1.73f, along * 0.35f, up * 0.7f, glass);
        }
    }

    /// <param name="hasTerrace">One dries washing and sits up there; other houses have a roof of tiles.</param>
    private void AddHouse(Vector3 foot, Color color, bool hasTerrace)
    {
        var (wide, high, up) = (2 + 0.7f * chance.NextSingle(), 1.9f + 1.3f * chance.NextSingle(), Vector3.UnitY);
        AddWalls(foot, wide, high, color);
        if (hasTerrace)
        {
            view.Box(foot + up * (high + 0.1f), left * (wide + 0.2f), up * 0.2f, right * (wide + 0.2f), stone);
            AddWalls(foot + up * (high + 0.2f) + right * 0.3f, wide * 0.52f, 1.1f, color);
            view.Box(foot + up * (high + 1.35f) + right * 0.1f, left * (wide * 0.7f), up * 0.12f, right * (wide * 0.8f), dome);
        }
        else
        {
            var roof = (tiles * (0.85f + 0.25f * chance.NextSingle())).WithAlpha(1);
            view.Cone(foot + up * high, wide * 0.86f, 1.1f, 4, roof * shade, roof);
        }
        var shutter = shutters[chance.Next(shutters.Length)];
        foreach (var (along, outward) in sides)
            for (var sill = 0.35f; sill + 0.8f < high; sill += 1.15f)
                foreach (var side in new[] { -0.24f, 0.24f })
                {
                    var middle = foot + up * (sill + 0.35f) + outward * (wide / 2) + along * (side * wide);
                    AddPane(middle + outward * 0.03f, along * 0.34f, up * 0.33f, shutter);
                    AddPane(middle + outward * 0.06f, along * 0.16f, up * 0.33f, glass);
                }
    }

    private void AddPane(Vector3 middle, Vector3 half, Vector3 up, Color color) =>
        view.Quad(middle - half - up, middle - half + up, middle + half + up, middle + half - up, color);

    /// <summary>The two that one sees: the right one in the sun, the left one not, both darker near the ground.</summary>
    private void AddWalls(Vector3 foot, float wide, float high, Color color)
    {
        const float below = 2;
        var up = Vector3.UnitY;
        foreach (var ((along, outward), paint) in sides.Zip([color * shade, color]))
        {
            var (middle, half) = (foot + outward * (wide / 2), along * (wide / 2));
            var first = view.Quad(middle - half - up * below, middle - half + up * high, middle + half + up * high, middle + half - up * below, paint);
            foreach (var corner in new[] { first, first + 3 }) view.Paint(corner, (paint * 0.75f).WithAlpha(1));
        }
        var (top, x, z) = (foot + up * high, left * (wide / 2), right * (wide / 2));
        view.Quad(top - z - x, top + z - x, top + z + x, top - z + x, color);
    }

    private void AddBush(Vector3 foot)
    {
        var size = 0.6f + 0.7f * chance.NextSingle();
        view.Ball(foot, new Vector3(size, size * 0.9f, size), 6, 4, (bush * (0.8f + 0.4f * chance.NextSingle())).WithAlpha(1));
    }

    /// <summary>Small and far: a stroke, and leaves that bow to both sides.</summary>
    private void AddPalm(Vector3 foot, float height)
    {
        const int leaves = 9;
        var crown = foot + new Vector3((chance.NextSingle() - 0.5f) * height * 0.4f, height, 0);
        view.Tube(foot - Vector3.UnitY, crown, 0.13f, 3, (stone * 0.55f).WithAlpha(1));
        for (var i = 0; i < leaves; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * (i / (leaves - 1f) * 1.3f - 0.15f));
            var (bend, thick) = (crown + new Vector3(cos, 0.35f + 0.5f * sin, -0.2f) * height * 0.24f, new Vector3(-sin, MathF.Abs(cos), 0) * 0.2f);
            var tip = crown + new Vector3(cos * 1.75f, 0.75f * sin - 0.35f, -0.3f) * height * 0.24f;
            var color = (bush * (0.8f + 0.35f * chance.NextSingle())).WithAlpha(1);
            int Corner(Vector3 place) => view.Add(place, new Vector3(0, 0.6f, -0.8f), default, color);
            var (root, upper, lower, end) = (Corner(crown), Corner(bend + thick), Corner(bend - thick), Corner(tip));
            foreach (var (a, b, c) in new[] { (root, upper, lower), (lower, upper, end) })
            {
                view.Triangle(a, b, c);
                view.Triangle(a, c, b);
            }
        }
    }

    private void AddLighthouse(Vector3 foot)
    {
        const int rings = 5;
        const float ring = 1.8f;
        view.Tube(foot - Vector3.UnitY * 2, foot + Vector3.UnitY * 0.35f, 1.85f, 12, stone);
        for (var i = 0; i < rings; i++) view.Tube(foot + Vector3.UnitY * (ring * i), foot + Vector3.UnitY * (ring * (i + 1)), 1.5f - 0.12f * i, 12, i % 2 == 0 ? red : white);
        var top = foot + Vector3.UnitY * (ring * rings);
        view.Tube(top, top + Vector3.UnitY * 0.3f, 1.3f, 12, glass);
        view.Tube(top, top + Vector3.UnitY * 1.6f, 0.7f, 10, Color.Parse("#FFC533"));
        view.Cone(top + Vector3.UnitY * 1.5f, 1.1f, 1.1f, 12, red);
    }
}
