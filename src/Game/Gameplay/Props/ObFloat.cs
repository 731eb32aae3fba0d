namespace Ostrelle.Game;

/// <summary>Swings about the place where it stood, on each axis that has a speed and a distance.</summary>
public sealed class ObFloat : BaseBehaviour
{
    /// <summary>Swings a second.</summary>
    public Vector3 _Speed;

    public Vector3 _Distance;

    /// <summary>Moves in the parent's space, not in the world's.</summary>
    public bool _Relative;

    private Vector3 mStartPosition;

    private Vector3 Place
    {
        get => _Relative ? Transform.LocalPosition : Transform.Position;
        set
        {
            if (_Relative) Transform.LocalPosition = value;
            else Transform.Position = value;
        }
    }

    protected override void OnSwitchedOn() => mStartPosition = Place;

    protected override void OnBegin() => mStartPosition = Place;

    protected override void OnFrame() =>
        Place = mStartPosition - new Vector3(
            Swing(_Speed.X, _Distance.X), Swing(_Speed.Y, _Distance.Y), Swing(_Speed.Z, _Distance.Z));

    private static float Swing(float speed, float distance) =>
        speed == 0 || distance == 0 ? 0 : MathF.Cos(MathF.Tau * speed * Clock.SceneTime) * distance;
}
