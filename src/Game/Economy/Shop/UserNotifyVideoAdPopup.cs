/*
 * Counts matches not won since the last offer, or since it began, and offers again once they reach
 * a configured number and the day's videos aren't used up.
 */
namespace Ostrelle.Game;

/// <summary>Offers cash for a video to a player who has lost some matches.</summary>
public sealed class UserNotifyVideoAdPopup : UserNotify
{
    private int mCurrentLostMatches;
    private bool mIsShowing;

    private static int LostMatches => UserData.pInstance.GetPlayersTotalMatches() - UserData.pInstance.GetTotalWins;

    public override bool CanShow()
    {
        // With 5 at the last offer and a threshold of 2, 7 allows the next; with 0, a new loss is
        // still needed.
        var lost = LostMatches - mCurrentLostMatches;
        return LostMatches > 0 && !RewardPopupPanel.pIsPopupShown
            && lost != 0 && lost >= GameDataConfig.GetInt("VideoPopupToShowAfterLosing", 2)
            && UserData.GetInt("coinadwatchedcount") < ZVAdManager.GetMaxRewardsAdsPerDay(VideoRewardTypes.Coins);
    }

    public override void Show()
    {
        if (!CanShow()) return;
        mCurrentLostMatches = LostMatches;
        // Set first: were onOver called at once, it would otherwise stay true.
        mIsShowing = true;
        VideoAdOffers.ShowPopup(onOver: () => mIsShowing = false);
    }

    /// <summary>The reward follows the offer.</summary>
    public override bool IsDone() => !mIsShowing && IsScreenFree;

    protected override void OnBegin()
    {
        if (UserData.IsReady) mCurrentLostMatches = Math.Max(0, LostMatches);
    }
}
