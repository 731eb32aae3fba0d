namespace Ostrelle.Game;

/// <summary>All that the store shows to who couldn't pay: how much he lacks, and large before him what brings it.</summary>
public sealed class ShortageShelf : BaseBehaviour
{
    public Label _Call;
    public Table _Goods;
    public UiPurchaseItem _Template;

    private UiPurchaseItem[] tiles = [];
    private CurrencyType sold;

    public void Tell(CurrencyType currency, int missing, IEnumerable<ZVMarkeItem> offers)
    {
        _Call.Text = Describe(currency, missing);
        if (sold != currency) Fill(currency, offers);
        // The smallest pack that is enough stands out, or else the largest, which says how many of it are needed.
        var best = tiles.MinBy(tile => tile.pAmount >= missing ? (0, tile.pAmount) : (1, -tile.pAmount));
        foreach (var tile in tiles) tile.Recommend(tile == best ? missing : 0);
    }

    public static string Describe(CurrencyType currency, int missing) => string.Format(Localization.Get("not_enough"), Money.Write(missing, currency));

    private void Fill(CurrencyType currency, IEnumerable<ZVMarkeItem> offers)
    {
        foreach (var tile in tiles) tile.Object.DestroyNow();
        sold = currency;
        tiles = [.. offers.Where(static offer => offer._RewardCount > 0).Select(offer => _Template.CopyTo(_Goods.Object, offer, isBestValue: false))];
        _Goods.Reposition();
    }
}
