namespace Ostrelle.Baker;

/// <summary>Smooth random values from -1 to 1 that always come out the same for a place.</summary>
internal static class Noise
{
    public static float At(Vector3 p)
    {
        var cell = new Vector3(MathF.Floor(p.X), MathF.Floor(p.Y), MathF.Floor(p.Z));
        var t = p - cell;
        t = t * t * (new Vector3(3) - 2 * t);
        var (x, y, z) = ((int)cell.X, (int)cell.Y, (int)cell.Z);
        var near = Mix(Mix(Corner(x, y, z), Corner(x + 1, y, z), t.X), Mix(Corner(x, y + 1, z), Corner(x + 1, y + 1, z), t.X), t.Y);
        var far = Mix(Mix(Corner(x, y, z + 1), Corner(x + 1, y, z + 1), t.X), Mix(Corner(x, y + 1, z + 1), Corner(x + 1, y + 1, z + 1), t.X), t.Y);
        return Mix(near, far, t.Z);

        static float Mix(float a, float b, float t) => a + (b - a) * t;
    }

    /// <summary>Noise of a strength, which is mostly 0: then nothing is worked out.</summary>
    public static float At(Vector3 p, float strength) => strength == 0 ? 0 : At(p) * strength;

    /// <summary>Two layers, the second half as strong and twice as fine.</summary>
    public static float Rough(Vector3 p) => At(p) * 0.67f + At(p * 2.03f + new Vector3(17.1f)) * 0.33f;

    /// <summary>Round humps, packed at random, about one to a unit: 1 at their tops, falling towards 0 between them.</summary>
    public static float Humps(Vector3 p)
    {
        var (x, y, z) = ((int)MathF.Floor(p.X), (int)MathF.Floor(p.Y), (int)MathF.Floor(p.Z));
        var nearest = 4f;
        for (var i = 0; i < 27; i++)
        {
            var (cx, cy, cz) = (x + i % 3 - 1, y + i / 3 % 3 - 1, z + i / 9 - 1);
            var centre = new Vector3(cx, cy, cz) + new Vector3(0.5f) + 0.42f * new Vector3(Corner(cx, cy, cz), Corner(cx + 71, cy, cz), Corner(cx, cy + 37, cz));
            nearest = MathF.Min(nearest, Vector3.DistanceSquared(p, centre));
        }
        return MathF.Max(0, 1 - nearest);
    }

    private static float Corner(int x, int y, int z)
    {
        var h = (uint)x * 0x8DA6B343u ^ (uint)y * 0xD8163841u ^ (uint)z * 0xCB1AB31Fu;
        h = (h ^ h >> 13) * 0x5BD1E995u;
        h ^= h >> 15;
        return (h & 0xFFFF) / 32767.5f - 1;
    }
}
