namespace Ostrelle.Game;

/// <summary>
/// A camera that follows its aim, for flights written as clips: they move the camera and the point that it looks at, and
/// the aim's size along x is the height of the picture there, in metres. It is switched on once it has been aimed.
/// </summary>
public sealed class AimedCamera : BaseBehaviour
{
    public Transform _Aim;

    protected override void OnWake() => camera.Enabled = false;

    protected override void OnLateFrame()
    {
        var way = _Aim.Position - Transform.Position;
        Transform.LookAt(_Aim.Position);
        camera.FieldOfView = 2 * MathF.Atan(_Aim.LocalScale.X / 2 / way.Length()) / Maths.DegreesToRadians;
        camera.Enabled = true;
    }
}
