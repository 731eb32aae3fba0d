/*
 * Checks the rules for sending gifts without any screen or service: who has to wait and until
 * when, what a gift looks like as JSON, and which id it gets. A test makes a gift with MakeGift,
 * enters it with AddToHistory and asks CanSendGift. Time is the field that the tests move by hand.
 * Every call of Rules builds a new instance that knows just what was stored, which stands for a
 * restart of the game.
 */
namespace Ostrelle.Game.Tests;

public sealed class GiftRulesTests : GameTest
{
    private static readonly DateTime noon = new(2030, 6, 1, 12, 0, 0, DateTimeKind.Utc);

    private DateTime now = noon;

    public GiftRulesTests()
    {
        new UserData { PlayerName = "Ann" };
        Utilities.GetUniqueID();
    }

    /// <summary>Each type waits for itself, a day if nothing else is said, and a restart changes nothing.</summary>
    [Fact]
    public void A_friend_gets_the_next_gift_when_the_last_one_has_had_its_time()
    {
        var (cash, energy) = (Rules(GiftsData.Cash), Rules(GiftsData.Energy));
        cash.AddToHistory(cash.MakeGift(["bob", "cleo"]));
        Assert.Equal((false, false, true, true), (cash.CanSendGift("bob"), cash.CanSendGift("cleo"), cash.CanSendGift("dan"), energy.CanSendGift("bob")));
        // Dan's gift goes out ten hours after Bob's, so his day ends ten hours later too. A day
        // after noon Bob is free again and Dan is not.
        now = noon.AddHours(10);
        cash.AddToHistory(cash.MakeGift(["dan"]));
        now = noon.AddDays(1).AddSeconds(-1);
        // One second before the day is over Bob still waits; at the full day, checked next, he no
        // longer does.
        Assert.Equal((false, noon.AddDays(1)), (Rules(GiftsData.Cash).CanSendGift("bob"), Rules(GiftsData.Cash).GetSendGiftTime("bob")));
        now = noon.AddDays(1);
        Assert.Equal((true, false), (cash.CanSendGift("bob"), Rules(GiftsData.Cash).CanSendGift("dan")));
    }

    [Fact]
    public void Nobody_waits_longer_for_a_gift_because_the_clock_once_ran_ahead()
    {
        now = noon.AddYears(1);
        var cash = Rules(GiftsData.Cash);
        cash.AddToHistory(cash.MakeGift(["bob"]));
        now = noon;
        // The stored time is a year and a day ahead. Loading cuts the wait to a day from now and
        // has to keep that, because the instance made a day later reads it from the store again.
        Assert.False(Rules(GiftsData.Cash).CanSendGift("bob"));
        now = noon.AddDays(1);
        Assert.True(Rules(GiftsData.Cash).CanSendGift("bob"));
    }

    [Fact]
    public void A_gift_goes_in_the_form_that_every_game_reads()
    {
        var gift = Rules(GiftsData.Energy).MakeGift(["bob"]);
        // The time written is when the wait ends, a day after noon, not when the gift was made.
        // The id must be in the usual form of a Guid, in lower case with hyphens.
        Assert.Equal(
            $$"""{"SenderUUID":"{{Device.Id}}","SenderName":"Ann","Data":"ENERGY","ID":"{{Guid.Parse(gift.ID)}}","Receivers":["bob"],"RequestType":"Sent","Time":"2030-06-02T12:00:00Z"}""",
            Json.Write(gift));
    }

    /// <summary>Each has an id, and the service takes an id once: a lost answer would otherwise bring the friend two.</summary>
    [Fact]
    public void A_gift_in_return_is_the_same_however_often_it_is_sent()
    {
        var cash = Rules(GiftsData.Cash);
        var (first, second) = (cash.MakeGift(["ann"]), cash.MakeGift(["ann"]));
        // The id of a return gift follows from the gift it answers: the same one gives the same
        // id, another one from the same sender gives a different id.
        Assert.Equal(cash.MakeGift(["bob"], first).ID, cash.MakeGift(["bob"], first).ID);
        Assert.NotEqual(cash.MakeGift(["bob"], first).ID, cash.MakeGift(["bob"], second).ID);
    }

    [Fact]
    public void A_damaged_history_keeps_nobody_waiting()
    {
        // This JSON breaks off after the name. It must be read as an empty history instead of
        // failing.
        Preferences.Set("Sent-CASH", "{\"bob\":");
        Assert.True(Rules(GiftsData.Cash).CanSendGift("bob"));
    }

    [Fact]
    public void Whoever_clears_what_is_remembered_can_send_again()
    {
        foreach (var type in (string[])[GiftsData.Cash, GiftsData.Energy])
        {
            var rules = GiftRules.For(type);
            rules.AddToHistory(rules.MakeGift(["bob"]));
            Assert.False(rules.CanSendGift("bob"));
        }
        GiftRules.ClearRecentGifts();
        // Clearing has to reach both the rules that are in use and the stored history, which the
        // new instance in the next line reads.
        Assert.True(GiftRules.For(GiftsData.Cash).CanSendGift("bob") && GiftRules.For(GiftsData.Energy).CanSendGift("bob"));
        Assert.True(Rules(GiftsData.Cash).CanSendGift("bob"));
    }

    /// <summary>
    /// The function reads the field at each call, so an instance made earlier follows when a test
    /// moves the time.
    /// </summary>
    private GiftRules Rules(string type)
    {
        var rules = new GiftRules(type, () => now);
        rules.Load();
        return rules;
    }
}
