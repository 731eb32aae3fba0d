namespace Ostrelle.Backend.World;

/// <summary>Numbers that follow from a text and are the same on every machine and in every version.</summary>
internal sealed class Chance
{
    private ulong state = 14695981039346656037;

    public Chance(string seed)
    {
        foreach (var letter in seed) state = (state ^ letter) * 1099511628211;
    }

    /// <summary>From 0 up to, but not, 1.</summary>
    public double Next()
    {
        state += 0x9E3779B97F4A7C15;
        var mixed = (state ^ (state >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return ((mixed ^ (mixed >> 31)) >> 11) * (1.0 / (1UL << 53));
    }

    /// <summary>From the first number up to, but not, the second.</summary>
    public int Next(int from, int to) => from + (int)(Next() * (to - from));

    public T Pick<T>(IReadOnlyList<T> among) => among[Next(0, among.Count)];
}
