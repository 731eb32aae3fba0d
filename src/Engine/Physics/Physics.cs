namespace Ostrelle.Engine;

public readonly record struct RayHit(Vector3 Point, Vector3 Normal, float Distance, Collider Collider);

/// <summary>The simulation, its settings and its queries.</summary>
public static class Physics
{
    public const int AllLayers = ~0;

    public static Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    /// <summary>Lets the colliders of two layers pass each other, or meet again.</summary>
    public static void Ignore(int layerA, int layerB, bool ignore = true) => throw new NotImplementedException();

    /// <summary>The nearest collider along a ray.</summary>
    public static bool Cast(Ray ray, float distance, out RayHit hit, int layers = AllLayers) => throw new NotImplementedException();

    /// <summary>The colliders within a sphere, in a stable order.</summary>
    public static List<Collider> Overlap(Vector3 center, float radius, int layers = AllLayers) => throw new NotImplementedException();

    /// <summary>Simulates one step, then reports the contacts that began in it.</summary>
    internal static void Simulate(float step)
    {
    }
}
