/*
 * Draws one mesh at its object's place and keeps the world bounds until the mesh, its Version or
 * the transform's Version changes.
 */
namespace Ostrelle.Engine;

public sealed class MeshRenderer : Renderer
{
    private Bounds bounds;
    private (Mesh?, int, int) boundsOf;

    public Mesh? Mesh { get; set; }

    internal override Mesh? DrawnMesh => Mesh;

    public override Bounds Bounds
    {
        get
        {
            // Without a mesh, the bounds shrink to a point and the kept ones stay untouched.
            if (!Mesh) return new Bounds(Transform.Position, Vector3.Zero);
            var now = (Mesh, Mesh.Version, Transform.Version);
            if (boundsOf != now)
            {
                bounds = Mesh.Bounds.Moved(Transform.WorldMatrix);
                boundsOf = now;
            }
            return bounds;
        }
    }
}
