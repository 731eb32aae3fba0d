namespace Ostrelle.Game;

/// <summary>
/// What a won level brings. It is the player's as soon as the level is won, whatever becomes of the program then; the bonus
/// shot may add to it, and the result only shows it.
/// </summary>
public static class LevelRewards
{
    private static Dictionary<ItemListType, string> given = [];

    /// <summary>A row for each kind.</summary>
    public static List<ItemListData> Rows { get; private set; } = [];

    /// <summary>Why there is nothing.</summary>
    public static BallRewards.Advice Advice { get; private set; }

    /// <summary>A level begins.</summary>
    public static void Begin()
    {
        StageManager.UpdateOldMatchBalls();
        given = [];
    }

    /// <summary>Gives what has been earned since the last call.</summary>
    public static void Give()
    {
        var quests = QuestManager.Instance;
        var earned = new Dictionary<ItemListType, string>(quests.GetRewards());
        Advice = BallRewards.Add(
            earned, StageManager.newMatchBalls ?? [], StageManager.oldMatchBalls, quests.GetXMLQuestData(StageManager.currentMatch + 1)?._BallRewards);
        foreach (var reward in RewardTable.ToRows(RewardTable.Without(earned, given))) reward.Grant();
        given = earned;
        Rows = RewardTable.ToRows(earned);
        foreach (var row in Rows) row.IsGranted = true;
        UserData.Save();
    }
}
