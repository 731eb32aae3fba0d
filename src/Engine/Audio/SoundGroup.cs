namespace Ostrelle.Engine;

/// <summary>A group of sources with a common volume in decibels; -80 is silence. Muted groups keep playing.</summary>
public sealed class SoundGroup(string volumeParameter)
{
    public string VolumeParameter { get; } = volumeParameter;

    public float Decibels { get; set; }

    public float Gain => Decibels <= -80 ? 0 : MathF.Pow(10, Decibels / 20);
}
