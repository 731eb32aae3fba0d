namespace Ostrelle.Engine;

/// <summary>
/// Plays one clip at a time, in real time. Volume, pitch and the like may change while it plays and count from the
/// end of the frame.
/// </summary>
public sealed partial class SoundSource : Component
{
    private Voice? voice, last;

    public SoundClip? Clip { get; set; }

    public SoundGroup? Group { get; set; }

    public float Volume { get; set; } = 1;

    /// <summary>The rate of playback.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>Seconds from silence to full loudness, as the sound sets in, changes and fades; it is heard that long after its end.</summary>
    public float Glide { get; set; }

    public bool Loops { get; set; }

    public bool IsMuted { get; set; }

    public bool PlaysOnWake { get; set; }

    /// <summary>Changes the samples on the mixing thread; gets the buffer and the number of interleaved channels.</summary>
    [Runtime] public Action<Span<float>, int>? Filter { get; set; }

    /// <summary>From the start, through a pending delay, to the last sample; false while paused.</summary>
    public bool IsPlaying => voice is { IsPlaying: true, IsPaused: false };

    /// <summary>The place in the clip, in seconds.</summary>
    [Runtime]
    public float Time
    {
        get => Clip ? (float)Samples / Clip.Rate : 0;
        set => Samples = Clip ? (int)(value * Clip.Rate) : 0;
    }

    /// <summary>The place in the clip, in samples of one channel.</summary>
    [Runtime]
    public int Samples
    {
        get => voice?.Position ?? 0;
        set => voice?.Seek(value);
    }

    /// <summary>Starts the clip from its beginning, after a delay in real seconds.</summary>
    public void Play(float delay = 0)
    {
        Stop();
        if (!Clip || !IsOn) return;
        voice = last = SoundSystem.Start(this, last, Clip, delay);
    }

    public void Pause()
    {
        if (voice is not null) voice.IsPaused = true;
    }

    public void Resume()
    {
        if (voice is not null) voice.IsPaused = false;
    }

    public void Stop()
    {
        voice?.Release();
        voice = null;
    }

    protected override void OnSwitchedOn()
    {
        if (PlaysOnWake) Play();
    }

    protected override void OnSwitchedOff() => Stop();
}
