/*
 * Gifts of cash travel from Ann's game through the service to Bob's inbox, and accepting one sends
 * another back. The tests switch between the two by launching the game anew, so whatever the next
 * player sees has come from the service or his own folder. CanSendGift turning false is the sign,
 * used throughout, that a gift to that friend has gone out.
 */
using Ostrelle.Backend;

namespace Ostrelle.Game.Tests;

public sealed class GiftFlowTests : FriendsFlowTest
{
    private static GiftsInbox Inbox => GiftsPanel.Instance._GiftsInbox;

    [Fact]
    public async Task Friends_give_each_other_cash_once_a_day()
    {
        // The service reads this clock, so the test can pass a day without waiting.
        var clock = new HandClock { Now = new(2026, 12, 21, 10, 0, 0, TimeSpan.Zero) };
        await using var service = await StartServiceAsync(clock);

        SendCashToBob(service);
        Assert.Empty(GiftsPanel.Instance._GiftsSendAndRequest._Menu.Picked);

        OpenGifts(service, Bob);
        PlayInRealTimeUntil(static () => Inbox.GetCurrentGiftsCount() == 1);
        var cash = UserData.pInstance.SoftCurrency;
        Scenes.FindFirst<InboxItem>().OnClickAcceptAndReturn();
        // The cash is there at once, before the service has answered.
        Assert.Equal((cash + GameDataConfig.GetInt("CashGiftCount", 0), 0), (UserData.pInstance.SoftCurrency, Inbox.GetCurrentGiftsCount()));
        PlayInRealTimeUntil(static () => !GiftsPanel.Rules.CanSendGift(Ann));

        // The hours add up: first 23 after the gifts, at 9:00 on the next date, when Ann can't
        // give back yet, then 25, when she can. A new date alone is thus not enough.
        foreach (var hours in new[] { 23, 2 })
        {
            clock.Now += TimeSpan.FromHours(hours);
            OpenGifts(service, Ann);
            PlayInRealTimeUntil(static () => Inbox.HasGiftFrom(Bob)); // by now the host may have sent something, too
            Assert.Equal(hours == 2, Scenes.FindAll<InboxItem>().Find(static row => row.friendPicture.UserID == Bob)._AcceptAndReturn.Active);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Who_has_played_is_led_to_the_gifts_that_still_wait(bool isTaken)
    {
        await using var service = await StartServiceAsync();
        SendCashToBob(service);
        OpenGifts(service, Bob);
        PlayInRealTimeUntil(static () => Inbox.GetCurrentGiftsCount() == 1);
        if (isTaken) Scenes.FindFirst<InboxItem>().OnClickAcceptAndReturn();
        GiftsPanel.Instance.OnSelectClose();
        // The closing panel must be gone before the way to the gifts is asked whether it can show.
        PlayInRealTimeUntil(static () => !Takeover.IsAny);
        var way = Scenes.FindFirst<UserNotifyGifts>();
        // A waiting gift isn't enough: a match must have been played, too. Afterwards only an
        // untaken gift leads there.
        Assert.False(way.CanShow());
        UiBottomBar.Instance._MatchPlayed = true;
        Assert.Equal(!isTaken, way.CanShow());
    }

    /// <summary>The service lists it again, since it never heard that it was taken. It used to be paid again.</summary>
    [Fact]
    public async Task A_gift_that_was_taken_while_the_service_was_away_is_paid_once_and_returned_later()
    {
        await using var service = await StartServiceAsync();
        SendCashToBob(service);
        OpenGifts(service, Bob);
        PlayInRealTimeUntil(static () => Inbox.GetCurrentGiftsCount() == 1);
        // Web requests fail from here on, and null leaves the others to their usual handling. Bob
        // therefore takes the gift while the service can't hear of it.
        Transfer.Script = static request => Transfer.IsWeb(request.Address) ? TransferReply.Failure("away") : null;
        Scenes.FindFirst<InboxItem>().OnClickAcceptAndReturn();
        Step(5);
        // Read after the gift was paid, so the same sum after the next launch shows that it wasn't
        // paid again.
        var cash = UserData.pInstance.SoftCurrency;
        OpenGifts(service, Bob);
        PlayInRealTimeUntil(static () => !GiftsPanel.Rules.CanSendGift(Ann));
        Assert.Equal((cash, 0), (UserData.pInstance.SoftCurrency, Inbox.GetCurrentGiftsCount()));
    }

    /// <summary>For some seconds the line seemed to be down. She read that it was sent, as the guest that she had been, and he had no such friend.</summary>
    [Fact]
    public async Task A_gift_of_an_account_comes_from_the_account_on_a_shaky_line()
    {
        await using var service = await StartServiceAsync();
        Play(service, Ann);
        Connect();
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline;
        Step(3);
        // The panel is opened by hand, since OpenGifts would launch the game again and lose the
        // state that is tested.
        UiBottomBar.Instance.OnClickGift();
        PlayInRealTimeUntil(static () => GiftsPanel.HasInstance() && GiftsPanel.Instance.isShown);
        SendCashToBob();
        // The game's own word isn't enough here: the gift must have reached the service with Bob
        // as its receiver.
        PlayUntilKept("SELECT id FROM gifts WHERE receiver = $0", Bob);
    }

    private void SendCashToBob(GameService service)
    {
        OpenGifts(service, Ann);
        SendCashToBob();
    }

    /// <summary>
    /// Needs the open gifts panel of a player who may still give to Bob; otherwise the wait at the
    /// end would be over at once and prove nothing.
    /// </summary>
    private void SendCashToBob()
    {
        GiftsPanel.Instance.OnRequestGift();
        GiftsPanel.Instance._GiftsSendAndRequest._Menu._Done.Object.Send("OnClick");
        PlayInRealTimeUntil(static () => !GiftsPanel.Rules.CanSendGift(Bob));
    }

    private void OpenGifts(GameService service, string player)
    {
        Play(service, player);
        UiBottomBar.Instance.OnClickGift();
        PlayInRealTimeUntil(static () => GiftsPanel.HasInstance() && GiftsPanel.Instance.isShown);
    }
}
