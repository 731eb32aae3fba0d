using System.Diagnostics;

namespace Ostrelle.Engine;

/// <summary>
/// Where the processor draws, keeps the frame rate up by giving the 3D picture fewer pixels, and more again when there
/// is time.
/// </summary>
internal sealed class WorldScaler
{
    private const float Smallest = 0.7f, SmallestOfAll = 0.5f, Step = 0.1f;

    /// <summary>With fewer rows far men blur: only where two teams before the camera would make a film stutter, and the last where it still does.</summary>
    private const float FewestRows = 640, FewestInNeed = 540, FewestOfAll = 400;

    /// <summary>In seconds: a frame that takes longer is felt, and there are more rows again when one with them would take less.</summary>
    private const double SlowFrame = 1 / 30.0, GoodFrame = 1 / 35.0;

    /// <summary>How many frames a verdict takes, and how many if all are slow. A single one may have waited for something else.</summary>
    private const int Round = 15, SlowRound = 4;

    /// <summary>Only so many verdicts in a row bring more pixels: a film's next view may have two teams in it.</summary>
    private const int CalmRounds = 8;

    /// <summary>The smallest scale that one hardly sees.</summary>
    public static float Least => ScaleFor(FewestRows);

    public static float LeastInNeed => ScaleFor(FewestInNeed);

    private static float LeastOfAll => ScaleFor(FewestOfAll, SmallestOfAll);

    private long start;
    private double spent;
    private int frames, slowFrames, calmRounds;
    private float judged;

    public void BeginFrame() => start = Stopwatch.GetTimestamp();

    /// <summary>Called when the frame is on the screen.</summary>
    public void EndFrame()
    {
        // What frames took with another scale tells nothing.
        if (judged != Quality.WorldScale) (spent, frames, slowFrames, judged) = (0, 0, 0, Quality.WorldScale);
        var time = Stopwatch.GetElapsedTime(start).TotalSeconds;
        spent += time;
        if (time > SlowFrame) slowFrames++;
        if (++frames < (slowFrames < frames ? Round : SlowRound)) return;
        var scale = Choose(Quality.WorldScale, spent / frames);
        calmRounds = scale > Quality.WorldScale ? calmRounds + 1 : 0;
        if (calmRounds is 0 or CalmRounds) (Quality.WorldScale, calmRounds) = (scale, 0);
        (spent, frames, slowFrames) = (0, 0, 0);
    }

    /// <param name="now">The present scale.</param>
    /// <param name="time">What a frame takes with it, in seconds.</param>
    internal static float Choose(float now, double time)
    {
        if (time > SlowFrame) return now > LeastInNeed ? LeastInNeed : LeastOfAll;
        if (now < Least)
        {
            var more = now < LeastInNeed ? LeastInNeed : Least;
            return time * more * more < GoodFrame * now * now ? more : now;
        }
        var load = time * Clock.TargetFrameRate;
        // The gap between the two limits is wider than a step's effect, so that the scale settles.
        var step = load > 0.95 ? -Step : load < 0.6 ? Step : 0;
        return Math.Clamp(now + step, Least, 1);
    }

    private static float ScaleFor(float rows, float smallest = Smallest) => Quality.IsDrawnByProcessor ? Math.Clamp(rows / Screen.Height, smallest, 1) : 1;
}
