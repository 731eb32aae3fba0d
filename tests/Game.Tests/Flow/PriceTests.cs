/*
 * Tries every ware of one place twice and compares the player's whole stock before and after. GoTo
 * picks the source, whose functions lead to a ware; Buy sets the purse, presses the button and
 * checks the result; LeaveStores clears the screen for the next try. The sources run lazily
 * between the purchases, so the player's state is shared by all of them. At the end the stock must
 * survive a restart.
 */
using System.Globalization;

namespace Ostrelle.Game.Tests;

/// <summary>
/// Buys all that has a price. Each place of sale brings the player before its goods one after the other: with one coin too few he
/// gets nothing, with exactly the price that he reads all that he was promised.
/// </summary>
public sealed partial class PriceTests : PlayedLevelTest
{
    /// <summary>
    /// Keys for what isn't an owned item, so that TakeStock and the wares can count it in the same
    /// way.
    /// </summary>
    private const string Rainbow = "rainbow", Hours = "hours of free play", Gates = "gates";

    private static UserData Player => UserData.pInstance;

    [Theory]
    [InlineData("store")]
    [InlineData("bags")]
    [InlineData("boosters")]
    [InlineData("picks")]
    [InlineData("balls")]
    [InlineData("clothes")]
    [InlineData("refills")]
    [InlineData("offers")]
    [InlineData("gate")]
    [InlineData("arena")]
    [InlineData("level")]
    [InlineData("rounds")]
    [InlineData("clock")]
    [InlineData("cards")]
    public void What_the_screen_says_is_what_is_taken_and_given_also_after_a_restart(string place)
    {
        // Wall replaces the device's clock, so that the sources can move the time by hand.
        Launch("", () => (Clock.Device, ReachabilityVerifier.ForcedStatus) = (Wall, ReachabilityStatus.NetVerified));
        PlayUntil(static () => IsAtMenu, 10);
        TutorialManager._TutorialsComplete = true;
        GameDataConfig.SetBool("EnableCutscene", false);
        Shorten();
        var bought = 0;
        foreach (var ware in GoTo(place))
        {
            // The failed try comes first: it must change nothing, so the same ware can still be
            // bought after it.
            Buy(ware, missing: 1);
            Buy(ware, missing: 0);
            bought++;
        }
        // A place that yields no ware would otherwise pass without a single check.
        Assert.True(bought > 0);
        var owned = TakeStock();
        Restart();
        UserData.Load();
        Assert.Equal(owned, TakeStock());
    }

    private IEnumerable<Func<Ware>> GoTo(string place) => place switch
    {
        "store" => Store(),
        "bags" => Bags(),
        "boosters" => Boosters(),
        "picks" => Picks(),
        "balls" => Balls(),
        "clothes" => Clothes(),
        "refills" => Refills(),
        "offers" => Offers(),
        "gate" => Gate(),
        "arena" => Arena(),
        "level" => Level(),
        "rounds" => Rounds(),
        "clock" => AgainstTheClock(),
        _ => PrizeCards(),
    };

    /// <summary>
    /// Finds the ware with plenty of money, then leaves only the price less what is missing. At 50
    /// gold and one missing that is 49 gold and no cash, so paying in the wrong currency can't go
    /// unnoticed.
    /// </summary>
    private void Buy(Func<Ware> find, int missing)
    {
        (Player.HardCurrency, Player.SoftCurrency) = (9999, 9999);
        UserData.InvokeUpdatedEvent();
        var ware = find();
        var price = int.Parse(ware.Price.Text, NumberStyles.AllowThousands, CultureInfo.InvariantCulture);
        Assert.True(price > 0, ware.Price.Text);
        if (ware.Money == CurrencyType.Energy) Player.energyData.energyCount = price - missing;
        else (Player.HardCurrency, Player.SoftCurrency) = ware.Money == Money.Gold ? (price - missing, 0) : (0, price - missing);
        Player.energyData._NextEnergyRefillTime = DateTime.UnixEpoch;
        var expected = TakeStock();
        // Only a full purse changes the forecast. Counts under one key add up: 50 gold for 7
        // energy with 3 left must end at 0 gold and 10 energy.
        if (missing == 0)
            foreach (var (thing, count) in ware.Brings.Append((ware.Money.ToString(), -price))) expected[thing] = expected.GetValueOrDefault(thing) + count;
        ware.Buy();
        // Compares all that is owned, so a gift that nobody promised fails as well.
        Assert.Equal(expected, TakeStock());
        LeaveStores();
    }

    /// <summary>Whoever can't pay has been led there.</summary>
    private static void LeaveStores()
    {
        StepSeconds(1);
        if (UiShop.HasInstance()) UiShop.Instance.OnBack();
        else if (Scenes.FindFirst<UiPurchase>() is { } store && store) store.OnBack();
        LivesRefillPanel.HideEnergyPanel();
        StepSeconds(1);
    }

    /// <summary>
    /// Hours are rounded up, so the seconds since the purchase don't matter: 24 hours less five
    /// seconds still count as 24, and no free play as 0.
    /// </summary>
    private static SortedDictionary<string, int> TakeStock()
    {
        var stock = new SortedDictionary<string, int>(StringComparer.Ordinal)
        {
            [Money.Gold.ToString()] = Player.HardCurrency, [Money.Cash.ToString()] = Player.SoftCurrency, [CurrencyType.Energy.ToString()] = Player.energyData.energyCount,
            [Rainbow] = Player.HasObjectExist(UserData.RAINBOW_TEXT_KEY) ? 1 : 0, [Gates] = Player.pUnlockedGates.Count,
            [Hours] = (int)Math.Ceiling((Player.energyData.UnlimitedEnergyLeft ?? 0) / 3600),
        };
        foreach (var thing in Player.PlayerOwnedItems.Keys) stock[thing] = Player.GetOwnedItemCount(thing);
        return stock;
    }

    /// <summary>Something that is for sale, as the player sees it.</summary>
    /// <param name="Buy">Presses what he would press.</param>
    private sealed record Ware(Label Price, CurrencyType Money, Action Buy, params (string Thing, int Count)[] Brings);
}
