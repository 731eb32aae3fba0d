namespace Ostrelle.Engine;

/// <summary>Plays one clip at a time, in real time.</summary>
public sealed class SoundSource : Component
{
    public SoundClip? Clip { get; set; }

    public SoundGroup? Group { get; set; }

    public float Volume { get; set; } = 1;

    /// <summary>The rate of playback.</summary>
    public float Pitch { get; set; } = 1;

    public bool Loops { get; set; }

    public bool IsMuted { get; set; }

    public bool PlaysOnWake { get; set; }

    /// <summary>From the start, through a pending delay, to the last sample; false while paused.</summary>
    public bool IsPlaying => throw new NotImplementedException();

    [Runtime] public float Time { get; set; }

    public void Play(float delay = 0) => throw new NotImplementedException();

    public void Pause() => throw new NotImplementedException();

    public void Resume() => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();
}
