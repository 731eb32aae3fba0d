namespace Ostrelle.Baker;

/// <summary>
/// A shape given by its signed distance: negative inside, zero on the surface.
/// </summary>
internal sealed record Solid(Func<Vector3, float> Distance, Vector3 Min, Vector3 Max)
{
    /// <summary>How many times the true distance the given one may be.</summary>
    public float Steepness { get; init; } = 1.3f;

    public Vector3 Slope(Vector3 p, float reach = 0.0008f) => new Vector3(
        Distance(p + new Vector3(reach, 0, 0)) - Distance(p - new Vector3(reach, 0, 0)),
        Distance(p + new Vector3(0, reach, 0)) - Distance(p - new Vector3(0, reach, 0)),
        Distance(p + new Vector3(0, 0, reach)) - Distance(p - new Vector3(0, 0, reach))) / (2 * reach);

    public Vector3 Normal(Vector3 p, float reach = 0.0015f) => Maths.Direction(Slope(p, reach));

    /// <summary>The point of the surface that lies next to one near it.</summary>
    public Vector3 Settle(Vector3 p, int steps = 3)
    {
        for (var i = 0; i < steps; i++)
        {
            var slope = Slope(p);
            var steepness = slope.LengthSquared();
            if (steepness < 0.04f) break;
            p -= slope * (Distance(p) / steepness);
        }
        return p;
    }
}
