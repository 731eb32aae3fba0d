namespace Ostrelle.Game;

/// <summary>Offers soft currency for watching a video.</summary>
public sealed class VideoAdOffers : GuiPanel
{
    private const string Template = "freecashpopup.gpak/Panel-FreeVideoAd";

    public Label _Title;
    public Label _Description;
    public SpriteWidget _RewardIcon;

    /// <summary>A video was watched: the reward follows when the offer has gone.</summary>
    private bool mShowRewards;

    /// <summary>The offer stands on the screen or is leaving it.</summary>
    public static bool pIsShowing { get; private set; }

    private static int Reward => ZVAdManager.GetRewardValueForType(VideoRewardTypes.Coins);

    /// <param name="onOver">Hears when the offer has gone, or can't come at all.</param>
    public static void ShowPopup(Action onOver = null) => GuiManager.Open<VideoAdOffers>(
        Template,
        offer =>
        {
            if (onOver is not null) offer.OnDidHide.AddForNext(_ => onOver());
        },
        name: "Panel-FreeVideoAd",
        onFailed: () =>
        {
            ZVDebug.LogError("Failed to load video ad pop up for path " + Template, Mask.Ads);
            onOver?.Invoke();
        });

    public void OnClickWatch()
    {
        mShowRewards = false;
        TizoAdManager.ShowRewardAds(VideoRewardTypes.Coins, OnVideoEnd, "");
    }

    public void OnClose() => Hide(true);

    protected override void OnAnimInComplete()
    {
        base.OnAnimInComplete();
        pIsShowing = true;
    }

    protected override void OnAnimOutComplete()
    {
        base.OnAnimOutComplete();
        pIsShowing = false;
        if (mShowRewards)
            GuiManager.Instance._VideoRewardPopupPanel.ShowRewardPopup(
                VideoRewardTypes.Coins, Reward, Localization.Get(ZVAdManager.pVideoRewardsText), static () => UserData.pInstance.AddSoftCurrency(Reward));
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        pIsShowing = false;
    }

    private void OnVideoEnd(object sender, AdState state)
    {
        if (!this || state != AdState.AdCloseFinish) return;
        mShowRewards = true;
        Hide(true);
    }
}
