/*
 * Turns a text of spoken sounds into the list of segments that a voice passes through. Read looks
 * each word up in the table, stretches its segments, and then makes two corrections that depend on
 * neighbours: a quiet beginning is cut short, and k and g are fitted to the sound that follows.
 * Vowel, Closed and Burst build the table's common kinds of segment, and Place refits one for k or
 * g.
 */
using System.Globalization;

namespace Ostrelle.Baker;

/// <summary>
/// The sounds of English and what the mouth does for them. A text is written as it is spoken, "g r ey t _ g ow:2 l":
/// a number after a colon draws a sound out, "_" is a short pause.
/// </summary>
internal static class Phonemes
{
    /// <summary>
    /// One sound may need several segments in a row. Gliding vowels such as "ay" have two
    /// positions; b, d and g are a faintly voiced closure and a burst; p, t and k have a silent
    /// closure and a breath after the burst. Segments with null Tones set no mouth position of
    /// their own.
    /// </summary>
    private static readonly Dictionary<string, Segment[]> all = new()
    {
        ["_"] = [new(0.06f, null, 0)],

        ["iy"] = [Vowel(0.13f, 290, 2250, 2950)],
        ["ih"] = [Vowel(0.085f, 400, 1920, 2560)],
        ["eh"] = [Vowel(0.11f, 560, 1800, 2500)],
        ["ae"] = [Vowel(0.15f, 690, 1680, 2430)],
        ["aa"] = [Vowel(0.16f, 740, 1120, 2460)],
        ["ao"] = [Vowel(0.16f, 580, 860, 2430)],
        ["uh"] = [Vowel(0.09f, 450, 1060, 2260)],
        ["uw"] = [Vowel(0.13f, 310, 920, 2240)],
        ["ah"] = [Vowel(0.1f, 640, 1220, 2420)],
        ["ax"] = [Vowel(0.06f, 500, 1380, 2450)],
        ["er"] = [Vowel(0.13f, 480, 1340, 1680)],
        ["ey"] = [Vowel(0.085f, 490, 1900, 2520), Vowel(0.075f, 320, 2220, 2850)],
        ["ay"] = [Vowel(0.11f, 740, 1180, 2480), Vowel(0.08f, 400, 1980, 2600)],
        ["ow"] = [Vowel(0.085f, 480, 1010, 2350), Vowel(0.085f, 350, 780, 2280)],
        ["aw"] = [Vowel(0.11f, 740, 1320, 2450), Vowel(0.08f, 430, 880, 2300)],
        ["oy"] = [Vowel(0.11f, 550, 840, 2430), Vowel(0.08f, 380, 1950, 2550)],

        ["w"] = [new(0.06f, new(290, 640, 2200), 0.6f, Slide: 0.03f)],
        ["y"] = [new(0.055f, new(270, 2250, 3050), 0.6f, Slide: 0.03f)],
        ["r"] = [new(0.065f, new(330, 1080, 1420), 0.65f, Slide: 0.03f)],
        ["l"] = [new(0.065f, new(340, 1020, 2850), 0.6f, Slide: 0.02f)],
        ["m"] = [new(0.075f, new(270, 1050, 2150), 0.55f, Slide: 0.008f, IsNasal: true)],
        ["n"] = [new(0.07f, new(270, 1600, 2550), 0.55f, Slide: 0.008f, IsNasal: true)],
        ["ng"] = [new(0.08f, new(270, 2050, 2700), 0.55f, Slide: 0.008f, IsNasal: true)],

        ["f"] = [new(0.1f, new(340, 1050, 2150), 0, Hiss: 0.09f, HissAt: 5200, HissWidth: 7000, Slide: 0.01f)],
        ["v"] = [new(0.065f, new(290, 1050, 2150), 0.4f, Hiss: 0.05f, HissAt: 5200, HissWidth: 7000, Slide: 0.01f)],
        ["th"] = [new(0.09f, new(330, 1350, 2550), 0, Hiss: 0.08f, HissAt: 5800, HissWidth: 5000, Slide: 0.01f)],
        ["dh"] = [new(0.05f, new(290, 1350, 2550), 0.45f, Hiss: 0.03f, HissAt: 5800, HissWidth: 5000, Slide: 0.01f)],
        ["s"] = [new(0.105f, new(330, 1450, 2600), 0, Hiss: 0.4f, HissAt: 6300, HissWidth: 2200, Slide: 0.01f)],
        ["z"] = [new(0.075f, new(280, 1450, 2600), 0.35f, Hiss: 0.22f, HissAt: 6300, HissWidth: 2200, Slide: 0.01f)],
        ["sh"] = [new(0.11f, new(320, 1850, 2750), 0, Hiss: 0.42f, HissAt: 3300, HissWidth: 1500, Slide: 0.01f)],
        ["hh"] = [new(0.06f, null, 0, Breath: 0.35f)],

        ["b"] = [Closed(0.06f, 850, 2150, 0.14f), Burst(0.008f, 850, 2150, 0.25f, 900, 1200)],
        ["d"] = [Closed(0.05f, 1750, 2700, 0.14f), Burst(0.01f, 1750, 2700, 0.3f, 4000, 2200)],
        ["g"] = [Closed(0.055f, 1950, 2450, 0.14f) with { IsVelar = true }, Burst(0.03f, 1950, 2450, 0.9f, 2100, 500) with { IsVelar = true }],
        ["p"] = [Closed(0.075f, 850, 2150), Burst(0.01f, 850, 2150, 0.35f, 900, 1400), new(0.035f, null, 0, Breath: 0.3f)],
        ["t"] = [Closed(0.06f, 1750, 2700), Burst(0.014f, 1750, 2700, 0.5f, 4600, 2400), new(0.035f, null, 0, Breath: 0.28f)],
        ["k"] = [Closed(0.065f, 1950, 2450) with { IsVelar = true }, Burst(0.02f, 1950, 2450, 0.5f, 2200, 900) with { IsVelar = true }, new(0.04f, null, 0, Breath: 0.3f)],
        ["ch"] = [Closed(0.05f, 1800, 2700), Burst(0.07f, 1850, 2750, 0.42f, 3400, 1700)],
        ["jh"] = [Closed(0.045f, 1800, 2700, 0.14f), Burst(0.05f, 1850, 2750, 0.3f, 3400, 1700)],

        // A tap of the tongue, as the t in "beautiful", and a t that is never opened.
        ["dx"] = [new(0.025f, new(300, 1700, 2650), 0.35f, Slide: 0.008f)],
        ["tq"] = [Closed(0.07f, 1750, 2700)],
    };

