using System.Collections;

namespace Ostrelle.Game;

/// <summary>Slows game time down and brings it back, smoothly, in real time. A new change stops the one that runs.</summary>
public sealed class BulletTime : Component
{
    public enum ScaleType
    {
        Up = 0,
        Down = 1,
        Linear = 2,
    }

    private const float CloseEnough = 0.01f;
    private const float SlowingTime = 0.12f;

    public static readonly Signal<ScaleType> OnScaleComplete = new();

    /// <summary>While the game is paused its time must stand still.</summary>
    private static readonly Wait nextFrame = Wait.While(static () => PauseManager.PauseCallCount > 0);

    /// <summary>Real seconds since the present straight change began.</summary>
    public static float timeSpentScaling;

    public static BulletTime Instance { get; private set; }

    /// <summary>Always on.</summary>
    public new bool Enabled
    {
        get => true;
        set
        {
            if (!value) ZVDebug.LogWarning("You cannot set this to false.");
        }
    }

    /// <summary>Eases toward a time scale; each second covers <paramref name="speed"/> times what remains.</summary>
    public static void ScaleTime(float scale, float speed)
    {
        Instance.StopAllRoutines();
        if (scale < Clock.Scale) Instance.StartRoutine(Ease(scale, speed, ScaleType.Down));
        else if (scale > Clock.Scale) Instance.StartRoutine(Ease(scale, speed, ScaleType.Up));
    }

    /// <summary>Goes to a time scale in a straight line.</summary>
    /// <param name="duration">In real seconds.</param>
    public static void LinearScaleTime(float scale, float duration)
    {
        Instance.StopAllRoutines();
        Instance.StartRoutine(GoStraight(scale, duration));
    }

    /// <summary>Lets a great moment pass slowly, and then time goes on as ever.</summary>
    /// <param name="seconds">In real time.</param>
    public static void Savour(float scale, float seconds)
    {
        if (!Instance) return;
        Instance.StopAllRoutines();
        Instance.StartRoutine(Linger(scale, seconds));
    }

    protected override void OnWake()
    {
        if (Instance) ZVDebug.LogError("singleton error");
        else Instance = this;
    }

    protected override void OnBegin()
    {
        if (!TimeController.Instance) ZVDebug.LogError("No TimeController!");
    }

    protected override void OnRemoved()
    {
        if (Instance == this && PauseManager.PauseCallCount == 0) Clock.Scale = 1;
    }

    private static IEnumerator Linger(float scale, float seconds)
    {
        yield return GoStraight(scale, SlowingTime);
        yield return Wait.RealSeconds(seconds);
        yield return nextFrame;
        yield return GoStraight(1, SlowingTime * 3);
    }

    private static IEnumerator Ease(float scale, float speed, ScaleType way)
    {
        while (way == ScaleType.Down ? Clock.Scale > scale + CloseEnough : Clock.Scale < scale - CloseEnough)
        {
            Clock.Scale = Maths.Lerp(Clock.Scale, scale, TimeController.deltaTime * speed);
            yield return nextFrame;
        }
        Finish(scale, way);
    }

    private static IEnumerator GoStraight(float scale, float duration)
    {
        var start = Clock.Scale;
        timeSpentScaling = 0;
        while (duration > 0 && timeSpentScaling <= duration)
        {
            Clock.Scale = start + (scale - start) * timeSpentScaling / duration;
            timeSpentScaling += TimeController.deltaTime;
            yield return nextFrame;
        }
        Finish(scale, ScaleType.Linear);
    }

    private static void Finish(float scale, ScaleType way)
    {
        Clock.Scale = scale;
        OnScaleComplete.Raise(way);
    }
}
