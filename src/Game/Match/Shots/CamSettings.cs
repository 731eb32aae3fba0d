namespace Ostrelle.Game;

/// <summary>How the camera sees one kind of kick.</summary>
public sealed class CamSettings
{
    public KickType _KickType;
    public Vector3 _CamLookAtFromPlayerPos;
    public float _CamOffsetY;
    public Vector2 _AllowedCamZoomRange;

    /// <summary>In degrees.</summary>
    public Vector2 _RotateRange = new(0, 355);
}

public sealed class ScenarioCamSettings : DataAsset
{
    public CamSettings[] _CamSettings;
}
