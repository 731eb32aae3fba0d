using System.Globalization;

namespace Ostrelle.Game;

/// <summary>What is in a gift, and how the player gets it.</summary>
public static class GiftContents
{
    /// <summary>As long as nothing is known of the host, nobody is taken for him.</summary>
    public static bool IsFromHost(GiftsData gift) => HostSystem.GetHostUserID() is { Length: > 0 } host && gift.SenderUUID == host;

    /// <summary>The number that a gift's row shows.</summary>
    public static string GetAmount(GiftsData gift)
    {
        if (IsFromHost(gift)) return GetHostAmount(gift).ToString(CultureInfo.InvariantCulture);
        return gift.Data == GiftsData.Cash ? GameDataConfig.GetString("CashGiftCount", "200") : GameDataConfig.GetString("EnergyGiftCount", "1");
    }

    /// <summary>Whoever is full of energy takes no more of it, and is told so.</summary>
    public static bool HasRoomFor(string type)
    {
        if (type != GiftsData.Energy || !EnergyManager.GetInstance().pHasFullEnergy) return true;
        GuiManager.Instance.Popup.ShowPanel(
            new PopupData { title = "energy_full_title", message = "energy_full_text", okayText = "ok", showOk = true }, localize: true);
        return false;
    }

    /// <summary>Gives the player what is in gifts of one type. More energy than there is room for stays his.</summary>
    public static void Take(IReadOnlyCollection<GiftsData> gifts)
    {
        if (gifts.Count == 0) return;
        var type = gifts.First().Data;
        var (currency, fromFriend) = type == GiftsData.Cash
            ? (CurrencyType.SoftCurrency, GameDataConfig.GetInt("CashGiftCount", 200))
            : (CurrencyType.Energy, GameDataConfig.GetInt("EnergyReceived", 1));
        new Purchase(currency, price: 0, () =>
        {
            foreach (var gift in gifts.Where(IsFromHost)) UseUp(gift);
            UserData.pInstance.AddCurrency(currency, gifts.Sum(gift => IsFromHost(gift) ? GetHostAmount(gift) : fromFriend));
        }).Pay();
    }

    private static int GetHostAmount(GiftsData gift) => gift.Data == GiftsData.Cash ? HostSystem.GetHostCashGift() : HostSystem.GetHostEnergyGift();

    /// <summary>The host's gift stays on the device until he has the next one.</summary>
    private static void UseUp(GiftsData gift)
    {
        gift.RequestType = GiftsData.GiftRequestType.None;
        Preferences.Set(gift.Data == GiftsData.Cash ? HostGiftingSystem.HostGiftingCashKey : HostGiftingSystem.HostGiftingEnergyKey, Json.Write(gift));
    }
}
