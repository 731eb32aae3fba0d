namespace Ostrelle.Baker;

/// <summary>
/// The land round a stadium that stands in no town, as rings about the middle of the pitch. It is finest ahead, where every kick looks. Like a town
/// it comes in parts, so that those out of sight cost nothing.
/// </summary>
/// <param name="depth">From the nearest ring to the furthest.</param>
/// <param name="rings">How many there are between.</param>
/// <param name="height">That of the land at a place, seen from the middle.</param>
internal sealed class Countryside(StadiumStyle style, float depth, int rings, Func<Vector3, float> height)
{
    private const int Steps = 180;
    private const int Parts = 10;

    /// <summary>From the middle of the pitch to where the land begins.</summary>
    private const float Nearest = 80;

    /// <summary>The picture goes on a little beyond the land, or its upper edge would shine through at the lower one.</summary>
    private const float Margin = 0.02f;

    /// <summary>Above 1 the picture gives the far slopes, which one sees from the front, more of its rows than the land at one's feet.</summary>
    private const float Lean = 1.35f;

    public Vector3 Middle { get; } = new(0, -0.4f, -style.PitchLength / 2);

    /// <param name="paint">The colour for a place.</param>
    public IReadOnlyList<Builder> Build(Func<Vector3, Color> paint) =>
        [.. Enumerable.Range(0, Parts).Select(part => Build(part * Steps / Parts, (part + 1) * Steps / Parts, paint))];

    /// <summary>A picture that covers all of it, for what is too fine for corners.</summary>
    public Texture Paint(string name, int width, int rows, Func<Vector3, Color> paint)
    {
        var pixels = new byte[width * rows * 4];
        Parallel.For(0, rows, y =>
        {
            for (var x = 0; x < width; x++)
            {
                var color = paint(At(MathF.Pow(MathF.Max((1 - Margin - (y + 0.5f) / rows) / (1 - 2 * Margin), 0), 1 / Lean), (x + 0.5f) / width));
                BitConverter.TryWriteBytes(pixels.AsSpan((y * width + x) * 4), color.WithAlpha(1).ToRgba());
            }
        });
        return new Texture(width, rows, pixels) { Name = name };
    }

    /// <param name="away">0 on the nearest ring, 1 on the furthest.</param>
    /// <param name="round">The part of the way round.</param>
    public Vector3 At(float away, float round)
    {
        var turn = MathF.Tau * round - 0.74f * MathF.Sin(MathF.Tau * round);
        var place = new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn)) * (Nearest + depth * MathF.Pow(MathF.Max(away, 0), 0.65f));
        return place with { Y = height(place) };
    }

    private Builder Build(int first, int last, Func<Vector3, Color> paint)
    {
        var land = new Builder();
        for (var ring = 0; ring <= rings; ring++)
            for (var step = first; step <= last; step++)
            {
                var place = Corner(ring, step);
                var normal = Maths.Direction(Vector3.Cross(Corner(ring + 0.5f, step) - Corner(ring - 0.5f, step), Corner(ring, step + 0.5f) - Corner(ring, step - 0.5f)));
                var corner = land.Add(place + Middle, normal, new Vector2((float)step / Steps, float.Lerp(Margin, 1 - Margin, MathF.Pow((float)ring / rings, Lean))), paint(place));
                if (ring == rings || step == last) continue;
                var outer = corner + last - first + 1;
                land.Triangle(corner, outer, outer + 1);
                land.Triangle(corner, outer + 1, corner + 1);
            }
        // It reaches to the stadium; a part's first corners are the nearest.
        var hub = land.Add(Middle, Vector3.UnitY, new Vector2((float)first / Steps, Margin), paint(Vector3.Zero));
        for (var step = 0; step < last - first; step++) land.Triangle(hub, step, step + 1);
        return land;

        Vector3 Corner(float ring, float step) => At(ring / rings, step / Steps);
    }
}
