using System.Collections;

namespace Ostrelle.Game;

/// <summary>Knows how to play something on a source that it is lent.</summary>
public interface IAudioInstructionSet
{
    AudioTrackController GetController(SoundSource source);

    /// <summary>A routine that ends with the sound.</summary>
    IEnumerator GetInstructionSet(SoundSource source, AudioTrackController controller);
}
