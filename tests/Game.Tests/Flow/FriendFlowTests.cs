/*
 * Checks how friends, connected accounts and pictures pass between a game and the service that
 * each test starts for itself. Only one game runs at a time: Begin restarts it in the folder of
 * the named player, so two players meet only through the service, and a player who returns finds
 * what her folder has kept. The tests then act on the screens directly and wait in real time for
 * each effect before the next step, because the answers come from outside the game's own clock.
 * Some force the network status or script the transfers to play a lost line.
 */
namespace Ostrelle.Game.Tests;

/// <summary>Two players of one service, one after the other on this machine.</summary>
public sealed class FriendFlowTests : FriendsFlowTest
{
    /// <summary>
    /// Ann, Bob, Ann and Bob again take turns: he asks, she accepts, and his next start must show
    /// her as a friend. Each turn waits until its effect can be seen, since the next Begin ends the
    /// running game.
    /// </summary>
    [Fact]
    public async Task Two_players_become_friends_by_a_code()
    {
        await using var service = await StartServiceAsync();
        Begin(service.Address, "ann");
        var ann = UserData.pBudyCode;
        // The service hears of her with the first save.
        PlayInRealTimeUntil(static () => UserData.pAvatarPicture);

        Begin(service.Address, "bob");
        var bob = UserData.pBudyCode;
        UiAddFriends.ShowUi();
        PlayInRealTimeUntil(static () => Scenes.FindFirst<UiAddFriends>() is { isShown: true });
        var screen = Scenes.FindFirst<UiAddFriends>();
        // Typed in capitals, yet the request below must hold the code as Ann's own game gave it.
        screen._Input.Value = ann.ToUpperInvariant();
        screen.OnBuddyCodeChange(screen._Input.Value);
        screen.OnClickAdd();
        // The emptied field is the sign that the request went through; only then is the list of
        // sent requests compared.
        PlayInRealTimeUntil(() => screen._Input.Value.Length == 0);
        Assert.Equal([ann], FriendManager.GetBuddyRequestsSent());

        Begin(service.Address, "ann");
        List<ZVPlayerInfo> asking = null;
        // The list stays null until the answer has been read, so an empty answer ends the wait too
        // and fails at Assert.Single.
        WSBuddySystem.GetBuddyRequests((_, data, _) => asking = Json.Read<List<ZVPlayerInfo>>(data), null);
        PlayInRealTimeUntil(() => asking is not null);
        Assert.Equal(bob, Assert.Single(asking)._BuddyCode);
        // Her list is loaded again only once the acceptance is through; the wait below needs Bob
        // in it.
        FriendRequests.Accept(asking[0], static () => FriendManager.LoadGuestFriends());
        PlayInRealTimeUntil(() => FriendManager.IsFriendByBuddyCode(bob));

        Begin(service.Address, "bob");
        PlayInRealTimeUntil(() => FriendManager.IsFriendByBuddyCode(ann));
        UiProfile.ShowUi(FriendManager.pFriends[0]._UUID);
        PlayInRealTimeUntil(static () => Scenes.FindFirst<UiProfile>() is { isShown: true });
        var profile = Scenes.FindFirst<UiProfile>();
        // Ann has no account, so her name is made of "Guest-" and her code, and who is a friend
        // already can't be added again.
        Assert.Equal(("Guest-" + ann, false), (profile._GameID.Text, profile._AddFriendBtn.Enabled));
        // Looking at her profile must not have put her code in place of his own.
        Assert.Equal(bob, UserData.pInstance.BuddyCode);
    }

    /// <summary>The question came back at once and lay over what he should have read, and the settings went on offering him an account.</summary>
    [Fact]
    public async Task Who_connects_on_a_dead_line_is_asked_for_his_name_once()
    {
        await using var service = await StartServiceAsync();
        Begin(service.Address, "ann");
        SettingsPanel.ShowSettingsPanel();
        PlayInRealTimeUntil(static () => Scenes.FindFirst<SettingsPanel>() is { isShown: true });
        var settings = Scenes.FindFirst<SettingsPanel>();
        settings.HandleOnFacebookPressed();
        PlayInRealTimeUntil(static () => Scenes.FindFirst<SocialDialog>() is { isInteractive: true });
        // The line dies only now, with the dialog already open. A web call gets an answer a
        // million frames away, so none arrives while the test runs.
        Transfer.Script = static call => Transfer.IsWeb(call.Address) ? new("", frames: 1_000_000) : null;
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline;
        StepSeconds(1);
        Scenes.FindFirst<SocialDialog>().Confirm();
        StepSeconds(2);
        Assert.False(Scenes.FindFirst<SocialDialog>() is { isShown: true });
        GuiManager.PlayOnWithoutNetwork();
        StepSeconds(1);
        // He reads that the connection waits, and the group around the account button is hidden in
        // the settings that were open all along.
        Assert.Equal((Localization.Get("fb_conn_waits"), false), (GuiManager.Instance.Popup.lblInfo.Text, settings.facebookButton.Parent.Active));
    }

