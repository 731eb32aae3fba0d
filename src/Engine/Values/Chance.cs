namespace Ostrelle.Engine;

/// <summary>The game's one source of chance. With a seed, a run repeats exactly.</summary>
public static class Chance
{
    private static Random random = new();

    public static void Seed(int seed) => random = new Random(seed);

    /// <summary>At least <paramref name="min"/> and below <paramref name="max"/>; an empty range gives the lower end.</summary>
    public static int Range(int min, int max) => max <= min ? min : random.Next(min, max);

    /// <summary>Both ends can come up.</summary>
    public static int Inclusive(int min, int max) => max <= min ? min : (int)random.NextInt64(min, (long)max + 1);

    /// <summary>Both ends can come up.</summary>
    public static float Range(float min, float max)
    {
        const int steps = 1 << 24;
        return min + (max - min) * (random.Next(steps + 1) / (float)steps);
    }

    /// <summary>From 0 to below 1.</summary>
    public static float Value => random.NextSingle();

    public static T Pick<T>(IReadOnlyList<T> items) => items[random.Next(items.Count)];

    public static void Shuffle<T>(IList<T> items)
    {
        for (var i = items.Count - 1; i > 0; i--)
        {
            var j = random.Next(i + 1);
            (items[i], items[j]) = (items[j], items[i]);
        }
    }
}
