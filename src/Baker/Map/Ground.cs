namespace Ostrelle.Baker;

/// <summary>
/// The colours of the ground. Signs of the drawing: <c>~</c> water, <c>:</c> sand, <c>_</c> paving, <c>=</c> a street,
/// <c>-</c> a footpath, <c>f</c> a kitchen garden, <c>,</c> a meadow with flowers; all else stands on grass, or on paving where
/// that is next to it.
/// </summary>
internal sealed class Ground
{
    /// <summary>What things stand on that have no ground of their own, such as trees: that of most neighbours.</summary>
    private readonly char[,] grounds = new char[CityPlan.Columns + 2, CityPlan.Rows];
    private readonly Landscape land;
    private readonly List<Vector3> fountains = [];

    /// <summary>Half the width of the road of the levels.</summary>
    private const float PathWidth = 1.7f;

    private const float Shore = 0.5f;

    /// <summary>So far round a fountain the paving lies in rings.</summary>
    private const float RingsWidth = 6.6f;

    /// <summary>Grounds meet where each has half a share; kerbs lie so much to both sides of it.</summary>
    private const float Kerb = 0.07f;

    public Ground(Landscape land)
    {
        this.land = land;
        for (var column = -1; column <= CityPlan.Columns; column++)
            for (var row = 0; row < CityPlan.Rows; row++)
            {
                grounds[column + 1, row] = Find(column, row);
                if (land.At(column, row) == 'F' && Scenery.HasRoom('F', column, row)) fountains.Add(CityPlan.Middle(column, row));
            }
    }

    public Color At(float x, float z)
    {
        var path = IsBeyondRoad(x) ? float.MaxValue : DistanceToRoad(x, z) + Noise.At(new Vector3(x * 0.9f, 3, z * 0.9f)) * 0.22f;
        var wet = Wetness(x, z);
        if (path < PathWidth && wet > Shore - 0.06f) return Planks(x, z);
        if (wet > Shore) return Water(x, z, wet - Shore);
        var grain = 1 + 0.05f * Noise.Rough(new Vector3(x * 1.3f, 0, z * 1.3f)) + 0.03f * Noise.At(new Vector3(x * 4, 5, z * 4));
        if (path < PathWidth) return Mix(x, static s => s.Path) * (path > PathWidth - 0.3f ? 0.86f : 1) * grain;
        // The banks of the water: a quay, or a beach.
        if (wet > Shore - 0.09f) return (Share(x, z, IsPaved) > 0.3f ? KerbStone(x) : Mix(x, static s => s.Sand)) * grain;
        return Dry(x, z) * grain;
    }

    /// <summary>The first road begins at its first level, the last one ends at its last.</summary>
    private bool IsBeyondRoad(float x) => (x < Road.Places[0].X && land.IsEnd(-1)) || (x > Road.Places[^1].X && land.IsEnd(1));

    private Color Dry(float x, float z)
    {
        // The town ends in gardens that run into the hills, not in a straight line.
        if (z > CityPlan.Far - 2.4f - 1.6f * Noise.Rough(new Vector3(x * 0.21f, 30, 0))) return Grass(x, z);
        var paved = Share(x, z, IsPaved);
        if (paved > 0.5f + Kerb)
        {
            var street = Share(x, z, static ground => ground == '=');
            return street > 0.5f + Kerb ? Cobbles(x, z) : street > 0.5f - Kerb ? KerbStone(x) : Paving(x, z);
        }
        if (paved > 0.5f - Kerb) return KerbStone(x);
        // It runs on as far as the street that it leads to.
        var footpath = Share(x, z, static ground => ground == '-' || IsPaved(ground));
        if (footpath > 0.62f) return footpath > 0.72f ? Color.Lerp(Mix(x, static s => s.Sand), Mix(x, static s => s.Paving), 0.6f) : KerbStone(x);
        var garden = Share(x, z, static ground => ground == 'f');
        if (garden > 0.5f) return garden > 0.5f + Kerb ? Beds(x, z) : Mix(x, static s => s.Grass) * 0.8f;
        var (wx, wz) = (x + Noise.At(new Vector3(x * 0.35f, 1, z * 0.35f)) * 1.3f, z + Noise.At(new Vector3(x * 0.35f, 8, z * 0.35f)) * 1.3f);
        if (Share(wx, wz, static ground => ground == ':') > 0.5f) return Mix(x, static s => s.Sand);
        // Flowers grow along the kerb, and on meadows.
        var flowers = MathF.Max(Share(x, z, static ground => ground == ','), paved > 0.5f - 4 * Kerb ? 0.9f : 0);
        return Flowers(x, z, flowers);
    }

