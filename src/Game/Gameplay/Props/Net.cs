namespace Ostrelle.Game;

/// <summary>Takes the speed out of what flies into it.</summary>
public sealed class Net : Component
{
    /// <summary>The share of the speed that remains.</summary>
    public float multiplier;

    protected override void OnContact(Contact contact)
    {
        var body = contact.OtherBody;
        if (body) body.Velocity *= multiplier;
    }
}
