/*
 * Lays speech segments end to end in time and tells what mouth and throat do at a given moment.
 * The constructor notes the borders and, for segments with resonances, two stations between which
 * their tones hold. At blends loudness just after a border, while TonesAt glides from station to
 * station, straight through segments without tones.
 */
namespace Ostrelle.Baker;

/// <summary>Mouth and throat at one moment.</summary>
internal readonly record struct Position(Vector3 Tones, float Voice, float Breath, float Hiss, float HissAt, float HissWidth, float Nasal);

/// <summary>The way of mouth and throat through a text.</summary>
internal sealed class Way
{
    private static readonly Vector3 neutral = new(500, 1450, 2500);

    private readonly List<Segment> segments;
    private readonly float pace;
    private readonly float[] starts;
    private readonly List<(float Time, Vector3 Tones)> stations = [];

    public Way(List<Segment> segments, float pace)
    {
        this.segments = segments;
        this.pace = pace;
        // One entry more than there are segments: the last is the end of the text.
        starts = new float[segments.Count + 1];
        for (var i = 0; i < segments.Count; i++)
        {
            var (segment, start) = (segments[i], starts[i]);
            var seconds = segment.Seconds / pace;
            starts[i + 1] = start + seconds;
            if (segment.Tones is not { } tones) continue;
            // Below half the segment, so that its stations stay in the order TonesAt searches:
            // 0.06 s with a slide of 0.045 puts them at 0.0288 and 0.0312.
            var slide = MathF.Min(segment.Slide, seconds * 0.48f);
            stations.Add((start + slide, tones));
            stations.Add((start + seconds - slide, tones));
        }
        if (stations.Count == 0) stations.Add((0, neutral));
    }

    public float Seconds => starts[^1];

    public Position At(float time)
    {
        const float onset = 0.012f;
        var i = Math.Max(0, Array.FindLastIndex(starts, s => s <= time));
        if (i >= segments.Count) i = segments.Count - 1;
        var now = segments[i];
        var previous = i > 0 ? segments[i - 1] : new Segment(0, null, 0);
        // Reaches 1 after 12 ms, or after 60% of a segment shorter than 20 ms, which thus still
        // comes to its own loudness.
        var share = Math.Clamp((time - starts[i]) / MathF.Min(onset, now.Seconds / pace * 0.6f), 0, 1);
        var left = i == segments.Count - 1 ? Math.Clamp((starts[^1] - time) / 0.05f, 0, 1) : 1;
        // A hiss that dies away into a segment without one keeps its old frequency and width.
        return new Position(
            TonesAt(time),
            Between(previous.Voice, now.Voice) * left,
            Between(previous.Breath, now.Breath) * left,
            Between(previous.Hiss, now.Hiss) * left,
            now.Hiss > 0 ? now.HissAt : previous.HissAt,
            now.Hiss > 0 ? now.HissWidth : previous.HissWidth,
            Between(previous.IsNasal ? 1 : 0, now.IsNasal ? 1 : 0));

        float Between(float a, float b) => a + (b - a) * share;
    }

    private Vector3 TonesAt(float time)
    {
        var next = stations.FindIndex(s => s.Time > time);
        if (next < 0) return stations[^1].Tones;
        if (next == 0) return stations[0].Tones;
        var (a, b) = (stations[next - 1], stations[next]);
        var share = (time - a.Time) / MathF.Max(b.Time - a.Time, 1e-5f);
        return Vector3.Lerp(a.Tones, b.Tones, share * share * (3 - 2 * share));
    }
}
