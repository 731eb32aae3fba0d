using System.Diagnostics;

namespace Ostrelle.Engine;

/// <summary>
/// Men who come on, or a new screen, have more new pictures than a frame has time for. Where the processor draws, the last picture of the game
/// stays on the screen until those are there; else the game itself would stand still.
/// </summary>
internal sealed partial class WorldPainter
{
    /// <summary>In frames. Whatever is wrong with a picture, the game goes on.</summary>
    private const int LongestWait = 12;

    private int waited;

    /// <param name="first">The first camera that draws the screen.</param>
    /// <returns>Whether there are the pictures without which a new screen would look broken, and those to fade it in.</returns>
    private bool HasCovers(int first)
    {
        if (!Quality.IsHurried) return true;
        for (var i = first; i < order.Count; i++)
        {
            if (order[i].Target) continue;
            CollectCanvases(order[i]);
            foreach (var canvas in canvases)
                if (!canvasPainter.HasCovers(canvas, order[i].ViewProjection) || !layers.HasSheets(canvas.Layer, Picture)) return waited++ >= LongestWait;
        }
        return true;
    }

    /// <returns>Whether what has been prepared can be drawn now.</returns>
    private bool HasPictures()
    {
        var start = Stopwatch.GetTimestamp();
        // Where bringing them took long, drawing has the next frame.
        var hasAll = !Quality.IsHurried || HasPicturesOf(view, start) & HasPicturesOf(shadows, start) && Stopwatch.GetElapsedTime(start) < rehearsalShare;
        return hasAll || waited++ >= LongestWait;
    }

    private bool HasPicturesOf(DrawList list, long start)
    {
        var hasAll = true;
        Material? material = null;
        foreach (ref readonly var item in list.Items)
        {
            if (ReferenceEquals(material, item.Material)) continue;
            material = item.Material;
            foreach (var picture in GpuOf(material).Textures)
                if (picture && !textures.Bring(picture, isNear: false, hasTime: Stopwatch.GetElapsedTime(start) < RehearsalShare)) hasAll = false;
        }
        return hasAll;
    }
}
