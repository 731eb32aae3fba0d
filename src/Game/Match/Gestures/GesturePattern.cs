namespace Ostrelle.Game;

/// <summary>The patterns to trace. Each is named as its object below the <see cref="GestureManager"/>.</summary>
public enum GesturePattern
{
    None, DiamondSpline, DownHookSpline, GSpline, JSpline, LeftHookSpline, LoopSpline, NSpline, PSpline, RightSweepSpline, SpiralSpline, WSpline,
    ZSpline, NumGestures,
}
