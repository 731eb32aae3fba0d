namespace Ostrelle.Engine;

/// <summary>
/// Moves a fast ball through one step: along its exact way, off everything solid, and past the triggers in order.
/// Each handler runs while the ball stands where it touched, and may take the ball over; the rest of the way is then void.
/// The rigid-body library can't do this: its prediction of fast contacts takes the bounce away.
/// </summary>
internal sealed class Flight(ColliderSet colliders, TouchSet touches)
{
    private const int MostBounces = 6;

    /// <summary>Below this speed a ball lands softly, or it would never come to rest.</summary>
    private const float SoftLanding = 0.5f;

    /// <summary>How deep a ball may stand in something before it is pushed out, and how fast that goes.</summary>
    private const float AllowedDepth = 0.002f;
    private const float PushOutSpeed = 3;

    /// <summary>A football is hollow: to stop the slip of its surface costs 2/5 of it in speed, the rest goes into spin.</summary>
    private const float SlipShare = 0.4f;

    private readonly List<Collider> nearby = [];
    private readonly List<Collider> solids = [];
    private readonly List<Collider> triggers = [];
    private readonly List<(float Distance, Collider Trigger)> met = [];

    private Body body = null!;
    private SphereCollider? ball;
    private Vector3 offset;
    private Vector3 center;
    private Vector3 velocity;
    private Vector3 spin;
    private Vector3 pull;

    public void Run(Body flying, float step)
    {
        body = flying;
        ball = FindBall(flying);
        center = ball is null ? body.Transform.Position : ball.ShapePosition;
        offset = center - body.Transform.Position;
        (velocity, spin) = (body.Velocity, body.AngularVelocity);
        pull = body.UsesGravity ? Physics.Gravity : Vector3.Zero;
        FindObstacles(step);
        if (!PushOut(step)) return;
        var left = step;
        for (var bounce = 0; bounce < MostBounces && left > 0; bounce++)
            if (!FlyOn(ref left)) return;
        Place();
    }

