/*
 * Turns a tween's linear progress into a shaped one, running from 0 at the start to 1 at the end.
 * Apply picks the formula by the enum value, and a value without a case of its own comes back
 * unshaped, as Linear does. The functions keep no state.
 */
namespace Ostrelle.Engine;

public enum Ease
{
    Linear, EaseIn, EaseOut, EaseInOut, BounceIn, BounceOut,
    /// <summary>Shoots a little past the end and comes back.</summary>
    Spring,
}

internal static class Easing
{
    /// <summary>Shapes a factor from 0 to 1.</summary>
    public static float Apply(this Ease ease, float t) => ease switch
    {
        Ease.EaseIn => 1 - MathF.Sin((1 - t) * MathF.PI / 2),
        Ease.EaseOut => MathF.Sin(t * MathF.PI / 2),
        Ease.EaseInOut => t - MathF.Sin(t * MathF.Tau) / MathF.Tau,
        Ease.BounceIn => 1 - Bounce(1 - t),
        Ease.BounceOut => Bounce(t),
        Ease.Spring => Overshoot(t),
        _ => t,
    };

    /// <summary>
    /// Four parabolas that meet at their borders: at t = 1 / 2.75 both the first and the second
    /// give 1. BounceIn runs this backwards and upside down.
    /// </summary>
    private static float Bounce(float t)
    {
        const float width = 2.75f, height = width * width;
        return t switch
        {
            < 1 / width => height * t * t,
            < 2 / width => height * (t - 1.5f / width) * (t - 1.5f / width) + 0.75f,
            < 2.5f / width => height * (t - 2.25f / width) * (t - 2.25f / width) + 0.9375f,
            _ => height * (t - 2.625f / width) * (t - 2.625f / width) + 0.984375f,
        };
    }

    /// <summary>
    /// Gives 0 at t = 0 and 1 at t = 1, but peaks near 1.1 at about t = 0.58, so callers must bear
    /// a factor above 1.
    /// </summary>
    private static float Overshoot(float t)
    {
        const float strength = 1.70158f;
        var rest = t - 1;
        return 1 + rest * rest * ((strength + 1) * rest + strength);
    }
}
