/*
 * Builds the whole goal in code, in the goal's own space: x runs along the line with 0 in the
 * middle, y is up and z grows from the line into the net. Build makes the frame, then the scoring
 * zones, and only then the Goal component, whose highlights are measured from the finished zones.
 * All boxes come from AddBox: triggers for zones and misses, solid faces for the nets.
 * PracticePitch calls Build once per pitch and MarkPost when it adds a keeper.
 */
namespace Ostrelle.Game;

/// <summary>The goal's frame, its scoring zones, the volumes round it that tell a miss, and its net.</summary>
public static class PracticeGoal
{
    /// <summary>From its middle to a post.</summary>
    public const float Half = 3.66f;
    /// <summary>
    /// The underside of the bar, and so the top of the opening.
    /// </summary>
    public const float Height = 2.6f;

    /// <summary>The radius of posts and bar, as thick as one sees them.</summary>
    private const float Post = 0.085f;

    /// <summary>
    /// From the line to the inner side of the back net.
    /// </summary>
    private const float Depth = 1.8f;

    /// <summary>The ball is wholly over the line when its surface is as deep as it is wide.</summary>
    private const float Line = 0.22f;
    /// <summary>
    /// Zones reach from z 0.22 to 1.6, so they end 0.2 before the back net at 1.8.
    /// </summary>
    private const float TriggerDepth = 1.38f;

    /// <summary>
    /// Distances from the goal's middle: up to 1.5 is the middle zone, from there to 2.7 the sides
    /// at full height.
    /// </summary>
    private const float MiddleEdge = 1.5f;
    private const float CornerEdge = 2.7f;
    /// <summary>
    /// Beyond 2.7 a shot below this height still counts to the sides; from 1.8 up to 2.6 it is a
    /// corner.
    /// </summary>
    private const float CornerHeight = 1.8f;

    public static Goal Build()
    {
        var root = new SceneObject("Goal");
        BuildFrame(new SceneObject("Frame", root));
        var zones = new SceneObject("Zones", root);
        var middle = new SceneObject("Middle", zones);
        var sides = new SceneObject("Sides", zones);
        var corners = new SceneObject("Corners", zones);
        AddZone(middle, "CenterGoalTrigger", -MiddleEdge, MiddleEdge, 0, Height);
        // Each half gets three boxes. On the left they span x -2.7 to -1.5 at full height, then
        // -3.66 to -2.7 up to 1.8 for the sides, and the same width from 1.8 to 2.6 for the
        // corner.
        foreach (var (name, sign) in new[] { ("LeftGoalTrigger", -1), ("RightGoalTrigger", 1) })
        {
            AddZone(sides, name, sign * MiddleEdge, sign * CornerEdge, 0, Height);
            AddZone(sides, name, sign * CornerEdge, sign * Half, 0, CornerHeight);
            AddZone(corners, name, sign * CornerEdge, sign * Half, CornerHeight, Height);
        }
        var around = new SceneObject("Around", root);
        return root.Add<Goal>(goal =>
        {
            goal._GoalTriggerParent = zones;
            // This list and the highlights below must keep the same order: middle, sides, corners.
            goal._TriggeringCollidersParent = [middle, sides, corners];
            goal.hitVisualizationSprites = [Highlight(middle, "#FFFFFF"), Highlight(sides, "#7EE04A"), Highlight(corners, "#FFC533")];
            // The volumes beside and above begin 0.3 outside the opening. The frame is 0.17 thick,
            // so 0.13 stays free between it and them, and a ball that only grazes the outside of
            // the frame isn't at once deep inside one.
            goal.NoGoalTriggerColliders =
            [
                AddVolume(around, "Left", new(-15, 0, Line), new(-Half - 0.3f, 8, Line + TriggerDepth)),
                AddVolume(around, "Right", new(Half + 0.3f, 0, Line), new(15, 8, Line + TriggerDepth)),
                AddVolume(around, "Above", new(-Half - 0.3f, Height + 0.3f, Line), new(Half + 0.3f, 8, Line + TriggerDepth)),
                AddVolume(around, "Behind", new(-15, 0, Depth + 0.5f), new(15, 8, Depth + 2)),
            ];
            // Both nets have the same four faces, but as separate objects. The outer set also has
            // a solid pane across the mouth, just before the line.
            goal.OuterColliders = [.. BuildNet(new SceneObject("NetAfterGoal", root)), AddFace(root, new(-Half, 0, -0.15f), new(Half, Height, -0.05f))];
            goal.InnerCollider = BuildNet(new SceneObject("NetAfterMiss", root));
            goal.bottomCenter = new SceneObject("BottomCenter", root).Transform;
        });
    }

    /// <summary>The foot of a post: -1 for the one at the kicker's left, 1 for the other.</summary>
    public static Transform MarkPost(Goal goal, int side) =>
        new SceneObject(side < 0 ? "LeftPost" : "RightPost", goal.Object) { Transform = { LocalPosition = new Vector3(side * Half, 0, 0) } }.Transform;

