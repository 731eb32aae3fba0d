/*
 * Apply empties one reused set of targets, lets a callback fill it, then turns the head and bends
 * each arm whose weight is above zero. It changes the pose the bones already have, so a clip posed
 * later would overwrite it. The head's smoothed angles carry over between calls.
 */
namespace Ostrelle.Engine;

/// <summary>Turns a footballer's head and arms toward targets, after his clip has posed him.</summary>
internal sealed class FigureReach(Limbs limbs)
{
    private const float WidestTurn = 75;
    private const float WidestNod = 50;

    /// <summary>How fast the head follows, so that it never snaps from one shoulder to the other.</summary>
    private const float HeadSpeed = 18;

    private readonly ReachTargets targets = new();
    private readonly Transform? head = limbs.Find("Bip001_Head");
    private readonly Limb? left = Arm(limbs, "L");
    private readonly Limb? right = Arm(limbs, "R");
    /// <summary>
    /// Degrees, nod in X and turn in Y.
    /// </summary>
    private Vector2 look;

    public void Apply(Action<ReachTargets> ask, float delta)
    {
        targets.Clear();
        ask(targets);
        if (targets.LookAt is { } point && head) Look(head, point, delta);
        if (targets.LeftHandWeight > 0) Reach(left, targets.LeftHand, targets.LeftHandWeight);
        if (targets.RightHandWeight > 0) Reach(right, targets.RightHand, targets.RightHandWeight);
    }

    private void Look(Transform bone, Vector3 point, float delta)
    {
        var neck = bone.Parent!;
        var way = Maths.Direction(neck.DirectionToLocal(point - bone.Position));
        if (way == Vector3.Zero) return;
        // Upward is a negative nod; a point straight to the side gives 90 and is held at 75.
        var goal = new Vector2(
            Math.Clamp(-MathF.Asin(way.Y) * Maths.RadiansToDegrees, -WidestNod, WidestNod),
            Math.Clamp(MathF.Atan2(way.X, way.Z) * Maths.RadiansToDegrees, -WidestTurn, WidestTurn));
        // The exponential keeps the pace independent of frame rate: at 1/60 s about 26% of the gap
        // closes.
        look = Vector2.Lerp(look, goal, 1 - MathF.Exp(-delta * HeadSpeed));
        bone.LocalRotation = Maths.FromEuler(look.X, look.Y, 0);
    }

    private static void Reach(Limb? arm, Vector3 target, float weight)
    {
        // Weight 0.5 moves the hand halfway from its posed place; Within first shortens targets
        // beyond the arm's length.
        if (arm is { } a) a.Reach(Vector3.Lerp(a.End.Position, a.Within(target), Math.Min(weight, 1)));
    }

    /// <summary>
    /// One missing bone gives no arm, and Reach then does nothing.
    /// </summary>
    private static Limb? Arm(Limbs limbs, string side) =>
        limbs.Find($"Bip001_{side}_UpperArm") is { } upper
        && limbs.Find($"Bip001_{side}_Forearm") is { } lower
        && limbs.Find($"Bip001_{side}_Hand") is { } hand ? new Limb(upper, lower, hand) : null;
}
