namespace Ostrelle.Game;

/// <summary>Where the frames of a capture lie; "%03d" in the path stands for their numbers.</summary>
public readonly record struct CaptureInfo(string frameDataLocation, Vector2 videoSize, int framerate);