    private static void BuildFrame(SceneObject frame)
    {
        frame.Layer = Layers.Number(PitchLayers.GoalFrame);
        frame.Add<CollisionAudioController>(c => c.audioID = "PostHit");
        // Centres lie one radius outside the opening, so the inner edge of a post is exactly at
        // 3.66 and that of the bar at 2.6.
        frame.Add<CapsuleCollider>(c => SetBar(c, new Vector3(-Half - Post, Height / 2, 0), Vector3.UnitY, Height));
        frame.Add<CapsuleCollider>(c => SetBar(c, new Vector3(Half + Post, Height / 2, 0), Vector3.UnitY, Height));
        frame.Add<CapsuleCollider>(c => SetBar(c, new Vector3(0, Height + Post, 0), Vector3.UnitX, Half * 2));

        // Counted with its round ends, a post is 2.6 + 0.34 = 2.94 long and reaches up to 2.77,
        // level with the top of the bar; the bar ends at 3.83, flush with the outside of the
        // posts.
        static void SetBar(CapsuleCollider bar, Vector3 center, Vector3 axis, float length) =>
            (bar.Center, bar.Axis, bar.Radius, bar.Height) = (center, axis, Post, length + Post * 4);
    }

    /// <summary>
    /// Two sides, roof and back, each 0.1 thick and lying outside the inner space, so thicker faces
    /// wouldn't make the goal smaller.
    /// </summary>
    private static List<CollisionAnnouncer> BuildNet(SceneObject net) =>
    [
        AddFace(net, new(-Half - 0.1f, 0, 0), new(-Half, Height, Depth)),
        AddFace(net, new(Half, 0, 0), new(Half + 0.1f, Height, Depth)),
        AddFace(net, new(-Half, Height, 0), new(Half, Height + 0.1f, Depth)),
        AddFace(net, new(-Half, 0, Depth), new(Half, Height, Depth + 0.1f)),
    ];

    private static CollisionAnnouncer AddFace(SceneObject parent, Vector3 min, Vector3 max)
    {
        var face = AddBox(parent, "Net", min, max, isTrigger: false);
        face.collider.Springiness = 0.1f;
        face.Object.Add<Net>(n => n.multiplier = 0.15f);
        face.Object.Add<CollisionAudioController>(c => c.audioID = "NetHit");
        return face;
    }

    /// <summary>
    /// On the left the edges come in falling order, -1.5 before -2.7. Sorting them keeps the size
    /// of the box positive.
    /// </summary>
    private static void AddZone(SceneObject zone, string name, float fromX, float toX, float fromY, float toY) =>
        AddVolume(zone, name, new(MathF.Min(fromX, toX), fromY, Line), new(MathF.Max(fromX, toX), toY, Line + TriggerDepth));

    private static CollisionAnnouncer AddVolume(SceneObject parent, string name, Vector3 min, Vector3 max) =>
        AddBox(parent, name, min, max, isTrigger: true);

    /// <summary>
    /// The object itself stands in the middle of its box, so the collider needs no offset and
    /// Highlight can take the position of the object for the centre.
    /// </summary>
    private static CollisionAnnouncer AddBox(SceneObject parent, string name, Vector3 min, Vector3 max, bool isTrigger)
    {
        var box = new SceneObject(name, parent) { Layer = Layers.Number(PitchLayers.BallTrigger), Transform = { LocalPosition = (min + max) / 2 } };
        box.Add<BoxCollider>(c => (c.Size, c.IsTrigger) = (max - min, isTrigger));
        return box.Add<CollisionAnnouncer>();
    }

    /// <summary>A pane of light before each part of a zone, dark until the ball has gone in there.</summary>
    private static SceneObject Highlight(SceneObject zone, string color)
    {
        // It hangs under the goal's root beside the zones, not in them, so it can be switched
        // without touching the triggers.
        var highlight = new SceneObject($"{zone.Name}Highlight", zone.Parent.Parent);
        highlight.SetActive(false);
        var light = new Material("Pane").Set("_TintColor", Color.Parse(color).WithAlpha(0));
        foreach (var part in zone.GetAllInChildren<BoxCollider>(includeInactive: true))
        {
            var pane = new SceneObject("Pane", highlight);
            pane.Transform.LocalPosition = part.Transform.LocalPosition with { Z = 0.02f };
            // The plane lies flat by itself. Turned upright about x, its z axis becomes the
            // height, which is why the box's Y goes into the scale's Z: a side box gives 1.2 by
            // 2.6.
            pane.Transform.LocalRotation = Maths.FromEuler(90, 0, 0);
            pane.Transform.LocalScale = new Vector3(part.Size.X, 1, part.Size.Y);
            pane.Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (Primitives.Plane(), light));
            pane.Add<GoalVisualizerAnimation>();
        }
        return highlight;
    }
}
