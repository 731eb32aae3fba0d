namespace Ostrelle.Engine;

/// <summary>
/// The mixer. A sound device pulls samples with <see cref="Fill"/> on a thread of its own; without one the mixer runs
/// on real time into nothing, so that lengths, loops and ends stay right.
/// </summary>
public static class SoundSystem
{
    /// <summary>Frames of two channels a second.</summary>
    public const int Rate = 44100;

    public static readonly SoundGroup Music = new("MusicVolume");
    public static readonly SoundGroup Effects = new("SFXVolume");
    public static readonly SoundGroup Speech = new("VOVolume");

    /// <summary>Raised with each source that starts a clip.</summary>
    public static readonly Signal<SoundSource> Started = new();

    private static readonly Lock gate = new();
    private static readonly List<Voice> voices = [];
    private static readonly Limiter limiter = new();
    private static float[] filtered = [];
    private static double unheard;

    /// <summary>Whether a device pulls the samples. What plays when one comes is heard from there on.</summary>
    public static bool HasDevice
    {
        get;
        set
        {
            field = value;
            if (!value) return;
            lock (gate)
                foreach (var voice in voices) voice.Open();
        }
    }

    /// <summary>Changes the finished mix on the mixing thread; gets the buffer and the number of interleaved channels.</summary>
    public static Action<Span<float>, int>? Filter { get; set; }

    /// <summary>Fills a device's buffer of two interleaved channels with the next samples, kept below full scale.</summary>
    public static void Fill(Span<float> stereo)
    {
        Mix(stereo);
        limiter.Apply(stereo);
    }

    /// <summary>The next samples, as loud as all sounds are together.</summary>
    public static void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (gate)
        {
            foreach (var voice in voices)
                if (voice.Filter is { } filter) MixFiltered(voice, stereo, filter);
                else voice.Mix(stereo);
            Filter?.Invoke(stereo, 2);
        }
    }

    /// <param name="last">The source's last voice, which serves again when nothing of it is heard any more.</param>
    internal static Voice Start(SoundSource source, Voice? last, SoundClip clip, float delay)
    {
        Voice voice;
        // Without a device nobody hears it: only its length counts.
        var sound = HasDevice ? clip.Open() : PackedSound.Unpacked.None;
        lock (gate)
        {
            if (last is null || voices.Contains(last)) voice = new Voice(source, clip, sound, delay);
            else (voice = last).Begin(clip, sound, delay);
            voices.Add(voice);
        }
        Started.Raise(source);
        return voice;
    }

    internal static void Update(float realDelta)
    {
        lock (gate)
        {
            foreach (var voice in voices) voice.Update();
            if (!HasDevice) SkipUnheard(realDelta);
            voices.RemoveAll(static v =>
            {
                if (v.IsOver) v.LetGo();
                return v.IsOver;
            });
        }
    }

    private static void SkipUnheard(float realDelta)
    {
        unheard += realDelta * Rate;
        var frames = (long)unheard;
        unheard -= frames;
        foreach (var voice in voices) voice.Skip(frames);
    }

    private static void MixFiltered(Voice voice, Span<float> stereo, Action<Span<float>, int> filter)
    {
        if (filtered.Length < stereo.Length) filtered = new float[stereo.Length];
        var own = filtered.AsSpan(0, stereo.Length);
        own.Clear();
        voice.Mix(own);
        filter(own, 2);
        for (var i = 0; i < own.Length; i++) stereo[i] += own[i];
    }
}
