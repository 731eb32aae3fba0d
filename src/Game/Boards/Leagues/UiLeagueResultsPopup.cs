using System.Collections;

namespace Ostrelle.Game;

/// <summary>Tells how the player's week in his league ended. Who goes up opens a bag, and then sees himself climb the ladder.</summary>
public sealed class UiLeagueResultsPopup : GuiSingleton<UiLeagueResultsPopup>
{
    private const string BundlePath = "leaderboard.gpak/Panel-LeagueResultsScreen";

    /// <summary>The bag that the player has won and not opened. It outlives the game.</summary>
    private const string BagKey = "LeagueRewardBag";

    public UiLeaguePromotion _Promotion;
    public UiLeaguePromotion _NoPromotion;
    public Button _CollectBtn;
    public Button _ContinueBtn;

    private bool mIsCollected;

    /// <summary>The game ended before the player opened the bag of his promotion.</summary>
    public static bool HasBag => Preferences.Has(BagKey);

    /// <summary>The result counts at once, whatever becomes of the screen.</summary>
    public static void ShowLeagueResults(ServerAwards reward)
    {
        var league = Leagues.Own;
        if (IsPromotion(reward)) Preferences.Set(BagKey, reward.rewardsType);
        WeeklyLeague.TakeResult(reward);
        GuiManager.Open<UiLeagueResultsPopup>(BundlePath, screen => screen.ShowResults(reward, league), onFailed: OpenBag);
    }

    public static void OpenBag()
    {
        if (!HasBag || UIBagController.pIsBagShowing) return;
        var bag = Preferences.GetText(BagKey);
        Preferences.Delete(BagKey);
        UIBagController.ShowBagFor(BagManager.Prob_RuleKey_Default, bag);
    }

    /// <summary>However often it is pressed, there is one bag.</summary>
    public void OnCollectReward()
    {
        if (!isShown || mIsCollected) return;
        mIsCollected = true;
        OpenBag();
        StartRoutine(ClimbAfterBag());
    }

    public void OnCollectAndShare() => FacebookManager.LogInAndShare(Localization.Get("my_league"), Localization.Get("league_promotion_fb_shareshare"));

    public void OnContinue() => Hide(true);

    private static bool IsPromotion(ServerAwards reward) => reward.rewardsType != "None";

    /// <param name="league">The one in which he played.</param>
    private void ShowResults(ServerAwards reward, int league)
    {
        var isPromotion = IsPromotion(reward);
        _Promotion.Object.SetActive(isPromotion);
        _NoPromotion.Object.SetActive(!isPromotion);
        (isPromotion ? _Promotion : _NoPromotion).UpdateInfo(reward, league);
        _BackButton = isPromotion ? _CollectBtn : _ContinueBtn;
        if (isPromotion) AudioController.PlaySFX(Sounds.Win);
    }

    private IEnumerator ClimbAfterBag()
    {
        while (UIBagController.pIsBagShowing || UIBagController.pQueueOfBagsLength > 0) yield return null;
        OnDidHide.AddForNext(static _ => UiLeagueProgressionPopup.ShowPopUp());
        Hide(true);
    }
}
