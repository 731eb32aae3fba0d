/*
 * Mirrors the scene into the library's world, steps it there and brings the results back. Step
 * first matches the twins to the colliders and bodies, then drops those not seen in this round,
 * pushes velocities in, steps, pulls poses and velocities out, and reports new contacts last. The
 * round number ties the matching together: a twin that doesn't bear it after both passes has lost
 * its owner. The shape ids lead from the library's contacts and layer questions back to our
 * colliders.
 */
using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Ostrelle.Engine;

/// <summary>
/// Moves the bodies that are no balls, with the rigid-body library. Everything solid has a twin there: the colliders
/// of a moving body one twin together, every other collider one of its own. Balls fly by themselves and have none.
/// </summary>
internal sealed class RigidWorld : IDisposable, IBroadPhaseFilter
{
    /// <summary>
    /// Compared with the sum of the speed and the turning speed, so a slow slide with a slow roll
    /// can exceed it.
    /// </summary>
    private const float RestSpeed = 0.15f;
    private const float TimeToSleep = 1;

    /// <summary>
    /// Has no gravity of its own, because Push and Pull deal it out by body; with both, things
    /// would fall too fast.
    /// </summary>
    private readonly World world = new() { Gravity = JVector.Zero };
    /// <summary>
    /// The key is the body for a moving body's twin, and the collider itself for the others.
    /// </summary>
    private readonly Dictionary<EngineObject, Twin> twins = [];
    /// <summary>
    /// By the id of the shape that was added to the twin. Make and Remove must keep it in step with
    /// the world, since Note looks ids up without a check.
    /// </summary>
    private readonly Dictionary<ulong, Collider> owners = [];
    private readonly List<EngineObject> gone = [];
    private readonly List<Touch> begun = [];
    /// <summary>
    /// Rises only in steps that are really simulated, so twins outlast a time in which everything
    /// sleeps.
    /// </summary>
    private int round;

    private sealed class Twin(RigidBody rigid)
    {
        public readonly RigidBody Rigid = rigid;
        public readonly List<(Collider Collider, int Version)> Colliders = [];

        /// <summary>The centre of mass in the body's own space.</summary>
        public Vector3 Center;
        /// <summary>
        /// The body's mass when the twin was made; Complete makes a new twin when the two differ.
        /// </summary>
        public float Mass;
        public int LastSeen;

        /// <summary>How many of the colliders are still there as they were.</summary>
        public int Confirmed;

        /// <summary>For how many seconds the body has hardly moved.</summary>
        public float Rest;
    }

    private readonly record struct Touch(TouchPair Pair, Vector3 Point, Vector3 Normal);

    [Lasting] private static Task? warmUp;

    public RigidWorld() => world.BroadPhaseFilter = this;

    /// <summary>
    /// Lets a box fall where nobody sees it: the library is compiled beside the game then, and the first push of a thing
    /// that stands about doesn't hold up its frame.
    /// </summary>
    public static void WarmUp() => warmUp ??= Task.Run(static () =>
    {
        // A world of its own, so the task shares nothing with the one the game steps.
        using var trial = new World();
        trial.CreateRigidBody().AddShape(new BoxShape(1));
        var ground = trial.CreateRigidBody();
        ground.AddShape(new BoxShape(1));
        (ground.Position, ground.MotionType) = (new JVector(0.3f, -1.1f, 0), MotionType.Static);
        // The boxes start 0.1 apart, which the upper one falls in a few steps, so the contact code
        // runs as well.
        for (var i = 0; i < 60; i++) trial.Step(1 / 50f, false);
    });

    public void Dispose() => world.Dispose();

    /// <summary>Keeps layers apart that ignore each other.</summary>
    public bool Filter(IDynamicTreeProxy proxyA, IDynamicTreeProxy proxyB) =>
        proxyA is not Shape a || proxyB is not Shape b
        || !owners.TryGetValue(a.ShapeId, out var ownerA) || !owners.TryGetValue(b.ShapeId, out var ownerB)
        || (Physics.LayersMet(ownerA.Object.Layer) & 1 << ownerB.Object.Layer) != 0;

    public void Step(float step, List<Body> bodies, List<Collider> colliders, TouchSet touches)
    {
        if (!AnyAwake(bodies)) return;
        round++;
        // Has to come before Complete, which judges a moving body's twin by the shapes checked off
        // here.
        foreach (var collider in colliders)
            if (!collider.IsTrigger) Follow(collider, step);
        foreach (var body in bodies)
            if (Moves(body)) Complete(body, colliders);
        RemoveUnseen();
        foreach (var body in bodies)
            if (Find(body) is { } twin) Push(body, twin, step);
        world.Step(step, false);
        // All bodies get their results before any contact is reported, so a handler sees the whole
        // step done.
        foreach (var body in bodies)
            if (Find(body) is { } twin) Pull(body, twin, step);
        ReportContacts(bodies, touches);
    }

    private static bool AnyAwake(List<Body> bodies)
    {
        foreach (var body in bodies)
            if (Moves(body) && !body.IsAsleep) return true;
        return false;
    }