    private static bool IsPaved(char ground) => ground is '_' or '=';

    private char GroundOf(int column, int row) => grounds[Math.Clamp(column, -1, CityPlan.Columns) + 1, Math.Clamp(row, 0, CityPlan.Rows - 1)];

    private char Find(int column, int row)
    {
        if (Own(land.At(column, row)) is { } own) return own;
        char?[] round = [Own(land.At(column - 1, row)), Own(land.At(column + 1, row)), Own(land.At(column, row - 1)), Own(land.At(column, row + 1))];
        // Who walks on a footpath doesn't break it.
        if (round is ['-', '-', _, _] or [_, _, '-', '-']) return '-';
        return round.Where(static g => g is not null and not '-' and not 'f').Select(static g => g == '=' ? '_' : g).GroupBy(static g => g).OrderByDescending(static g => g.Count()).FirstOrDefault()?.Key ?? '.';
    }

    private static char? Own(char sign) => sign switch
    {
        ':' or 'y' or 'u' or 'L' => ':',
        '.' or ',' or 'f' or '=' or '-' => sign,
        'C' => '.',
        't' or 'p' or 'r' or 'a' or 'h' or 'i' or 'd' or 'n' or 'M' or '~' or 'o' => null,
        _ => '_',
    };

    /// <summary>The distance to the road of the levels. It leads straight from tile to tile, as the stones on it do.</summary>
    public static float DistanceToRoad(float x, float z)
    {
        var nearest = float.MaxValue;
        for (var i = 0; i <= Road.Levels; i++) nearest = MathF.Min(nearest, DistanceTo(Road.Place(i - 1), Road.Place(i), new Vector3(x, 0, z)));
        return nearest;
    }

    private static float DistanceTo(Vector3 a, Vector3 b, Vector3 p)
    {
        var t = Math.Clamp(Vector3.Dot(p - a, b - a) / Vector3.DistanceSquared(a, b), 0, 1);
        return Vector3.Distance(p, Vector3.Lerp(a, b, t));
    }

    private Color Mix(float x, Func<CityStyle, Color> part) => land.Mix(x, part);

    private Color Grass(float x, float z)
    {
        var tuft = Noise.Rough(new Vector3(x * 0.16f, 20, z * 0.16f));
        return Mix(x, static s => s.Grass) * (1 + 0.10f * tuft);
    }

    /// <param name="share">From 0 for none to 1 for a meadow full of them.</param>
    private Color Flowers(float x, float z, float share)
    {
        var grass = Grass(x, z);
        if (share < 0.3f) return grass;
        var spots = Noise.Humps(new Vector3(x * 1.4f, 0.5f, z * 1.4f));
        return spots > 1.3f - 0.4f * share - 0.1f * Noise.At(new Vector3(x * 0.3f, 9, z * 0.3f)) ? Mix(x, static s => s.Flowers) : grass * (1 + 0.04f * share);
    }

    /// <summary>Rows of vegetables and flowers, each with its own.</summary>
    private Color Beds(float x, float z)
    {
        var row = MathF.Floor(z);
        if (MathF.Abs(z - row - 0.5f) > 0.3f + 0.16f * Noise.At(new Vector3(x * 2.2f, row * 3, 0))) return Mix(x, static s => s.Field);
        return row % 4 == 0 ? Mix(x, static s => s.Flowers) : Mix(x, static s => s.Grass) * (row % 2 == 0 ? 0.75f : 1.1f);
    }

    private Color KerbStone(float x) => Color.Lerp(Mix(x, static s => s.Paving), Color.White, 0.4f);

