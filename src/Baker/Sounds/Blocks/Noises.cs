namespace Ostrelle.Baker;

/// <summary>What has no pitch.</summary>
[SoundBlocks(AreMakers = true)]
internal static class Noises
{
    public static void Noise(Track track)
    {
        foreach (ref var sample in track.Samples.AsSpan()) sample = track.Chance.NextSingle() * 2 - 1;
    }

    /// <summary>Single snaps at random moments, most of them weak: fire, ice, fireworks.</summary>
    /// <param name="rate">Snaps a second.</param>
    public static void Crackle(Track track, Glide rate)
    {
        var rates = track.Values(rate);
        for (var i = 0; i < rates.Length; i++)
            if (track.Chance.NextSingle() < rates[i] / track.Rate)
                track.Samples[i] = MathF.Pow(track.Chance.NextSingle(), 4) * (track.Chance.Next(2) * 2 - 1) * 4;
    }

    /// <summary>A row of single snaps for the effects behind it to ring with.</summary>
    /// <param name="rate">Snaps a second.</param>
    public static void Ticks(Track track, Glide rate)
    {
        var turns = track.Turns(rate);
        for (var i = 0; i < turns.Length; i++)
            if (i == 0 || turns[i] < turns[i - 1])
                track.Samples[i] = 4;
    }
}
