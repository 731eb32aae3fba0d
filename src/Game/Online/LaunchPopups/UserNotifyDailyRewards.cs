/*
 * Offers the reward held by LNotificationComeBack in a popup and pays it out when the player
 * collects. The reward type there is the shared state: CanShow looks for one other than None, and
 * Collect sets it back to None. Show keeps mIsShowing set until the popup has hidden, and IsDone
 * waits for that.
 */
namespace Ostrelle.Game;

/// <summary>Welcomes a player back who was away for days, and hands over what has waited for him.</summary>
public sealed class UserNotifyDailyRewards : UserNotify
{
    private bool mIsShowing;

    public override bool IsReady() => UserData.IsReady;

    public override bool CanShow() => IsReady() && LNotificationComeBack.pRewardItemType != CurrencyType.None;

    public override void Show()
    {
        // Asked again here, since the reward may be gone by now; IsDone then doesn't wait for a
        // popup that never opened.
        mIsShowing = CanShow();
        if (!mIsShowing) return;
        var currency = LNotificationComeBack.pRewardItemType == CurrencyType.HardCurrency ? "hardcurrency" : "softcurrency";
        var popup = GuiManager.Instance.Popup;
        popup.ShowPanel(
            new PopupData
            {
                title = Localization.Get(GameDataConfig.GetString("ReturningUserTitle", "")),
                message = Localization.Get(GameDataConfig.GetString("ReturningUserKey", ""))
                    .Replace("{x}", $"{LNotificationComeBack.pRewardQuantity} {Localization.Get(currency)}"),
                okayText = Localization.Get("collect"),
                onOkayClicked = Collect,
                showOk = true,
            },
            localize: false);
        // Listens to the hiding, not to the button, so it also ends the wait when the popup closes
        // without collecting.
        popup.OnDidHide.AddForNext(OnPopupGone);
    }

    public override bool IsDone() => !mIsShowing && IsScreenFree;

    private static void Collect()
    {
        if (LNotificationComeBack.pRewardItemType is CurrencyType.SoftCurrency or CurrencyType.HardCurrency)
            UserData.pInstance.AddCurrency(LNotificationComeBack.pRewardItemType, LNotificationComeBack.pRewardQuantity);
        // Cleared after the payment, so that the same reward isn't offered or paid twice.
        LNotificationComeBack.pRewardItemType = CurrencyType.None;
    }

    private void OnPopupGone(GuiPanel popup) => mIsShowing = false;
}
