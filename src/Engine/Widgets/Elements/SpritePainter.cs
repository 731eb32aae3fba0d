/*
 * Turns one atlas picture into textured shapes in the widget's own space, whose origin is the
 * middle. SpriteWidget.Draw makes a painter for each drawing and calls one of Stretch, Tile and
 * FillRound. The first two work in rectangles measured from the lower left corner, which end in
 * Add; the round fill works in fractions of the widget, which go through Corner. Both ways take
 * their texture coordinates from TexturePoint and apply the mirroring last, so a mirrored widget
 * also fills from the other side.
 */
namespace Ostrelle.Engine;

/// <summary>Cuts an atlas picture into the rectangles that fill a widget.</summary>
internal readonly struct SpritePainter
{
    /// <summary>
    /// Compared with the ratio of the areas, so cut tiles at the edges can bring the real number
    /// somewhat above it.
    /// </summary>
    private const int MostTiles = 1024;

    private readonly WidgetGeometry geometry;
    private readonly AtlasSprite sprite;
    private readonly Texture texture;
    private readonly Color color;
    private readonly Vector2 size;
    private readonly Vector2 min;
    private readonly bool isMirrored;

    public SpritePainter(WidgetGeometry geometry, AtlasSprite sprite, Texture texture, Color color, Vector2 size, bool isMirrored)
    {
        (this.geometry, this.sprite, this.texture, this.color, this.size, this.isMirrored) = (geometry, sprite, texture, color, size, isMirrored);
        min = -size / 2;
    }

    /// <summary>The whole widget; edges with a border keep their width, and shrink only when there is no room for both.</summary>
    public void Stretch(SpriteFill fill, float amount)
    {
        var window = fill switch
        {
            SpriteFill.Left => new Rect(0, 0, amount, 1),
            SpriteFill.Right => new Rect(1 - amount, 0, amount, 1),
            SpriteFill.Bottom => new Rect(0, 0, 1, amount),
            SpriteFill.Top => new Rect(0, 1 - amount, 1, amount),
            _ => new Rect(0, 0, 1, 1),
        };
        // An amount of 0 leaves a window without area, so nothing is added.
        if (window.Width <= 0 || window.Height <= 0) return;
        var border = sprite.Border;
        Span<float> x = stackalloc float[4], y = stackalloc float[4], u = stackalloc float[4], v = stackalloc float[4];
        Cut(size.X, sprite.Size.X, border.Left, border.Right, x, u);
        Cut(size.Y, sprite.Size.Y, border.Bottom, border.Top, y, v);
        // Without borders the outer rows and columns have no extent; AddPart drops them and only
        // the middle is drawn.
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                AddPart(new Rect(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]),
                    new Rect(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]), window);
    }

    public void Tile()
    {
        var tile = sprite.Size;
        // A tile without extent would never move the loops on. Too many tiles draw nothing at all,
        // not a part of them.
        if (tile.X <= 0 || tile.Y <= 0 || size.X / tile.X * (size.Y / tile.Y) > MostTiles) return;
        for (var y = 0f; y < size.Y; y += tile.Y)
            for (var x = 0f; x < size.X; x += tile.X)
            {
                // Tiles start at the lower left, so the right and top ones are cut: 100 units with
                // tiles of 40 give 40, 40 and 20, the last with half the picture.
                var part = Vector2.Min(tile, size - new Vector2(x, y));
                Add(new Vector2(x, y), part, new Rect(0, 0, part.X / tile.X, part.Y / tile.Y));
            }
    }

    /// <summary>A slice of the whole, like that of a clock hand on its way from the top.</summary>
    public void FillRound(float amount, bool clockwise)
    {
        if (amount <= 0) return;
        var center = Corner(new Vector2(0.5f));
        var from = 0f;
        while (from < amount)
        {
            // Stops at the next eighth of a turn, since the square's corners lie at 1/8, 3/8, 5/8
            // and 7/8. The small addend keeps a rounded-down product from giving the same eighth
            // again. An amount of 0.2 gives one shape with rim points 0, 0.125 and 0.2.
            var to = Math.Min(amount, (MathF.Floor(from * 8 + 1e-4f) + 1) / 8);
            var next = Math.Min(amount, to + 0.125f);
            geometry.Add(texture, center, Corner(Rim(from, clockwise)), Corner(Rim(to, clockwise)), Corner(Rim(next, clockwise)));
            from = next;
        }
    }

    /// <summary>Where a ray from the middle meets the edge of the unit square; 0 and 1 point up.</summary>
    private static Vector2 Rim(float turn, bool clockwise)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        if (!clockwise) sin = -sin;
        // Dividing by the larger part puts the point on the edge: a turn of 0.125 gives (1, 1).
        return new Vector2(0.5f) + new Vector2(sin, cos) / (2 * MathF.Max(MathF.Abs(sin), MathF.Abs(cos)));
    }

    private CanvasVertex Corner(Vector2 fraction)
    {
        var place = min + size * fraction;
        return WidgetGeometry.Corner(isMirrored ? place with { X = -place.X } : place, TexturePoint(fraction), color.ToRgba());
    }

    /// <summary>Divides one side at its borders: in units along the widget and in fractions along the picture.</summary>
    private static void Cut(float length, float natural, float near, float far, Span<float> units, Span<float> fractions)
    {
        // Borders of 30 and 30 on a length of 40 shrink to 20 each and leave no middle; their
        // fractions of the picture stay whole.
        var squeeze = near + far > length ? length / (near + far) : 1;
        (units[0], units[1], units[2], units[3]) = (0, near * squeeze, length - far * squeeze, length);
        if (natural <= 0) natural = 1;
        (fractions[0], fractions[1], fractions[2], fractions[3]) = (0, near / natural, 1 - far / natural, 1);
    }

    /// <summary>Adds what of a part lies in the visible window of the widget.</summary>
    private void AddPart(Rect part, Rect picture, Rect window)
    {
        var left = Math.Max(part.X, window.X * size.X);
        var right = Math.Min(part.X + part.Width, (window.X + window.Width) * size.X);
        var bottom = Math.Max(part.Y, window.Y * size.Y);
        var top = Math.Min(part.Y + part.Height, (window.Y + window.Height) * size.Y);
        // Also keeps parts of no width or height from the divisions below.
        if (right - left <= 0 || top - bottom <= 0) return;
        var (scaleX, scaleY) = (picture.Width / part.Width, picture.Height / part.Height);
        // The picture is trimmed in the same proportion as the part, so a fill uncovers it and
        // doesn't squeeze it.
        Add(new Vector2(left, bottom), new Vector2(right - left, top - bottom), new Rect(
            picture.X + (left - part.X) * scaleX, picture.Y + (bottom - part.Y) * scaleY, (right - left) * scaleX, (top - bottom) * scaleY));
    }

    /// <param name="picture">In fractions of the picture, from its lower left corner.</param>
    private void Add(Vector2 at, Vector2 extent, Rect picture)
    {
        var lower = TexturePoint(new Vector2(picture.X, picture.Y));
        var upper = TexturePoint(new Vector2(picture.X + picture.Width, picture.Y + picture.Height));
        var corner = min + at;
        // A rectangle from 10 to 30 comes to lie from -30 to -10. The swapped texture edges then
        // give a negative width, which turns the picture round.
        if (isMirrored) corner.X = -corner.X - extent.X;
        if (isMirrored) (lower.X, upper.X) = (upper.X, lower.X);
        geometry.Add(texture, corner, corner + extent, new Rect(lower.X, upper.Y, upper.X - lower.X, lower.Y - upper.Y), color);
    }

    /// <summary>
    /// Fractions count upwards but texture rows downwards, so 0 gives the far end of the picture's
    /// height.
    /// </summary>
    private Vector2 TexturePoint(Vector2 fraction) =>
        new(sprite.Uv.X + sprite.Uv.Width * fraction.X, sprite.Uv.Y + sprite.Uv.Height * (1 - fraction.Y));
}
