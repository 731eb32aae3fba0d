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
            if (z >= nearest || !Covers(collider, view, pixel) || TakerOf(node, view, pixel) is not { } taker) continue;
            (found, nearest) = (taker, z);
        }
        return found?.Get<Shade>()?.Opening is { IsOn: true } opening && Covers(opening, view, pixel) ? opening.Object : found;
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

    /// <summary>
    /// Who gets a touch on an object: nobody if a panel above hides it or cuts it off there, and the panel itself while it
    /// comes into view.
    /// </summary>
    private static SceneObject? TakerOf(in WidgetNode node, in WidgetView view, Vector2 pixel)
    {
        var taker = node.Object;
        for (var panel = node.Panel; panel; panel = panel.Outer)
            if (!panel.TakesTouches || (panel.Clips && !view.BoxOf(panel.Area).Contains(pixel))) return null;
            else if (panel.IsArriving) taker = panel.Object;
            else if (panel.Alpha <= Panel.LeastAlpha) return null;
        return taker;
    }
}
