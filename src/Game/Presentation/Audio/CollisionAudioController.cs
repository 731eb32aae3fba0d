namespace Ostrelle.Game;

/// <summary>Sounds when the ball hits its object or flies through it, or when a relay elsewhere reports a contact.</summary>
public sealed class CollisionAudioController : Component
{
    private const string BallName = "Ball";

    public string audioID;
    [Optional] public CollisionAnnouncer announcer;

    /// <summary>Listens to what passes through instead of what bounces off.</summary>
    public bool useOnTrigger;

    /// <summary>Grows quieter with the distance to the camera.</summary>
    public bool useVolumeScale;

    public float maxAudibleDistance = 80;

    private int lastFrame = -1;

    protected override void OnBegin()
    {
        if (string.IsNullOrEmpty(audioID) || !announcer) return;
        if (useOnTrigger) announcer.OnTrigger.AddOnce(HandleOnTrigger);
        else announcer.OnCollision.AddOnce(HandleOnCollision);
    }

    protected override void OnContact(Contact contact)
    {
        if (!announcer && !useOnTrigger && IsBall(contact.Other)) Play();
    }

    protected override void OnOverlap(Collider own, Collider other)
    {
        if (!announcer && useOnTrigger && IsBall(other)) Play();
    }

    private void HandleOnTrigger(Collider other, Collider own) => Play();

    private void HandleOnCollision(Contact contact, SceneObject relay) => Play();

    /// <summary>Once a frame: a ball that comes to rest may touch the ground again within one, and two of a sound are no second touch but a bang.</summary>
    private void Play()
    {
        var volume = useVolumeScale ? GetVolume() : 1;
        if (volume <= 0 || lastFrame == Clock.Frame) return;
        lastFrame = Clock.Frame;
        AudioController.PlaySFX(audioID, volume: volume);
    }

    private float GetVolume()
    {
        var camera = Camera.Main;
        if (!camera) return 0;
        return 1 - Vector3.Distance(Transform.Position, camera.Transform.Position) / maxAudibleDistance;
    }

    private static bool IsBall(Collider other) => other.Name.Equals(BallName, StringComparison.OrdinalIgnoreCase);
}
