using System.Globalization;

namespace Ostrelle.Engine;

/// <summary>A value that goes from one to another: in templates "from>to seconds course", as "0,-40>0,0 0.3 out".</summary>
/// <param name="Course">The share of the way over the share of the time.</param>
public readonly record struct Passage<T>(T From, T To, float Seconds, Curve Course)
{
    public static bool TryParse(string? text, out Passage<T> passage)
    {
        passage = default;
        var parts = (text ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length is < 2 or > 3 || parts[0].Split('>') is not [var start, var end]) return false;
        if (!MarkupValues.TryRead(start, typeof(T), out var from) || !MarkupValues.TryRead(end, typeof(T), out var to)) return false;
        if (!float.TryParse(parts[1], NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds)) return false;
        if (CourseOf(parts.Length == 3 ? parts[2] : "out") is not { } course) return false;
        passage = new Passage<T>((T)from!, (T)to!, seconds, course);
        return true;
    }

    /// <summary>A course by its name, or its own keys as for any curve.</summary>
    private static Curve? CourseOf(string text) => text switch
    {
        "linear" => Curve.Linear(0, 0, 1, 1),
        "in" => new Curve(new CurveKey(0, 0), new CurveKey(1, 1, 2, 2)),
        "out" => new Curve(new CurveKey(0, 0, 2, 2), new CurveKey(1, 1)),
        "in-out" => Curve.EaseInOut(0, 0, 1, 1),
        "spring" => new Curve(new CurveKey(0, 0, 4, 4), new CurveKey(0.55f, 1.1f), new CurveKey(1, 1)),
        "bump" => new Curve(new CurveKey(0, 0, 4, 4), new CurveKey(0.5f, 1), new CurveKey(1, 0, -4, -4)),
        _ => MarkupValues.TryRead(text, typeof(Curve), out var curve) ? (Curve)curve! : null,
    };
}
