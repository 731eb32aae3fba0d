using System.Diagnostics;

namespace Ostrelle.Engine;

/// <summary>
/// Where the processor draws, keeps the frame rate up by giving the 3D picture fewer pixels, and more again when there
/// is time.
/// </summary>
internal sealed class WorldScaler
{
    private const float Smallest = 0.7f, Step = 0.1f;

    /// <summary>With fewer rows the picture only gets worse: small triangles cost the same at any size.</summary>
    private const float FewestRows = 640;

    /// <summary>How many frames a verdict takes.</summary>
    private const int Round = 15;

    /// <summary>The smallest scale that helps.</summary>
    public static float Least => Quality.IsDrawnByProcessor ? Math.Clamp(FewestRows / Screen.Height, Smallest, 1) : 1;

    private long start;
    private double spent;
    private int frames;

    public void BeginFrame() => start = Stopwatch.GetTimestamp();

    /// <summary>Called when the frame is on the screen.</summary>
    public void EndFrame()
    {
        spent += Stopwatch.GetElapsedTime(start).TotalSeconds;
        if (++frames < Round) return;
        var load = spent / frames * Clock.TargetFrameRate;
        (spent, frames) = (0, 0);
        // The gap between the two limits is wider than a step's effect, so that the scale settles.
        var step = load > 0.95 ? -Step : load < 0.6 ? Step : 0;
        Quality.WorldScale = Math.Clamp(Quality.WorldScale + step, Least, 1);
    }
}
