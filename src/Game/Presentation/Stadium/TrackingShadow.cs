/*
 * Sets its position on each frame to the target's plus height along Y: (1, 0, 2) gives (1, 5, 2).
 * A sleeping target leaves it in place.
 */
namespace Ostrelle.Game;

/// <summary>Hovers over a body that moves.</summary>
public sealed class TrackingShadow : Component
{
    public Body trackingTarget;
    public float height = 5;
    [Runtime] public Transform m_transform;

    protected override void OnWake() => m_transform = Transform;

    protected override void OnFrame()
    {
        if (!trackingTarget.IsAsleep) m_transform.Position = trackingTarget.Transform.Position + new Vector3(0, height, 0);
    }
}
