namespace Ostrelle.Game;

/// <summary>One clip, which its controller's "panlevel" has heard from where the <see cref="AudioManager"/> is.</summary>
public sealed class Basic3DAudioTrack : BasicAudioTrack
{
    public float dopplerLevel = 1;
    public SoundRolloff volumeRolloff = SoundRolloff.Linear;
    public float minDistance = 1;
    public float maxDistance = 500;
    public float panLevel = 1;
    public float spread;

    /// <summary>With one, the source's settings are left alone.</summary>
    [Optional] public SceneObject audioSourceTemplate;

    public override AudioTrackController GetController(SoundSource source) => new Basic3DAudioTrackController(this, source, volume);

    protected override void Prepare(SoundSource source)
    {
        if (audioSourceTemplate) return;
        base.Prepare(source);
        (source.Rolloff, source.Spread) = (volumeRolloff, spread);
        (source.MinDistance, source.MaxDistance) = (minDistance, maxDistance);
    }
}
