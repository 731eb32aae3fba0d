using Ostrelle.Backend;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Game.Tests;

/// <summary>Two players of one service, one after the other on this machine.</summary>
public sealed class FriendFlowTests : FlowTest
{
    [Fact]
    public async Task Two_players_become_friends_by_a_code()
    {
        await using var service = await StartServiceAsync();
        Play(service.Address, "ann");
        var ann = UserData.pBudyCode;
        // The service hears of her with the first save.
        PlayInRealTimeUntil(static () => UserData.pAvatarPicture);

        Play(service.Address, "bob");
        var bob = UserData.pBudyCode;
        UiAddFriends.ShowUi();
        PlayInRealTimeUntil(static () => Scenes.FindFirst<UiAddFriends>() is { isShown: true });
        var screen = Scenes.FindFirst<UiAddFriends>();
        screen._Input.Value = ann.ToUpperInvariant();
        screen.OnBuddyCodeChange(screen._Input.Value);
        screen.OnClickAdd();
        PlayInRealTimeUntil(() => screen._Input.Value.Length == 0);
        Assert.Equal([ann], FriendManager.GetBuddyRequestsSent());

        Play(service.Address, "ann");
        List<ZVPlayerInfo> asking = null;
        WSBuddySystem.GetBuddyRequests((_, data, _) => asking = Json.Read<List<ZVPlayerInfo>>(data), null);
        PlayInRealTimeUntil(() => asking is not null);
        Assert.Equal(bob, Assert.Single(asking)._BuddyCode);
        FriendRequests.Accept(asking[0], static () => FriendManager.LoadGuestFriends());
        PlayInRealTimeUntil(() => FriendManager.IsFriendByBuddyCode(bob));

        Play(service.Address, "bob");
        PlayInRealTimeUntil(() => FriendManager.IsFriendByBuddyCode(ann));
        UiProfile.ShowUi(FriendManager.pFriends[0]._UUID);
        PlayInRealTimeUntil(static () => Scenes.FindFirst<UiProfile>() is { isShown: true });
        var profile = Scenes.FindFirst<UiProfile>();
        Assert.Equal(("Guest-" + ann, false), (profile._GameID.Text, profile._AddFriendBtn.Enabled));
        Assert.Equal(bob, UserData.pInstance.BuddyCode);
    }

    /// <summary>Or his friends would see a shadow until he wears something else.</summary>
    [Fact]
    public async Task Who_begins_without_a_network_shows_his_face_later()
    {
        Play("http://127.0.0.1:9", "ann");
        PlayInRealTimeUntil(static () => UserData.pAvatarPicture);
        await using var service = await StartServiceAsync();
        Play(service.Address, "ann");
        using var database = new Database(DatabaseFile);
        PlayInRealTimeUntil(() => database.Read<string>("SELECT account FROM images") is not null);
    }

    private string DatabaseFile => Path.Combine(Folder, "service.db");

    private Task<GameService> StartServiceAsync() => GameService.StartAsync(
        new ServiceOptions { Secret = ProductSettings.pInstance._SecretKey, ScrambleKey = ProductSettings.pInstance._ScrambleKey, Database = DatabaseFile });

    private void Play(string service, string player)
    {
        Launch(service, () => UserFolder.Enter(Path.Combine(Folder, player)));
        PlayInRealTimeUntil(static () => IsAtMenu && !GuiManager.pProcessing);
    }
}
