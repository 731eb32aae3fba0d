namespace Ostrelle.Baker;

/// <summary>What has a pitch.</summary>
[SoundBlocks(AreMakers = true)]
internal static class Tones
{
    public static void Sine(Track track, Glide frequency)
    {
        var turns = track.Turns(frequency);
        for (var i = 0; i < turns.Length; i++) track.Samples[i] = (float)Math.Sin(Math.Tau * turns[i]);
    }

    /// <summary>Several saws side by side, spread over a few cents, sound full; each side hears them in another phase.</summary>
    public static void Saw(Track track, Glide frequency, float voices = 1, float cents = 12)
    {
        var values = track.Values(frequency);
        for (var voice = 0; voice < voices; voice++)
        {
            var place = voices > 1 ? 2 * voice / (voices - 1) - 1 : 0;
            var ratio = MathF.Pow(2, place * cents / 1200);
            var turns = track.Turns(frequency * ratio, voices > 1 ? track.Chance.NextDouble() : 0.5);
            for (var i = 0; i < turns.Length; i++)
                track.Samples[i] += (float)(2 * turns[i] - 1 - Edge(turns[i], values[i] * ratio / track.Rate)) / MathF.Sqrt(voices);
        }
    }

    public static void Square(Track track, Glide frequency, float width = 0.5f)
    {
        var values = track.Values(frequency);
        var turns = track.Turns(frequency);
        for (var i = 0; i < turns.Length; i++)
        {
            var pace = values[i] / track.Rate;
            var fall = turns[i] + 1 - width;
            fall -= Math.Floor(fall);
            track.Samples[i] = (float)((turns[i] < width ? 1 : -1) + Edge(turns[i], pace) - Edge(fall, pace)) - (2 * width - 1);
        }
    }

    /// <summary>A sine whose phase swings with another one: bells, marimbas, electric pianos, brass.</summary>
    /// <param name="ratio">The other one's frequency against the first.</param>
    /// <param name="depth">How far it swings: the brilliance.</param>
    public static void Fm(Track track, Glide frequency, float ratio, Glide depth)
    {
        var carrier = track.Turns(frequency);
        var depths = track.Values(depth);
        var other = track.Turns(frequency * ratio);
        for (var i = 0; i < carrier.Length; i++)
            track.Samples[i] = (float)Math.Sin(Math.Tau * carrier[i] + depths[i] * Math.Sin(Math.Tau * other[i]));
    }

    /// <summary>A struck body: the tones of its material die away, the higher the sooner.</summary>
    /// <param name="decay">The time in which the lowest tone falls by 60 dB.</param>
    /// <param name="ratios">The frequencies of its tones against the lowest.</param>
    public static void Ring(Track track, Glide frequency, float decay, float[] ratios)
    {
        var lowest = frequency.First(track);
        for (var n = 0; n < ratios.Length; n++)
        {
            var turn = MathF.Tau * lowest * ratios[n] / track.Rate;
            if (turn > MathF.PI) continue;
            var fall = MathF.Pow(0.001f, MathF.Pow(ratios[n] / ratios[0], 0.7f) / (decay * track.Rate));
            var (sin, cos) = MathF.SinCos(turn);
            var (x, y) = (1 / MathF.Sqrt(n + 1), 0f);
            for (var i = 0; i < track.Samples.Length; i++)
            {
                track.Samples[i] += y;
                (x, y) = (fall * (x * cos - y * sin), fall * (x * sin + y * cos));
            }
        }
    }

    /// <summary>A plucked string.</summary>
    /// <param name="brightness">0 to 1.</param>
    public static void Pluck(Track track, Glide frequency, float decay, float brightness = 0.5f)
    {
        var pitch = frequency.First(track);
        var period = track.Rate / pitch - 0.5f;
        var way = new float[(int)period];
        var last = 0f;
        for (var i = 0; i < way.Length; i++)
            way[i] = last += (track.SharedChance.NextSingle() * 2 - 1 - last) * (0.2f + 0.8f * brightness);
        var fall = MathF.Pow(0.001f, 1 / (decay * pitch));
        var between = period - way.Length;
        var tune = (1 - between) / (1 + between);
        var (previous, smooth, tuned) = (0f, 0f, 0f);
        for (var i = 0; i < track.Samples.Length; i++)
        {
            ref var place = ref way[i % way.Length];
            track.Samples[i] = place;
            var next = fall * 0.5f * (place + previous);
            previous = place;
            place = tuned = tune * (next - tuned) + smooth;
            smooth = next;
        }
    }

    /// <summary>Rounds the edge of a saw by as much as keeps it from mirrored overtones.</summary>
    private static double Edge(double turn, double pace)
    {
        if (turn < pace)
        {
            turn /= pace;
            return turn + turn - turn * turn - 1;
        }
        if (turn <= 1 - pace) return 0;
        turn = (turn - 1) / pace;
        return turn * turn + turn + turn + 1;
    }
}
