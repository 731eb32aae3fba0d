namespace Ostrelle.Game;

/// <summary>Lets the source beside it be measured.</summary>
public sealed class VUMeter : Component
{
    protected override void OnBegin() => Get<SoundSource>().Filter = static (samples, _) => VUController.AddAudioSourceData(samples);
}
