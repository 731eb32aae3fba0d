namespace Ostrelle.Game;

/// <summary>Passes the contacts of its object's colliders on to code that sits elsewhere.</summary>
public sealed class CollisionAnnouncer : BaseBehaviour
{
    /// <summary>The contact, and this relay's object.</summary>
    public readonly Signal<Contact, SceneObject> OnCollision = new();

    /// <summary>The collider that came in, and this relay's own.</summary>
    public readonly Signal<Collider, Collider> OnTrigger = new();

    public string tagToHave = "";
    public bool mustHaveTag;
    public bool mustBeReset;

    private bool ready = true;

    public void Reset() => ready = true;

    protected override void OnContact(Contact contact)
    {
        if (TakesReport(contact.Other)) OnCollision.Raise(contact, Object);
    }

    protected override void OnOverlap(Collider own, Collider other)
    {
        if (TakesReport(other)) OnTrigger.Raise(other, own);
    }

    /// <summary>What the tag test turns away does not use the relay up.</summary>
    private bool TakesReport(Collider other)
    {
        if (mustHaveTag && other.Tag != tagToHave) return false;
        var reports = ready || !mustBeReset;
        ready = false;
        return reports;
    }
}
