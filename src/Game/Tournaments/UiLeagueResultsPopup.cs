namespace Ostrelle.Game;

/// <summary>Tells how the player's week in his league ended.</summary>
public sealed class UiLeagueResultsPopup : GuiPanel
{
    /// <summary>The result counts at once. As long as there is no screen for it, going up a league shows in the bag that comes with it.</summary>
    public static void ShowLeagueResults(ServerAwards reward)
    {
        WeeklyLeague.TakeResult(reward);
        if (reward.rewardsType != "None") UIBagController.ShowBagFor(BagManager.Prob_RuleKey_Default, reward.rewardsType);
    }
}
