namespace Ostrelle.Engine;

/// <summary>
/// The world is most of a picture's work. It stands still while a screen hides it and, where the processor draws, for one picture while something else
/// takes time: nobody sees that, and everybody would see the game stop.
/// </summary>
internal sealed partial class WorldPainter
{
    /// <summary>As a part of the screen: what fades over less of it takes no time.</summary>
    private const float MuchOfScreen = 0.3f;

    /// <summary>Through whose eyes the last picture has shown the world; nobody's if that has changed since.</summary>
    private Camera? seenBy;

    /// <summary>The last picture has shown it as it was in the one before.</summary>
    private bool isWorldOld;

    /// <param name="viewer">Through whose eyes this picture shows it, if at all.</param>
    /// <param name="covers">The first camera that draws over it.</param>
    /// <param name="hasWaited">The last frame has had no time for a picture.</param>
    private bool MayWorldRest(Camera? viewer, int covers, bool hasWaited) =>
        viewer is not null && ReferenceEquals(viewer, seenBy)
        && (HasCanvas(covers, static canvas => canvas.HidesWorld)
            || Quality.IsHurried && !isWorldOld && (hasWaited || HasCanvas(covers, FadesOverMuch)));

    /// <summary>Whether a good part of the screen is about to come or to go with the canvas.</summary>
    private static bool FadesOverMuch(Canvas canvas) => canvas.Layer is { Area: var area } && area.Width * area.Height > MuchOfScreen;

    /// <param name="first">The first camera whose canvases count.</param>
    private bool HasCanvas(int first, Predicate<Canvas> isMeant)
    {
        for (var i = first; i < order.Count; i++)
        {
            if (order[i].Target) continue;
            CollectCanvases(order[i]);
            if (canvases.Exists(isMeant)) return true;
        }
        return false;
    }
}
