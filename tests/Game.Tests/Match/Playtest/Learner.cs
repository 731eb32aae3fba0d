namespace Ostrelle.Game.Tests;

/// <summary>Somebody who gets better with each match, in the career as online, until he has learnt what he can.</summary>
/// <param name="Pace">The matches after which two thirds of the way to an expert lie behind him.</param>
/// <param name="Lessons">After so many matches he stays as he is.</param>
internal sealed record Learner(string Name, PlayerSkill First, float Pace = 1, int Lessons = 0)
{
    /// <summary>The usual one ends 30 pixels beside his aim, the slow one 50. The others stay what they are.</summary>
    public static readonly Learner[] All =
        [new("usual", PlayerSkill.Beginner, 100, 120), new("slow", PlayerSkill.Clumsy, 100, 66), new("clumsy", PlayerSkill.Clumsy), new("expert", PlayerSkill.Expert)];

    public PlayerSkill After(int matches) => First.After(Math.Min(matches, Lessons) / Pace);
}
