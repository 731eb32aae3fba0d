/*
 * Paints shapes, given as distance functions, onto a square of colours and hands the result over
 * as PNG bytes. Fill looks once at each tile, skips those out of reach and passes the others to
 * FillTile, which blends pixel by pixel. The pixels start black and are shared by all calls, so a
 * later shape covers an earlier one.
 */
using System.Numerics;

namespace Ostrelle.Backend.World;

/// <summary>
/// A square picture to fill shapes into. A shape tells how far a point is from its edge, less than 0 inside; the middle of
/// the picture is 0, its edges are 1 away, y goes down.
/// </summary>
internal sealed class Canvas(int size)
{
    /// <summary>Most tiles are wholly outside a shape or inside it: one look tells.</summary>
    private const int Tile = 16;

    private readonly Vector3[] pixels = new Vector3[size * size];

    public void Fill(Func<Vector2, float> shape, Vector3 color, float opacity = 1) => Fill(shape, _ => color, opacity);

    public void Fill(Func<Vector2, float> shape, Func<Vector2, Vector3> color, float opacity = 1)
    {
        // Half a tile's diagonal is about 1.41 * Tile / size, as the picture is 2 wide; 1.5 leaves
        // room for the soft edge. With a size of 256 it is 0.094. A shape must therefore never
        // tell more than the true distance, or tiles that it touches are left out.
        var reach = 1.5f * Tile / size;
        for (var top = 0; top < size; top += Tile)
            for (var left = 0; left < size; left += Tile)
            {
                var distance = shape(PointAt(left + (Tile / 2), top + (Tile / 2)));
                // Deep inside, Everywhere stands in for the shape, which is then not worked out
                // for each pixel.
                if (distance < reach) FillTile(left, top, distance < -reach ? Everywhere : shape, color, opacity);
            }
    }

    public byte[] ToPng() => Png.Write(size, size, pixels);

    public static Func<Vector2, float> Everywhere => static _ => -1;

    public static Func<Vector2, float> Ellipse(float x, float y, float width, float height)
    {
        var (middle, radii, smaller) = (new Vector2(x, y), new Vector2(width, height), Math.Min(width, height));
        // Scaled by the smaller radius, the result never exceeds the true distance: with radii 0.5
        // and 0.25, a point 0.5 beyond the long end gives 0.25.
        return point => (((point - middle) / radii).Length() - 1) * smaller;
    }

    /// <summary>A line through three points, the middle one drawing it to its side.</summary>
    public static Func<Vector2, float> Stroke(Vector2 from, Vector2 bend, Vector2 to, float width)
    {
        const int Parts = 8;
        // The curve does not reach the bend: at t = 0.5 it is halfway between the bend and the
        // middle of the two ends.
        var points = Enumerable.Range(0, Parts + 1).Select(i => i / (float)Parts)
            .Select(t => Vector2.Lerp(Vector2.Lerp(from, bend, t), Vector2.Lerp(bend, to, t), t)).ToArray();
        return point =>
        {
            var nearest = float.MaxValue;
            for (var i = 0; i < Parts; i++)
            {
                var part = points[i + 1] - points[i];
                // Clamping keeps the nearest point on this part, which also makes the line's ends
                // round.
                var along = Math.Clamp(Vector2.Dot(point - points[i], part) / part.LengthSquared(), 0, 1);
                nearest = Math.Min(nearest, Vector2.Distance(point, points[i] + (along * part)));
            }
            return nearest - (width / 2);
        };
    }

    public static Func<Vector2, float> Both(Func<Vector2, float> a, Func<Vector2, float> b) => point => Math.Max(a(point), b(point));

    public static Func<Vector2, float> Either(Func<Vector2, float> a, Func<Vector2, float> b) => point => Math.Min(a(point), b(point));

    /// <summary>
    /// Negating b turns it inside out, so what remains is inside a and outside b.
    /// </summary>
    public static Func<Vector2, float> Without(Func<Vector2, float> a, Func<Vector2, float> b) => point => Math.Max(a(point), -b(point));

    private void FillTile(int left, int top, Func<Vector2, float> shape, Func<Vector2, Vector3> color, float opacity)
    {
        for (var y = top; y < Math.Min(top + Tile, size); y++)
            for (var x = left; x < Math.Min(left + Tile, size); x++)
            {
                var point = PointAt(x + 0.5f, y + 0.5f);
                // The distance in pixels becomes a soft edge one pixel wide: a centre right on the
                // edge is half covered, one half a pixel outside not at all.
                var cover = Math.Clamp(0.5f - (shape(point) * size / 2), 0, 1) * opacity;
                if (cover > 0) pixels[(y * size) + x] = Vector3.Lerp(pixels[(y * size) + x], color(point), cover);
            }
    }

    private Vector2 PointAt(float x, float y) => (2 * new Vector2(x, y) / size) - Vector2.One;
}
