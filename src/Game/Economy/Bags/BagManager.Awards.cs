namespace Ostrelle.Game;

/// <summary>How the player gets what was in a bag.</summary>
public static partial class BagManager
{
    public static void AwardPlayersReward(List<Reward> rewards) => rewards.ForEach(AwardPlayersReward);

    /// <summary>Gives a reward to the player. What can be put on, kicked or used is noted as new.</summary>
    public static void AwardPlayersReward(Reward reward)
    {
        // No chance covered the roll; adding that would take something away.
        if (reward.Quantity < 1) return;
        switch (reward.Type)
        {
            case Rewards.Item.Type.Gold or Rewards.Item.Type.Cash: UserData.pInstance.AddCurrency(Money.Of(reward.Type), reward.Quantity); break;
            case Rewards.Item.Type.Energy: UserData.pInstance.AddCurrency(CurrencyType.Energy, reward.Quantity); break;
            case Rewards.Item.Type.Booster:
                BoosterManager.AddQuantityToInventory(reward.Quantity, reward.ID);
                ZVItemsHistoryManager.AddItem(ZVItemsHistoryManager._BoostersID, reward.ID, reward.Quantity);
                break;
            case Rewards.Item.Type.BallCard:
                // More cards than the ball takes are nowhere to be found.
                var missing = CardManager.GetRemainingQuantityForItem(reward.ID);
                CardManager.AddQuanitityForItem(reward.ID, reward.Quantity);
                if (missing > 0) ZVItemsHistoryManager.AddItem(ZVItemsHistoryManager._BallsID, reward.ID, Math.Min(reward.Quantity, missing));
                break;
            case Rewards.Item.Type.AvatarItem:
                UserData.pInstance.AddToOwnedItems(reward.ID, reward.Quantity, inSave: true);
                ZVItemsHistoryManager.AddItem(ZVItemsHistoryManager._AvatarItemsID, reward.ID, reward.Quantity);
                break;
        }
    }
}
