namespace Ostrelle.Baker;

/// <summary>
/// What shines in a face: the eyeballs, the upper teeth and the tongue. In their texture the eye, seen from the front,
/// fills the upper left quarter, the tongue the upper right one and the teeth the lower half.
/// </summary>
internal sealed class EyesShape(HeadShape head, IEnumerable<FaceLook> faces)
{
    public IEnumerable<Part> Make()
    {
        var eye = Ball(head.ToWorld(HeadShape.Eye), HeadShape.EyeRadius * HeadShape.Scale);
        yield return eye with { Shapes = head.ShapesOf(FaceShapes.Gaze, faces) };
        yield return eye.Mirrored() with { Shapes = head.ShapesOf(FaceShapes.Gaze, faces) };
        yield return Tongue() with { Shapes = head.ShapesOf(FaceShapes.Tongue, faces) };
        yield return Teeth() with { Shapes = head.ShapesOf(FaceShapes.Teeth, faces) };
    }

    private static Part Ball(Vector3 centre, float radius)
    {
        var solid = new Solid(p => Vector3.Distance(p, centre) - radius, centre - new Vector3(radius + 0.006f), centre + new Vector3(radius + 0.006f));
        var surface = MeshReducer.Reduce(SurfaceMesher.Wrap(solid, 0.0025f), 160, p => p.Z > centre.Z + radius * 0.3f ? 8 : 1).Moved(p => solid.Settle(p));
        return new Part(surface, p => Maths.Direction(p - centre), (p, _) =>
        {
            var q = (p - centre) / radius;
            var flat = new Vector2(-q.X, q.Y) * (q.Z > 0 ? 1 : 1 / MathF.Max(new Vector2(q.X, q.Y).Length(), 0.01f));
            return new Vector2(0.25f, 0.75f) + flat * 0.24f;
        }, 1);
    }

    /// <summary>It lies in the lower jaw, hidden until the mouth opens wide.</summary>
    private Part Tongue()
    {
        var centre = head.ToWorld(HeadShape.Mouth + new Vector3(0, -0.0065f, -0.0230f));
        var solid = new Solid(p => Shape.Ellipsoid(p, centre, new Vector3(0.0170f, 0.0065f, 0.0150f)), centre - new Vector3(0.022f), centre + new Vector3(0.022f));
        var surface = MeshReducer.Reduce(SurfaceMesher.Wrap(solid, 0.0025f), 60);
        return new Part(surface, p => solid.Normal(p), (p, _) => new Vector2(0.75f, 0.75f) + new Vector2(p.X - centre.X, p.Z - centre.Z) * 8, 1) { IsShaded = false };
    }

    private Part Teeth()
    {
        var centre = head.ToWorld(HeadShape.Mouth);
        var solid = new Solid(Distance, centre - new Vector3(0.040f), centre + new Vector3(0.040f, 0.03f, 0.02f));
        var surface = MeshReducer.Reduce(SurfaceMesher.Wrap(solid, 0.0025f), 80);
        return new Part(surface, p => solid.Normal(p), (p, _) =>
        {
            var q = (p - centre) / 0.04f;
            return new Vector2(0.5f - q.X * 0.9f, 0.2f + q.Y * 0.6f);
        }, 1)
        { IsShaded = false };

        float Distance(Vector3 p)
        {
            var q = p - centre;
            q.Z += 0.0115f + 17 * q.X * q.X;
            return Shape.Box(q, new Vector3(0, 0.0094f, 0), new Vector3(0.0230f, 0.0080f, 0.004f), 0.002f);
        }
    }
}
