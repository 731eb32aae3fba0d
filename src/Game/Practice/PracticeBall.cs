/*
 * Builds the ball's physical body and, apart from it, its visible sphere, so that an object
 * without physics, such as the kicker's ghost ball, can look the same.
 */
namespace Ostrelle.Game;

public static class PracticeBall
{
    /// <summary>
    /// The collider, the leather's scale of 0.22 and the resting height on the pitch all follow
    /// from it.
    /// </summary>
    public const float Radius = 0.11f;

    /// <summary>Lets an object look like a ball.</summary>
    public static void AddLeather(SceneObject ball, Material leather) =>
        new SceneObject("Leather", ball) { Transform = { LocalScale = new Vector3(Radius * 2) } }
            .Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (Primitives.Sphere(), leather));

    public static Body Build(Vector3 place)
    {
        var ball = new SceneObject("Ball") { Tag = "Ball", Layer = Layers.Number(PitchLayers.Ball), Transform = { Position = place } };
        ball.Add<SphereCollider>(c => c.Radius = Radius);
        ball.Add<CollisionAnnouncer>();
        return ball.Add<Body>(b =>
        {
            (b.Mass, b.Restitution, b.Friction, b.RollingResistance) = (0.43f, 0.55f, 0.4f, 0.08f);
            // Kinematic, the body stays where it is put until somebody clears the flag, as
            // PracticeKeys does for thrown balls.
            b.IsFast = b.IsKinematic = true;
        });
    }
}
