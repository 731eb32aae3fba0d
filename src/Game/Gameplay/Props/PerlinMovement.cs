using System.Collections;

namespace Ostrelle.Game;

/// <summary>Lets its object wander about in a box, smoothly and never twice the same way.</summary>
public sealed class PerlinMovement : Component
{
    public Vector3 min = -Vector3.One;
    public Vector3 max = Vector3.One;
    public Vector3 speed = Vector3.One;
    public bool runOnAwake = true;

    /// <summary>Where in the noise this one moves.</summary>
    [Runtime] public Vector3 offset;

    private Routine wandering;

    public void Run()
    {
        offset = new Vector3(Chance.Range(-100f, 100f), Chance.Range(-100f, 100f), Chance.Range(-100f, 100f));
        wandering = StartRoutine(Wander());
    }

    public void Stop() => StopRoutine(wandering);

    protected override void OnWake()
    {
        if (runOnAwake) Run();
    }

    private IEnumerator Wander()
    {
        while (true)
        {
            var place = (new Vector3(Clock.Time) + offset) * speed;
            var share = new Vector3(Maths.Noise(place.X, 0), Maths.Noise(place.Y, 0), Maths.Noise(place.Z, 0));
            Transform.LocalPosition = min + (max - min) * share;
            yield return null;
        }
    }
}
