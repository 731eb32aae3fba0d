namespace Ostrelle.Game;

/// <summary>Lights a zone of the goal up and lets it fade, in real time so that slow motion doesn't hold it.</summary>
public sealed class GoalVisualizerAnimation : BaseBehaviour
{
    private const string Tint = "_TintColor";

    public float delayTime;
    public float fadeInTime = 0.3f;
    public float holdTime = 0.4f;
    public float fadeOutTime = 0.3f;

    private float timeEnabled;

    protected override void OnSwitchedOn() => timeEnabled = Clock.RealTime;

    protected override void OnFrame()
    {
        var material = renderer.Material;
        material.Set(Tint, material.GetColor(Tint).WithAlpha(GetAlpha(Clock.RealTime - timeEnabled - delayTime)));
    }

    private float GetAlpha(float time)
    {
        if (time < 0) return 0;
        if (time < fadeInTime) return time / fadeInTime;
        var sinceHold = time - fadeInTime - holdTime;
        return sinceHold <= 0 ? 1 : MathF.Max(0, 1 - sinceHold / fadeOutTime);
    }
}
