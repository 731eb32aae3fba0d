namespace Ostrelle.Game;

/// <summary>Where he stands before the shot.</summary>
public sealed partial class GoalieController
{
    private const float FarthestPlace = -1.5f;
    private const float Stride = -0.5f;
    private const int MostStrides = 500;

    /// <summary>The layers of the goal's frame, which must not be in the way of a dive.</summary>
    public string[] goalCastMask = [];

    /// <summary>How far to each side chance may place him.</summary>
    public Vector2 goaliePosRange = new(-2.5f, 2.5f);

    public void SetGoaliePosition(Vector3 position, Quaternion rotation)
    {
        Transform.Rotation = rotation;
        SetGoaliePosition(position);
    }

    /// <summary>Puts him there, or as much nearer to the kicker as he needs to dive past the goal's posts.</summary>
    public void SetGoaliePosition(Vector3 position)
    {
        Transform.Position = position.Z >= 0 ? position with { Z = FarthestPlace } : position;
        var strides = 0;
        while (strides <= MostStrides && WouldHitGoal(PlaceAfter(strides))) strides++;
        if (strides > 0)
        {
            ZVDebug.LogWarning($"Scooted Goalie {strides} times. {strides * Stride} meters");
            if (strides >= MostStrides) ZVDebug.LogError("Count > 500");
            Transform.Position = PlaceAfter(strides);
        }
        TurnToKicker(animator.Transform);
        DeInit("SetGoaliePosition");
    }

    /// <summary>Anywhere on his line, and a metre beyond its end.</summary>
    public void RandomizeGoaliePlacement() =>
        Transform.LocalPosition = new Vector3(Chance.Range(goaliePosRange.X, goaliePosRange.Y + 1), 0, Transform.LocalPosition.Z);

    private Vector3 PlaceAfter(int strides) => Transform.Position + Transform.Forward * (strides * Stride);

    private bool WouldHitGoal(Vector3 place)
    {
        if (place.Z >= 0) return true;
        var reach = 1.5f * MathF.Max(maxJumpDeadDistance, maxStrafeDeadDistance);
        var layers = Layers.Mask(goalCastMask);
        var eyes = place + Vector3.UnitY;
        return Physics.Cast(new Ray(eyes, Transform.Right), reach, out _, layers)
            || Physics.Cast(new Ray(eyes, -Transform.Right), reach, out _, layers);
    }

    private static void TurnToKicker(Transform body)
    {
        body.LocalPosition = Vector3.Zero;
        body.LocalRotation = Maths.FromEuler(0, 180, 0);
    }
}
