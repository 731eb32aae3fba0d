namespace Ostrelle.Game;

/// <summary>Turns for as long as a camera sees it.</summary>
public sealed class ObRotate : BaseBehaviour
{
    /// <summary>Degrees a second.</summary>
    public Vector3 _Speed;

    private bool mIsVisible = true;

    protected override void OnFrame()
    {
        if (mIsVisible) Transform.LocalRotation = Quaternion.Normalize(Transform.LocalRotation * Maths.FromEuler(_Speed * Clock.Delta));
    }

    protected override void OnVisible() => mIsVisible = true;

    protected override void OnInvisible() => mIsVisible = false;
}
