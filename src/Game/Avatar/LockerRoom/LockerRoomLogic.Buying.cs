namespace Ostrelle.Game;

/// <summary>Whole outfits are for sale; single articles come from bags.</summary>
public sealed partial class LockerRoomLogic
{
    private void HandlePurchasePopupOkay(ItemSlot slot)
    {
        if (isLeaving || slot.IsOwned || !slot.isOutfit) return;
        // An outfit without a currency is given away.
        var price = slot.CurrencyType is Money.Cash or Money.Gold ? slot.cost : 0;
        switch (new Purchase(slot.CurrencyType, price, () => Own(slot.outfit)).Pay())
        {
            case Purchase.Result.Paid:
                slot.outfit.Initialise();
                slot.Locked = false;
                slot.OnSelected();
                UpdateMannequinItem(slot);
                break;
            case Purchase.Result.TooPoor: UiPurchase.SendForMore(slot.CurrencyType, price); break;
        }
    }

    private static void Own(OutfitData outfit)
    {
        foreach (var part in outfit.Parts) PlayerIOManager.UserData.AddToOwnedItems(part.ID, 1, inSave: false);
    }
}
