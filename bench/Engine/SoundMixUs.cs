namespace Ostrelle.Bench;

/// <summary>Microseconds to mix ten milliseconds of a loud moment: two dozen sounds, half of them in stereo, at odd pitches.</summary>
internal sealed class SoundMixUs : Figure
{
    public override string Name => "sound-mix-us";

    public override double Aim => 100;

    public override double Measure()
    {
        SoundSystem.HasDevice = true;
        var noise = new short[SoundSystem.Rate * 2];
        for (var i = 0; i < noise.Length; i++) noise[i] = (short)Chance.Range(-9000, 9000);
        for (var i = 0; i < 24; i++)
        {
            var source = new SceneObject().Add<SoundSource>();
            (source.Clip, source.Loops, source.Pitch) = (new SoundClip(noise, SoundSystem.Rate, 1 + i % 2), true, i < 12 ? 1 : 0.9f + 0.02f * i);
            source.Play();
        }
        var buffer = new float[SoundSystem.Rate / 100 * 2];
        return Best(3000, () => SoundSystem.Mix(buffer)) * 1000;
    }
}
