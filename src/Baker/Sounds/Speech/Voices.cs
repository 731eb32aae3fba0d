namespace Ostrelle.Baker;

/// <summary>People.</summary>
[SoundBlocks(AreMakers = true)]
internal static class Voices
{
    /// <summary>Somebody says a text, written in <see cref="Phonemes"/>.</summary>
    public static void Voice(Track track, string text, Glide pitch, float pace = 1, float size = 1)
    {
        var curve = track.Values(pitch);
        var speaker = new Speaker(track.Rate, track.SharedChance, size, pace);
        track.Add(speaker.Say(text, share => curve[(int)(share * (curve.Length - 1))]), 0);
    }

    /// <summary>Many people call the same, each in a voice of his own and never quite together.</summary>
    /// <param name="people">How many; a few dozen already sound like a stand.</param>
    /// <param name="spread">The time between the first and the last, in seconds. In a loop of this length somebody always calls.</param>
    public static void Crowd(Track track, string text, Glide pitch, float people, float spread = 0.3f, float pace = 1)
    {
        var curve = track.Values(pitch);
        for (var i = 0; i < people; i++)
        {
            var size = Between(0.92f, 1.25f);
            var own = size * Between(0.78f, 1.3f);
            var speaker = new Speaker(track.Rate, track.Chance, size, pace * Between(0.8f, 1.2f));
            var call = speaker.Say(text, share => own * curve[(int)(share * (curve.Length - 1))]);
            track.Add(call, track.ToSamples(Between(0, spread)), Between(0.3f, 1) / MathF.Sqrt(people));
        }

        float Between(float low, float high) => low + (high - low) * track.Chance.NextSingle();
    }

    /// <summary>The same, but in tune: men, women and children an octave apart.</summary>
    public static void Choir(Track track, string text, Glide pitch, float people, float spread = 0.1f, float pace = 1)
    {
        var curve = track.Values(pitch);
        for (var i = 0; i < people; i++)
        {
            var isHigh = i % 4 == 3;
            var own = (isHigh ? 2 : 1) * (1 + (track.Chance.NextSingle() - 0.5f) * 0.035f);
            var speaker = new Speaker(track.Rate, track.Chance, isHigh ? 1.17f : 0.95f + 0.1f * track.Chance.NextSingle(), pace);
            var call = speaker.Say(text, share => own * curve[(int)(share * (curve.Length - 1))]);
            track.Add(call, track.ToSamples(track.Chance.NextSingle() * spread), (0.4f + 0.6f * track.Chance.NextSingle()) / MathF.Sqrt(people));
        }
    }
}
