using Ostrelle.Backend;

namespace Ostrelle.Game.Tests;

public sealed class GiftFlowTests : FriendsFlowTest
{
    private static GiftsInbox Inbox => GiftsPanel.Instance._GiftsInbox;

    [Fact]
    public async Task Friends_give_each_other_cash_once_a_day()
    {
        var clock = new HandClock { Now = new(2026, 12, 21, 10, 0, 0, TimeSpan.Zero) };
        await using var service = await StartServiceAsync(clock);

        OpenGifts(service, Ann);
        GiftsPanel.Instance.OnRequestGift();
        var friends = GiftsPanel.Instance._GiftsSendAndRequest;
        friends._Menu._SelectAll.Object.Send("OnClick");
        friends._Menu._Done.Object.Send("OnClick");
        PlayInRealTimeUntil(static () => !GiftsPanel.Rules.CanSendGift(Bob));
        Assert.Empty(friends._Menu.Picked);

        OpenGifts(service, Bob);
        PlayInRealTimeUntil(static () => Inbox.GetCurrentGiftsCount() == 1);
        var cash = UserData.pInstance.SoftCurrency;
        Scenes.FindFirst<InboxItem>().OnClickAcceptAndReturn();
        Assert.Equal((cash + GameDataConfig.GetInt("CashGiftCount", 0), 0), (UserData.pInstance.SoftCurrency, Inbox.GetCurrentGiftsCount()));
        PlayInRealTimeUntil(static () => !GiftsPanel.Rules.CanSendGift(Ann));

        foreach (var hours in new[] { 23, 2 })
        {
            clock.Now += TimeSpan.FromHours(hours);
            OpenGifts(service, Ann);
            PlayInRealTimeUntil(static () => Inbox.HasGiftFrom(Bob)); // by now the host may have sent something, too
            Assert.Equal(hours == 2, Scenes.FindAll<InboxItem>().Find(static row => row.friendPicture.UserID == Bob)._AcceptAndReturn.Object.Active);
        }
    }

    private void OpenGifts(GameService service, string player)
    {
        Play(service, player);
        UiBottomBar.Instance.OnClickGift();
        PlayInRealTimeUntil(static () => GiftsPanel.HasInstance() && GiftsPanel.Instance.isShown);
    }
}
