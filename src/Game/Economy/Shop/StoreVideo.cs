/*
 * Plays a rewarded video and grants currency for it. Watch picks the kind of video and hands it to
 * TizoAdManager; OnEnd learns how it ended and, if it was finished, shows the reward popup, whose
 * callback runs Grant. Nothing is added before that callback.
 */
namespace Ostrelle.Game;

/// <summary>Currency for watching a video. Offered only where a network serves the game.</summary>
public static class StoreVideo
{
    /// <param name="panelName">The screen that asks.</param>
    public static void Watch(StorePurchaseCurrencyType reward, string panelName)
    {
        // Energy is checked before the video is asked for; for cash and gold a reached limit is
        // only told in OnEnd.
        if (reward == StorePurchaseCurrencyType.Energy && GetRefusal() is { } reason)
        {
            Say(reason, "thank_you");
            return;
        }
        var kind = reward == StorePurchaseCurrencyType.Energy ? VideoRewardTypes.Energy : Money.GetVideo(Money.Of(reward));
        TizoAdManager.ShowRewardAds(kind, (_, end) => OnEnd(reward, kind, end), kind == VideoRewardTypes.Energy ? "EnergyPanel" : panelName);
    }

    /// <summary>None if the player may watch one for energy.</summary>
    private static string GetRefusal()
    {
        var energy = EnergyManager.GetInstance();
        // The reasons are tried in this order, so the limit is named only when energy is neither
        // unlimited nor full.
        return energy.CanShowVideoAd && !energy.HasAdsLimitReached ? null
            : energy.pIsUnlimitedEnergyOn ? "energy_unlimited"
            : energy.pHasFullEnergy ? "energy_full"
            : "energy_limit_reached";
    }

    private static void OnEnd(StorePurchaseCurrencyType reward, VideoRewardTypes kind, AdState end)
    {
        if (end == AdState.ReachedMaxLimit && reward != StorePurchaseCurrencyType.Energy) Say(reward == StorePurchaseCurrencyType.HardCurrency ? "gold_limit_reached" : "cash_limit_reached");
        if (end != AdState.AdCloseFinish) return;
        var amount = ZVAdManager.GetRewardValueForType(kind);
        // The amount is read once, so the popup and Grant use the same number.
        GuiManager.Instance._VideoRewardPopupPanel.ShowRewardPopup(kind, amount, ZVAdManager.pVideoRewardsText, () => Grant(reward, amount));
    }

    private static void Grant(StorePurchaseCurrencyType reward, int amount)
    {
        if (reward == StorePurchaseCurrencyType.Energy) EnergyManager.AddEnergyViaAd(amount);
        else UserData.pInstance.AddCurrency(reward.GetUserDataCurrencyTypeFor(), amount);
        UserData.Save();
    }

    private static void Say(string message, string title = "") => GuiManager.Instance.Popup.ShowPanel(message, "ok", onOkayClicked: null, "cancel", onCancelClicked: null, showCancel: false, inTitle: title);
}
