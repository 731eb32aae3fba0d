/*
 * Offers the welcome-back reward first and an uncollected bag only when there is no such reward.
 * Show starts one of the two, and IsDone stays false until its popup, any bag on the screen and
 * whatever else occupies the screen have gone. The welcome popup is tracked by a flag here, the
 * bag popup by its own static one.
 */
namespace Ostrelle.Game;

/// <summary>Welcomes a player back who was away for days, and hands over what has waited for him, one thing at a time.</summary>
public sealed class UserNotifyDailyRewards : UserNotify
{
    private bool mIsShowing;

    private static bool IsWelcome => LNotificationComeBack.pRewardItemType != CurrencyType.None;

    public override bool IsNews => true;

    public override bool IsReady() => UserData.IsReady;

    public override bool CanShow() => IsReady() && (IsWelcome || RewardPopupPanel.IsDue);

    public override void Show()
    {
        if (!CanShow()) return;
        if (IsWelcome) Welcome();
        else RewardPopupPanel.ShowAgain();
    }

    public override bool IsDone() => !mIsShowing && !RewardPopupPanel.pIsPopupShown && !UIBagController.pIsBagShowing && IsScreenFree;

    private void Welcome()
    {
        // Raised before the popup opens and lowered only by OnPopupGone; left raised, it would
        // keep IsDone false for good.
        mIsShowing = true;
        var money = LNotificationComeBack.pRewardItemType;
        var quantity = LNotificationComeBack.pRewardQuantity;
        var words = new PopupData
        {
            title = Localization.Get(GameDataConfig.GetString("ReturningUserTitle", "")),
            message = string.Format(Localization.Get(GameDataConfig.GetString("ReturningUserKey", "")), Money.Write(quantity, money)),
            okayText = Localization.Get("collect"),
            onOkayClicked = LNotificationComeBack.Collect,
            showOk = true,
        };
        var popup = GuiManager.Instance._VideoRewardPopupPanel;
        popup.ShowReward(Money.GetVideo(money), quantity, words, localize: false);
        // Registered for the next hiding only, so later uses of this shared panel don't call back
        // here.
        popup.OnDidHide.AddForNext(OnPopupGone);
    }

    private void OnPopupGone(GuiPanel popup) => mIsShowing = false;
}
