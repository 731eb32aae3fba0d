using System.Globalization;
using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>Several things at once for less, for a limited time.</summary>
public sealed class SalePromoItemData
{
    public enum TargetUserType
    {
        All = 0, FreeUser = 1, PaidUser = 2, End = 3,
    }

    public enum PurchaseType
    {
        InGame = 1, End = 2,
    }

    /// <summary>The first three are granted, the others only shown.</summary>
    public enum SaleRewardType
    {
        HardCurrency = 0, SoftCurrency = 1, Energy = 2, Ball = 3, AvatarItems = 4, Bag = 5, End = 6,
    }

    private const string TimeForm = "MM/dd/yyyy hh:mm tt";

    [XmlElement("SaleId")] public string _SaleId;
    [XmlElement("IconPath")] public string _IconPath;

    /// <summary>Universal time, as "MM/dd/yyyy hh:mm tt".</summary>
    [XmlElement("StartTime")] public string _StartTime;

    [XmlElement("EndTime")] public string _EndTime;
    [XmlElement("OriginalPrice")] public float _OriginalPrice;

    /// <summary>In hard currency; the fraction isn't charged.</summary>
    [XmlElement("SalePrice")] public float _SalePrice;

    /// <summary>In percent.</summary>
    [XmlElement("Discount")] public float _Discount;

    [XmlElement("TargetUserType")] public TargetUserType _UserType;
    [XmlElement("PurchaseType")] public PurchaseType _PurchaseType;
    [XmlElement("PromoRewards")] public List<SalePromoRewards> PromoRewards = [];

    /// <summary>The offer pops up at every so many launches; never for 0.</summary>
    public int LaunchSessionsToShowSalePromo = 1;

    /// <summary>The same for returns to the game.</summary>
    public int FocusSessionsToShowSalePromo = 1;

    public int TotalPopupsToShowPerDay = 5;
    [XmlElement("Titles")] public List<Locale> _Titles = [];
    [XmlElement("Banner")] public List<Locale> _Banners = [];

    /// <summary>What the offer looks like, wrapped up.</summary>
    public void ShowPicture(TextureWidget place) => ResourceManager.Show(_IconPath, place, "Failed to load Sale Promo Icon Texture ");

    /// <summary>What it costs usually, and now.</summary>
    public void ShowPrices(Label usual, Label now) =>
        (usual.Text, now.Text) = (Utilities.GetNumInUSFormat((int)_OriginalPrice), Utilities.GetNumInUSFormat((int)_SalePrice));

    public string GetDiscountText() => string.Create(CultureInfo.InvariantCulture, $"-{_Discount}%");

    public string GetTitle() => GetText(_Titles);

    public string GetBannerText() => GetText(_Banners);

    /// <summary>False, with an error in the log, for an offer whose times can't be read.</summary>
    public bool IsOn(DateTime now) => TryRead(_StartTime, out var start) && TryRead(_EndTime, out var end) && start <= now && now < end;

    /// <summary>Below 0 once the offer has ended.</summary>
    public long GetSecondsLeft(DateTime now) => TryRead(_EndTime, out var end) ? (long)(end - now).TotalSeconds : 0;

    private static string GetText(List<Locale> texts) => texts.Find(static text => text.Language == Localization.Language)?.ID ?? "";

    private bool TryRead(string text, out DateTime moment)
    {
        if (DateTime.TryParseExact(text?.Trim(), TimeForm, CultureInfo.InvariantCulture, DateTimeStyles.None, out moment)) return true;
        ZVDebug.LogError($"The sale {_SaleId} has no time '{text}'");
        return false;
    }
}
