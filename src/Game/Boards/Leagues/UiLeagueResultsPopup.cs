using System.Collections;

namespace Ostrelle.Game;

/// <summary>Tells how the player's week in his league ended. Who goes up opens a bag, and then sees himself climb the ladder.</summary>
public sealed class UiLeagueResultsPopup : GuiSingleton<UiLeagueResultsPopup>
{
    private const string BundlePath = "leaderboard.gpak/Panel-LeagueResultsScreen";

    public UiLeaguePromotion _Promotion;
    public UiLeaguePromotion _NoPromotion;

    /// <summary>Over who stays in his league.</summary>
    public Label _Title;

    /// <summary>Takes in who has no table beside him.</summary>
    public SceneObject _Alone;
    public Button _CollectBtn;
    public Button _ContinueBtn;

    private ServerAwards mRewards;
    private bool mIsCollected;

    /// <summary>The result counts at once, whatever becomes of the screen.</summary>
    public static void ShowLeagueResults(ServerAwards reward)
    {
        WeeklyLeague.TakeResult(reward);
        // Who has read an older game's result, and not opened the bag, has it without a rank.
        if (reward.rank == 0) Collect(reward);
        else GuiManager.Open<UiLeagueResultsPopup>(BundlePath, screen => screen.ShowResults(reward), onFailed: () => Collect(reward));
    }

    /// <summary>However often it is pressed, there is one bag.</summary>
    public void OnCollectReward()
    {
        if (!isShown || mIsCollected) return;
        mIsCollected = true;
        Collect(mRewards);
        StartRoutine(ClimbAfterBag());
    }

    public void OnCollectAndShare() => FacebookManager.LogInAndShare(static () =>
        FacebookManager.ShareLink(Localization.Get("my_league"), Localization.Get("league_promotion_fb_shareshare")));

    public void OnContinue()
    {
        Collect(mRewards);
        Hide(true);
    }

    private static bool IsPromotion(ServerAwards reward) => reward.rewardsType != "None";

    private static void Collect(ServerAwards reward) => WaitingAwards.Collect(reward, () =>
    {
        if (IsPromotion(reward)) UIBagController.ShowBags([new(BagManager.Prob_RuleKey_Default, reward.rewardsType)]);
    });

    private void ShowResults(ServerAwards reward)
    {
        mRewards = reward;
        var isPromotion = IsPromotion(reward);
        // The award names the league in which he is from now on. He may see it again, when he is there already.
        var league = Math.Max(1, Leagues.GetNumber(reward.Zone) - (isPromotion ? 1 : 0));
        if (!isPromotion && reward.rank <= LeagueBoard.Places) Cheer(isHighest: league == Leagues.Names.Length);
        _Promotion.Object.SetActive(isPromotion);
        _NoPromotion.Object.SetActive(!isPromotion);
        (isPromotion ? _Promotion : _NoPromotion).UpdateInfo(reward, league);
        _NoPromotion._Table.OnHide.Add(() => _NoPromotion.Object.SetParent(_Alone, keepWorldPose: false));
        _BackButton = isPromotion ? _CollectBtn : _ContinueBtn;
        if (isPromotion) AudioController.PlaySFX(Sounds.Win);
    }

    /// <summary>One of the first has no reason to despair, and nobody has done better than those of the highest league.</summary>
    private void Cheer(bool isHighest)
    {
        _NoPromotion._Player._Mode = isHighest ? PositionMode.PostChallenge : PositionMode.Home;
        if (!isHighest) return;
        _NoPromotion._Player._Size = 0.92f;
        _Title.Text = Localization.Get("league_top");
        AudioController.PlaySFX(Sounds.Win);
    }

    private IEnumerator ClimbAfterBag()
    {
        while (UIBagController.pIsBagShowing || UIBagController.pQueueOfBagsLength > 0) yield return null;
        OnDidHide.AddForNext(static _ => UiLeagueProgressionPopup.ShowPopUp());
        Hide(true);
    }
}
