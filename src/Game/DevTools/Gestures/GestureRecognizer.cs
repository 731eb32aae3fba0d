namespace Ostrelle.Game;

/// <summary>Tells which of its patterns a drawn line resembles most, wherever, however large and from whichever end it was drawn.</summary>
public sealed class GestureRecognizer : Component
{
    private const int PointCount = 32;

    /// <summary>Points of lines that have nothing in common are so far apart.</summary>
    private const float Strange = 0.25f;

    /// <summary>A shorter line, as a share of the screen's height, is a click.</summary>
    private const float Shortest = 0.1f;

    public readonly Signal<DrawnGesture> OnGesture = new();

    /// <summary>Has the patterns.</summary>
    public GestureManager patterns;

    private readonly List<Vector2> drawn = [];
    private float begun;

    public List<GestureSpline> Templates => patterns.GetAllInChildren<GestureSpline>(includeInactive: true);

    public DrawnGesture Recognize(List<Vector2> line, float seconds)
    {
        var cloud = MakeCloud(line);
        var (distance, template) = Templates.Select(spline => (Compare(cloud, MakeCloud(spline.Trace(PointCount))), spline)).MinBy(static match => match.Item1);
        return new DrawnGesture(template, distance, Math.Max(0, 1 - distance / Strange), seconds);
    }

    protected override void OnFrame()
    {
        if (Input.IsDown)
        {
            if (drawn.Count == 0) begun = Clock.Time;
            drawn.Add(Input.Pointer);
        }
        else if (drawn.Count > 0)
        {
            if (LengthOf(drawn) > Shortest * Screen.Height) OnGesture.Raise(Recognize(drawn, Clock.Time - begun));
            drawn.Clear();
        }
    }

    /// <summary>Points at equal distances, seen from their middle, in a box of size 1.</summary>
    private static Vector2[] MakeCloud(List<Vector2> line)
    {
        var step = LengthOf(line) / (PointCount - 1);
        Vector2[] points = [.. Enumerable.Range(0, PointCount).Select(i => PointAt(line, i * step))];
        var middle = points.Aggregate(Vector2.Add) / PointCount;
        var size = points.Aggregate(Vector2.Max) - points.Aggregate(Vector2.Min);
        return Array.ConvertAll(points, point => (point - middle) / Math.Max(size.X, size.Y));
    }

    private static float LengthOf(List<Vector2> line) => line.Skip(1).Zip(line, Vector2.Distance).Sum();

    private static Vector2 PointAt(List<Vector2> line, float way)
    {
        for (var i = 1; i < line.Count; i++)
        {
            var piece = Vector2.Distance(line[i - 1], line[i]);
            if (way < piece) return Vector2.Lerp(line[i - 1], line[i], way / piece);
            way -= piece;
        }
        return line[^1];
    }

    /// <summary>How far each point is from the nearest one of the other cloud that no other has taken.</summary>
    private static float Compare(Vector2[] cloud, Vector2[] other)
    {
        var free = other.ToList();
        return cloud.Average(point =>
        {
            var nearest = free.MinBy(taken => Vector2.DistanceSquared(point, taken));
            free.Remove(nearest);
            return Vector2.Distance(point, nearest);
        });
    }
}
