/*
 * Feeds the sale manager offers written as XML and checks which one is on, how long it lasts and
 * how a discounted price is rounded. Start stores the offers and subscribes to the sale event
 * before it creates the manager, so nothing it raises is missed. The expected times rest on a test
 * clock that begins at noon on 1 June 2030.
 */
namespace Ostrelle.Game.Tests;

public class SaleTests : EconomyTest
{
    private readonly TemporaryData data;
    private readonly List<bool> heard = [];

    public SaleTests()
    {
        data = new();
        AsyncLoader.Init();
    }

    public override void Dispose()
    {
        data.Dispose();
        base.Dispose();
    }

    /// <summary>An offer whose time can't be read used to break every question; the next one must show its own time.</summary>
    [Fact]
    public void The_first_offer_that_suits_is_on_until_it_is_bought_or_ends()
    {
        // "broken" has no readable start, "paid" is meant for other users and "past" ends at this
        // very moment, so "a" is the first that suits.
        Start(Offer("broken", "noon", "06/01/2030 12:01 PM"), Offer("paid", "06/01/2030 11:00 AM", "06/02/2030 12:00 PM", "PaidUser"),
            Offer("past", "06/01/2030 11:00 AM", "06/01/2030 12:00 PM"), Offer("a", "06/01/2030 12:00 PM", "06/01/2030 01:00 PM"),
            Offer("b", "06/01/2030 12:00 PM", "06/01/2030 12:01 PM"));
        Assert.Equal(("a", 3600), (SalePromoManager.pSalePromoItem._SaleId, SalePromoManager.pInstance.pTimeRemaining));
        SalePromoManager.SalePromoPurchased("a");
        Assert.Equal(("b", 60), (SalePromoManager.pSalePromoItem._SaleId, SalePromoManager.pInstance.pTimeRemaining));
        heard.Clear();
        // 61 seconds pass the end of "b" by one; the steps after it let the manager notice, and a
        // single false must be heard.
        Wait(61);
        StepSeconds(1.1f);
        Assert.Equal([false], heard);
    }

    /// <summary>
    /// 150 less 33% is 100.5 and becomes 101; 40 less 25% is exactly 30 and stays.
    /// </summary>
    [Theory]
    [InlineData(150, 33, 101)]
    [InlineData(40, 25, 30)]
    public void A_discount_is_rounded_in_the_sellers_favour(int value, int discount, int price) =>
        Assert.Equal(price, new SaleData { _OriginalValue = value, _Discount = discount }.PriceAfterDiscount);

    /// <summary>
    /// The blanks around the end time are deliberate input: reading it has to cope with them.
    /// </summary>
    private static string Offer(string id, string start, string end, string user = "All") =>
        $"<SalePromoItem><SaleId>{id}</SaleId><StartTime>{start}</StartTime><EndTime> {end} </EndTime><TargetUserType>{user}</TargetUserType></SalePromoItem>";

    private void Start(params string[] offers)
    {
        data.Add("SalePromoItems.xml", $"<SalePromoData>{string.Concat(offers)}</SalePromoData>");
        SalePromoManager.OnSaleEvent.Add(heard.Add);
        new SceneObject("Sales").Add<SalePromoManager>();
        Step(2);
    }
}
