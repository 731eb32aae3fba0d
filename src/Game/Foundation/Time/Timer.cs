namespace Ostrelle.Game;

/// <summary>Counts up to a target or down to zero in real time.</summary>
public sealed class Timer : Component
{
    /// <summary>Where a count-down begins again.</summary>
    public float startTime;
    public float scale = 1;
    public float time;
    public bool countDown;
    public bool count;
    private float _targetTime;

    /// <summary>Raised with the value when a count up reaches its target.</summary>
    public readonly Signal<float> OnComplete = new();

    public readonly Signal<float> OnStopped = new();

    public float normalizedTime => time / _targetTime;

    public int hours => (int)(time / 3600);

    /// <summary>All minutes, not those of the running hour.</summary>
    public int minutes => (int)(time / 60);

    public int seconds => (int)(time % 60);

    /// <summary>Counts up from the present value.</summary>
    public void StartTimer(float targetTime)
    {
        _targetTime = targetTime;
        countDown = false;
        count = true;
    }

    public void StartTimer()
    {
        if (countDown) time = startTime;
        count = true;
    }

    public void StopTimer()
    {
        count = false;
        OnStopped.Raise(time);
    }

    public void ResetTimer() => time = 0;

    protected override void OnFrame()
    {
        if (!count) return;
        var elapsed = TimeController.deltaTime * scale;
        if (countDown)
        {
            time -= elapsed;
            count = time > 0;
            return;
        }
        time += elapsed;
        if (time < _targetTime) return;
        count = false;
        OnComplete.Raise(time);
    }
}
