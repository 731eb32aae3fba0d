namespace Ostrelle.Game;

/// <summary>Stays where it began, whatever moves it.</summary>
public sealed class StickToPosition : BaseBehaviour
{
    private Vector3 mPositionToStick;

    protected override void OnBegin() => mPositionToStick = Transform.Position;

    protected override void OnLateFrame() => Transform.Position = mPositionToStick;
}
