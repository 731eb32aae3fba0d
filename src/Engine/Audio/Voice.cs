using System.Diagnostics.CodeAnalysis;

namespace Ostrelle.Engine;

/// <summary>
/// One playing clip as the mixing thread sees it. The main thread hands over gain and pitch once a frame; every change
/// of gain, also that of a pause or a stop, glides over a buffer or longer, so that none is heard as a click.
/// </summary>
internal sealed class Voice
{
    private readonly SoundSource source;
    private SoundClip clip;
    private PackedSound.Unpacked sound;
    private double position;
    private long silence;
    private Vector2 gain;
    private Vector2 wantedGain;
    private float glide;
    private double pace;
    private bool loops;
    private volatile bool isPlaying;
    private volatile bool isPaused;
    private volatile bool isReleased;

    public Voice(SoundSource source, SoundClip clip, PackedSound.Unpacked sound, float delay)
    {
        this.source = source;
        Begin(clip, sound, delay);
    }

    /// <summary>Serves for another clip, once the mixer has let go of it.</summary>
    [MemberNotNull(nameof(clip), nameof(sound))]
    public void Begin(SoundClip clip, PackedSound.Unpacked sound, float delay)
    {
        (this.clip, this.sound) = (clip, sound);
        (position, isPaused, isReleased) = (0, false, false);
        silence = (long)(delay * SoundSystem.Rate);
        Update();
        // A loop may begin anywhere in its wave.
        gain = glide > 0 || loops ? Vector2.Zero : wantedGain;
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
    public bool IsOver => !isPlaying && (!isReleased || gain == Vector2.Zero || silence > 0);

    public int Position => (int)position;

    public void Seek(int frame) => position = Math.Clamp(frame, 0, clip.Frames);

    /// <summary>Ends the sound for its source; what is left glides to silence.</summary>
    public void Release()
    {
        if (!isPlaying) return;
        isReleased = true;
        isPlaying = false;
    }

    /// <summary>Somebody hears it now who didn't when it began: it needs all of its sound at once.</summary>
    public void Open()
    {
        if (ReferenceEquals(sound, PackedSound.Unpacked.None)) sound = clip.Open(isAwaited: true);
    }

    /// <summary>Its sound needn't stay unpacked any longer.</summary>
    public void LetGo() => sound = PackedSound.Unpacked.None;

    /// <summary>Takes over what the source wants now.</summary>
    public void Update()
    {
        if (isReleased) return;
        (wantedGain, glide) = (source.Gain, source.Glide);
        pace = Math.Max(source.Pitch, 0) * clip.Rate / SoundSystem.Rate;
        loops = source.Loops;
    }

    /// <summary>Goes on without being heard.</summary>
    public void Skip(long frames)
    {
        if (isReleased || isPaused) gain = Vector2.Zero;
        if (!isPlaying || isPaused) return;
        var waited = Math.Min(silence, frames);
        silence -= waited;
        position += (frames - waited) * pace;
        if (position < clip.Frames) return;
        if (loops && clip.Frames > 0) position %= clip.Frames;
        else isPlaying = false;
    }

    /// <summary>Adds the next samples to a buffer of two interleaved channels.</summary>
    public void Mix(Span<float> stereo)
    {
        var frames = stereo.Length / 2;
        var wanted = isPaused || isReleased ? Vector2.Zero : wantedGain;
        if (glide > 0) wanted = Approach(wanted, frames / (glide * SoundSystem.Rate));
        if (gain == Vector2.Zero && wanted == Vector2.Zero)
        {
            Skip(frames);
            return;
        }
        if (silence > 0 && (isPaused || isReleased)) return;
        var start = (int)Math.Min(silence, frames);
        silence -= start;
        if (start < frames) Mix(stereo[(2 * start)..], wanted);
        gain = wanted;
    }

    private Vector2 Approach(Vector2 wanted, float most) => gain + Vector2.Clamp(wanted - gain, new Vector2(-most), new Vector2(most));

    private void Mix(Span<float> stereo, Vector2 wanted)
    {
        var samples = sound.Samples;
        var channels = clip.Channels;
        var count = samples.Length / channels;
        var step = 2 * (wanted - gain) / stereo.Length;
        var (loudness, pace) = (gain, this.pace);
        for (var i = 0; i < stereo.Length; i += 2)
        {
            if (position >= count)
            {
                if (!loops || count == 0)
                {
                    isPlaying = false;
                    return;
                }
                position %= count;
            }
            loudness += step;
            var at = (int)position;
            var between = (float)(position - at);
            var left = Sample(samples, at, between, count, channels, 0);
            stereo[i] += left * loudness.X;
            stereo[i + 1] += (channels == 1 ? left : Sample(samples, at, between, count, channels, 1)) * loudness.Y;
            position += pace;
        }
    }

    /// <summary>Cubic interpolation; a loop reads on over its seam.</summary>
    private float Sample(short[] samples, int at, float t, int count, int channels, int channel)
    {
        float b = samples[at * channels + channel];
        if (t == 0) return b / 32768;
        var isInside = at > 0 && at + 2 < count;
        var next = (at + 1) * channels + channel;
        var a = isInside ? samples[next - 2 * channels] : Neighbour(at - 1);
        var c = isInside ? samples[next] : Neighbour(at + 1);
        var d = isInside ? samples[next + channels] : Neighbour(at + 2);
        var value = b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
        return value / 32768;

        float Neighbour(int i)
        {
            if (i < 0) i = loops ? i + count : 0;
            else if (i >= count) i = loops ? i % count : count - 1;
            return samples[i * channels + channel];
        }
    }
}
