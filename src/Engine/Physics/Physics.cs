namespace Ostrelle.Engine;

public readonly record struct RayHit(Vector3 Point, Vector3 Normal, float Distance, Collider Collider);

/// <summary>The simulation, its settings and its queries. Queries find triggers too.</summary>
public static class Physics
{
    public const int AllLayers = ~0;

    private static readonly ColliderSet colliders = new();
    private static readonly TouchSet touches = new();
    private static readonly Flight flight = new(colliders, touches);
    private static readonly List<Body> bodies = [];
    private static readonly List<Body> moving = [];
    private static readonly List<TouchPair> overlaps = [];
    private static readonly List<Collider> candidates = [];
    private static readonly int[] ignoredLayers = new int[32];
    private static RigidWorld? rigidWorld;

    public static Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    /// <summary>The bodies that are switched on, in order of creation.</summary>
    public static IReadOnlyList<Body> Bodies => bodies;

    /// <summary>Rises when colliders may belong to other bodies than before.</summary>
    internal static int Owners { get; set; }

    /// <summary>Lets the colliders of two layers pass each other, or meet again.</summary>
    public static void Ignore(int layerA, int layerB, bool ignore = true)
    {
        Set(layerA, layerB);
        Set(layerB, layerA);
        DropRigidWorld();

        void Set(int layer, int other) =>
            ignoredLayers[layer] = ignore ? ignoredLayers[layer] | 1 << other : ignoredLayers[layer] & ~(1 << other);
    }

    /// <summary>The nearest collider along a ray; one that holds the ray's origin doesn't count.</summary>
    public static bool Cast(Ray ray, float distance, out RayHit hit, int layers = AllLayers)
    {
        hit = default;
        var nearest = distance;
        var path = new SpherePath(ray.Origin, Maths.Direction(ray.Direction), distance, 0);
        foreach (var collider in Search(ray.Origin, path.From + path.Direction * distance, layers))
        {
            if (collider.Distance(ray.Origin, out _) <= 0) continue;
            if (!collider.Sweep(path with { Length = nearest }, out var d, out var normal) || (hit.Collider is not null && d >= nearest)) continue;
            nearest = d;
            hit = new RayHit(path.From + path.Direction * d, normal, d, collider);
        }
        return hit.Collider is not null;
    }

    /// <summary>The colliders within a sphere, in order of creation.</summary>
    public static List<Collider> Overlap(Vector3 center, float radius, int layers = AllLayers)
    {
        var found = new List<Collider>();
        Overlap(center, radius, found, layers);
        return found;
    }

    /// <summary>Adds the colliders within a sphere to a list: for queries in every step.</summary>
    public static void Overlap(Vector3 center, float radius, List<Collider> found, int layers = AllLayers)
    {
        foreach (var collider in Search(center - new Vector3(radius), center + new Vector3(radius), layers))
            if (collider.Distance(center, out _) <= radius) found.Add(collider);
    }

    internal static int LayersMet(int layer) => ~ignoredLayers[layer];

    internal static void Add(Collider collider) => colliders.Add(collider);

    internal static void Remove(Collider collider)
    {
        colliders.Remove(collider);
        touches.Forget(collider);
    }

    internal static void EndTouches(Collider collider) => touches.Forget(collider);

    internal static void Add(Body body)
    {
        Owners++;
        var index = bodies.Count;
        while (index > 0 && bodies[index - 1].Order > body.Order) index--;
        bodies.Insert(index, body);
        if (RigidWorld.Moves(body)) RigidWorld.WarmUp();
    }

    internal static void Remove(Body body)
    {
        Owners++;
        bodies.Remove(body);
        if (bodies.Count == 0) DropRigidWorld();
    }

    /// <summary>Simulates one step, then reports the contacts that began in it.</summary>
    internal static void Simulate(float step)
    {
        moving.Clear();
        moving.AddRange(bodies);
        if (moving.Count == 0) return;
        foreach (var body in moving) body.BeginStep(step);
        colliders.Refresh();
        MoveRigidBodies(step);
        foreach (var body in moving)
            if (body is { IsFast: true, IsOn: true, IsKinematic: false, IsAsleep: false }) flight.Run(body, step);
        ReportOverlaps();
        touches.EndStep();
    }

    /// <summary>Lets late callbacks and cameras see all bodies between their last two steps; the true poses come back after it.</summary>
    internal static void ShowBetweenSteps()
    {
        foreach (var body in bodies) body.ShowBetweenSteps(Clock.StepFraction);
    }

    internal static void ShowTruePoses()
    {
        foreach (var body in bodies) body.ShowTruePose();
    }

    /// <summary>The next step makes it anew. The library asks which layers meet only when two shapes come close.</summary>
    private static void DropRigidWorld()
    {
        rigidWorld?.Dispose();
        rigidWorld = null;
    }

    private static void MoveRigidBodies(float step)
    {
        foreach (var body in moving)
        {
            if (body.IsFast || body.IsKinematic || body.IsAsleep) continue;
            rigidWorld ??= new RigidWorld();
            rigidWorld.Step(step, moving, colliders.All, touches);
            colliders.Refresh();
            return;
        }
    }

    private static void ReportOverlaps()
    {
        colliders.Refresh();
        overlaps.Clear();
        colliders.FindOverlaps(ignoredLayers, overlaps);
        foreach (var pair in overlaps)
            if (pair.First.IsOn && pair.Second.IsOn && touches.Note(pair)) ReportOverlap(pair.First, pair.Second);
    }

    private static List<Collider> Search(Vector3 cornerA, Vector3 cornerB, int layers)
    {
        colliders.Refresh();
        candidates.Clear();
        colliders.Find(Vector3.Min(cornerA, cornerB), Vector3.Max(cornerA, cornerB), layers, candidates);
        return candidates;
    }

    internal static void ReportOverlap(Collider a, Collider b)
    {
        Report(a, b);
        Report(b, a);

        static void Report(Collider own, Collider other)
        {
            var components = own.Object.Components;
            for (var i = 0; i < components.Count; i++) components[i].ReportOverlap(own, other);
        }
    }

    /// <param name="normal">Points from <paramref name="b"/> to <paramref name="a"/>.</param>
    internal static void ReportContact(Collider a, Collider b, Vector3 point, Vector3 normal)
    {
        Report(a, b, normal);
        Report(b, a, -normal);

        void Report(Collider own, Collider other, Vector3 away)
        {
            var contact = new Contact(own, other, [new ContactPoint(point, away, own, other)]);
            var components = own.Object.Components;
            for (var i = 0; i < components.Count; i++) components[i].ReportContact(contact);
        }
    }
}
