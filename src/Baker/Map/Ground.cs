namespace Ostrelle.Baker;

/// <summary>
/// The colours of the ground. Signs of the drawing: <c>~</c> water, <c>:</c> sand, <c>_</c> paving, <c>=</c> a street,
/// <c>f</c> a field, <c>,</c> a meadow with flowers; all else stands on grass, or on paving where that is next to it.
/// </summary>
internal sealed class Ground
{
    /// <summary>What things stand on that have no ground of their own, such as trees: that of most neighbours.</summary>
    private readonly char[,] grounds = new char[CityPlan.Columns + 2, CityPlan.Rows];
    private readonly Landscape land;

    /// <summary>Half the width of the road of the levels.</summary>
    private const float PathWidth = 1.7f;

    private const float Shore = 0.5f;

    public Ground(Landscape land)
    {
        this.land = land;
        for (var column = -1; column <= CityPlan.Columns; column++)
            for (var row = 0; row < CityPlan.Rows; row++) grounds[column + 1, row] = Find(column, row);
    }

    public Color At(float x, float z)
    {
        var path = IsBeyondRoad(x) ? float.MaxValue : DistanceToRoad(x, z) + Noise.At(new Vector3(x * 0.9f, 3, z * 0.9f)) * 0.22f;
        var wet = Wetness(x, z);
        if (path < PathWidth && wet > Shore - 0.06f) return Planks(x, z);
        if (wet > Shore) return Water(x, z, wet - Shore);
        var grain = 1 + 0.05f * Noise.Rough(new Vector3(x * 1.3f, 0, z * 1.3f)) + 0.03f * Noise.At(new Vector3(x * 4, 5, z * 4));
        if (path < PathWidth) return Mix(x, static s => s.Path) * (path > PathWidth - 0.3f ? 0.86f : 1) * grain;
        // The banks of the water.
        if (wet > Shore - 0.09f) return Mix(x, static s => s.Sand) * grain;
        return Dry(x, z) * grain;
    }

    /// <summary>The first road begins at its first level, the last one ends at its last.</summary>
    private bool IsBeyondRoad(float x) => (x < Road.Places[0].X && land.IsEnd(-1)) || (x > Road.Places[^1].X && land.IsEnd(1));

    private Color Dry(float x, float z)
    {
        var straight = GroundAt(x, z);
        if (straight == '=') return Mix(x, static s => s.Street);
        var (wx, wz) = (x + Noise.At(new Vector3(x * 0.35f, 1, z * 0.35f)) * 1.3f, z + Noise.At(new Vector3(x * 0.35f, 8, z * 0.35f)) * 1.3f);
        var ground = GroundAt(wx, wz);
        return ground switch
        {
            ':' => Mix(x, static s => s.Sand),
            'f' => Mix(x, static s => s.Field) * (0.92f + 0.1f * MathF.Sin(z * 5)),
            '_' => Paving(x, z),
            ',' => Flowers(x, z),
            _ => Grass(x, z),
        };
    }

    private char GroundAt(float x, float z) => grounds[
        Math.Clamp((int)MathF.Floor((x + Road.Length / 2) / CityPlan.Cell), -1, CityPlan.Columns) + 1, Math.Clamp((int)MathF.Floor((CityPlan.Far - z) / CityPlan.Cell), 0, CityPlan.Rows - 1)];

    private char Find(int column, int row)
    {
        if (Own(land.At(column, row)) is { } own) return own;
        char?[] round = [Own(land.At(column - 1, row)), Own(land.At(column + 1, row)), Own(land.At(column, row - 1)), Own(land.At(column, row + 1))];
        return round.Where(static g => g is not null and not '~').GroupBy(static g => g).OrderByDescending(static g => g.Count()).FirstOrDefault()?.Key ?? '.';
    }

    private static char? Own(char sign) => sign switch
    {
        '~' or 'o' => '~',
        ':' or 'y' or 'u' => ':',
        '.' or ',' or 'f' or '=' => sign,
        't' or 'p' or 'r' or 'a' or 'M' => null,
        _ => '_',
    };

    /// <summary>The distance to the road of the levels; no further than it matters.</summary>
    public static float DistanceToRoad(float x, float z)
    {
        var nearest = 9f;
        for (var along = x - 9; along <= x + 9; along += 0.5f) nearest = MathF.Min(nearest, DistanceTo(Road.At(along), Road.At(along + 0.5f), new Vector3(x, 0, z)));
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

    private Color Flowers(float x, float z)
    {
        var spots = Noise.Humps(new Vector3(x * 1.4f, 0.5f, z * 1.4f));
        return spots > 0.9f - 0.1f * Noise.At(new Vector3(x * 0.3f, 9, z * 0.3f)) ? Mix(x, static s => s.Flowers) : Grass(x, z) * 1.04f;
    }

    /// <summary>Slabs, each of its own tone; trees have a round bed.</summary>
    private Color Paving(float x, float z)
    {
        var (column, row) = ((int)MathF.Floor((x + Road.Length / 2) / CityPlan.Cell), (int)MathF.Floor((CityPlan.Far - z) / CityPlan.Cell));
        if (land.At(column, row) == 't' && Vector3.Distance(CityPlan.Middle(column, row), new Vector3(x, 0, z)) < 1.5f && Scenery.HasRoom('t', column, row)) return Grass(x, z);
        var shift = MathF.Floor(z) % 2 * 0.5f;
        var (u, v) = (x * 0.7f + shift, z);
        var slab = new Vector3(MathF.Floor(u), 3, MathF.Floor(v));
        var isJoint = u - MathF.Floor(u) < 0.08f || v - MathF.Floor(v) < 0.1f;
        return Mix(x, static s => s.Paving) * (isJoint ? 0.9f : 1 + 0.07f * Noise.At(slab * 3.7f) + 0.05f * Noise.At(new Vector3(x * 0.1f, 40, z * 0.1f)));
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
    private float Wetness(float x, float z)
    {
        x += Noise.At(new Vector3(x * 0.22f, 11, z * 0.22f)) * 1.6f;
        z += Noise.At(new Vector3(x * 0.22f, 17, z * 0.22f)) * 1.6f;
        var (u, v) = ((x + Road.Length / 2) / CityPlan.Cell - 0.5f, (CityPlan.Far - z) / CityPlan.Cell - 0.5f);
        var (column, row) = ((int)MathF.Floor(u), (int)MathF.Floor(v));
        var (tu, tv) = (Smooth(u - column), Smooth(v - row));
        return Lerp(Lerp(Wet(column, row), Wet(column + 1, row), tu), Lerp(Wet(column, row + 1), Wet(column + 1, row + 1), tu), tv);

        static float Lerp(float a, float b, float t) => a + (b - a) * t;
        static float Smooth(float t) => t * t * (3 - 2 * t);
    }

    private float Wet(int column, int row) => land.At(column, row) is '~' or 'o' or 'O' ? 1 : 0;
}
