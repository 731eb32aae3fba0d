namespace Ostrelle.Game;

/// <summary>The clock that runs on while game time is slowed or halted. Timers, slow motion and camera moves read it.</summary>
public sealed class TimeController : Component
{
    private static float _prevTime;
    private static float _prevFixedTime;

    public static TimeController Instance { get; set; }

    /// <summary>Real seconds since the program started.</summary>
    public static float time { get; set; }

    public static float deltaTime { get; set; }

    public static float fixedTime { get; set; }

    public static float fixedDeltaTime { get; set; }

    /// <summary>Always on: the clock can't be switched off.</summary>
    public new bool Enabled
    {
        get => base.Enabled = true;
        set
        {
            if (!value) ZVDebug.LogWarning("You cannot set this to false.");
            base.Enabled = true;
        }
    }

    protected override void OnWake()
    {
        if (Instance)
        {
            ZVDebug.LogError("singleton error");
            return;
        }
        Instance = this;
        time = fixedTime = Clock.Time;
        deltaTime = Clock.Delta;
        fixedDeltaTime = Clock.StepLength;
        _prevTime = Math.Max(0, time - deltaTime);
        _prevFixedTime = Math.Max(0, fixedTime - fixedDeltaTime);
    }

    protected override void OnFrame()
    {
        if (Instance != this) return;
        time = Clock.RealTime;
        deltaTime = time - _prevTime;
        _prevTime = time;
    }

    protected override void OnPhysicsStep()
    {
        if (Instance != this) return;
        fixedTime = Clock.RealTime;
        fixedDeltaTime = fixedTime - _prevFixedTime;
        _prevFixedTime = fixedTime;
    }
}
