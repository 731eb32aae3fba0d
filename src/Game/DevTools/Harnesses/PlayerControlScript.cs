namespace Ostrelle.Game;

/// <summary>Arrow keys walk a figure about, the mouse button kicks, Shift with it heads.</summary>
public sealed class PlayerControlScript : BaseBehaviour
{
    public float meshMoveSpeed = 4;
    public float animSpeed = 1;

    private ClipMachine anim;

    protected override void OnBegin() => anim = Get<ClipMachine>();

    protected override void OnFrame()
    {
        if (Input.WentDown) anim.Trigger(Input.IsHeld(Key.Shift) ? "Header01" : "Kick01");
        var (speed, direction) = (Axis(Key.Down, Key.Up), Axis(Key.Left, Key.Right));
        anim.Set("Speed", speed);
        anim.Set("Direction", direction);
        anim.Speed = animSpeed;
        Transform.Position += new Vector3(direction, 0, speed) * meshMoveSpeed * Clock.Delta;
    }

    private static float Axis(Key back, Key forth) => (Input.IsHeld(forth) ? 1 : 0) - (Input.IsHeld(back) ? 1 : 0);
}
