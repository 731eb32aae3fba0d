namespace Ostrelle.Game;

/// <summary>What can be heard louder, softer or not at all by itself.</summary>
public enum AudioTrackLayer
{
    Undefined, Music, SFX, VoiceOver,
}
