using System.Globalization;

namespace Ostrelle.Baker;

/// <summary>
/// A value that may change in the course of a sound: "440", "185>58:0.05" (from 185 to 58 within 0.05 s), "0>1:0.2>0".
/// Each time counts from the beginning and lies behind the one before; without a time a point lies at the end.
/// Between positive values it goes by ratio, as the ear measures.
/// "note" stands for the pitch that an instrument is asked for: "note*2".
/// </summary>
public sealed class Glide
{
    private readonly (float Value, float Time, bool OfNote)[] points;

    private Glide((float, float, bool)[] points) => this.points = points;

    public static bool TryParse(string text, out Glide glide)
    {
        var parts = text.Split('>');
        var points = new (float Value, float Time, bool OfNote)[parts.Length];
        glide = new Glide(points);
        for (var i = 0; i < parts.Length; i++)
        {
            var (value, time) = parts[i].IndexOf(':') is > 0 and var colon ? (parts[i][..colon], parts[i][(colon + 1)..]) : (parts[i], "");
            var at = i == 0 ? 0 : float.PositiveInfinity;
            var factor = 1f;
            var ofNote = value.StartsWith("note", StringComparison.Ordinal);
            if (ofNote) value = value.Length == 4 ? "1" : value[4] == '*' ? value[5..] : "?";
            if (!Read(value, ref factor) || time.Length > 0 && !Read(time, ref at) || i > 0 && at <= points[i - 1].Time) return false;
            points[i] = (factor, at, ofNote);
        }
        return true;
    }

    public static implicit operator Glide(float value) => new([(value, 0, false)]);

    public static Glide operator *(Glide glide, float factor) =>
        new([.. glide.points.Select(p => (p.Value * factor, p.Time, p.OfNote))]);

    /// <summary>The value at the beginning.</summary>
    public float First(Track track) => ValueOf(0, track);

    public float[] Over(Track track, int length)
    {
        const int knot = 32;
        var values = new float[length];
        if (points.Length == 1)
        {
            values.AsSpan().Fill(First(track));
            return values;
        }
        var seconds = (float)length / track.Rate;
        var last = First(track);
        for (var start = 0; start < length; start += knot)
        {
            var next = At((start + knot) / (float)track.Rate, seconds, track);
            var end = Math.Min(start + knot, length);
            for (var i = start; i < end; i++) values[i] = last + (next - last) * (i - start) / knot;
            last = next;
        }
        return values;
    }

    private float At(float time, float seconds, Track track)
    {
        for (var i = 1; i < points.Length; i++)
        {
            var (start, end) = (Math.Min(points[i - 1].Time, seconds), Math.Min(points[i].Time, seconds));
            if (time >= end) continue;
            var (a, b) = (ValueOf(i - 1, track), ValueOf(i, track));
            var share = (time - start) / (end - start);
            return a > 0 && b > 0 ? a * MathF.Pow(b / a, share) : a + (b - a) * share;
        }
        return ValueOf(points.Length - 1, track);
    }

    private float ValueOf(int point, Track track) => points[point].Value * (points[point].OfNote ? track.Note : 1);

    private static bool Read(string text, ref float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
