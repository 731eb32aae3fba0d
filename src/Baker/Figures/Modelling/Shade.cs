namespace Ostrelle.Baker;

/// <summary>How much open sky a place on a surface sees, given everything that stands round it.</summary>
internal sealed class Shade(Func<Vector3, float> everything)
{
    private static readonly float[] steps = [0.006f, 0.015f, 0.035f, 0.08f];

    private static readonly Vector3[] directions = [.. Enumerable.Range(0, 14).Select(i =>
    {
        // Evenly spread over the half sphere, denser round the middle, where more light comes from.
        var (turn, rise) = (i * 2.39996f, MathF.Sqrt(1 - (i + 0.5f) / 14 * 0.92f));
        var across = MathF.Sqrt(1 - rise * rise);
        return new Vector3(MathF.Cos(turn) * across, MathF.Sin(turn) * across, rise);
    })];

    /// <summary>From 0, hidden, to 1, open.</summary>
    public float At(Vector3 p, Vector3 normal)
    {
        var turn = Maths.LookRotation(normal, MathF.Abs(normal.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY);
        var open = 0f;
        foreach (var direction in directions)
        {
            var way = Vector3.Transform(direction, turn);
            var clear = 1f;
            foreach (var step in steps)
                clear = MathF.Min(clear, everything(p + normal * 0.002f + way * step) / (step * 0.55f) + 0.15f);
            open += Math.Clamp(clear, 0, 1);
        }
        return open / directions.Length;
    }
}
