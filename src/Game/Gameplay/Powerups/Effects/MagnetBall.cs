namespace Ostrelle.Game;

/// <summary>Is drawn into the goal, and draws what lies about on the pitch after it.</summary>
public sealed class MagnetBall : PowerupEffect
{
    /// <summary>How far behind the goal line the pull has its middle, and from how far off it is felt, in metres.</summary>
    private const float Depth = 3;
    private const float Reach = 20;

    /// <summary>The least speed toward the goal, and how quickly the ball takes it on at the most.</summary>
    private const float Speed = 20;
    private const float Acceleration = 100;

    public float attractionRange = 10;
    public float attractionForce = 10;
    public ForceKind attractionMode;

    private readonly List<Collider> nearby = [];
    private readonly List<Junk> caughtJunk = [];
    private bool doneApplyingForce;

    public override void Initialize(Transform ball, Transform foot, Vector3 goalPoint)
    {
        base.Initialize(ball, foot, goalPoint);
        if (powerupAudio) powerupAudio.AddPower("Magnetball");
    }

    /// <summary>From now on what is caught passes through everything.</summary>
    public override void HandleOnKick()
    {
        base.HandleOnKick();
        foreach (var junk in caughtJunk)
            if (junk.Collider) junk.Collider.IsTrigger = true;
    }

    public override void HandleOnGoal()
    {
        base.HandleOnGoal();
        doneApplyingForce = true;
    }

    public override void HandleOnMiss()
    {
        base.HandleOnMiss();
        doneApplyingForce = true;
        ZVDebug.LogWarning("MagnetBall Handle Miss");
    }

    /// <summary>Backwards, since a body with two colliders was caught twice and its first state is the true one.</summary>
    protected override void Release(float vfxDelay)
    {
        for (var i = caughtJunk.Count - 1; i >= 0; i--) caughtJunk[i].PutBack();
        caughtJunk.Clear();
    }

    protected override void OnPhysicsStep()
    {
        if (!initialized || doneApplyingForce) return;
        if (kicked) Steer();
        Catch();
        Pull();
    }

    private void Steer()
    {
        var way = goalTarget + Vector3.UnitZ * Depth - ballRigidbody.Transform.Position;
        var toGoal = Maths.Direction(way with { Y = 0 });
        var velocity = ballRigidbody.Velocity;
        var level = velocity with { Y = 0 };
        var wanted = toGoal * MathF.Max(Speed, Vector3.Dot(level, toGoal));
        var change = Maths.Lerp(Acceleration, 0, MathF.Abs(way.Z) / Reach) * Clock.Delta;
        ballRigidbody.Velocity = Maths.MoveTowards(level, wanted, change) with { Y = velocity.Y };
    }

    /// <summary>Takes hold of what is loose: not of collectibles, nor of other balls, which have a way of their own.</summary>
    private void Catch()
    {
        nearby.Clear();
        Physics.Overlap(ballRigidbody.Transform.Position, attractionRange, nearby);
        foreach (var collider in nearby)
            if (collider.Body is { IsKinematic: false } && collider.Tag is not ("Collectible" or "Ball") && !IsCaught(collider))
                caughtJunk.Add(new Junk(collider));
    }

    private bool IsCaught(Collider collider)
    {
        foreach (var junk in caughtJunk)
            if (ReferenceEquals(junk.Collider, collider)) return true;
        return false;
    }

    /// <summary>The more is caught, the stronger everything is pulled.</summary>
    private void Pull()
    {
        foreach (var junk in caughtJunk)
        {
            if (!junk.Collider) continue;
            var way = Transform.Position - junk.Body.Transform.Position;
            if (way.Length() >= attractionForce) way = Maths.Direction(way) * attractionForce;
            junk.Body.Push(way * caughtJunk.Count, attractionMode);
        }
    }

    /// <summary>Something caught, and how it was before.</summary>
    private readonly struct Junk
    {
        private readonly Vector3 position;
        private readonly Quaternion rotation;
        private readonly bool wasTrigger;
        private readonly bool usedGravity;

        public Junk(Collider collider)
        {
            (Collider, Body) = (collider, collider.Body);
            (position, rotation) = (Body.Transform.Position, Body.Transform.Rotation);
            (wasTrigger, usedGravity) = (collider.IsTrigger, Body.UsesGravity);
            collider.IsTrigger = Body.UsesGravity = false;
        }

        public Collider Collider { get; }

        public Body Body { get; }

        public void PutBack()
        {
            if (!Collider || !Body) return;
            Collider.IsTrigger = wasTrigger;
            Body.UsesGravity = usedGravity;
            Body.Velocity = Body.AngularVelocity = Vector3.Zero;
            Body.Transform.SetWorldPose(position, rotation);
        }
    }
}
