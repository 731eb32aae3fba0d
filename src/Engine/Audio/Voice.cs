namespace Ostrelle.Engine;

/// <summary>
/// One playing clip as the mixing thread sees it. The main thread hands over gain and pitch once a frame; gains
/// glide over each buffer, so that no change is heard as a click.
/// </summary>
internal sealed class Voice
{
    private readonly SoundSource source;
    private readonly SoundClip clip;
    private double position;
    private long silence;
    private float gain;
    private float wantedGain;
    private double pace;
    private bool loops;
    private bool isReleased;
    private volatile bool isPlaying;
    private volatile bool isPaused;

    public Voice(SoundSource source, SoundClip clip, float delay)
    {
        (this.source, this.clip) = (source, clip);
        silence = (long)(delay * SoundSystem.Rate);
        Update();
        gain = wantedGain;
        isPlaying = clip.Frames > 0;
    }

    public Action<Span<float>, int>? Filter => source.Filter;

    public bool IsPlaying => isPlaying;

    public bool IsPaused
    {
        get => isPaused;
        set => isPaused = value;
    }

    /// <summary>Nothing of it will be heard any more.</summary>
    public bool IsOver => !isPlaying && (!isReleased || gain == 0);

    public int Position => (int)position;

    public void Seek(int frame) => position = Math.Clamp(frame, 0, clip.Frames);

    /// <summary>Ends the sound for its source; what is left glides to silence.</summary>
    public void Release()
    {
        isReleased = true;
        isPlaying = false;
        wantedGain = 0;
    }

    /// <summary>Takes over what the source wants now.</summary>
    public void Update()
    {
        if (isReleased) return;
        wantedGain = source.Gain;
        pace = Math.Max(source.Pitch, 0) * clip.Rate / SoundSystem.Rate;
        loops = source.Loops;
    }

    /// <summary>Goes on without being heard.</summary>
    public void Skip(long frames)
    {
        if (!isPlaying || isPaused) gain = isReleased ? 0 : gain;
        else if (silence >= frames) silence -= frames;
        else
        {
            position += (frames - silence) * pace;
            silence = 0;
            if (position < clip.Frames) return;
            if (loops) position %= clip.Frames;
            else End();
        }
    }

    /// <summary>Adds the next samples to a buffer of two interleaved channels.</summary>
    public void Mix(Span<float> stereo)
    {
        if (isPaused && !isReleased) return;
        var frames = stereo.Length / 2;
        var start = (int)Math.Min(silence, frames);
        silence -= start;
        var step = (wantedGain - gain) / Math.Max(frames - start, 1);
        var samples = clip.Samples;
        var count = clip.Frames;
        if (count == 0)
        {
            End();
            return;
        }
        for (var i = start; i < frames; i++)
        {
            if (position >= count)
            {
                if (!loops)
                {
                    End();
                    return;
                }
                position -= count * Math.Floor(position / count);
            }
            gain += step;
            var at = (int)position;
            var between = (float)(position - at);
            if (clip.Channels == 1)
            {
                var value = Sample(samples, at, between, count, 1, 0) * gain;
                stereo[2 * i] += value;
                stereo[2 * i + 1] += value;
            }
            else
            {
                stereo[2 * i] += Sample(samples, at, between, count, clip.Channels, 0) * gain;
                stereo[2 * i + 1] += Sample(samples, at, between, count, clip.Channels, 1) * gain;
            }
            position += pace;
        }
        gain = wantedGain;
    }

    /// <summary>Cubic interpolation; a loop reads on over its seam.</summary>
    private float Sample(short[] samples, int at, float t, int count, int channels, int channel)
    {
        float b = samples[at * channels + channel];
        if (t == 0) return b / 32768;
        var a = Neighbour(at - 1);
        var c = Neighbour(at + 1);
        var d = Neighbour(at + 2);
        var value = b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
        return value / 32768;

        float Neighbour(int i)
        {
            if (i < 0) i = loops ? i + count : 0;
            else if (i >= count) i = loops ? i % count : count - 1;
            return samples[i * channels + channel];
        }
    }

    private void End()
    {
        isPlaying = false;
        gain = 0;
    }
}
