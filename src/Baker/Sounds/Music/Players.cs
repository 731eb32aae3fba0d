namespace Ostrelle.Baker;

/// <summary>Instruments that play their rows of the song.</summary>
[SoundBlocks(AreMakers = true)]
internal static class Players
{
    /// <summary>Takes of the same drum stroke that differ a little, so that none sounds like a machine.</summary>
    private const int Takes = 3;

    public static void Play(Track track, string instrument)
    {
        var player = Find(track, instrument);
        var known = new Dictionary<(int, float, int), float[]>();
        var count = 0;
        foreach (var stroke in Score.Of(track.Piece, player))
        {
            var key = (stroke.Note, MathF.Round(stroke.Seconds, 3), player.IsDrum ? count++ % Takes : 0);
            if (!known.TryGetValue(key, out var samples)) known[key] = samples = player.Play(track, stroke.Note, stroke.Seconds, key.Item3);
            track.Add(samples, track.ToSamples(stroke.Time), stroke.Strength);
        }
    }

    public static Instrument Find(Track track, string name) =>
        track.Piece.Instruments.GetValueOrDefault(name) ?? throw new InvalidDataException($"'{track.Piece.Name}' has no instrument '{name}'.");
}

/// <summary>How instruments make room for each other.</summary>
[SoundBlocks]
internal static class Ducking
{
    /// <summary>Steps back at each stroke of another instrument and swells up again.</summary>
    public static void Duck(Track track, string instrument, float decibels, float seconds = 0.25f)
    {
        var depth = 1 - MathF.Pow(10, -decibels / 20);
        var count = track.ToSamples(seconds);
        var dips = new float[count];
        for (var i = 0; i < count; i++) dips[i] = depth * MathF.Pow(1 - (float)i / count, 2) * Math.Min(1, i / (0.004f * track.Rate));
        var gains = new float[track.Samples.Length];
        foreach (var stroke in Score.Of(track.Piece, Players.Find(track, instrument)))
        {
            var start = track.ToSamples(stroke.Time);
            for (var i = 0; i < count && start + i < gains.Length; i++) gains[start + i] = Math.Max(gains[start + i], dips[i]);
        }
        for (var i = 0; i < gains.Length; i++) track.Samples[i] *= 1 - gains[i];
    }
}
