namespace Ostrelle.Game;

/// <summary>The colour of the time bar while the seconds left lie between two values, both included.</summary>
public sealed class TimerBarColorInfo
{
    public Color _Color;
    public float _FromTime;
    public float _ToTime;

    public bool Covers(float seconds) => _ToTime <= seconds && seconds <= _FromTime;
}
