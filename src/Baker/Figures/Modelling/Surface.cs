namespace Ostrelle.Baker;

/// <summary>Points and triangles, wound so that the cross product of the sides points outward.</summary>
internal sealed record Surface(Vector3[] Points, int[] Triangles)
{
    /// <summary>The same surface for the other side of the body.</summary>
    public Surface Mirrored()
    {
        var triangles = (int[])Triangles.Clone();
        for (var i = 0; i < triangles.Length; i += 3) (triangles[i + 1], triangles[i + 2]) = (triangles[i + 2], triangles[i + 1]);
        return new Surface([.. Points.Select(p => p with { X = -p.X })], triangles);
    }

    public Surface Moved(Func<Vector3, Vector3> move) => this with { Points = [.. Points.AsParallel().AsOrdered().Select(move)] };
}
