/*
 * Shows one waiting prize and hands it over on a click. SetReward must come first, since the
 * icons, the collecting and the payment all read the prize it stores. A click goes to
 * CollectPrize, which calls Pay back only while the award still waits, so a repeated click on a
 * collected prize pays nothing.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Shows the player's place in last week's event, and pays the prize when he collects it.</summary>
public sealed class UiTournamentRewards : GuiSingleton<UiTournamentRewards>
{
    public UiLeaderboardItem _LeaderboardItem;
    public Button _CollectBtn;
    public Label _Amount;
    public SceneObject _CashIcon;
    public SceneObject _CoinsIcon;

    private ServerAwards mPrize;

    /// <summary>The words of this prize: "Coins" is the soft currency here, "Cash" the hard one.</summary>
    private CurrencyType? Currency => mPrize.rewardsType switch
    {
        "Coins" => Money.Cash,
        "Cash" => Money.Gold,
        _ => null,
    };

    public void SetReward(ServerAwards prize)
    {
        mPrize = prize;
        _Amount.Text = prize.rewardsValue.ToString(CultureInfo.InvariantCulture);
        // An unknown type makes Currency null, which equals neither, so both icons are off.
        _CoinsIcon.SetActive(Currency == Money.Cash);
        _CashIcon.SetActive(Currency == Money.Gold);
    }

    public void OnClickAllWinners() => LastWeeksWinnerPanel.LoadLeaderBoardPopUp();

    public void OnClickCollectRewards()
    {
        if (!isShown) return;
        UserNotifyTournamentRewards.CollectPrize(mPrize, Pay);
        AudioController.PlaySFX("CollectItem");
        Hide(true);
    }

    protected override void OnShown()
    {
        base.OnShown();
        // ShowPrize sets this list before it opens the screen; with an empty one the row isn't set
        // up.
        if (UserNotifyTournamentRewards.pLeaders is [{ } entry, ..]) _LeaderboardItem.SetupItem(entry);
    }

    private void Pay()
    {
        // An unknown type pays nothing, yet the award no longer waits, for Collect takes it off
        // the list before it calls this.
        if (Currency is not { } currency) return;
        if (currency == Money.Cash && mPrize.rewardsValue > 0) UserData.pInstance.TotalSCWinningsMisc += mPrize.rewardsValue;
        UserNotifyTournamentRewards.Change(currency, mPrize.rewardsValue);
        ZVDebug.LogException($"Rewarded user with {mPrize.rewardsValue} {mPrize.rewardsType} \nThis is an info, Used by AdminTool");
    }
}
