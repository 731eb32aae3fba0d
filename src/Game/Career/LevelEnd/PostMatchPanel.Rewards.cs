namespace Ostrelle.Game;

/// <summary>What the level has brought. It is the player's already, and drops in.</summary>
public sealed partial class PostMatchPanel
{
    private const float DropEvery = 0.16f;

    /// <summary>Holds list, bag and advice until the score stands.</summary>
    public SceneObject _Rewards;

    public ItemListPanel rewardsList;

    /// <summary>Says why a level that was won again brings nothing.</summary>
    public Label _RewardPopUpText;
    public string _ScoreMoreToGetRewardsText = "scoreMore";
    public string _MaxScoreAchievedText = "maximun_rewards_achieved";

    /// <summary>The bag that waits on the career map.</summary>
    public TextureWidget _BagWidget;

    private void ListRewards()
    {
        _Rewards.SetActive(false);
        CareerMapPanel.pAwardedCash = CareerMapPanel.pAwardedCoins = CareerMapPanel.pAwardedClothes = false;
        LevelRewards.Give();
        var rows = LevelRewards.Rows;
        foreach (var row in rows) Note(row, QuestManager.CurrentRound);
        rewardsList.Object.SetActive(rows.Count > 0);
        rewardsList.SetDataList(rows);
        ShowBag();
        ShowAdvice(rows.Count > 0 || _BagWidget.Object.ActiveSelf ? BallRewards.Advice.None : LevelRewards.Advice);
    }

    private void DropRewards()
    {
        _Rewards.SetActive(true);
        for (var i = 0; i < rewardsList._dataList.Count; i++)
            AudioController.PlaySFX("CollectItem", loop: false, "SFX", volume: 1, pitch: 1, DropEvery * i);
    }

    /// <summary>For the map, which lets the rewards fly in, and for the report.</summary>
    private static void Note(Prize reward, RoundData round)
    {
        if (reward.Kind == ItemListType.EQUIPMENT) CareerMapPanel.pAwardedClothes = true;
        if (round is null) return;
        switch (Money.Of(reward.Kind))
        {
            case Money.Cash: (round._CoinsCollected, CareerMapPanel.pAwardedCoins) = (reward.Amount, true); break;
            case Money.Gold: (round._CashCollected, CareerMapPanel.pAwardedCash) = (reward.Amount, true); break;
        }
    }

    private void ShowAdvice(BallRewards.Advice advice)
    {
        _RewardPopUpText.Object.SetActive(advice != BallRewards.Advice.None);
        _RewardPopUpText.Text = Localization.Get(advice == BallRewards.Advice.AllEarned ? _MaxScoreAchievedText : _ScoreMoreToGetRewardsText);
    }

    private void ShowBag()
    {
        var bag = PostMatchLogic.Info.bagAwarded ? null : BagManager.GetSagaBagFor(Level + 1);
        _BagWidget.Object.SetActive(bag is not null);
        if (bag is not null) _BagWidget.Texture = UIBagController.GetBagTextureFor(bag);
    }
}
