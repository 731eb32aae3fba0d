namespace Ostrelle.Game;

/// <summary>A place in the world from which the camera looks.</summary>
public sealed class Keyframe
{
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;
}

/// <summary>How the camera flies into a city's stadium before the first shot.</summary>
public sealed class StageCameraRecord
{
    /// <summary>The beginning of the flight and the point toward which it bends.</summary>
    public Keyframe[] matchIntroKeyframes = new Keyframe[2];

    /// <summary>In seconds; 0 skips the flight.</summary>
    public float matchIntroDuration = 1;

    /// <summary>Above 0 the flight begins slowly, else it ends slowly; the size says how much.</summary>
    public float curveAcceleration = -0.2f;
}
