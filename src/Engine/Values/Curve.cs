/*
 * Stores keys and evaluates them on demand: At finds the two keys around a time and Between blends
 * them. Keys must stand in rising order of time, as nothing here sorts them.
 */
namespace Ostrelle.Engine;

public record struct CurveKey(float Time, float Value, float InSlope = 0, float OutSlope = 0);

/// <summary>A value over time: Hermite between its keys, the end values outside, 0 without keys.</summary>
public sealed class Curve
{
    public List<CurveKey> Keys = [];

    public Curve()
    {
    }

    public Curve(params ReadOnlySpan<CurveKey> keys) => Keys.AddRange(keys);

    public int Count => Keys.Count;

    public static Curve Linear(float fromTime, float from, float toTime, float to)
    {
        var slope = (to - from) / (toTime - fromTime);
        return new Curve(new CurveKey(fromTime, from, slope, slope), new CurveKey(toTime, to, slope, slope));
    }

    /// <summary>
    /// With both slopes 0 it starts and ends flat: a quarter of the time gives 0.15625 of the
    /// change.
    /// </summary>
    public static Curve EaseInOut(float fromTime, float from, float toTime, float to) =>
        new(new CurveKey(fromTime, from), new CurveKey(toTime, to));

    public float At(float time)
    {
        if (Keys.Count == 0) return 0;
        if (time <= Keys[0].Time) return Keys[0].Value;
        // The strict comparison leaves Between a span longer than zero, even when two keys share a
        // time.
        for (var i = 1; i < Keys.Count; i++)
            if (time < Keys[i].Time) return Between(Keys[i - 1], Keys[i], time);
        return Keys[^1].Value;
    }

    private static float Between(CurveKey a, CurveKey b, float time)
    {
        // Slopes count per unit of time while t runs from 0 to 1, so the length scales them.
        var length = b.Time - a.Time;
        var t = (time - a.Time) / length;
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * length * a.OutSlope
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * length * b.InSlope;
    }
}
