namespace Ostrelle.Baker;

/// <summary>
/// A stretch of speech in which mouth and throat hold one position. Without resonances of its own it lies on the way
/// between its neighbours, as breath does.
/// </summary>
/// <param name="Seconds">At a calm pace.</param>
/// <param name="Tones">The first three resonances of the throat, in hertz.</param>
/// <param name="Voice">How loud the vocal cords are.</param>
/// <param name="Breath">How much air goes through the throat without them.</param>
/// <param name="Hiss">How much air hisses at teeth or lips.</param>
/// <param name="HissAt">Where that noise is strongest.</param>
/// <param name="HissWidth">How wide it is.</param>
/// <param name="IsVelar">The back of the tongue closes the throat, where the next vowel will need it.</param>
/// <param name="Slide">How long the throat takes from its border to its own position.</param>
internal sealed record Segment(
    float Seconds, Vector3? Tones, float Voice, float Breath = 0, float Hiss = 0, float HissAt = 3000, float HissWidth = 2000,
    float Slide = 0.045f, bool IsNasal = false, bool IsVelar = false);
