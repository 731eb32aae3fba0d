namespace Ostrelle.Game.Tests;

/// <param name="Scatter">How far beside its aim a stroke may end, in pixels of a window that is 720 high.</param>
/// <param name="Oversight">How often he shoots where the wall stands.</param>
/// <param name="Corner">How far from the middle he aims, in metres.</param>
/// <param name="Insight">How often he takes the very top of the open corner, where keepers reach least.</param>
internal sealed record PlayerSkill(string Name, float Scatter, float Oversight, float Corner, float SecondsToAim, float Insight = 0)
{
    // A mouse flicked over 250 to 400 pixels within 0.2 to 0.4 seconds scatters by 30 to 50, as a standard deviation. Over a disc that is half its radius.
    public static readonly PlayerSkill Clumsy = new("clumsy", 80, 0.25f, 2.6f, 2.5f);
    public static readonly PlayerSkill Beginner = new("beginner", 60, 0.25f, 2.6f, 2.5f);
    public static readonly PlayerSkill Steady = new("steady", 36, 0.1f, 2.8f, 2);
    public static readonly PlayerSkill Expert = new("expert", 18, 0.02f, 3, 1.5f, 0.5f);
    public static readonly PlayerSkill[] All = [Clumsy, Beginner, Steady, Expert];

    /// <summary>Everybody gets better, first fast and then slowly: after a time of 1 by two thirds of what is missing to an expert.</summary>
    public PlayerSkill After(float time)
    {
        var learnt = 1 - MathF.Exp(-time);
        return new PlayerSkill(
            Name, float.Lerp(Scatter, Expert.Scatter, learnt), float.Lerp(Oversight, Expert.Oversight, learnt),
            float.Lerp(Corner, Expert.Corner, learnt), float.Lerp(SecondsToAim, Expert.SecondsToAim, learnt), float.Lerp(Insight, Expert.Insight, learnt));
    }
}