    private static SphereCollider? FindBall(Body body)
    {
        var components = body.Object.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is SphereCollider { IsOn: true } sphere) return sphere;
        return null;
    }

    /// <summary>What is switched on during the step is not there yet: it counts from the next one.</summary>
    private void FindObstacles(float step)
    {
        solids.Clear();
        triggers.Clear();
        if (ball is null) return;
        var reach = new Vector3(ball.PlacedRadius + AllowedDepth + (velocity.Length() + pull.Length() * step) * step);
        nearby.Clear();
        colliders.Find(center - reach, center + reach, Physics.LayersMet(ball.Object.Layer), nearby);
        foreach (var other in nearby)
            if (other.Body is null || other.Body != body) (other.IsTrigger || ball.IsTrigger ? triggers : solids).Add(other);
    }

    /// <summary>Something may have been switched on, or have moved, where the ball stands.</summary>
    private bool PushOut(float step)
    {
        foreach (var solid in solids)
        {
            var depth = ball!.PlacedRadius - solid.Distance(center, out var normal);
            if (depth <= AllowedDepth) continue;
            center += normal * MathF.Min(depth - AllowedDepth, PushOutSpeed * step);
            var isPushed = solid.Body is { } other && Vector3.Dot(other.SurfaceVelocity, normal) > MathF.Max(0, Vector3.Dot(velocity, normal));
            if (isPushed && !Bounce(solid, normal, 0)) return false;
        }
        return true;
    }

    /// <summary>Flies to the next bounce or the end of the step; false if a handler took the ball over.</summary>
    private bool FlyOn(ref float left)
    {
        var way = velocity * left + pull * (left * left / 2);
        var length = way.Length();
        if (length < 1e-7f)
        {
            velocity += pull * left;
            left = 0;
            return true;
        }
        var path = new SpherePath(center, way / length, length, ball is null ? 0 : ball.PlacedRadius);
        var solid = FindSolid(path, out var travel, out var normal);
        if (!MeetTriggers(path with { Length = travel }, left / length)) return false;
        var time = left * travel / length;
        center += path.Direction * travel;
        velocity += pull * time;
        Turn(time);
        left = solid is null ? 0 : left - time;
        return solid is null || Bounce(solid, normal, left);
    }

    private Collider? FindSolid(in SpherePath path, out float distance, out Vector3 normal)
    {
        Collider? first = null;
        distance = path.Length;
        normal = default;
        foreach (var solid in solids)
        {
            if (!solid.IsOn || !solid.Sweep(path with { Length = distance }, out var d, out var n)) continue;
            if (Vector3.Dot(path.Direction, n) >= -1e-6f || (first is not null && d >= distance)) continue;
            (first, distance, normal) = (solid, d, n);
        }
        return first;
    }

    private bool MeetTriggers(in SpherePath path, float timePerLength)
    {
        met.Clear();
        foreach (var trigger in triggers)
            if (trigger.IsOn && !touches.Contains(new TouchPair(ball!, trigger)) && trigger.Sweep(path, out var distance, out _))
                Insert(distance, trigger);
        foreach (var (distance, trigger) in met)
        {
            if (!trigger.IsOn || !ball!.IsOn) continue;
            touches.Note(new TouchPair(ball, trigger));
            var incoming = velocity + pull * (distance * timePerLength);
            if (!StandAt(path.From + path.Direction * distance, incoming, (ball, trigger), static t => Physics.ReportOverlap(t.trigger, t.ball)))
                return false;
        }
        return true;
    }

    private void Insert(float distance, Collider trigger)
    {
        var index = met.Count;
        while (index > 0 && met[index - 1].Distance > distance) index--;
        met.Insert(index, (distance, trigger));
    }

    /// <summary>Turns the ball back from a surface, with friction and spin. At rest the surface carries it for the rest of the step.</summary>
    private bool Bounce(Collider solid, Vector3 normal, float left)
    {
        var other = solid.Body;
        var arm = -normal * ball!.PlacedRadius;
        var surface = other is null ? Vector3.Zero : other.SurfaceVelocity;
        var moved = other is not null && !other.IsKinematic;
        var share = moved ? other!.Mass / (other.Mass + body.Mass) : 1;
        var approach = MathF.Max(0, -Vector3.Dot(velocity - surface, normal));
        var (restitution, friction) = other is null
            ? (body.Restitution, body.Friction)
            : (MathF.Max(body.Restitution, other.Restitution), MathF.Max(body.Friction, other.Friction));
        var before = velocity;
        if (approach > SoftLanding) approach *= 1 + restitution * solid.Springiness;
        velocity += normal * (approach * share);
        var press = approach;
        if (approach <= SoftLanding && Vector3.Dot(pull, normal) is < 0 and var weight)
        {
            pull -= normal * weight;
            press -= weight * left;
        }
        var slip = velocity - surface + Vector3.Cross(spin, arm);
        slip -= normal * Vector3.Dot(slip, normal);
        var grip = Maths.Direction(slip) * -MathF.Min(slip.Length() * SlipShare, friction * press) * share;
        velocity += grip;
        spin += Vector3.Cross(arm, grip) * (1 / SlipShare - 1) / arm.LengthSquared();
        if (approach <= SoftLanding) SlowDown(body.RollingResistance * press);
        if (moved) other!.TakeImpulse((before - velocity) * body.Mass, center + arm - solid.ShapePosition, (solid.Max - solid.Min).Length() / 3);
        if (!touches.Note(new TouchPair(ball, solid))) return true;
        return StandAt(center, velocity, (ball, solid, point: center + arm, normal), static t => Physics.ReportContact(t.ball, t.solid, t.point, t.normal));
    }

    private void SlowDown(float loss)
    {
        var speed = velocity.Length();
        if (speed == 0 || loss == 0) return;
        var share = MathF.Max(0, 1 - loss / speed);
        velocity *= share;
        spin *= share;
    }

    /// <summary>Shows the ball at a place while a handler runs; false if that changed its course.</summary>
    private bool StandAt<T>(Vector3 place, Vector3 speed, T touch, Action<T> report)
    {
        body.Settle(place - offset, body.Transform.Rotation);
        body.Settle(speed, spin);
        report(touch);
        return body.IsOn && !body.IsKinematic && !body.IsAsleep && !body.WasMoved && body.Velocity == speed;
    }

    private void Turn(float time)
    {
        var speed = spin.Length();
        if (speed < 1e-4f) return;
        body.Transform.Rotation = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(spin / speed, speed * time) * body.Transform.Rotation);
    }

    private void Place()
    {
        body.Settle(center - offset, body.Transform.Rotation);
        body.Settle(velocity, spin);
    }
}