    public static bool Moves(Body body) => !body.IsFast && !body.IsKinematic;

    private Twin? Find(Body body) => Moves(body) && twins.TryGetValue(body, out var twin) ? twin : null;

    /// <summary>
    /// A fast ball's colliders are passed over, so a twin left from before goes in RemoveUnseen.
    /// Those of moving bodies are only checked off; each other collider gets its own twin made or
    /// updated here.
    /// </summary>
    private void Follow(Collider collider, float step)
    {
        var body = collider.Body;
        if (body is { IsFast: true }) return;
        if (body is not null && Moves(body))
        {
            FollowMoving(collider, body);
            return;
        }
        // A twin kept under a collider holds exactly that one, so index 0 exists. The version
        // changes with scale, layer or form, but not with the pose, which is simply written below.
        if (!twins.TryGetValue(collider, out var twin) || twin.Colliders[0].Version != collider.ShapeVersion)
        {
            Remove(collider);
            twin = Make(collider, [collider], collider.ShapePosition, collider.ShapeRotation);
            twin.Rigid.MotionType = body is null ? MotionType.Static : MotionType.Kinematic;
        }
        twin.LastSeen = round;
        var rigid = twin.Rigid;
        if (body is not null) rigid.Velocity = body.SurfaceVelocity;
        // Stands the twin one step behind the collider, so that its velocity carries it there
        // while the library steps. At speed 2 and a step of 0.02 it starts 0.04 back.
        var start = collider.ShapePosition - (body is null ? Vector3.Zero : body.SurfaceVelocity * step);
        if ((Vector3)rigid.Position != start) rigid.Position = start;
        if ((Quaternion)rigid.Orientation != collider.ShapeRotation) rigid.Orientation = collider.ShapeRotation;
    }

    /// <summary>Checks off one shape of a moving body; they come in the order in which the twin has them.</summary>
    private void FollowMoving(Collider collider, Body body)
    {
        // A body without a twin needs no check: Complete makes one from scratch.
        if (!twins.TryGetValue(body, out var twin)) return;
        if (twin.LastSeen != round) (twin.LastSeen, twin.Confirmed) = (round, 0);
        // One mismatch spoils the round: the count jumps to a value that no list reaches and stays
        // there. If the twin has A and B, then A and C end at the maximum, and A alone ends at 1
        // instead of 2.
        if (twin.Confirmed < twin.Colliders.Count && twin.Colliders[twin.Confirmed] == (collider, collider.ShapeVersion)) twin.Confirmed++;
        else twin.Confirmed = int.MaxValue;
    }

    /// <summary>Makes a moving body's twin anew unless all its shapes are still the same.</summary>
    private void Complete(Body body, List<Collider> colliders)
    {
        if (twins.TryGetValue(body, out var twin))
        {
            // If no shape was checked off in this round, Confirmed is still an old count, so 0
            // stands in for it. A body without solid shapes thus keeps its empty twin.
            if (twin.Mass == body.Mass && twin.Colliders.Count == (twin.LastSeen == round ? twin.Confirmed : 0))
            {
                twin.LastSeen = round;
                return;
            }
            Remove(body);
        }
        var (position, rotation) = (body.Transform.Position, body.Transform.Rotation);
        var shapes = colliders.FindAll(c => !c.IsTrigger && c.Body == body);
        // The plain mean of the shapes' positions, whatever their size: shapes at x = 0 and x = 1
        // give 0.5. Without shapes the body's position avoids a division by zero.
        var center = shapes.Count == 0 ? position : shapes.Aggregate(Vector3.Zero, static (sum, c) => sum + c.ShapePosition) / shapes.Count;
        twin = Make(body, shapes, center, rotation);
        // Turned back into the body's own space, so Push can add it and Pull can take it off under
        // any rotation.
        twin.Center = Vector3.Transform(center - position, Quaternion.Conjugate(rotation));
        // Make adds shapes without touching the mass, so it is set once they are all on.
        twin.Rigid.SetMassInertia(twin.Mass = body.Mass);
        twin.LastSeen = round;
    }

    /// <summary>
    /// Leaves LastSeen to the caller, who must set it before RemoveUnseen or the new twin is
    /// dropped at once.
    /// </summary>
    private Twin Make(EngineObject owner, List<Collider> colliders, Vector3 position, Quaternion rotation)
    {
        var rigid = world.CreateRigidBody();
        var twin = new Twin(rigid);
        var back = Quaternion.Conjugate(rotation);
        foreach (var collider in colliders)
        {
            var offset = Vector3.Transform(collider.ShapePosition - position, back);
            var turn = JMatrix.CreateFromQuaternion(back * collider.ShapeRotation);
            foreach (var shape in collider.MakeShapes())
            {
                // A single shape that already sits at the twin's origin goes in as it is; others
                // are wrapped. The id noted must be that of the shape really added, wrapper or
                // not.
                var placed = colliders.Count == 1 && offset == Vector3.Zero && turn == JMatrix.Identity ? shape : new TransformedShape(shape, offset, turn);
                rigid.AddShape(placed, MassInertiaUpdateMode.Preserve);
                owners[placed.ShapeId] = collider;
            }
            twin.Colliders.Add((collider, collider.ShapeVersion));
        }
        rigid.Position = position;
        rigid.Orientation = rotation;
        rigid.Damping = (0, 0.005f);
        return twins[owner] = twin;
    }

