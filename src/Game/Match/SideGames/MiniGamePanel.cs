/*
 * Fills the offer from FreeKickManager whenever the panel is switched on, and hands the player's
 * choice on through two signals. The manager's own signals, hooked up in OnWake, then show or hide
 * the cost and the timer and keep the countdown going.
 */
namespace Ostrelle.Game;

/// <summary>Offers a run of the card game while no free one is due: what it costs, what can be won, and when the next is free.</summary>
public sealed class MiniGamePanel : GuiPanel
{
    public readonly Signal OnClickClosed = new();
    public readonly Signal OnClickPlay = new();

    public ZVWidget _FreeKickCostWidget;
    public ZVWidget _FreekickTimer;
    public ZVWidget _DescriptionWidget;
    public ZVWidget _CashRewardWidget;

    public void HandleOnFreeKickPlayClicked() => OnClickPlay.Raise();

    public void HandleOnCloseClicked() => OnClickClosed.Raise();

    public void HandleOnActivateMiniGame(bool inStatus)
    {
        _FreeKickCostWidget.Object.SetActive(inStatus);
        _FreekickTimer.Object.SetActive(inStatus);
    }

    public void HandleOnMiniGameTimerUpdate(double inTimer) => _FreekickTimer.SetText(FreeKickPanel.TellTime(inTimer));

    protected override void OnWake()
    {
        base.OnWake();
        // Without a manager there is nothing to listen to, and the panel then shows 0 for reward
        // and cost.
        if (!FreeKickManager.Instance) return;
        FreeKickManager.Instance.OnActivateMiniGame.Add(HandleOnActivateMiniGame);
        FreeKickManager.Instance.onMiniGameTimerUpdate.Add(HandleOnMiniGameTimerUpdate);
    }

    protected override void OnSwitchedOn()
    {
        base.OnSwitchedOn();
        var manager = FreeKickManager.Instance;
        _DescriptionWidget.SetText(Localization.Get("freeKick_desc_challenge"));
        _CashRewardWidget.SetText(Utilities.GetNumInUSFormat(manager ? manager.GetMaximumReward() : 0));
        _FreeKickCostWidget.SetText($"{(manager ? manager.GetRetryCost() : 0)}");
        // Comes last, when the texts are filled in and the handlers from OnWake are in place.
        if (manager) manager.RecoverTimer();
    }
}
