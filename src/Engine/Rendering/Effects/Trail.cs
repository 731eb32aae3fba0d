namespace Ostrelle.Engine;

/// <summary>A ribbon along the way that the object has come in the last moments.</summary>
public sealed class Trail : QuadRenderer
{
    /// <summary>How many pieces smooth the bend between two frames.</summary>
    private const int Pieces = 3;

    private readonly List<(Vector3 Place, double Time)> points = [];

    /// <summary>How long a point of the way shows, in game seconds; 0 shows none.</summary>
    public float Seconds { get; set; } = 0.4f;

    public float Width { get; set; } = 0.2f;

    /// <summary>The width at the far end, as a part of the near one.</summary>
    public float Taper { get; set; } = 0.2f;

    public Color StartColor { get; set; } = Color.White;

    public Color EndColor { get; set; } = Color.White.WithAlpha(0);

    public override Bounds Bounds
    {
        get
        {
            var (min, max) = (Transform.Position, Transform.Position);
            foreach (var (place, _) in points) (min, max) = (Vector3.Min(min, place), Vector3.Max(max, place));
            return Bounds.FromMinMax(min - new Vector3(Width), max + new Vector3(Width));
        }
    }

    public void Clear() => points.Clear();

    /// <summary>Adds a place where the object was within the frame, so many game seconds ago.</summary>
    public void Pass(Vector3 place, float secondsAgo) => points.Add((place, Clock.PreciseTime - secondsAgo));

    internal override void Advance(float delta)
    {
        if (Seconds <= 0) points.Clear();
        if (delta <= 0 || Seconds <= 0) return;
        var now = Clock.PreciseTime;
        var gone = 0;
        // One point too old stays, so that the end shortens evenly.
        while (gone + 1 < points.Count && now - points[gone + 1].Time > Seconds) gone++;
        points.RemoveRange(0, gone);
        var place = Transform.Position;
        if (points.Count == 0 || points[^1].Place != place) points.Add((place, now));
    }

    internal override void Fill(QuadBatch quads)
    {
        if (points.Count < 2 || Seconds <= 0) return;
        var steps = (points.Count - 1) * Pieces;
        var corners = quads.Add(steps);
        var (left, right, age) = Edge(0, quads.Eye);
        for (var i = 0; i < steps; i++)
        {
            var next = Edge(i + 1, quads.Eye);
            Set(ref corners[i * 4], left, 0, age, i);
            Set(ref corners[i * 4 + 1], next.Left, 0, next.Age, i + 1);
            Set(ref corners[i * 4 + 2], next.Right, 1, next.Age, i + 1);
            Set(ref corners[i * 4 + 3], right, 1, age, i);
            (left, right, age) = next;
        }
    }

    protected override void OnSwitchedOff()
    {
        base.OnSwitchedOff();
        Clear();
    }

    /// <summary>The far end fades in, or it would look cut off where the way began.</summary>
    private void Set(ref MeshVertex corner, Vector3 position, float across, float age, int step)
    {
        corner.Position = position;
        corner.Uv = new Vector2(across, 1 - age);
        corner.Normal = new Vector3(age, 0, 0);
        var color = Color.Lerp(StartColor, EndColor, age);
        corner.Color = color.WithAlpha(color.A * MathF.Min(1, (float)step / Pieces)).ToRgba();
    }

    private (Vector3 Left, Vector3 Right, float Age) Edge(int step, Vector3 eye)
    {
        var from = Math.Min(step / Pieces, points.Count - 2);
        var t = (float)step / Pieces - from;
        var (a, b) = (points[from], points[from + 1]);
        var (before, after) = (points[Math.Max(from - 1, 0)].Place, points[Math.Min(from + 2, points.Count - 1)].Place);
        var place = Bend(before, a.Place, b.Place, after, t);
        var time = a.Time + (b.Time - a.Time) * t;
        var age = Math.Clamp((float)(Clock.PreciseTime - time) / Seconds, 0, 1);
        var way = Vector3.Lerp(b.Place - before, after - a.Place, t);
        var side = Maths.Direction(Vector3.Cross(way, place - eye)) * (Width / 2 * Maths.Lerp(1, Taper, age));
        return (place - side, place + side, age);
    }

    /// <summary>A smooth way through four points, between the middle two.</summary>
    private static Vector3 Bend(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));
}
