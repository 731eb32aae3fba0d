namespace Ostrelle.Game;

/// <summary>A ball that nets slow down and that can be put back.</summary>
public sealed class Ball : BaseBehaviour
{
    private const float LeftByNet = 0.15f;

    private Vector3 startPos;

    public void Reset()
    {
        (rigidbody.Velocity, rigidbody.AngularVelocity) = (Vector3.Zero, Vector3.Zero);
        Transform.SetWorldPose(startPos, Quaternion.Identity);
    }

    protected override void OnBegin() => startPos = Transform.Position;

    protected override void OnContact(Contact contact)
    {
        if (contact.OtherObject.Tag == "Net") rigidbody.Velocity *= LeftByNet;
    }
}
