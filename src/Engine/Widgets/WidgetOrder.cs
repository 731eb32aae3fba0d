using System.Runtime.InteropServices;

namespace Ostrelle.Engine;

/// <summary>An object of the interface at its place in the order, with the panel that it belongs to.</summary>
internal readonly record struct WidgetNode(SceneObject Object, Widget? Widget, Panel? Panel, int Depth, int Sequence, bool OpensPanel)
{
    public WidgetTransform Area => (WidgetTransform)Object.Transform;
}

/// <summary>
/// All active objects below a root from back to front: by depth, then in the order of the tree. What a panel holds
/// stands together at the panel's own place.
/// </summary>
internal sealed class WidgetOrder
{
    private static readonly Comparison<WidgetNode> byDepth = static (a, b) =>
        a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.Sequence.CompareTo(b.Sequence);

    private readonly List<WidgetNode> nodes = [];
    private readonly List<WidgetNode> found = [];
    private int builtAt;

    public IReadOnlyList<WidgetNode> Nodes => nodes;

    public void Update(SceneObject root)
    {
        if (builtAt == WidgetSystem.Rearrangements) return;
        builtAt = WidgetSystem.Rearrangements;
        nodes.Clear();
        found.Clear();
        if (root.Active) AddPanel(root, root.Get<Panel>(), null);
    }

    /// <summary>
    /// Collects a panel's objects behind those still waiting in <see cref="found"/>, sorts them and files them. The panel
    /// itself comes before all of them, also before those of a depth below 0.
    /// </summary>
    private void AddPanel(SceneObject o, Panel? panel, Panel? outer)
    {
        var start = found.Count;
        if (panel)
        {
            panel.Outer = outer;
            nodes.Add(new WidgetNode(o, null, panel, 0, 0, true));
        }
        Collect(o, panel, 0, isTop: true);
        CollectionsMarshal.AsSpan(found)[start..].Sort(byDepth);
        for (var i = start; i < found.Count; i++)
        {
            var node = found[i];
            if (node.OpensPanel) AddPanel(node.Object, node.Panel, panel);
            else nodes.Add(node);
        }
        found.RemoveRange(start, found.Count - start);
    }

    private void Collect(SceneObject o, Panel? panel, int depth, bool isTop)
    {
        if (!o.Active || o.Transform is not WidgetTransform) return;
        Widget? widget = null;
        Panel? own = null;
        var components = o.Components;
        for (var i = 0; i < components.Count; i++)
            if (!components[i].IsOn) continue;
            else if (components[i] is Widget w) widget ??= w;
            else if (components[i] is Panel p) own = p;
        if (own is not null && !isTop)
        {
            found.Add(new WidgetNode(o, null, own, depth + own.Depth, found.Count, true));
            return;
        }
        if (widget is not null) depth += widget.Depth;
        found.Add(new WidgetNode(o, widget, panel, depth, found.Count, false));
        var children = o.Children;
        for (var i = 0; i < children.Count; i++) Collect(children[i], panel, depth, isTop: false);
    }
}
