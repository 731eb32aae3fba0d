namespace Ostrelle.Game;

/// <summary>How far the camera may turn to either side before a kind of shot.</summary>
public sealed class KickAngleData
{
    public KickType _KickType;

    /// <summary>In degrees.</summary>
    public float _RotationAngleAmount;
}
