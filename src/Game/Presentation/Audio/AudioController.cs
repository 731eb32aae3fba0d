/*
 * PlaySFX answers each request with null and Stop changes nothing, so callers must check the
 * source before using it.
 */
namespace Ostrelle.Game;

/// <summary>Plays the game's sounds by name.</summary>
public sealed class AudioController : Component
{
    public static SoundSource PlaySFX(
        string assetName, bool loop = false, string category = "SFX", float volume = 1, float pitch = 1, float delay = 0) => null;

    public static void Stop(string assetName) { }
}
