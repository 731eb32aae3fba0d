namespace Ostrelle.Game;

/// <summary>One thing in a timed offer.</summary>
public sealed class SalePromoRewards
{
    public SalePromoItemData.SaleRewardType RewardType = SalePromoItemData.SaleRewardType.End;

    /// <summary>"Energy" shows the count as hours.</summary>
    public string Type;

    /// <summary>So much currency, or so many hours of unlimited energy.</summary>
    public int Count;

    public string IconPath;
    public string AssetPath;
}
