namespace Ostrelle.Game;

/// <summary>
/// What a won level brings. It is the player's as soon as the level is won, whatever becomes of the program then; the bonus
/// shot may add to it, and the result only shows it.
/// </summary>
public static class LevelRewards
{
    private static List<Prize> given = [];

    /// <summary>The best score before the level began.</summary>
    private static uint oldScore;

    /// <summary>A row for each kind.</summary>
    public static List<Prize> Rows => Prize.AddUp(given);

    /// <summary>Why there is nothing.</summary>
    public static BallRewards.Advice Advice { get; private set; }

    /// <summary>A level begins.</summary>
    public static void Begin()
    {
        StageManager.UpdateOldMatchBalls();
        oldScore = StageManager.Instance.GetMatchHighScore(StageManager.currentMatch);
        given = [];
    }

    /// <summary>A first win without a point is none.</summary>
    public static bool IsRecord(int score) => score > oldScore;

    /// <summary>Gives what has been earned since the last call.</summary>
    public static void Give()
    {
        var quests = QuestManager.Instance;
        List<Prize> earned = [.. quests.GetRewards()];
        Advice = BallRewards.Add(
            earned, StageManager.newMatchBalls ?? [], StageManager.oldMatchBalls, quests.GetXMLQuestData(StageManager.currentMatch + 1)?._BallRewards);
        foreach (var prize in Beyond(earned, given)) prize.Grant();
        given = earned;
        UserData.Save();
    }

    internal static List<Prize> Beyond(List<Prize> earned, List<Prize> given)
    {
        List<Prize> rest = [.. earned];
        foreach (var prize in given) rest.Remove(prize);
        return rest;
    }
}
