/*
 * Adds the spatial settings to the named properties. Names are compared in lower case; those not
 * known here go to the base class, which handles "volume" and warns about the rest. Values are
 * written to the source and not to the track, so the track's next playing starts from its own
 * settings.
 */
namespace Ostrelle.Game;

public sealed class Basic3DAudioTrackController(Basic3DAudioTrack track, SoundSource source, float volume) : BasicAudioTrackController(track, source, volume)
{
    /// <summary>Kept for who asks: sources don't change their pitch as they pass.</summary>
    private float dopplerLevel = track.dopplerLevel;

    /// <summary>
    /// Asking for an unknown float logs a warning and gives -1 here, where the base class gives 0.
    /// </summary>
    protected override float Unknown => -1;

    public override void SetFloat(string name, float value)
    {
        switch (name.ToLowerInvariant())
        {
            case "dopplerlevel": dopplerLevel = value; break;
            case "mindistance": audioSource.MinDistance = value; break;
            case "maxdistance": audioSource.MaxDistance = value; break;
            case "spread": audioSource.Spread = value; break;
            case "panlevel": audioSource.SpatialBlend = value; break;
            default: base.SetFloat(name, value); break;
        }
    }

    public override float GetFloat(string name) => name.ToLowerInvariant() switch
    {
        "dopplerlevel" => dopplerLevel,
        "mindistance" => audioSource.MinDistance,
        "maxdistance" => audioSource.MaxDistance,
        "spread" => audioSource.Spread,
        "panlevel" => audioSource.SpatialBlend,
        _ => base.GetFloat(name),
    };
}
