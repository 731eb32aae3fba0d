namespace Ostrelle.Baker;

/// <summary>
/// A human voice: pulses of the vocal cords and the noise of breath, sent through the resonances of a throat that moves
/// from sound to sound.
/// </summary>
/// <param name="size">How high the resonances lie: 1 is a man, 1.17 a woman, 1.35 a child.</param>
/// <param name="pace">How fast he speaks.</param>
internal sealed class Speaker(int rate, Random chance, float size = 1, float pace = 1)
{
    private const int Stride = 16;

    private readonly Resonance[] throat = [new(), new(), new(), new(), new()];
    private readonly Resonance teeth = new();

    /// <param name="pitch">The pitch by the share of the text that has been said.</param>
    public float[] Say(string text, Func<float, float> pitch)
    {
        var segments = Phonemes.Read(text);
        var way = new Way(segments, pace);
        var samples = new float[(int)(way.Seconds * rate)];
        var (turn, drift, tilt, lastNoise) = (0f, 0f, 0f, 0f);
        Position now = default;
        for (var i = 0; i < samples.Length; i++)
        {
            if (i % Stride == 0)
            {
                now = way.At((float)i / rate);
                Move(now);
                drift += 0.04f * (chance.NextSingle() - 0.5f - drift);
            }
            turn += pitch((float)i / samples.Length) * (1 + 0.16f * drift) / rate;
            if (turn >= 1) turn -= 1;
            tilt += 0.55f * (Pulse(turn) - tilt);
            var noise = chance.NextSingle() * 2 - 1;
            var sound = now.Voice * (tilt + 0.03f * noise) + 0.35f * now.Breath * noise;
            foreach (var resonance in throat) sound = resonance.Pass(sound);
            samples[i] = now.Hiss == 0 ? sound : sound + now.Hiss * teeth.Pass(noise - lastNoise) * (now.Voice > 0 ? 0.6f + 0.4f * MathF.Sin(MathF.Tau * turn) : 1);
            lastNoise = noise;
        }
        return samples;
    }

    private void Move(Position now)
    {
        var wide = now.Nasal * 140;
        throat[0].Tune(now.Tones.X * size, 75 + wide * 0.3f, rate);
        throat[1].Tune(now.Tones.Y * size, 95 + wide, rate);
        throat[2].Tune(now.Tones.Z * size, 130 + wide, rate);
        throat[3].Tune(3500 * size, 220, rate);
        throat[4].Tune(4400 * size, 300, rate);
        teeth.Tune(now.HissAt, now.HissWidth, rate);
    }

    /// <summary>The push of air at a moment of the cords' swing: they open slowly and close with a snap.</summary>
    private static float Pulse(float turn)
    {
        const float open = 0.58f;
        if (turn >= open) return 0;
        turn /= open;
        return 2 * turn - 3 * turn * turn;
    }

    /// <summary>A hollow space that rings at one frequency.</summary>
    private sealed class Resonance
    {
        private float input, last, before, first, second;

        public void Tune(float frequency, float width, int rate)
        {
            frequency = MathF.Min(frequency, rate * 0.47f);
            var fall = MathF.Exp(-MathF.PI * width / rate);
            last = 2 * fall * MathF.Cos(MathF.Tau * frequency / rate);
            before = -fall * fall;
            input = 1 - last - before;
        }

        public float Pass(float sample)
        {
            var output = input * sample + last * first + before * second;
            (second, first) = (first, output);
            return output;
        }
    }
}
