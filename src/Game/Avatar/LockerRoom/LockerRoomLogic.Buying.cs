/*
 * Sells the chosen tile's outfit and puts it on him at once, or sends a player who can't pay for
 * more currency.
 */
namespace Ostrelle.Game;

/// <summary>Whole outfits are for sale; single articles come from bags.</summary>
public sealed partial class LockerRoomLogic
{
    private void HandlePurchasePopupOkay(ItemSlot slot)
    {
        // A press during the walk out, or on an outfit already owned, charges nothing.
        if (isLeaving || slot.IsOwned || !slot.isOutfit) return;
        switch (new Purchase(slot.CurrencyType, slot.cost, () => Own(slot.outfit)).Pay())
        {
            case Purchase.Result.Paid:
                slot.outfit.Initialise();
                // Comes before the next two calls, which read it: otherwise the outfit would only
                // be tried on, not saved as worn.
                slot.Locked = false;
                slot.OnSelected();
                UpdateMannequinItem(slot);
                break;
            case Purchase.Result.TooPoor: UiPurchase.SendForMore(slot.CurrencyType, slot.cost); break;
        }
    }

    private static void Own(OutfitData outfit)
    {
        // Ownership is recorded part by part, under each article's own ID.
        foreach (var part in outfit.Parts) PlayerIOManager.UserData.AddToOwnedItems(part.ID, 1, inSave: false);
    }
}
