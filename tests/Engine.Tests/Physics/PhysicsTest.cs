/*
 * Builds the scenes for the physics tests and keeps a log of what touches what. Ball, Box and
 * Ground create objects, Listen puts a Listener on one whose callbacks write to Log, and stepping
 * the simulation then fills it. Log belongs to the test instance, so each test starts with an
 * empty one.
 */
namespace Ostrelle.Engine.Tests;

/// <summary>Balls, posts and triggers for the tests of the simulation.</summary>
public abstract class PhysicsTest : EngineTest
{
    protected readonly List<string> Log = [];

    /// <summary>Notes what its object touches.</summary>
    protected sealed class Listener : Component
    {
        public Action<Collider, Collider>? Overlapped;
        public Action<Contact>? Touched;

        protected override void OnOverlap(Collider own, Collider other) => Overlapped?.Invoke(own, other);

        protected override void OnContact(Contact contact) => Touched?.Invoke(contact);
    }

    protected static Body Ball(Vector3 position, Vector3 velocity = default)
    {
        var ball = new SceneObject("Ball") { Transform = { Position = position } };
        // The tests reckon with this radius of 0.11 as a plain number; changing it here shifts
        // their expected positions.
        ball.Add<SphereCollider>(c => c.Radius = 0.11f);
        var body = ball.Add<Body>(b => (b.Mass, b.Restitution, b.Friction, b.IsFast) = (0.43f, 0.55f, 0.4f, true));
        body.Velocity = velocity;
        return body;
    }

    protected static BoxCollider Box(string name, Vector3 position, Vector3 size, bool trigger = false) =>
        new SceneObject(name) { Transform = { Position = position } }
            .Add<BoxCollider>(c => (c.Size, c.IsTrigger) = (size, trigger));

    /// <summary>
    /// Two thick and centred at -1, so that its top is at y = 0.
    /// </summary>
    protected static BoxCollider Ground() => Box("Ground", new Vector3(0, -1, 0), new Vector3(200, 2, 200));

    /// <summary>Steps the simulation until a moment, or a number of steps has passed.</summary>
    protected static int StepUntil(Func<bool> done, int most = 500)
    {
        // The condition is checked before each step, so 0 means that it held at the start. After
        // the last step it is not checked again, and most is returned.
        for (var step = 0; step < most; step++)
        {
            if (done()) return step;
            Step(1, Clock.StepLength);
        }
        return most;
    }

    protected Listener Listen(Component target) => target.Object.Add<Listener>(l =>
    {
        // The listening object's own collider comes first, as in \"Goal meets Ball\".
        l.Overlapped = (own, other) => Log.Add($"{own.Name} meets {other.Name}");
        l.Touched = c => Log.Add($"{c.Own.Name} hits {c.Other.Name}");
    });
}