    /// <summary>Small stones in rows.</summary>
    private Color Cobbles(float x, float z)
    {
        var v = z * 1.9f;
        var u = x * 1.5f + MathF.Floor(v) % 2 * 0.5f;
        return Mix(x, static s => s.Street) * (1 + 0.09f * Noise.At(new Vector3(MathF.Floor(u), 6, MathF.Floor(v)) * 3.7f));
    }

    /// <summary>Slabs, each of its own tone, in rings round a fountain; trees have a round bed.</summary>
    private Color Paving(float x, float z)
    {
        var (column, row) = ((int)MathF.Floor((x + Road.Length / 2) / CityPlan.Cell), (int)MathF.Floor((CityPlan.Far - z) / CityPlan.Cell));
        if (land.At(column, row) == 't' && Vector3.Distance(CityPlan.Middle(column, row), new Vector3(x, 0, z)) < 1.5f && Scenery.HasRoom('t', column, row)) return Grass(x, z);
        foreach (var fountain in fountains)
            if (Vector3.Distance(fountain, new Vector3(x, 0, z)) is var away and < RingsWidth)
                return MathF.Floor(away / 1.1f) % 2 == 0 ? KerbStone(x) : Mix(x, static s => s.Street);
        var shift = MathF.Floor(z) % 2 * 0.5f;
        var (u, v) = (x * 0.7f + shift, z);
        var slab = new Vector3(MathF.Floor(u), 3, MathF.Floor(v));
        var isJoint = u - MathF.Floor(u) < 0.08f || v - MathF.Floor(v) < 0.1f;
        return Mix(x, static s => s.Paving) * (isJoint ? 0.93f : 1 + 0.045f * Noise.At(slab * 3.7f) + 0.04f * Noise.At(new Vector3(x * 0.1f, 40, z * 0.1f)));
    }

    /// <summary>A bridge where the road crosses water.</summary>
    private static Color Planks(float x, float z)
    {
        var along = (x * 0.5f + z) * 1.4f;
        return Color.Parse("#B98352") * (along - MathF.Floor(along) < 0.16f ? 0.72f : 0.95f + 0.08f * Noise.At(new Vector3(MathF.Floor(along), 0, 0) * 7.3f));
    }

    private Color Water(float x, float z, float depth)
    {
        var color = Mix(x, static s => s.Water);
        if (depth < 0.035f + 0.015f * Noise.At(new Vector3(x, 2, z))) return Color.Lerp(color, Color.White, 0.75f);
        var ripple = Noise.At(new Vector3(x * 0.5f, 0, z * 1.9f));
        return Color.Lerp(color * 1.14f, color * 0.86f, Math.Clamp(depth * 2.2f, 0, 1)) * (ripple > 0.42f ? 1.12f : 1);
    }

    /// <summary>Water flows softly from cell to cell: 0 far from it, 1 in its middle.</summary>
    private float Wetness(float x, float z) => Share(
        x + Noise.At(new Vector3(x * 0.22f, 11, z * 0.22f)) * 1.6f, z + Noise.At(new Vector3(x * 0.22f, 17, z * 0.22f)) * 1.6f,
        (column, row) => land.At(column, row) is '~' or 'o' or 'O');

    private float Share(float x, float z, Func<char, bool> isOne) => Share(x, z, (column, row) => isOne(GroundOf(column, row)));

    /// <summary>How much of a place is of a kind: 1 in the middle of its cells, half at their borders, so that corners are round.</summary>
    private static float Share(float x, float z, Func<int, int, bool> isOne)
    {
        var (u, v) = ((x + Road.Length / 2) / CityPlan.Cell - 0.5f, (CityPlan.Far - z) / CityPlan.Cell - 0.5f);
        var (column, row) = ((int)MathF.Floor(u), (int)MathF.Floor(v));
        var (tu, tv) = (Smooth(u - column), Smooth(v - row));
        return Lerp(Lerp(One(column, row), One(column + 1, row), tu), Lerp(One(column, row + 1), One(column + 1, row + 1), tu), tv);

        float One(int column, int row) => isOne(column, row) ? 1 : 0;
        static float Lerp(float a, float b, float t) => a + (b - a) * t;
        static float Smooth(float t) => t * t * (3 - 2 * t);
    }
}
