using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// The host's gifts. They lie on the device, one of each kind: the first is only promised, each later one takes the place of
/// the one before.
/// </summary>
public static class HostGiftingSystem
{
    public const string HostGiftingCashKey = "HostCash";
    public const string HostGiftingEnergyKey = "HostEnergy";

    /// <summary>The preference that says when the first cash comes, by the device's clock; the name is known to installed games.</summary>
    internal const string FirstCashTime = "CashGiftFristTime";

    /// <summary>Who has been announced as the sender of the next cash.</summary>
    private const string HostName = "HostName";

    public static GiftsData GetHostCashGiftData() => Stored.Get<GiftsData>(HostGiftingCashKey);

    public static GiftsData GetHostEnergyGiftData() => Stored.Get<GiftsData>(HostGiftingEnergyKey);

    public static HostGiftingSetUp GetGiftDataByType(HostSettings settings, CurrencyType type) => settings?.GiftingSetups?.Find(setup => setup.GiftingType == type);

    public static void Init(HostSettings settings)
    {
        if (settings.HostNames.Count == 0) return;
        Give(settings, Money.Cash, GiftsData.Cash, HostGiftingCashKey);
        Give(settings, CurrencyType.Energy, GiftsData.Energy, HostGiftingEnergyKey);
        Preferences.Save();
    }

    /// <summary>Whom the reminder names: he keeps his word.</summary>
    internal static string GetNextSender(HostSettings settings)
    {
        if (GetHostCashGiftData() is { RequestType: not GiftsData.GiftRequestType.None } gift) return gift.SenderName;
        var name = Chance.Pick(settings.HostNames);
        Preferences.Set(HostName, name);
        Preferences.Save();
        return name;
    }

    private static void Give(HostSettings settings, CurrencyType type, string kind, string key)
    {
        if (GetGiftDataByType(settings, type) is not { } setup) return;
        var (last, now) = (Stored.Get<GiftsData>(key), ServerTime.pCurrentTime);
        // A time further off than any that he takes comes from a clock that ran ahead.
        if (last?.Time >= now && last.Time <= now.AddMinutes(Math.Max(setup.FirstTimeDelay, setup.GiftingFrequency))) return;
        var (isCash, isFirst) = (kind == GiftsData.Cash, last is null);
        Stored.Keep(key, new GiftsData
        {
            SenderUUID = settings.HostUserID, SenderName = isCash && Preferences.Has(HostName) ? Preferences.GetText(HostName) : Chance.Pick(settings.HostNames), Data = kind,
            RequestType = isFirst ? GiftsData.GiftRequestType.None : GiftsData.GiftRequestType.Sent,
            Time = now.AddMinutes(isFirst ? setup.FirstTimeDelay : setup.GiftingFrequency),
        });
        if (!isCash) return;
        if (isFirst) Preferences.Set(FirstCashTime, Clock.UtcNow.AddMinutes(setup.FirstTimeDelay).ToString(CultureInfo.InvariantCulture));
        else Preferences.Delete(FirstCashTime);
    }
}
