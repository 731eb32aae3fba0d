namespace Ostrelle.Engine;

/// <summary>Somebody who can take touches: the widgets, or the receiver of all that falls through them.</summary>
internal interface ITouchReceiver
{
    /// <summary>Offers a new touch; true takes it with all that follows.</summary>
    bool Take(Touch touch);

    /// <summary>The later frames of a touch that was taken, up to its end or its being cancelled.</summary>
    void Follow(Touch touch);
}

/// <summary>
/// Gives each touch to the widget it began on. One that began on none goes to the nearest 3D collider, as the
/// message "OnMouseDown", and to the receiver behind the widgets.
/// </summary>
internal static class PointerEvents
{
    private const float Reach = 1000;

    private static readonly Dictionary<int, ITouchReceiver> owners = [];
    private static readonly List<int> gone = [];
    private static readonly List<Camera> cameras = [];

    public static ITouchReceiver? Widgets { get; set; }

    public static ITouchReceiver? FallThrough { get; set; }

    /// <summary>The layers whose colliders the game asks for itself; they would hear of each touch twice.</summary>
    public static int LayersServedByGame { get; set; } = Layers.Mask("Map");

    public static void Run()
    {
        CancelMissing();
        for (var i = 0; i < Input.Touches.Count; i++)
        {
            var touch = Input.Touches[i];
            if (touch.Phase == TouchPhase.Began) Begin(touch);
            else if (owners.TryGetValue(touch.Id, out var owner))
            {
                if (!touch.IsDown) owners.Remove(touch.Id);
                owner.Follow(touch);
            }
        }
    }

    private static void Begin(Touch touch)
    {
        if (Widgets is { } widgets && widgets.Take(touch)) owners[touch.Id] = widgets;
        else
        {
            Press(touch.Position);
            if (FallThrough is { } rest && rest.Take(touch)) owners[touch.Id] = rest;
        }
    }

    /// <summary>Asks the cameras from the front to the back; the first that shows a collider there sends the message.</summary>
    private static void Press(Vector2 position)
    {
        cameras.Clear();
        foreach (var camera in RenderWorld.Cameras)
            if (!camera.Target) cameras.Add(camera);
        cameras.Sort(static (a, b) => b.Depth.CompareTo(a.Depth));
        foreach (var camera in cameras)
            if (Physics.Cast(camera.ScreenRay(position), Reach, out var hit, camera.Layers & ~LayersServedByGame))
            {
                hit.Collider.Object.Send("OnMouseDown");
                return;
            }
    }

    /// <summary>A touch that was swallowed never ends for those below.</summary>
    private static void CancelMissing()
    {
        if (owners.Count == 0) return;
        gone.Clear();
        foreach (var id in owners.Keys)
            if (!IsThere(id)) gone.Add(id);
        foreach (var id in gone)
            if (owners.Remove(id, out var owner)) owner.Follow(new Touch(id, TouchPhase.Cancelled, Input.Pointer));
    }

    private static bool IsThere(int id)
    {
        foreach (var touch in Input.Touches)
            if (touch.Id == id) return true;
        return false;
    }
}
