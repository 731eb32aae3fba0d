/*
 * Reads the input each frame, passes it to the clip machine found in OnBegin and moves the figure
 * by script.
 */
namespace Ostrelle.Game;

/// <summary>Arrow keys walk a figure about, Control kicks, Shift heads.</summary>
public sealed class PlayerControlScript : BaseBehaviour
{
    public float meshMoveSpeed = 4;
    public float animSpeed = 1;

    private ClipMachine anim;

    protected override void OnBegin() => anim = Get<ClipMachine>();

    protected override void OnFrame()
    {
        if (Input.ButtonWentDown("Fire1")) anim.Trigger("Kick01");
        if (Input.ButtonWentDown("Fire2")) anim.Trigger("Header01");
        var (speed, direction) = (Input.Axis("Vertical"), Input.Axis("Horizontal"));
        anim.Set("Speed", speed);
        anim.Set("Direction", direction);
        anim.Speed = animSpeed;
        // Horizontal input moves along X and vertical along Z, whichever way the figure faces;
        // Clock.Delta makes meshMoveSpeed a speed per second.
        Transform.Position += new Vector3(direction, 0, speed) * meshMoveSpeed * Clock.Delta;
    }
}