    /// <summary>Nothing says "loading" behind the question for his name, and the thanks don't lie under the screen that asked.</summary>
    [Fact]
    public async Task Who_connects_to_find_friends_sees_his_reward()
    {
        await using var service = await StartServiceAsync();
        Begin(service.Address, "ann");
        UiAddFriends.ShowUi();
        PlayInRealTimeUntil(static () => Scenes.FindFirst<UiAddFriends>() is { isShown: true });
        Scenes.FindFirst<UiAddFriends>().OnClickConnect();
        PlayInRealTimeUntil(static () => Scenes.FindFirst<SocialDialog>() is { isShown: true });
        Assert.False(GuiManager.Instance._TransitionPanel._Sign.Object.Active);

        Scenes.FindFirst<SocialDialog>().Confirm();
        PlayInRealTimeUntil(static () => Scenes.FindFirst<RewardPopupPanel>() is { isShown: true });
        // The screen that asked has to go by itself while the reward is shown; nothing here closes
        // it.
        PlayInRealTimeUntil(static () => !Scenes.FindFirst<UiAddFriends>());
        Assert.True(FacebookManager.pIsLoggedIn);
    }

    /// <summary>The list of friends covered it, and the back key was dead.</summary>
    [Fact]
    public async Task Who_connects_to_invite_friends_opens_his_reward_first()
    {
        await using var service = await StartServiceAsync();
        Begin(service.Address, "ann");
        UiMainMenu.Instance.OnModeSelect(States.ChallengeFriends);
        PlayInRealTimeUntil(static () => UiPlayWithFriends.HasInstance() && !GuiManager.pProcessing);
        InviteFriends.ShowUI();
        PlayInRealTimeUntil(static () => Scenes.FindFirst<FacebookConnectPanel>() is { isShown: true });
        Scenes.FindFirst<FacebookConnectPanel>().OnFacebookPressed();
        PlayInRealTimeUntil(static () => Scenes.FindFirst<SocialDialog>() is { isShown: true });
        Scenes.FindFirst<SocialDialog>().Confirm();
        PlayInRealTimeUntil(static () => Scenes.FindFirst<RewardPopupPanel>() is { isShown: true });
        Assert.False(Scenes.FindFirst<InviteFriends>());
        Scenes.FindFirst<RewardPopupPanel>().OnCollect();
        PlayInRealTimeUntil(static () => Scenes.FindFirst<UiRewardsBagScreen>() is { isShown: true });
        Assert.False(Scenes.FindFirst<InviteFriends>());
        // The back key is pressed once a frame until the bag is gone, and Step lets the game act
        // on each press.
        while (Scenes.FindFirst<UiRewardsBagScreen>() is { } bag && bag)
        {
            bag.ExecuteBackButton();
            Step();
        }
        // Nobody calls ShowUI again: the list he asked for has to come back by itself after the
        // reward.
        PlayInRealTimeUntil(static () => Scenes.FindFirst<InviteFriends>() is { isShown: true });
    }

    /// <summary>She was called a guest there, and offered an account.</summary>
    [Fact]
    public async Task Who_has_no_line_still_has_her_account_in_her_profile()
    {
        await using var service = await StartServiceAsync();
        Begin(service.Address, "ann");
        Connect();
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline;
        // Gives the game time to notice that the line is gone before the profile opens.
        StepSeconds(1);
        UiProfile.ShowUi(UserData.pInstance.UUID);
        PlayInRealTimeUntil(static () => Scenes.FindFirst<UiProfile>() is { isShown: true });
        var profile = Scenes.FindFirst<UiProfile>();
        Assert.Equal(("Ann", false, true), (profile._GameID.Text, profile._FbButton.ActiveSelf, profile._PlayerOnlyGroup.Active));
    }

    /// <summary>Those whom the account brings were missing until she started the game again.</summary>
    [Fact]
    public async Task Who_starts_without_a_line_has_all_friends_when_it_is_back()
    {
        await using var service = await StartServiceAsync();
        Begin(service.Address, "ann");
        Connect();
        PlayInRealTimeUntil(static () => FriendManager.pFriends.Count > 1);
        // Not Begin, which waits for the menu only, while this start may stop at the login. The
        // status is forced in the preparation, after the reset and before Startup.Begin, so that
        // the start itself is without a line.
        Launch(service.Address, () =>
        {
            UserFolder.Enter(Path.Combine(Folder, "ann"));
            ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline;
        });
        PlayInRealTimeUntil(static () => IsAtMenu || Scenes.FindFirst<HomeLogic>() is { } home && home && home._LoginUI.isInteractive);
        if (!IsAtMenu) Scenes.FindFirst<HomeLogic>().OnClickGuestPlay();
        PlayInRealTimeUntil(static () => IsAtMenu && !GuiManager.pProcessing);
        // The line returns to the running game, and the friends must follow without another start.
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
        PlayInRealTimeUntil(static () => FriendManager.pFriends.Count > 1);
    }

    /// <summary>Or his friends would see a shadow until he wears something else.</summary>
    [Fact]
    public async Task Who_begins_without_a_network_shows_his_face_later()
    {
        Begin("http://127.0.0.1:9", "ann");
        PlayInRealTimeUntil(static () => UserData.pAvatarPicture);
        await using var service = await StartServiceAsync();
        // The same folder as before, so the picture made without a service is there, and this
        // start has to deliver it.
        Begin(service.Address, "ann");
        PlayUntilKept("SELECT account FROM images");
    }

    private void Begin(string service, string player)
    {
        // Launch enters the common folder first, so the player's own must be entered in the
        // preparation, before the game reads anything.
        Launch(service, () => UserFolder.Enter(Path.Combine(Folder, player)));
        PlayInRealTimeUntil(static () => IsAtMenu && !GuiManager.pProcessing);
    }
}
