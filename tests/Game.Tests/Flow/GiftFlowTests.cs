using Ostrelle.Backend;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Game.Tests;

/// <summary>Two players of one service, one after the other on this machine.</summary>
public sealed class GiftFlowTests : FlowTest
{
    private static readonly string ann = new('a', 32), bob = new('b', 32);

    private static GiftsInbox Inbox => GiftsPanel.Instance._GiftsInbox;

    [Fact]
    public async Task Friends_give_each_other_cash_once_a_day()
    {
        var clock = new HandClock { Now = new(2026, 12, 21, 10, 0, 0, TimeSpan.Zero) };
        var options = new ServiceOptions
        {
            Secret = ProductSettings.pInstance._SecretKey, ScrambleKey = ProductSettings.pInstance._ScrambleKey, Database = Path.Combine(Folder, "service.db"),
        };
        await using var service = await GameService.StartAsync(options, clock);
        using (var database = new Database(options.Database))
        {
            await database.WriteAsync("INSERT INTO players (id, is_guest, country, place, card) VALUES ($0, 1, '', 0, $1)", bob, $$"""{"_UUID":"{{bob}}","_BuddyCode":"bob"}""");
            await database.WriteAsync("INSERT INTO friends (player, friend) VALUES ($0, $1), ($1, $0)", ann, bob);
        }

        OpenGifts(service, ann);
        PlayInRealTimeUntil(static () => FriendManager.pFriends.Count == 1);
        GiftsPanel.Instance.OnRequestGift();
        var friends = GiftsPanel.Instance._GiftsSendAndRequest;
        friends._Menu._SelectAll.Object.Send("OnClick");
        friends._Menu._Done.Object.Send("OnClick");
        PlayInRealTimeUntil(static () => !GiftsPanel.Rules.CanSendGift(bob));
        Assert.Empty(friends._Menu.Picked);

        OpenGifts(service, bob);
        PlayInRealTimeUntil(static () => Inbox.GetCurrentGiftsCount() == 1);
        var cash = UserData.pInstance.SoftCurrency;
        Scenes.FindFirst<InboxItem>().OnClickAcceptAndReturn();
        Assert.Equal((cash + 200, 0), (UserData.pInstance.SoftCurrency, Inbox.GetCurrentGiftsCount()));
        PlayInRealTimeUntil(static () => !GiftsPanel.Rules.CanSendGift(ann));

        foreach (var hours in new[] { 23, 2 })
        {
            clock.Now += TimeSpan.FromHours(hours);
            OpenGifts(service, ann);
            PlayInRealTimeUntil(static () => Inbox.HasGiftFrom(bob)); // by now the host may have sent something, too
            Assert.Equal(hours == 2, Scenes.FindAll<InboxItem>().Find(static row => row.friendPicture.UserID == bob)._AcceptAndReturn.Object.Active);
        }
    }

    private void OpenGifts(GameService service, string player)
    {
        Launch(service.Address, () =>
        {
            UserFolder.Enter(Path.Combine(Folder, player));
            File.WriteAllText("device-id", File.Exists("device-id") ? File.ReadAllText("device-id") : player);
        });
        PlayInRealTimeUntil(static () => IsAtMenu && !GuiManager.pProcessing);
        UiBottomBar.Instance.OnClickGift();
        PlayInRealTimeUntil(static () => GiftsPanel.HasInstance() && GiftsPanel.Instance.isShown);
    }
}
