/*
 * Checks that a Purchase takes its price once and runs its grant once. Each test builds purchases
 * whose grant raises a counter, calls Pay and compares the result with the player's money and that
 * counter; the numbers rest on a player who starts with 10 hard and 100 soft currency. Purchases
 * with an id are also tried against the saved profile, after a simulated restart and after many
 * others. The last test lets a second process buy and then reads what it left in its folder.
 */
using System.Diagnostics;

namespace Ostrelle.Game.Tests;

public class PurchaseTests : EconomyTest
{
    private int granted;

    [Fact]
    public void A_double_click_pays_once()
    {
        var purchase = new Purchase(CurrencyType.HardCurrency, 4, () => granted++);
        // The tuple is evaluated from left to right, so the first Pay is the one that must
        // succeed: 10 - 4 leaves 6, and the second call takes nothing.
        Assert.Equal((Purchase.Result.Paid, Purchase.Result.Refused), (purchase.Pay(), purchase.Pay()));
        Assert.Equal((6, 1), (Player.HardCurrency, granted));
    }

    [Fact]
    public void Who_is_too_poor_gets_nothing_and_may_try_again()
    {
        var purchase = new Purchase(CurrencyType.HardCurrency, 11, () => granted++);
        Assert.Equal((Purchase.Result.TooPoor, 10, 0), (purchase.Pay(), Player.HardCurrency, granted));
        // Being too poor doesn't use the purchase up: with 10 + 1 = 11 the same object can be
        // paid, down to 0.
        Player.AddHardCurrency(1);
        Assert.Equal((Purchase.Result.Paid, 0, 1), (purchase.Pay(), Player.HardCurrency, granted));
    }

    /// <summary>An offer priced in energy used to cost nothing.</summary>
    [Fact]
    public void Energy_pays_unless_it_is_unlimited()
    {
        var energy = StartEnergy();
        var (full, offer) = (energy.EnergyCount, new ZVMarkeItem
        {
            _Price = 3.9, _SpendingCurrencyType = StorePurchaseCurrencyType.Energy, _RewardCount = 50, _RewardingCurrencyType = StorePurchaseCurrencyType.SoftCurrency,
        });
        // A price of 3.9 takes 3 whole units of energy, and 100 + 50 makes 150.
        Assert.Equal((Purchase.Result.Paid, full - 3, 150), (offer.MakePurchase().Pay(), energy.EnergyCount, Player.SoftCurrency));
        energy.SetUnlimitedEnergyStatus(turnOn: true, 60);
        // Under unlimited energy Pay answers TooPoor, and the 150 shows that no reward was given.
        Assert.Equal((Purchase.Result.TooPoor, 150), (offer.MakePurchase().Pay(), Player.SoftCurrency));
    }

    /// <summary>The answer may be lost and the same thing come again, also after a restart.</summary>
    [Fact]
    public void What_has_an_id_is_settled_once_for_ever()
    {
        Assert.Equal(Purchase.Result.Paid, Prize().Pay());
        // The stored text is put back after the reset, so only what had been saved can make the
        // second Pay refuse.
        var stored = Preferences.GetText(UserData.SaveKey);
        ClassState.Reset();
        Preferences.Set(UserData.SaveKey, stored);
        UserData.Load();
        Assert.Equal(Purchase.Result.Refused, Prize().Pay());
        Assert.Equal(1, granted);

        // A new object each time with the same id: the refusal can't come from the object's own
        // state.
        Purchase Prize() => new(CurrencyType.None, 0, () => granted++, id: "week 12");
    }

    /// <summary>The profile remembers so many ids and no more, and what comes again is new.</summary>
    [Fact]
    public void The_latest_of_very_many_is_settled_once_too()
    {
        for (var i = 0; i < 1000; i++) Gift(i).Pay();
        Assert.Equal((Purchase.Result.Refused, 1000), (Gift(999).Pay(), granted));

        Purchase Gift(int number) => new(CurrencyType.None, 0, () => granted++, id: $"gift {number}");
    }

    [Fact]
    public async Task A_game_that_is_killed_between_paying_and_getting_has_done_neither()
    {
        var (folder, home) = (Directory.CreateTempSubdirectory("ostrelle-kill-").FullName, Environment.CurrentDirectory);
        try
        {
            // The test assembly is started as a program of its own, so its end leaves this process
            // alone; its folder is read only after it has exited.
            using var game = Process.Start("dotnet", [typeof(KilledBuyer).Assembly.Location, "buy", folder]);
            await game.WaitForExitAsync();
            ClassState.Reset();
            UserFolder.Enter(folder);
            var player = UserData.Load();
            // Gold and hat are compared as one pair, so a profile that holds only one half of a
            // purchase fails.
            Assert.Equal((70, 1), (player.HardCurrency, player.GetOwnedItemCount("hat")));
        }
        finally
        {
            Preferences.File = null;
            // The folder has to be left before it is deleted, since Windows doesn't delete a
            // process's current directory.
            Environment.CurrentDirectory = home;
            Directory.Delete(folder, recursive: true);
        }
    }
}
