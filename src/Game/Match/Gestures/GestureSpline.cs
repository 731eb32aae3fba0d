namespace Ostrelle.Game;

/// <summary>A smooth line through a few points. Each of them is a checkpoint of the pattern.</summary>
public sealed class GestureSpline : Component
{
    public List<Vector2> _Points = [];

    /// <param name="share">From 0 at the first point to 1 at the last.</param>
    public Vector2 At(float share)
    {
        var place = Math.Clamp(share, 0, 1) * (_Points.Count - 1);
        var i = Math.Min((int)place, _Points.Count - 2);
        var (before, from, to, after) = (Point(i - 1), Point(i), Point(i + 1), Point(i + 2));
        var t = place - i;
        return 0.5f * (2 * from + (to - before) * t + (2 * before - 5 * from + 4 * to - after) * t * t + (3 * from - before - 3 * to + after) * t * t * t);
    }

    /// <summary>So many places on it, from end to end.</summary>
    public List<Vector2> Trace(int count) => [.. Enumerable.Range(0, count).Select(i => At(i / (count - 1f)))];

    private Vector2 Point(int index) => _Points[Math.Clamp(index, 0, _Points.Count - 1)];
}
