/*
 * Shows the reward that LNotificationComeBack keeps in the profile, and pays it when the player
 * presses okay. The stored type decides whether anything waits: CanShow needs it to differ from
 * None, and Collect sets it back to None. Between Show and the popup's hiding mIsShowing holds
 * IsDone at false.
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
        mIsShowing = CanShow();
        if (!mIsShowing) return;
        // Only HardCurrency is shown as cash; a stored SoftCurrency of 50 appears as coins, with
        // "50" and the translated currency name in place of {x}.
        var (type, currency) = LNotificationComeBack.pRewardItemType == CurrencyType.HardCurrency
            ? (VideoRewardTypes.Cash, "hardcurrency") : (VideoRewardTypes.Coins, "softcurrency");
        var quantity = LNotificationComeBack.pRewardQuantity;
        var words = new PopupData
        {
            title = Localization.Get(GameDataConfig.GetString("ReturningUserTitle", "")),
            message = Localization.Get(GameDataConfig.GetString("ReturningUserKey", "")).Replace("{x}", $"{quantity} {Localization.Get(currency)}"),
            okayText = Localization.Get("collect"),
            onOkayClicked = Collect,
            showOk = true,
        };
        var popup = GuiManager.Instance._VideoRewardPopupPanel;
        popup.ShowReward(type, quantity, words, localize: false);
        popup.OnDidHide.AddForNext(OnPopupGone);
    }

    public override bool IsDone() => !mIsShowing && IsScreenFree;

    /// <summary>
    /// The type is cleared last because AddCurrency still needs it; a second call then finds None
    /// and pays nothing.
    /// </summary>
    private static void Collect()
    {
        if (LNotificationComeBack.pRewardItemType is CurrencyType.SoftCurrency or CurrencyType.HardCurrency)
            UserData.pInstance.AddCurrency(LNotificationComeBack.pRewardItemType, LNotificationComeBack.pRewardQuantity);
        LNotificationComeBack.pRewardItemType = CurrencyType.None;
    }

    private void OnPopupGone(GuiPanel popup) => mIsShowing = false;
}
