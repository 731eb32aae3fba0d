/*
 * Checks what is left of a player's gold, matches and picture when files are damaged, calls fail
 * or answers are lost. A test starts the game with Play or Launch, changes the profile, gets in
 * the way of something and often starts again. It then compares up to three places:
 * UserData.pInstance in the running game, Kept() at the service, and rows read straight from the
 * database. Transfer.Script decides about calls: null lets a call through, a reply takes its
 * place. As a real service answers, most waits are PlayInRealTimeUntil; StepSeconds moves the game
 * on where a retry has to fall due.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What a player has earned outlives damaged files and lost answers, with a real web service.</summary>
public sealed class ProgressTests : KeptProgressTest
{
    /// <summary>A profile that had just begun anew used to overwrite the service's good one.</summary>
    [Fact]
    public void A_damaged_profile_comes_back_from_the_service()
    {
        // The first start makes the account with the 10 gold of a new player; Earn brings that to
        // 1000. The next start meets the damaged file.
        Play();
        Earn(990);
        Play(DamageProfile);
        // Both sides are compared, for a repaired game with an overwritten account, or the other
        // way round, would be a loss too.
        Assert.Equal((1000, 1000), (UserData.pInstance.HardCurrency, Kept().HardCurrency));
    }

    /// <summary>So it did when the damage was found offline and the service came back later.</summary>
    [Fact]
    public void A_damaged_profile_comes_back_after_a_game_without_the_service()
    {
        Play();
        Earn(990);
        // The damage and the failing initGuest fall into the same start, so the game can't learn
        // of the 1000 gold and goes on with a new profile.
        Launch(Service.Address, () =>
        {
            DamageProfile();
            Transfer.Script = static call => call.Address.EndsWith("/initGuest") ? TransferReply.Failure("no way") : null;
        });
        PlayInRealTimeUntil(() => IsAtMenu);
        // The new profile now has 10 + 5 = 15 gold, something that could be sent by mistake.
        UserData.pInstance.AddHardCurrency(5);
        PlayForASecond();
        Assert.Equal(1000, Kept().HardCurrency);
        Play();
        Assert.Equal((1000, 1000), (UserData.pInstance.HardCurrency, Kept().HardCurrency));
        // The 15 gold gave way to the 1000, but the profile that held them is put aside under this
        // name.
        Assert.Contains("\"HardCurrency\":15,", Preferences.GetText("playerData.json.bad"));
    }

    /// <summary>No match with others began for him until he started the game again.</summary>
    [Fact]
    public void Who_begins_without_a_connection_has_his_account_as_soon_as_there_is_one()
    {
        Launch(Service.Address, static () => ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline);
        PlayInRealTimeUntil(() => IsAtMenu);
        UserData.pInstance.AddHardCurrency(5);
        // Proves that the 5 gold came before there was an account, so that they have to be carried
        // into it.
        Assert.False(Utilities.IsGuestAccountCreated());
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
        // No new start happens in between: the change of the status alone has to bring the account
        // and the multiplayer connection.
        PlayInRealTimeUntil(static () => Utilities.IsGuestAccountCreated() && ZVMultiplayerManager.pIsConnected);
        Assert.Equal(15, Kept().HardCurrency);
    }

    /// <summary>He had none all evening, for nothing asked again. Later it was the evening's last save that was never sent.</summary>
    [Fact]
    public void What_did_not_reach_the_service_is_sent_again_by_itself()
    {
        // The network is there and only initGuest fails, unlike a start that is offline, so no
        // change of status can set off the next try.
        Launch(Service.Address, static () => Transfer.Script = static call => call.Address.EndsWith("/initGuest") ? TransferReply.Failure("no way") : null);
        PlayInRealTimeUntil(() => IsAtMenu);
        UserData.pInstance.AddHardCurrency(5);
        PlayForASecond();
        Transfer.Script = static _ => null;
        // Lets a retry that waits by the game's clock fall due. Nothing in the test asks for it.
        StepSeconds(41);
        PlayInRealTimeUntil(static () => Utilities.IsGuestAccountCreated());
        Assert.Equal(15, Kept().HardCurrency);

        // The second half has an account already and loses a save instead: 15 + 5 = 20 has to
        // arrive without another change to the profile.
        Transfer.Script = static call => call.Address.EndsWith("/save") ? TransferReply.Failure("no way") : null;
        UserData.pInstance.AddHardCurrency(5);
        PlayForASecond();
        Transfer.Script = static _ => null;
        StepSeconds(41);
        PlayInRealTimeUntil(() => Kept().HardCurrency == 20);
    }

    /// <summary>The account was made, the answer got lost: its first state used to replace all that was played since.</summary>
    [Fact]
    public void What_was_played_after_a_lost_answer_stays()
    {
        // LoseAnswer still lets the service make the account, which the 10 gold found there show.
        // The failing saves keep it at that first state while the game plays on.
        Launch(Service.Address, () => Transfer.Script = static call =>
            call.Address.EndsWith("/initGuest") ? LoseAnswer(call) : call.Address.EndsWith("/save") ? TransferReply.Failure("no way") : null);
        PlayInRealTimeUntil(() => IsAtMenu);
        Assert.Equal(10, Kept().HardCurrency);
        UserData.pInstance.AddHardCurrency(500);
        // At this start the service offers 10 gold and the game holds 10 + 500 = 510. The larger,
        // later state has to win on both sides.
        Play();
        PlayInRealTimeUntil(() => Kept().HardCurrency == 510);
        Assert.Equal(510, UserData.pInstance.HardCurrency);
    }

    /// <summary>An older version of the game couldn't read the answer, took it for a new account and overwrote it.</summary>
    [Fact]
    public void What_a_newer_version_has_written_waits_for_it()
    {
        Play();
        UserData.pInstance.TotalGoals = 1000;
        Earn(500);
        // Puts a text where this game expects a list of matches, so it can't read the profile
        // although the JSON is valid.
        Write("UPDATE accounts SET profile = json_set(profile, '$.CareerProgress', 'in a new form')");
        var newer = Read("SELECT profile FROM accounts");
        // In the first start the unreadable profile also lies on the device; the second goes on
        // with whatever the first has left there.
        for (var start = 0; start < 2; start++)
        {
            var calls = new List<string>();
            Launch(Service.Address, () =>
            {
                Preferences.Set(UserData.SaveKey, start == 0 ? newer : Preferences.GetText(UserData.SaveKey));
                Transfer.Script = call =>
                {
                    // Keeps the last part of the address, such as "save", to tell below which
                    // calls were made.
                    calls.Add(Path.GetFileName(call.Address));
                    return null;
                };
            });
            PlayInRealTimeUntil(static () => GuiManager.HasInstance() && GuiManager.Instance.Popup.isInteractive);
            Assert.StartsWith("Your progress comes from a newer version", GuiManager.Instance.Popup.lblInfo.Text);
            GuiManager.Instance.Popup.CancelPanel();
            PlayInRealTimeUntil(() => IsAtMenu);
            // Goals, medals and gold all change, so that there is something to send if the game
            // doesn't hold back.
            UserData.pInstance.TotalGoals += 100;
            UserData.UpdateCurrentMedalCount(5, add: true);
            UserData.pInstance.AddHardCurrency(5);
            PlayForASecond();
            Assert.Empty(calls.Intersect(["save", "syncGuest", "storeUserImage"]));
            Assert.Single(calls, "initGuest");
            // The profile has to be the same text, letter for letter, and null means that the
            // player has no row on the board.
            Assert.Equal((newer, null), (Read("SELECT profile FROM accounts"), Read("SELECT member FROM board_entries WHERE member = $0", Device.Id)));
        }
        // Without the unreadable part the profile can be loaded again.
        Write("UPDATE accounts SET profile = json_set(profile, '$.CareerProgress', NULL)");
        Play();
        // 10 + 500 = 510: the 5 gold of each locked start are on neither side.
        Assert.Equal((510, 510), (UserData.pInstance.HardCurrency, Kept().HardCurrency));
    }

    /// <summary>Its players saw a grey figure in his place, until he changed his clothes.</summary>
    [Fact]
    public void Whoever_comes_to_another_service_brings_his_picture()
    {
        Play();
        FileUtilities.WriteToFile("Avatar.png", Picture.EncodePng(new Texture(8, 8, new byte[8 * 8 * 4])));
        // Names another service as the one that has the picture, so the first start has to send it
        // to this one.
        Preferences.Set("PictureKeptBy", "first.example");
        for (var start = 0; start < 2; start++)
        {
            Write("DELETE FROM images");
            Play();
            PlayForASecond();
            // The images are deleted before both starts. The first sends the picture; the second
            // finds this service noted as its keeper and sends nothing, hence null.
            Assert.Equal(start == 0 ? Device.Id : null, Read("SELECT account FROM images"));
        }
    }

    /// <summary>His friends saw a shadow until his next start.</summary>
    [Fact]
    public void Who_begins_before_the_service_answers_shows_his_face_as_soon_as_it_does()
    {
        Launch(Service.Address, static () => ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline);
        // The picture has to exist before the connection comes, or the test would pass by an
        // upload that simply came later.
        PlayInRealTimeUntil(static () => IsAtMenu && UserData.pAvatarPicture);
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
        PlayInRealTimeUntil(() => Read("SELECT account FROM images") == Device.Id);
    }

    /// <summary>
    /// No service is needed: the flag set at launch is enough for the notice, so the waits go by
    /// game time. Closing the notice has to lead on to the menu.
    /// </summary>
    [Fact]
    public void Whoever_plays_offline_for_want_of_an_update_is_told()
    {
        Launch("", static () => ProductConfig.IsServiceNewer = true);
        PlayUntil(static () => GuiManager.HasInstance() && GuiManager.Instance.Popup.isInteractive, 20);
        Assert.StartsWith("A newer version has been played here", GuiManager.Instance.Popup.lblInfo.Text);
        GuiManager.Instance.Popup.CancelPanel();
        PlayUntil(() => IsAtMenu, 20);
    }

    /// <summary>There is room for as much again.</summary>
    [Fact]
    public void Who_owns_everything_and_has_a_thousand_friends_is_kept_whole()
    {
        Play();
        var user = UserData.pInstance;
        // One won match for each that the quests have, with 20 to a stage: match 45 belongs to
        // stage 2.
        user.CareerProgress = [.. Enumerable.Range(0, QuestManager.Instance.GetTotalQuestMatches()).Select(static i => new MatchInfo { highScore = 50_000, matchBalls = [true, true, true], matchID = i, stageID = i / 20, index = i, bagAwarded = true })];
        foreach (var article in Enum.GetValues<ArticleType>().SelectMany(CatalogueManager.GetArticleList)) user.AddToOwnedItems(article.ID, 1, inSave: false);
        for (var i = 0; i < 1000; i++)
        {
            var friend = $"{Guid.NewGuid():N}";
            new PWFStats { Wins = 999, Losses = 999, Draws = 999 }.Save(friend);
            UserData.UpdateBlockedList(friend, isBlocked: true);
        }
        // Each purchase has a name of its own, so that 500 records can't fall together into one.
        for (var i = 0; i < 500; i++) new Purchase(Money.Cash, 0, static () => { }, "Challenge-" + Guid.NewGuid()).Pay();
        Earn(90);
        // The lower bound shows that the profile was really filled; the upper one leaves a third
        // of the permitted size free.
        Assert.InRange(UserData.LoadLocalJson().Length, 100_000, Shared.PlayerProfile.Largest * 2 / 3);
    }

    /// <summary>An endless id of a friend was in it, from a game that kept all of them.</summary>
    [Fact]
    public void What_the_service_refuses_stays_at_home_and_is_kept_again_as_soon_as_it_fits()
    {
        Play();
        Earn(90);
        // The key alone has 300,000 characters, which makes the profile too large for the service.
        // The 5 gold that follow are refused with it.
        UserData.AddData("Stats-" + new string('x', 300_000), "W:1,L:0,D:0");
        UserData.pInstance.AddHardCurrency(5);
        PlayForASecond();
        // 10 + 90 = 100 is the last state that the service took; the game keeps its 105.
        Assert.Equal((105, 100), (UserData.pInstance.HardCurrency, Kept().HardCurrency));
        Play();
        PlayInRealTimeUntil(() => Kept().HardCurrency == 105);
        Assert.Equal(105, UserData.pInstance.HardCurrency);
    }

    /// <summary>The service hears of the purchase or it doesn't; either way the answer is lost, and the game is closed.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_was_bought_without_a_connection_is_paid_once_and_stays(bool isHeard)
    {
        Play();
        Earn(90);
        var cash = UserData.pInstance.SoftCurrency;
        // With isHeard the service stores the purchase and just the answer is lost; without it the
        // save never gets there. Other calls pass.
        Transfer.Script = call => !call.Address.EndsWith("/save") ? null : isHeard ? LoseAnswer(call) : TransferReply.Failure("no way");
        UiShop.ShowUi(UiShop._Store, "");
        PlayInRealTimeUntil(static () => Scenes.FindFirst<UiPurchaseItem>());
        Scenes.FindAll<UiPurchaseItem>().First(static tile => tile._Value.Text == "100").OnClickingBuy();
        var popup = Scenes.FindFirst<PurchasePopUp>();
        popup.OnBuy();
        popup.OnBuy();
        PlayForASecond();
        Play();
        PlayInRealTimeUntil(() => Kept().HardCurrency == 95);
        // 100 gold less 5 is 95, for 100 cash. Had the second press or the new start paid again,
        // there would be 90 gold and 200 more cash.
        Assert.Equal((95, cash + 100, cash + 100), (UserData.pInstance.HardCurrency, UserData.pInstance.SoftCurrency, Kept().SoftCurrency));
    }
}
