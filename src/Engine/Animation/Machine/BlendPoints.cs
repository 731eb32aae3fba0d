namespace Ostrelle.Engine;

/// <summary>Mixes clips that are authored at points of a plane.</summary>
internal static class BlendPoints
{
    /// <summary>
    /// Each clip's share falls from 1 at its own point to 0 at the nearest others in the way; the shares add up to 1.
    /// </summary>
    public static void Mix(IReadOnlyList<BlendPoint> points, Vector2 at, float[] shares)
    {
        var total = 0f;
        for (var i = 0; i < points.Count; i++)
        {
            var share = 1f;
            for (var j = 0; j < points.Count; j++)
            {
                if (i == j) continue;
                var way = points[j].At - points[i].At;
                share = Math.Min(share, 1 - Vector2.Dot(at - points[i].At, way) / way.LengthSquared());
            }
            total += shares[i] = Math.Max(share, 0);
        }
        for (var i = 0; i < points.Count; i++) shares[i] = total > 0 ? shares[i] / total : i == 0 ? 1 : 0;
    }
}
