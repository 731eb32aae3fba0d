/*
 * Turns a signed distance into a triangle surface. Sample fills a grid with distances, Build sets
 * one point in each cell whose corners differ in sign and joins the four cells round each crossed
 * grid edge, and Settle then draws the points onto the solid. Only the signs decide which
 * triangles arise; the distances decide where the points lie. Wrap keeps this order, since Build
 * reads the samples.
 */
namespace Ostrelle.Baker;

/// <summary>
/// Wraps a solid in triangles: one point for every cell of a grid that the surface runs through, joined across the
/// grid's edges, then settled on the true surface. Blocks of cells far from the surface are never looked at.
/// </summary>
internal sealed class SurfaceMesher
{
    private const int Block = 8;

    private readonly Solid solid;
    private readonly float cell;
    private readonly int nx, ny, nz;
    private readonly float[] samples;

    private SurfaceMesher(Solid solid, float cell)
    {
        this.solid = solid;
        this.cell = cell;
        var size = (solid.Max - solid.Min) / cell;
        (nx, ny, nz) = (Blocks(size.X), Blocks(size.Y), Blocks(size.Z));
        samples = new float[nx * ny * nz];

        // Rounds up to whole blocks, with room to spare beyond Max: 13 cells give 16, and 16 give
        // 24.
        static int Blocks(float cells) => ((int)MathF.Ceiling(cells) / Block + 1) * Block;
    }

    public static Surface Wrap(Solid solid, float cell)
    {
        var mesher = new SurfaceMesher(solid, cell);
        mesher.Sample();
        return mesher.Build();
    }

    private int Index(int x, int y, int z) => (z * ny + y) * nx + x;

    private Vector3 Place(float x, float y, float z) => solid.Min + new Vector3(x, y, z) * cell;

    private void Sample()
    {
        var (bx, by, bz) = (nx / Block, ny / Block, nz / Block);
        // The farthest sample of a block lies 4 cells from its middle along each axis; one more
        // covers the cells shared with the next block. The root of 3 makes it a diagonal, and the
        // steepness allows for distances that are given too large. A cell of 0.004 and a steepness
        // of 1.3 give about 0.045.
        var reach = (Block / 2 + 1) * cell * 1.7321f * solid.Steepness;
        // Each block writes only its own samples, so no lock is needed, but the solid's function
        // runs on several threads at once.
        Parallel.For(0, bx * by * bz, b =>
        {
            var (x0, y0, z0) = (b % bx * Block, b / bx % by * Block, b / (bx * by) * Block);
            var middle = solid.Distance(Place(x0 + Block / 2, y0 + Block / 2, z0 + Block / 2));
            var far = MathF.Abs(middle) > reach;
            for (var z = z0; z < z0 + Block; z++)
                for (var y = y0; y < y0 + Block; y++)
                    for (var x = x0; x < x0 + Block; x++)
                        samples[Index(x, y, z)] = far ? middle : solid.Distance(Place(x, y, z));
        });
    }

    private Surface Build()
    {
        var points = new List<Vector3>();
        // Cells without a point keep 0. That is never read, as all four cells round a crossed edge
        // have one.
        var numbers = new int[samples.Length];
        for (var z = 0; z < nz - 1; z++)
            for (var y = 0; y < ny - 1; y++)
                for (var x = 0; x < nx - 1; x++)
                    if (Crossing(x, y, z) is { } point)
                    {
                        numbers[Index(x, y, z)] = points.Count;
                        points.Add(point);
                    }

        var triangles = new List<int>();
        // Starts at 1 because a quad needs the cells before it. A surface that runs through the
        // first layer of cells at Min stays open there.
        for (var z = 1; z < nz - 1; z++)
            for (var y = 1; y < ny - 1; y++)
                for (var x = 1; x < nx - 1; x++)
                {
                    var inside = samples[Index(x, y, z)] < 0;
                    Quad(inside, samples[Index(x + 1, y, z)] < 0, Index(x, y, z), Index(x, y - 1, z), Index(x, y - 1, z - 1), Index(x, y, z - 1));
                    Quad(inside, samples[Index(x, y + 1, z)] < 0, Index(x, y, z), Index(x, y, z - 1), Index(x - 1, y, z - 1), Index(x - 1, y, z));
                    Quad(inside, samples[Index(x, y, z + 1)] < 0, Index(x, y, z), Index(x - 1, y, z), Index(x - 1, y - 1, z), Index(x, y - 1, z));
                }
        return new Surface([.. points.AsParallel().AsOrdered().Select(Settle)], [.. triangles]);

        void Quad(bool from, bool to, int a, int b, int c, int d)
        {
            if (from == to) return;
            // The corners are listed for an edge that leaves the solid; for one that enters it,
            // the swap turns the winding outward again.
            if (to) (b, d) = (d, b);
            var (pa, pb, pc, pd) = (numbers[a], numbers[b], numbers[c], numbers[d]);
            // Splits along the shorter diagonal, which avoids thin triangles.
            if (Vector3.DistanceSquared(points[pa], points[pc]) <= Vector3.DistanceSquared(points[pb], points[pd]))
                triangles.AddRange([pa, pb, pc, pa, pc, pd]);
            else triangles.AddRange([pa, pb, pd, pb, pc, pd]);
        }
    }

    /// <summary>The middle of the places where the surface crosses the edges of a cell.</summary>
    private Vector3? Crossing(int x, int y, int z)
    {
        Span<float> d = stackalloc float[8];
        var insides = 0;
        for (var i = 0; i < 8; i++)
        {
            // The bits of i give the corner: 1 for x, 2 for y, 4 for z.
            d[i] = samples[Index(x + (i & 1), y + (i >> 1 & 1), z + (i >> 2))];
            if (d[i] < 0) insides++;
        }
        if (insides is 0 or 8) return null;
        var (sum, count) = (Vector3.Zero, 0);
        for (var i = 0; i < 8; i++)
            for (var axis = 1; axis < 8; axis <<= 1)
            {
                var j = i | axis;
                // Going only from a clear bit to a set one visits each of the 12 edges once.
                if (j == i || d[i] < 0 == d[j] < 0) continue;
                // Distances of -1 and 3 give -1 / -4, a quarter of the way. The signs differ, so
                // the divisor is never zero.
                var t = d[i] / (d[i] - d[j]);
                sum += new Vector3(i & 1, i >> 1 & 1, i >> 2) + t * new Vector3(axis & 1, axis >> 1 & 1, axis >> 2);
                count++;
            }
        sum /= count;
        return Place(x + sum.X, y + sum.Y, z + sum.Z);
    }

    /// <summary>A step that leaves the neighbourhood of the cell comes from an edge in the field; the point then stays.</summary>
    private Vector3 Settle(Vector3 p)
    {
        var settled = solid.Settle(p);
        return Vector3.DistanceSquared(settled, p) < cell * cell ? settled : p;
    }
}
