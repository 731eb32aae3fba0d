namespace Ostrelle.Engine;

/// <summary>Where a figure's head looks and its hands reach, with weights from 0 to 1 for the hands.</summary>
public sealed class ReachTargets
{
    /// <summary>None leaves the head to the clip.</summary>
    public Vector3? LookAt { get; set; }

    public Vector3 LeftHand { get; set; }

    public float LeftHandWeight { get; set; }

    public Vector3 RightHand { get; set; }

    public float RightHandWeight { get; set; }

    internal void Clear() => (LookAt, LeftHandWeight, RightHandWeight) = (null, 0, 0);
}
