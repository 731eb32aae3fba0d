using System.Diagnostics;

namespace Ostrelle.Engine;

/// <summary>
/// Where the processor draws, keeps the frame rate up by giving the 3D picture fewer pixels, and more again when there
/// is time.
/// </summary>
internal sealed class WorldScaler
{
    private const float Smallest = 0.7f, Step = 0.1f;

    /// <summary>With fewer rows far men blur: only where two teams before the camera would make a film stutter.</summary>
    private const float FewestRows = 640, FewestInNeed = 540;

    /// <summary>In seconds: a frame that takes longer is felt, and one that takes less leaves time for more rows again.</summary>
    private const double SlowFrame = 1 / 30.0, QuickFrame = 1 / 50.0;

    /// <summary>How many frames a verdict takes.</summary>
    private const int Round = 15;

    /// <summary>The smallest scale that one hardly sees.</summary>
    public static float Least => ScaleFor(FewestRows);

    public static float LeastInNeed => ScaleFor(FewestInNeed);

    private long start;
    private double spent;
    private int frames;
    private float judged;

    public void BeginFrame() => start = Stopwatch.GetTimestamp();

    /// <summary>Called when the frame is on the screen.</summary>
    public void EndFrame()
    {
        // What frames took with another scale tells nothing.
        if (judged != Quality.WorldScale) (spent, frames, judged) = (0, 0, Quality.WorldScale);
        spent += Stopwatch.GetElapsedTime(start).TotalSeconds;
        if (++frames < Round) return;
        Quality.WorldScale = Choose(Quality.WorldScale, spent / frames);
        (spent, frames) = (0, 0);
    }

    /// <param name="now">The present scale.</param>
    /// <param name="time">What a frame takes with it, in seconds.</param>
    internal static float Choose(float now, double time)
    {
        if (time > (now < Least ? QuickFrame : SlowFrame)) return LeastInNeed;
        var load = time * Clock.TargetFrameRate;
        // The gap between the two limits is wider than a step's effect, so that the scale settles.
        var step = load > 0.95 ? -Step : load < 0.6 ? Step : 0;
        return Math.Clamp(now + step, Least, 1);
    }

    private static float ScaleFor(float rows) => Quality.IsDrawnByProcessor ? Math.Clamp(rows / Screen.Height, Smallest, 1) : 1;
}
