namespace Ostrelle.Engine;

/// <summary>
/// Where the processor draws, the world is most of a picture's work. While something else takes time, it stands still for one picture: nobody sees
/// that, and everybody would see the game stop.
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
        Quality.IsHurried && !isWorldOld && viewer is not null && ReferenceEquals(viewer, seenBy)
        && (hasWaited || Fades(covers));

    /// <summary>Whether a good part of the screen is about to come or to go.</summary>
    private bool Fades(int first)
    {
        for (var i = first; i < order.Count; i++)
        {
            if (order[i].Target) continue;
            CollectCanvases(order[i]);
            foreach (var canvas in canvases)
                if (canvas.Layer is { Area: var area } && area.Width * area.Height > MuchOfScreen) return true;
        }
        return false;
    }
}
