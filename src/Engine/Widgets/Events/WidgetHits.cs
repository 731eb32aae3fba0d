namespace Ostrelle.Engine;

/// <summary>Finds what lies under the pointer: the collider nearest in z, then the one drawn last.</summary>
internal static class WidgetHits
{
    public static SceneObject? Find(WidgetCamera camera, Vector2 pixel)
    {
        SceneObject? found = null;
        var (nearest, view) = (float.PositiveInfinity, new WidgetView(camera.Camera));
        var nodes = camera.Root.Widgets.Nodes;
        for (var i = nodes.Count - 1; i >= 0; i--)
        {
            var node = nodes[i];
            if (!node.Object || !node.Object.Active || ColliderOf(node.Object) is not { } collider) continue;
            var z = collider.Transform.ToWorld(collider.Center).Z;
            if (z >= nearest || !Covers(collider, view, pixel) || !Reaches(node.Panel, view, pixel)) continue;
            (found, nearest) = (node.Object, z);
        }
        return found;
    }

    private static BoxCollider? ColliderOf(SceneObject o)
    {
        var components = o.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is BoxCollider { IsOn: true } collider) return collider;
        return null;
    }

    /// <summary>Works in the collider's own space, so that turned widgets are hit where they are seen.</summary>
    private static bool Covers(BoxCollider collider, in WidgetView view, Vector2 pixel)
    {
        var pose = collider.Transform;
        var x = view.Direction(pose.DirectionToWorld(new Vector3(collider.Size.X * pose.Scale.X, 0, 0)));
        var y = view.Direction(pose.DirectionToWorld(new Vector3(0, collider.Size.Y * pose.Scale.Y, 0)));
        var way = pixel - view.ToPixels(pose.ToWorld(collider.Center));
        var area = x.X * y.Y - x.Y * y.X;
        if (MathF.Abs(area) < 1e-3f) return false;
        var across = (way.X * y.Y - way.Y * y.X) / area;
        var along = (way.Y * x.X - way.X * x.Y) / area;
        return MathF.Abs(across) <= 0.5f && MathF.Abs(along) <= 0.5f;
    }

    /// <summary>A panel that hides, or that is cut off there, lets nothing below it be touched.</summary>
    private static bool Reaches(Panel? panel, in WidgetView view, Vector2 pixel)
    {
        for (; panel; panel = panel.Outer)
            if (!panel.TakesTouches || panel.Alpha <= 0.01f || (panel.Clips && !view.BoxOf(panel.Area).Contains(pixel))) return false;
        return true;
    }
}
