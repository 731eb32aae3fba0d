/*
 * Checks searches through the tree of objects and changes of parent. Components are found by
 * class, base class or interface, and objects by paths of names, with different rules for inactive
 * ones. The later tests move objects between parents and check their pose, their order among
 * siblings and when they wake.
 */
namespace Ostrelle.Engine.Tests;

public sealed class HierarchyTests : EngineTest
{
    private interface IMarked;

    private abstract class Base : Component, IMarked;

    private sealed class Marked : Base;

    [Fact]
    public void Components_are_found_by_base_and_interface_depth_first()
    {
        var root = new SceneObject("Root");
        var a = new SceneObject("A", root);
        var deep = new SceneObject("Deep", a).Add<Marked>();
        var late = new SceneObject("B", root).Add<Marked>();
        // Deep comes before B, though it lies one level lower: A's whole branch is searched before
        // the next child.
        Assert.Equal([deep, late], root.GetAllInChildren<IMarked>());
        Assert.Same(deep, root.GetInChildren<Base>());
        a.SetActive(false);
        Assert.Same(late, root.GetInChildren<IMarked>());
        Assert.Same(deep, root.GetInChildren<IMarked>(includeInactive: true));
        // The search upwards starts with the object itself. It returns Deep's own transform, whose
        // parent is A and whose grandparent is the root.
        Assert.Same(root.Transform, deep.GetInParents<Transform>()!.Parent!.Parent);
    }

    [Fact]
    public void Children_are_found_by_paths_with_blanks_and_slashes_inactive_ones_too()
    {
        var root = new SceneObject("[UI]");
        var anchor = new SceneObject("Container -Menu Buttons ", new SceneObject("Anchor", root));
        // A decoy: its name is the beginning of Anchor but no step on the path.
        new SceneObject("A", root);
        // The name contains a slash, so a path can't be resolved just by splitting it at the
        // slashes.
        var target = new SceneObject("1/2", anchor);
        target.SetActive(false);
        Assert.Same(target, root.Find("Anchor/Container -Menu Buttons /1/2"));
        // A path starts at the direct children, and this object lies one level deeper.
        Assert.Null(root.Find("Container -Menu Buttons "));
        Assert.Null(root.Find("Anchor/"));
        // A search from Scenes includes the name of the root in the path, unlike one from the root
        // itself.
        Assert.Same(anchor, Scenes.Find("[UI]/Anchor/Container -Menu Buttons "));
    }

    [Fact]
    public void Searches_of_the_whole_scene_do_not_find_parked_objects()
    {
        static SceneObject Make()
        {
            var o = new SceneObject("Ball", new SceneObject("Holder"));
            o.Add<Marked>();
            return o;
        }

        // The spare is made first, so a search that ignored activity would return it instead of
        // the live one.
        var (spare, live) = (Make(), Make());
        spare.SetActive(false);
        Assert.Same(live, Scenes.Find("Ball"));
        Assert.Same(live, Scenes.Find("Holder/Ball"));
        Assert.Same(live, Scenes.FindFirst<Marked>()!.Object);
        Assert.Equal(2, Scenes.FindAll<Marked>(includeInactive: true).Count);
    }

    [Fact]
    public void Parents_change_with_the_world_pose_or_the_local_one()
    {
        var parent = new SceneObject("Parent").Transform;
        parent.Position = new Vector3(1, 2, 3);
        parent.Euler = new Vector3(0, 90, 0);
        parent.LocalScale = new Vector3(2);
        var child = new SceneObject("Child").Transform;
        child.Position = new Vector3(5, 0, 0);
        child.Object.SetParent(parent.Object);
        AssertNear(new Vector3(5, 0, 0), child.Position);
        AssertNear(Vector3.One, child.Scale);
        // To keep the world scale of 1 below a parent of scale 2, the local scale must become 0.5.
        AssertNear(new Vector3(0.5f), child.LocalScale);
        // Without the world pose the local values stay, so the local scale of 0.5 is now the world
        // scale.
        child.Object.SetParent(null, keepWorldPose: false);
        AssertNear(new Vector3(0.5f), child.Scale);
        child.Object.SetParent(parent.Object, keepWorldPose: false);
        child.LocalPosition = Vector3.UnitZ;
        // The local (0, 0, 1) is doubled to (0, 0, 2), turned by 90 degrees about Y to (2, 0, 0)
        // and moved by (1, 2, 3).
        AssertNear(new Vector3(3, 2, 3), child.Position);
    }

    [Fact]
    public void An_object_cannot_move_below_itself()
    {
        var a = new SceneObject("A");
        var b = new SceneObject("B", a);
        Assert.Throws<ArgumentException>(() => a.SetParent(b));
        b.SetSiblingIndex(0);
        new SceneObject("C", a).SetSiblingIndex(0);
        Assert.Equal(["C", "B"], a.Children.Select(c => c.Name));
    }

    [Fact]
    public void A_template_moved_into_the_scene_wakes_there()
    {
        var template = SceneObject.Template("T");
        var inner = Probe.Make("i", template);
        inner.Object.SetParent(null);
        // Leaving its template makes it neither awake nor a root of the scene; it takes a live
        // parent to wake it.
        Assert.True(inner.Object.IsSleeping);
        Assert.Empty(Scenes.Roots);
        inner.Object.SetParent(new SceneObject("Live"));
        Assert.Equal(["i wake", "i on"], Probe.Take());
    }

    /// <summary>
    /// Turning and scaling round their results, so vectors are compared by distance and not for
    /// equality.
    /// </summary>
    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True((expected - actual).Length() < 1e-4f, $"{actual} instead of {expected}");
}
