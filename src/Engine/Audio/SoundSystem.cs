namespace Ostrelle.Engine;

/// <summary>A group of sources with a common volume in decibels; -80 is silence.</summary>
public sealed class SoundGroup(string volumeParameter)
{
    public string VolumeParameter { get; } = volumeParameter;

    public float Decibels { get; set; }

    public float Gain => Decibels <= -80 ? 0 : MathF.Pow(10, Decibels / 20);
}

/// <summary>The mixer. Without a sound device it runs on real time into nothing.</summary>
public static class SoundSystem
{
    public static readonly SoundGroup Music = new("MusicVolume");
    public static readonly SoundGroup Effects = new("SFXVolume");
    public static readonly SoundGroup Voice = new("VOVolume");

    internal static void Update(float realDelta)
    {
    }
}
