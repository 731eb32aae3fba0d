/*
 * Checks casts and overlaps of the physics world, without any simulation step. Shape builds four
 * kinds of collider whose front lies at the same place, so that one test can expect the same
 * numbers from each.
 */
namespace Ostrelle.Engine.Tests;

public sealed class QueryTests : PhysicsTest
{
    private static Collider Shape(string kind)
    {
        // Scale and quarter turn count in each shape. The sphere's radius becomes 1; the capsule's
        // x axis turns along z with a half length of 1; the triangle at x = 0.5 turns to face the
        // ray. Each front is therefore at 5 - 1 = 4.
        var o = new SceneObject(kind) { Transform = { Position = new Vector3(0, 0, 5), Rotation = Maths.FromEuler(0, 90, 0), LocalScale = new Vector3(2) } };
        return kind switch
        {
            "sphere" => o.Add<SphereCollider>(c => c.Radius = 0.5f),
            "box" => o.Add<BoxCollider>(),
            "capsule" => o.Add<CapsuleCollider>(c => (c.Radius, c.Height, c.Axis) = (0.2f, 1, Vector3.UnitX)),
            _ => o.Add<MeshCollider>(c => c.Mesh = new Mesh
            {
                Vertices = [new(0.5f, -1, -1), new(0.5f, 1, -1), new(0.5f, 0, 1)],
                Triangles = [[0, 1, 2]],
            }),
        };
    }

    [Theory]
    [InlineData("sphere")]
    [InlineData("box")]
    [InlineData("capsule")]
    [InlineData("mesh")]
    public void A_ray_finds_the_front_of_every_shape(string kind)
    {
        var shape = Shape(kind);
        Box("Behind", new Vector3(0, 0, 9), Vector3.One);
        // The direction has length 2, yet the distance is 4: it is measured in units of the world,
        // not in multiples of the direction.
        Assert.True(Physics.Cast(new Ray(Vector3.Zero, new Vector3(0, 0, 2)), 20, out var hit));
        Assert.Equal(shape, hit.Collider);
        Assert.Equal(4, hit.Distance, 2);
        Assert.Equal(-1, hit.Normal.Z, 2);
        Assert.False(Physics.Cast(new Ray(Vector3.Zero, Vector3.UnitZ), 3.9f, out _));
        Assert.True(shape.Bounds.Min.Z < 4.001f);
    }

    [Fact]
    public void Queries_keep_to_their_layers_and_to_the_order_of_creation()
    {
        var a = Box("A", Vector3.Zero, Vector3.One, true);
        var b = Box("B", new Vector3(1, 0, 0), Vector3.One);
        var c = Box("C", new Vector3(-1, 0, 0), Vector3.One);
        b.Object.Layer = Layers.Number("Map");
        // Switching off and on must not move A to the end of the results. It is also a trigger,
        // and overlaps include it.
        a.Enabled = false;
        a.Enabled = true;
        Assert.Equal([a, b, c], Physics.Overlap(Vector3.Zero, 0.6f));
        Assert.Equal([b], Physics.Overlap(Vector3.Zero, 0.6f, Layers.Mask("Map")));
        Assert.Empty(Physics.Overlap(new Vector3(0, 2, 0), 0.6f));
        // No step follows, so the query itself has to see the new place. A lies in the ray's way
        // but is not in the mask.
        b.Transform.Position = new Vector3(0, 0, 3);
        Assert.True(Physics.Cast(new Ray(new Vector3(0, 0, -3), Vector3.UnitZ), 20, out var hit, Layers.Mask("Map")));
        Assert.Equal(b, hit.Collider);
    }
}
