namespace Ostrelle.Engine;

/// <summary>
/// The clocks of a frame. Game time follows the time scale, real time never does. Game code reads single
/// precision; the sums are kept in double.
/// </summary>
public static class Clock
{
    /// <summary>The length of a physics step in game seconds.</summary>
    public const float StepLength = 0.02f;

    /// <summary>A dragged window must not time out what counts game time.</summary>
    private const float LongestGameDelta = 0.33f;

    private const int UsualFrameRate = 60;

    private const double Rounding = 1e-7;

    private static double sceneStart;
    private static double lastFrame;
    private static double stepTime;
    private static bool inStep;

    /// <summary>Where the device's date and zone come from; tests set a clock of their own.</summary>
    public static TimeProvider Device { get; set; } = TimeProvider.System;

    /// <summary>0 halts the game; counts from the next frame.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Above 0, each frame advances game time by exactly 1 / rate, however long it takes: for captures.</summary>
    public static float CaptureRate { get; set; }

    /// <summary>The cap on frames a second that the window's loop keeps. 0 asks for the usual one: without frames nobody could ask again.</summary>
    public static int TargetFrameRate
    {
        get;
        set => field = value > 0 ? value : UsualFrameRate;
    } = UsualFrameRate;

    /// <summary>Somebody has asked for just that rate, not for about as many frames.</summary>
    public static bool IsRateExact { get; set; }

    /// <summary>What the loop makes of <see cref="TargetFrameRate"/>: on some monitors motion is more even at a little more or less.</summary>
    public static float Pace
    {
        get => field > 0 ? field : TargetFrameRate;
        set;
    }

    public static int Frame { get; private set; }

    public static double PreciseTime { get; private set; }

    public static double PreciseRealTime { get; private set; }

    /// <summary>Game seconds; within a physics step, the time of that step.</summary>
    public static float Time => (float)(inStep ? stepTime : PreciseTime);

    /// <summary>Game seconds since the last frame; within a physics step, the length of a step.</summary>
    public static float Delta => inStep ? StepLength : FrameDelta;

    public static float RealTime => (float)PreciseRealTime;

    public static float RealDelta { get; private set; }

    /// <summary>Game seconds since the present scene was loaded.</summary>
    public static float SceneTime => (float)(PreciseTime - sceneStart);

    public static DateTime UtcNow => Device.GetUtcNow().UtcDateTime;

    public static DateTime LocalNow => Device.GetLocalNow().DateTime;

    internal static float FrameDelta { get; private set; }

    /// <summary>How far the present moment lies between the last two physics steps, 0 to 1.</summary>
    public static float StepFraction => (float)Math.Clamp((PreciseTime - stepTime) / StepLength, 0, 1);

    /// <summary>Within a physics step: how long ago the last frame was when the step began. Only long frames have steps that begin after it.</summary>
    public static float SinceFrame =>
        inStep && stepTime - StepLength - lastFrame is var passed && passed > Rounding ? (float)passed : 0;

    internal static void Advance(float realDelta)
    {
        Frame++;
        lastFrame = PreciseTime;
        RealDelta = realDelta;
        PreciseRealTime += realDelta;
        var delta = CaptureRate > 0 ? Scale / (double)CaptureRate : Math.Min(realDelta * Scale, LongestGameDelta);
        FrameDelta = (float)delta;
        PreciseTime += delta;
    }

    /// <summary>Real time never stands still; no frame's delta holds the pause, or silent sounds would jump over it.</summary>
    internal static void PassPause(float realDelta) => PreciseRealTime += realDelta;

    /// <summary>Enters the next physics step if its time has come.</summary>
    internal static bool EnterStep()
    {
        if (PreciseTime + Rounding < stepTime + StepLength) return false;
        stepTime += StepLength;
        inStep = true;
        return true;
    }

    internal static void LeaveStep() => inStep = false;

    internal static void MarkSceneLoad() => sceneStart = PreciseTime;
}
