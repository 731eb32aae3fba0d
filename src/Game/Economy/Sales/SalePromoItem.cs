using System.Globalization;

namespace Ostrelle.Game;

/// <summary>One of the things in a timed offer.</summary>
public sealed class SalePromoItem : BaseBehaviour
{
    public Label _Count;

    /// <summary>Stands between this and the next one.</summary>
    public SceneObject _PlusSymbol;
    public TextureWidget _Icon;

    /// <summary>Shows all that is in the offer.</summary>
    public static void Fill(Table table, SalePromoItem template, SalePromoItemData offer)
    {
        foreach (var tile in table.Object.Children.ToArray()) tile.DestroyNow();
        foreach (var reward in offer.PromoRewards)
        {
            var tile = Utilities.AddChild(table.Object, template.Object);
            tile.Get<SalePromoItem>().Init(reward, isLast: reward == offer.PromoRewards[^1]);
            tile.SetActive(true);
        }
    }

    private void Init(SalePromoRewards reward, bool isLast)
    {
        _Count.Text = reward.Type == "Energy"
            ? string.Format(CultureInfo.CurrentCulture, Localization.Get("free_play_hours"), reward.Count)
            : Utilities.GetNumInUSFormat(reward.Count);
        _PlusSymbol.SetActive(!isLast);
        ResourceManager.Show(reward.IconPath, _Icon);
    }
}
