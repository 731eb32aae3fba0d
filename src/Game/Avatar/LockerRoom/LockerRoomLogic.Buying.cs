namespace Ostrelle.Game;

/// <summary>Whole outfits are for sale; single articles come from bags.</summary>
public sealed partial class LockerRoomLogic
{
    private void HandlePurchasePopupOkay(ItemSlot slot)
    {
        if (isLeaving || slot.IsOwned || !slot.isOutfit) return;
        // An outfit without a currency is given away.
        var price = slot.CurrencyType is CurrencyType.SoftCurrency or CurrencyType.HardCurrency ? slot.cost : 0;
        switch (new Purchase(slot.CurrencyType, price, () => Own(slot.outfit)).Pay())
        {
            case Purchase.Result.Paid:
                ZVDebug.Log($"Purchase complete. Success? True Item: {slot.keyID} Is Outfit? {slot.isOutfit}");
                slot.outfit.Initialise();
                slot.Locked = false;
                slot.OnSelected();
                UpdateMannequinItem(slot);
                break;
            case Purchase.Result.TooPoor: UiShop.LoadStoreWithType(slot.CurrencyType, spring: true); break;
        }
    }

    /// <summary>His face stays his own.</summary>
    private static void Own(OutfitData outfit)
    {
        var user = PlayerIOManager.UserData;
        foreach (var part in new AbstractArticle[] { outfit.shirt, outfit.socks, outfit.hair, outfit.shoes, outfit.skin, outfit.shorts, outfit.Ball })
        {
            if (!part || part.ID.Length == 0) continue;
            user.SavePlayerCustomizationByType(part.type, part.ID, save: false);
            user.AddToOwnedItems(part.ID, 1, inSave: false);
        }
    }
}
