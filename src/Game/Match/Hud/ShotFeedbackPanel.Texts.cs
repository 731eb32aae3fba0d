namespace Ostrelle.Game;

/// <summary>What is said to the player: the more goals in a row, the bigger the words.</summary>
public sealed partial class ShotFeedbackPanel
{
    /// <summary>For one goal, two in a row and so on.</summary>
    private static readonly string[][] _streakText =
    [
        ["goal", "goal", "goal"],
        ["keep_it_going", "way_to_go", "sweet"],
        ["greatGoing", "sweet", "keep_it_going"],
        ["fantastic", "amazing", "unbelievable"],
        ["excellent", "unbelievable", "marvelous"],
        ["incredible", "marvelous", "beautiful"],
        ["beautiful", "amazeballs", "incredible"],
        ["unreal", "unbelievable", "killin_it"],
        ["amazeballs", "killin_it", "extraordinary"],
        ["perfection", "perfection", "perfection"],
    ];

    private static readonly string[] mMissText = ["miss", "tryAgain", "oops"];

    /// <summary>After ten goals the words begin anew, twice; then every goal is perfection.</summary>
    private static string GetPraise(int streak) =>
        Chance.Pick(_streakText[Math.Clamp(streak - 1, 0, 3 * _streakText.Length - 1) % _streakText.Length]);
}