    /// <summary>
    /// The text must hold at least one sound, since the first segment is looked at without a check.
    /// Unknown sounds and unreadable numbers throw.
    /// </summary>
    public static List<Segment> Read(string text)
    {
        var segments = new List<Segment>();
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = word.Split(':');
            if (!all.TryGetValue(parts[0], out var spoken)) throw new InvalidDataException($"Nobody can say '{parts[0]}'. Known are {string.Join(' ', all.Keys)}.");
            var stretch = parts.Length > 1 ? float.Parse(parts[1], CultureInfo.InvariantCulture) : 1;
            // The factor goes to each segment of the sound: "ow:2" gives two of 0.17 s in place of
            // 0.085 s. The copies made by "with" leave the table as it is.
            segments.AddRange(spoken.Select(s => s with { Seconds = s.Seconds * stretch }));
        }
        // With nothing before it, a closure or pause would only delay the start. A leading "b" has
        // its closure cut from 0.06 to 0.02 s; this comes after stretching, so a number cannot
        // lengthen it.
        if (segments[0] is { Hiss: 0, Voice: < 0.2f }) segments[0] = segments[0] with { Seconds = 0.02f };
        // The tongue closes for k and g where the next sound wants it. The search passes over
        // bursts, breaths and pauses to the first segment with Voice above 0.5, and without one
        // the table's tones stay. Before "iy" 2250 * 1.12 = 2520 is held to 2350; before "ow" 1131
        // is raised to 1300.
        for (var i = 0; i < segments.Count; i++)
            if (segments[i].IsVelar && segments.Skip(i).FirstOrDefault(s => s.Voice > 0.5f)?.Tones is { } next)
                segments[i] = Place(segments[i], Math.Clamp(next.Y * 1.12f, 1300, 2350));
        return segments;
    }

    /// <summary>
    /// Needs Tones, which Closed and Burst always set. The third tone stays at least 500 above the
    /// second: a tone of 1300 gives 2200 for the third and a hiss at 1404.
    /// </summary>
    private static Segment Place(Segment velar, float tone) =>
        velar with { Tones = new(velar.Tones!.Value.X, tone, MathF.Max(tone + 500, 2200)), HissAt = tone * 1.08f };

    /// <summary>
    /// Full voice, so a vowel always passes the search that places k and g.
    /// </summary>
    private static Segment Vowel(float seconds, float first, float second, float third) => new(seconds, new(first, second, third), 1);

    /// <summary>
    /// The mouth is shut: a low first tone and no hiss, with voice only for b, d, g and jh.
    /// </summary>
    private static Segment Closed(float seconds, float second, float third, float voice = 0) =>
        new(seconds, new(220, second, third), voice, Slide: 0.006f);

    /// <summary>
    /// Follows a closure and is never voiced itself; the very short slide keeps the opening abrupt.
    /// </summary>
    private static Segment Burst(float seconds, float second, float third, float hiss, float at, float width) =>
        new(seconds, new(300, second, third), 0, Hiss: hiss, HissAt: at, HissWidth: width, Slide: 0.002f);
}
