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

    /// <summary>How much of the way lies behind the camera.</summary>
    /// <param name="time">0 to 1, the part of the duration that has passed.</param>
    public float Ease(float time)
    {
        var share = (1 - MathF.Cos(time * MathF.PI)) / 2;
        var power = 1 + 5 * Math.Min(Math.Abs(curveAcceleration), 1);
        return curveAcceleration > 0 ? MathF.Pow(share, power) : 1 - MathF.Pow(1 - share, power);
    }

    /// <summary>The camera's place on its way to an end that may move meanwhile.</summary>
    public Vector3 PlaceAt(float share, Vector3 end)
    {
        var (start, middle) = (matchIntroKeyframes[0].position, matchIntroKeyframes[1].position);
        return Vector3.Lerp(Vector3.Lerp(start, middle, share), Vector3.Lerp(middle, end, share), share);
    }
}
