namespace Ostrelle.Game;

/// <summary>A trail that appears at one moment of the shot and fades from another one on.</summary>
public sealed class PowerupTrail
{
    public Trail renderer;
    public TriggerTime start;
    public TriggerTime end;

    /// <summary>How long a point of the way shows, in seconds.</summary>
    public float lengthTime = 0.5f;

    /// <summary>Seconds that the fading takes.</summary>
    public float disapearTime = 0.5f;

    private float? fadedFor;

    public void Trigger(TriggerTime moment)
    {
        if (end == moment) fadedFor ??= 0;
        if (start != moment) return;
        renderer.Enabled = true;
        renderer.Seconds = lengthTime;
    }

    public void Fade(float delta)
    {
        if (fadedFor is not { } elapsed) return;
        fadedFor = elapsed = MathF.Min(elapsed + delta, disapearTime);
        renderer.Seconds = elapsed < disapearTime ? Maths.Lerp(renderer.Seconds, 0, elapsed / disapearTime) : 0;
        if (renderer.Seconds == 0) renderer.Enabled = false;
    }

    public void StopFading() => fadedFor = null;
}