    private void RemoveUnseen()
    {
        foreach (var (owner, twin) in twins)
            if (twin.LastSeen != round) gone.Add(owner);
        foreach (var owner in gone) Remove(owner);
        gone.Clear();
    }

    private void Remove(EngineObject owner)
    {
        // Having no twin is fine: Follow also calls this for colliders it sees for the first time.
        if (!twins.Remove(owner, out var twin)) return;
        foreach (var shape in twin.Rigid.Shapes) owners.Remove(shape.ShapeId);
        world.Remove(twin.Rigid);
    }

    /// <summary>
    /// Half of the gravity acts before the step and half after it, which makes a free flight exact. What leans on
    /// something gets all of it before, so that it rests with a speed of zero.
    /// </summary>
    private static void Push(Body body, Twin twin, float step)
    {
        var rigid = twin.Rigid;
        rigid.Friction = body.Friction;
        rigid.Restitution = body.Restitution;
        if (body.IsAsleep)
        {
            // Puts the twin to sleep only once: Pull left Rest at 0, and setting it to the limit
            // marks the job as done.
            if (twin.Rest < TimeToSleep) rigid.SetActivationState(false);
            twin.Rest = TimeToSleep;
            return;
        }
        // Otherwise the library's own pose stands and is not overwritten.
        if (body.WasMoved)
        {
            rigid.Position = body.Transform.Position + Vector3.Transform(twin.Center, body.Transform.Rotation);
            rigid.Orientation = body.Transform.Rotation;
        }
        // The contacts are those of the last step. With gravity 9.81 and a step of 0.02, a free
        // body gets 0.0981 now and as much in Pull; a leaning one gets 0.1962 now.
        var share = rigid.Contacts.Count > 0 ? 1 : 0.5f;
        rigid.Velocity = body.Velocity + (body.UsesGravity ? Physics.Gravity * (share * step) : Vector3.Zero);
        rigid.AngularVelocity = body.AngularVelocity;
    }

    private static void Pull(Body body, Twin twin, float step)
    {
        var rigid = twin.Rigid;
        var isSlow = rigid.Velocity.Length() + rigid.AngularVelocity.Length() < RestSpeed;
        // A sleeper goes on only if the step has shaken it; then it takes the new pose and is
        // woken below.
        if (body.IsAsleep && isSlow) return;
        Quaternion rotation = rigid.Orientation;
        body.Settle(rigid.Position - Vector3.Transform(twin.Center, rotation), rotation);
        var rest = body.UsesGravity && rigid.Contacts.Count == 0 ? Physics.Gravity * (0.5f * step) : Vector3.Zero;
        body.Settle(rigid.Velocity + rest, rigid.AngularVelocity);
        body.WakeUp();
        twin.Rest = isSlow ? twin.Rest + step : 0;
        // Slow steps must follow each other without a break, as a single fast one sets Rest to 0:
        // at a step of 0.02 about 50 of them.
        if (twin.Rest < TimeToSleep) return;
        twin.Rest = 0;
        body.Sleep();
    }

    private void ReportContacts(List<Body> bodies, TouchSet touches)
    {
        foreach (var body in bodies)
            if (Find(body) is { } twin)
                foreach (var arbiter in twin.Rigid.Contacts)
                    Note(arbiter, touches);
        // Sorted by order of creation, so handlers don't depend on the order in which the library
        // lists its contacts.
        begun.Sort(static (a, b) => (a.Pair.First.Order, a.Pair.Second.Order).CompareTo((b.Pair.First.Order, b.Pair.Second.Order)));
        // Checked for each contact anew, because an earlier handler may have switched a collider
        // off.
        foreach (var (pair, point, normal) in begun)
            if (pair.First.IsOn && pair.Second.IsOn) Physics.ReportContact(pair.First, pair.Second, point, normal);
        begun.Clear();
    }

    private void Note(Arbiter arbiter, TouchSet touches)
    {
        ref var data = ref arbiter.Handle.Data;
        // The library may keep a pair whose shapes are close but have no contact point; that is no
        // touch.
        if ((data.UsageMask & ContactData.MaskContactAll) == 0) return;
        var (a, b) = (owners[data.Key.Key1], owners[data.Key.Key2]);
        var pair = new TouchPair(a, b);
        if (!touches.Note(pair)) return;
        Vector3 normal = data.Contact0.Normal;
        // ReportContact wants the normal from the second collider to the first. The library's
        // leads from a to b, so it is turned round when a comes first in the pair.
        begun.Add(new Touch(pair, arbiter.Body1.Position + data.Contact0.RelativePosition1, pair.First == a ? -normal : normal));
    }
}
