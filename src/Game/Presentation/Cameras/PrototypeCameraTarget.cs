namespace Ostrelle.Game;

/// <summary>Slides between two places, no farther than its lead from the first, and looks at a third.</summary>
public sealed class PrototypeCameraTarget : Component
{
    /// <summary>The kicker's side and the ball's.</summary>
    public Transform targetA;
    public Transform targetB;
    public Transform lookAtTarget;

    /// <summary>0 at the first place, 1 at the second.</summary>
    public float bias = 0.5f;
    public float maxDistanceFromTargetA = 10;

    public bool DebugFrozen { private get; set; }

    protected override void OnLateFrame()
    {
        if (DebugFrozen) return;
        Transform.LookAt(lookAtTarget.Position);
        var place = Maths.Lerp(targetA.Position, targetB.Position, bias);
        if (Vector3.Distance(targetA.Position, place) <= maxDistanceFromTargetA) Transform.Position = place;
    }
}
