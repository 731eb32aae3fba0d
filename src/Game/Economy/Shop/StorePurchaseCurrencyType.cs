namespace Ostrelle.Game;

/// <summary>What the store takes and gives; its data file knows these names.</summary>
public enum StorePurchaseCurrencyType
{
    SoftCurrency = 1, HardCurrency = 2, Energy = 3, Ads = 4, Gift = 5,
}

public static class StorePurchaseCurrencyTypeExtensions
{
    /// <summary>None for what is no currency of the profile.</summary>
    public static CurrencyType GetUserDataCurrencyTypeFor(this StorePurchaseCurrencyType type) =>
        type == StorePurchaseCurrencyType.Energy ? CurrencyType.Energy : Money.Of(type);
}
