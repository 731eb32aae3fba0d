namespace Ostrelle.Game;

/// <summary>
/// A camera that follows its aim, for flights written as clips: they move the camera and the point that it looks at, and
/// the aim's size along x is the height of the picture there, in metres. It is switched on once it has been aimed.
/// </summary>
public sealed class AimedCamera : BaseBehaviour
{
    /// <summary>The shape of the window that wide films are made for.</summary>
    private const float UsualShape = 16f / 9;

    public Transform _Aim;

    private StageCameraRecord flight;
    private float time;

    /// <summary>A window that is less wide shows more above and below, so that men at the sides stay in the picture.</summary>
    private float Height => _Aim.Scale.X * (Screen.IsWide ? Math.Max(UsualShape * Screen.Height / Screen.Width, 1) : 1);

    /// <summary>Comes to the film's picture from where one sees the stadium.</summary>
    public void FlyIn(StageCameraRecord flight) => (this.flight, time) = (flight, 0);

    protected override void OnWake() => camera.Enabled = false;

    protected override void OnLateFrame()
    {
        var way = _Aim.Position - Transform.Position;
        Transform.LookAt(_Aim.Position);
        camera.FieldOfView = 2 * MathF.Atan(Height / 2 / way.Length()) / Maths.DegreesToRadians;
        camera.Enabled = true;
        if (time < 1 && flight is not null) Fly();
    }

    /// <summary>Whoever is to be seen at the end stays in the picture all the way.</summary>
    private void Fly()
    {
        time = Math.Min(time + Clock.Delta / flight.matchIntroDuration, 1);
        var share = flight.Ease(time);
        var place = flight.PlaceAt(share, Transform.Position);
        Transform.SetWorldPose(place, Quaternion.Slerp(flight.matchIntroKeyframes[0].rotation, Maths.LookRotation(_Aim.Position - place), share));
    }
}
