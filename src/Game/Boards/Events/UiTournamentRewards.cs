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

    private int mServerReward;
    private string mRewardType = "";

    /// <summary>The words of this prize: "Coins" is the soft currency here, "Cash" the hard one.</summary>
    private CurrencyType? Currency => mRewardType switch
    {
        "Coins" => Money.Cash, "Cash" => Money.Gold, _ => null,
    };

    /// <param name="inVal">Kind and amount of the prize, score and rank, joined by "|".</param>
    public void SetReward(string inVal)
    {
        if (inVal?.Split('|') is not [var type, var amount, ..]) return;
        (mRewardType, _Amount.Text) = (type, amount);
        _CoinsIcon.SetActive(Currency == Money.Cash);
        _CashIcon.SetActive(Currency == Money.Gold);
        if (!int.TryParse(amount, NumberStyles.Integer, CultureInfo.InvariantCulture, out mServerReward))
            ZVDebug.LogError("Rewards Parsing Error : " + amount, Mask.Tournament, Priority.High);
    }

    public void OnClickAllWinners() => LastWeeksWinnerPanel.LoadLeaderBoardPopUp();

    /// <summary>The device forgets the prize in the moment in which it is paid, so nobody gets it twice or never.</summary>
    public void OnClickCollectRewards()
    {
        if (!isShown || !UserNotifyTournamentRewards.ForgetPrize()) return;
        if (Currency is { } currency)
        {
            if (currency == Money.Cash && mServerReward > 0) UserData.pInstance.TotalSCWinningsMisc += mServerReward;
            UserData.pInstance.AddCurrency(currency, mServerReward);
        }
        UserData.Save();
        AudioController.PlaySFX("CollectItem");
        Hide(true);
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (UserNotifyTournamentRewards.pLeaders is [{ } entry, ..]) _LeaderboardItem.SetupItem(entry);
    }
}
