using System.Globalization;

namespace Ostrelle.Game;

/// <summary>What is in a gift, and how the player gets it.</summary>
public static class GiftContents
{
    /// <summary>As long as nothing is known of the host, nobody is taken for him.</summary>
    public static bool IsFromHost(GiftsData gift) => HostSystem.GetHostUserID() is { Length: > 0 } host && gift.SenderUUID == host;

    /// <summary>The number that a gift's row shows.</summary>
    public static string GetAmount(GiftsData gift) => IsFromHost(gift) ? GetHostAmount(gift).ToString(CultureInfo.InvariantCulture) : GetAmount(gift.Data);

    /// <summary>What friends give each other.</summary>
    public static string GetAmount(string type) =>
        type == GiftsData.Cash ? GameDataConfig.GetString("CashGiftCount", "200") : GameDataConfig.GetString("EnergyGiftCount", "1");

    /// <summary>What the player gets when he takes it.</summary>
    public static int CountGoods(GiftsData gift) =>
        IsFromHost(gift) ? GetHostAmount(gift) : gift.Data == GiftsData.Cash ? GameDataConfig.GetInt("CashGiftCount", 200) : GameDataConfig.GetInt("EnergyReceived", 1);

    public static string GetIcon(string type) => type == GiftsData.Cash ? "CashIcon" : "EnergyIcon";

    /// <summary>Whoever is full of energy takes no more of it, and is told so.</summary>
    public static bool HasRoomFor(string type)
    {
        if (type != GiftsData.Energy || !EnergyManager.GetInstance().pHasFullEnergy) return true;
        GuiManager.Instance.Popup.ShowPanel(
            new PopupData { title = "energy_full_title", message = "energy_full_text", okayText = "ok", showOk = true }, localize: true);
        return false;
    }

    /// <summary>The service lists a gift until it has heard that it was taken.</summary>
    public static bool IsTaken(string id) => Name(id) is { } name && Purchase.IsSettled(name);

    /// <summary>Gives the player what is in the gifts, once. More energy than there is room for stays his.</summary>
    public static void Take(IEnumerable<GiftsData> gifts)
    {
        foreach (var gift in gifts) Take(gift);
    }

    private static void Take(GiftsData gift)
    {
        var currency = gift.Data == GiftsData.Cash ? Money.Cash : CurrencyType.Energy;
        var amount = CountGoods(gift);
        new Purchase(currency, price: 0, () =>
        {
            if (IsFromHost(gift)) UseUp(gift);
            UserData.pInstance.AddCurrency(currency, amount);
        }, Name(gift.ID)).Pay();
    }

    /// <summary>The host's gifts have no ids, and can't come again.</summary>
    private static string Name(string id) => id is null ? null : "Gift-" + id;

    private static int GetHostAmount(GiftsData gift) => gift.Data == GiftsData.Cash ? HostSystem.GetHostCashGift() : HostSystem.GetHostEnergyGift();

    /// <summary>The host's gift stays on the device until he has the next one.</summary>
    private static void UseUp(GiftsData gift)
    {
        gift.RequestType = GiftsData.GiftRequestType.None;
        Preferences.Set(gift.Data == GiftsData.Cash ? HostGiftingSystem.HostGiftingCashKey : HostGiftingSystem.HostGiftingEnergyKey, Json.Write(gift));
    }
}
