/*
 * Checks how a player's profile is created, stored, read back, replaced by the service's copy and
 * uploaded. The profile is static state that lives in UserData.pInstance, and its stored form is
 * the text under "playerData.json" in Preferences, so most tests load, change something and then
 * look at both. Restart stands for a new start of the game: it clears the static state and puts
 * back only that text and the device's id. Requests end in a ScriptedService, whose calls show
 * what was uploaded.
 */
using System.Text.Json;

namespace Ostrelle.Game.Tests;

public class UserDataTests : GameTest
{
    private readonly ScriptedService service;

    public UserDataTests()
    {
        service = new ScriptedService();
        ProductConfig.ServiceAddress = "http://service";
        WebServiceConfig.SetDefaults();
    }

    [Fact]
    public void A_new_player_gets_an_identity_and_some_money()
    {
        // The setting gives the 25 in soft currency; the 10 in hard currency is the default.
        GameDataConfig.Use("InitialCash:25");
        var user = UserData.Load();
        Assert.Equal((25, 10, "Guest-" + user.BuddyCode, Device.Id, 1), (user.SoftCurrency, user.HardCurrency, user.PlayerName, user.UUID, user.SessionCount));
        using var stored = JsonDocument.Parse(Preferences.GetText("playerData.json"));
        // Load stores the new profile before it counts the session, so the text still says 0 where
        // the live profile says 1.
        Assert.Equal(0, stored.RootElement.GetProperty("SessionCount").GetInt32());
        Assert.Equal("0001-01-01T00:00:00", stored.RootElement.GetProperty("LastSyncTime").GetString());
    }

    /// <summary>Whoever had closed the game in the locker room was seen in his old clothes until he went there again.</summary>
    [Fact]
    public void A_picture_in_other_clothes_is_taken_anew_at_the_next_start()
    {
        var user = UserData.Load();
        FileUtilities.WriteToFile("Avatar.png", Picture.EncodePng(new Texture(8, 8, new byte[8 * 8 * 4])));
        // Without this mark the picture on the disk counts as current, so the first LoadPicture
        // takes it as it is. The change of shirt below has to make it old again, even though it is
        // made with save: false.
        Preferences.Delete("PictureIsOld");
        user.LoadPicture();
        Assert.True(UserData.pAvatarPicture);
        Assert.False(UserData.pIsTakingPicture);
        user.SavePlayerCustomizationByType(ArticleType.shirt, "Citrus_Shirt", save: false);
        user.LoadPicture();
        Assert.True(UserData.pIsTakingPicture);
    }

    /// <summary>Who was asked which of two profiles is his read "Played 21 min ago" beside the one that he had just played.</summary>
    [Fact]
    public void Until_the_login_a_player_has_played_last_before_this_run()
    {
        // Month, day and a twelve-hour clock: 8:00:00 PM must come back as 20 o'clock on 26
        // December. It has to be stored and loaded again, since the value from before this run is
        // what counts until the login.
        UserData.Load().LastCheckinTime = "12/26/2026 8:00:00 PM";
        UserData.SaveLocal();
        var user = UserData.Load();
        Assert.Equal(new(2026, 12, 26, 20, 0, 0), user.LastPlayed);
        UserData.pLoggedIn = true;
        // The current time is read first and LastPlayed after it, so the difference may be
        // slightly below zero; that is what the one second is for.
        Assert.InRange(ServerTime.pCurrentTime - user.LastPlayed, TimeSpan.FromSeconds(-1), TimeSpan.FromMinutes(5));
    }

    /// <summary>The text is stored and sent: other versions rely on its keys.</summary>
    [Fact]
    public void The_stored_record_has_these_keys_in_this_order()
    {
        UserData.Load();
        using var stored = JsonDocument.Parse(UserData.LoadLocalJson());
        // EnumerateObject follows the order of the text, so a key that is added, dropped, renamed
        // or moved fails here.
        Assert.Equal(
            "HardCurrency SoftCurrency TotalTournamentsWon TotalOnevsXWon TotalPWFWon TotalSCWinningsMM TotalSCWinningsFM PWFWinStreak " +
            "VsGlobalWinStreak TournamentWinStreak TotalSCWinningsMisc TotalMedals CurrentMedals TotalWinningsLB Zone Score TotalGoals " +
            "SessionCount FBConnectShown FBConnectRewarded UseAvatarPic ServerOverride NotifyFriendOnline NotifyChallengeReceived " +
            "NotifyGiftSent LocalNotificationsEnabled ThreeRoundUnlocked FourPlayersUnlocked VsGlobalToggleClicked TournamentToggleClicked " +
            "Language Country PlayerName PlayerLastName BuddyCode UUID FBID energyData LastCheckinTime LastSyncTime _GameModeInfo " +
            "CareerProgress UnlockedGates tutorialHistory BlockedUsers CustomData JersyData CustomizationData PlayerOwnedItems " +
            "MultiplayerAvgScore TotalMatchesPlayed",
            string.Join(' ', stored.RootElement.EnumerateObject().Select(p => p.Name)));
    }

    /// <summary>The count is put into the text that is there, not written anew.</summary>
    [Fact]
    public void Each_save_that_changes_something_is_counted_in_the_stored_text()
    {
        var user = UserData.Load();
        UserData.pLoggedIn = true;
        var counts = new HashSet<string>();
        for (var save = 0; save < 3; save++)
        {
            user.TotalGoals++;
            UserData.SaveLocal();
            // After each save the local text and the one in Preferences must be the same, with the
            // count already in it.
            Assert.Equal(Preferences.GetText(UserData.SaveKey), UserData.LoadLocalJson());
            // A set keeps equal values once, so three saves give three entries only if "Lineage"
            // changed each time.
            counts.Add(UserData.GetString("Lineage"));
        }
        Assert.Equal(3, counts.Count);
    }

    [Fact]
    public void A_profile_comes_back_with_all_that_features_keep_in_it()
    {
        var user = UserData.Load();
        user.AddTieredMatchesWonForMode(2, 3, GameType.TwoRounds);
        user.SetCustomData("NextPlayTime", new DateTime(2030, 1, 2, 3, 4, 5, DateTimeKind.Utc));
        user.SetJersyInfo("ZOË", "10", CustomJerseyColor.GREEN);
        // The score is beyond int.MaxValue (2,147,483,647), so a field or a reader of 32 signed
        // bits would lose it.
        user.CareerProgress = [new MatchInfo { highScore = 4_000_000_000, matchBalls = [true, false, true] }];
        user.energyData = new PlayerEnergyData { energyCount = 5 };
        UserData.Save();
        Restart();

        var back = UserData.Load();
        Assert.Equal(3, back.GetTierInfoForMode(2, GameType.TwoRounds).TotalWins);
        // Custom data comes back as text: the date in ISO form with its Z for UTC. The colour
        // below comes back as its number, 4 for GREEN.
        Assert.Equal("2030-01-02T03:04:05Z", UserData.GetString("NextPlayTime"));
        Assert.Equal(("ZOË", 4), (back.GetJersyDataByKey("jersyName"), back.GetJersyDataByKey("color")));
        Assert.Equal((4_000_000_000, true), (back.CareerProgress[0].highScore, back.CareerProgress[0].matchBalls[2]));
        Assert.Equal(5, back.energyData.energyCount);
        Assert.Equal(user.BuddyCode, back.BuddyCode);
    }

    /// <summary>All progress used to be overwritten by a new profile at once.</summary>
    [Theory]
    [InlineData("""{"HardCurrency":5,"SoftCurrency":""")]
    [InlineData("""{"HardCurrency":5,"SoftCurrency":{}}""")]
    [InlineData("not a profile")]
    [InlineData("[]")]
    [InlineData("""{"code":500,"message":"Internal"}""")]
    public void A_profile_that_cannot_be_read_is_kept_aside(string text)
    {
        // The rows are a text cut off in the middle, a value of the wrong type, no JSON at all, an
        // array, and an object without a single key of a profile. Even where HardCurrency 5 stands
        // before the break, nothing of it is taken over: the player gets a new profile with 10,
        // and the whole text moves to the ".bad" key.
        Preferences.Set("playerData.json", text);
        var user = UserData.Load();
        Assert.Equal(10, user.HardCurrency);
        Assert.StartsWith("Guest-", user.PlayerName);
        Assert.Equal(text, Preferences.GetText("playerData.json.bad"));
    }

    [Fact]
    public void The_last_three_texts_that_could_not_be_read_are_kept()
    {
        foreach (var text in new[] { "one", "two", "three", "four" })
        {
            Preferences.Set("playerData.json", text);
            UserData.Load();
        }
        // The newest text takes the key without a number and pushes the others on by one. After
        // four of them "four" is at the front, "three" at 2 and "two" at 3, and "one" has dropped
        // out.
        Assert.Equal(["four", "three", "two"], new[] { "", "2", "3" }.Select(end => Preferences.GetText("playerData.json.bad" + end)));
    }

    [Fact]
    public void A_profile_of_another_version_loads_with_defaults_for_what_it_lacks()
    {
        // A profile with an unknown key and with nulls is still a readable one. What it lacks gets
        // the default (10 in hard currency), and the foreign UUID gives way to this device's id.
        Preferences.Set("playerData.json", """{"SoftCurrency":77,"UUID":"elsewhere","Gone":[1],"CustomData":null,"PlayerOwnedItems":null}""");
        var user = UserData.Load();
        Assert.Equal((77, 10, Device.Id), (user.SoftCurrency, user.HardCurrency, user.UUID));
        // These two calls would fail if the nulls in the text had been left in place of the
        // collections.
        user.AddToOwnedItems("ball", 1, inSave: false);
        user.SetCustomData("key", 1);
        Assert.False(Preferences.Has("playerData.json.bad"));
    }

    [Fact]
    public void The_services_profile_replaces_the_live_one_and_keeps_its_listeners()
    {
        var heard = 0;
        UserData.Load().OnCurrencyUpdate.Add(() => heard++);
        UserData.SetSaveData("""{"SoftCurrency":500,"PlayerName":"Ada"}""");
        Assert.Equal(("Ada", Device.Id), (UserData.pInstance.PlayerName, UserData.pInstance.UUID));
        UserData.pInstance.AddSoftCurrency(1);
        // The listener was added to the profile before the exchange, yet hears the change to the
        // new one. It is called once in all, so the exchange itself is not announced as a change
        // of currency.
        Assert.Equal(1, heard);
        Assert.Contains("\"SoftCurrency\":501", Preferences.GetText("playerData.json"));
    }

    /// <summary>Such an answer used to add a random outfit to the profile and save it.</summary>
    [Theory]
    [InlineData("TRUE")]
    [InlineData("false")]
    [InlineData("<html>502 Bad Gateway</html>")]
    [InlineData("""{"message":"try later"}""")]
    [InlineData("""{"SoftCurrency":1,"CareerProgress":"none"}""")]
    [InlineData("null")]
    [InlineData("""{"\ud800":1,"SoftCurrency":1}""")]
    [InlineData("""{"SoftCurrency":1,"PlayerName":"\ud800"}""")]
    [InlineData("""{"SoftCurrency":1,"CustomData":{"a":["\ud800"]}}""")]
    [InlineData("""{"SoftCurrency":1,"_GameModeInfo":{"OneVsOne":{"_GameType":"Chess"}}}""")]
    [InlineData(null)]
    public void Other_answers_of_the_service_leave_the_profile_alone(string answer)
    {
        var user = UserData.Load();
        // The extra 90 sets this profile apart from a fresh one, so a silent reset would show in
        // the stored text.
        user.AddSoftCurrency(90);
        var stored = Preferences.GetText("playerData.json");
        UserData.SetSaveData(answer);
        Assert.Same(user, UserData.pInstance);
        Assert.Equal(stored, Preferences.GetText("playerData.json"));
    }

    /// <summary>Gaps and numbers out of all bounds may come from elsewhere; the game has to go on with them.</summary>
    [Fact]
    public void A_profile_with_gaps_can_be_used_and_saved()
    {
        UserData.Load();
        UserData.SetSaveData("""
            {"SoftCurrency":7,"PlayerName":null,"Country":null,"CustomData":{"huge":1e999,"none":null},"CareerProgress":[null],
            "_GameModeInfo":{"OneVsOne":{"_GameType":"OneVsOne","_Tiers":[null]}},"PlayerOwnedItems":{"ball":null},"tutorialHistory":[null]}
            """);
        // Read the instance only after SetSaveData, which may put another object in its place.
        var user = UserData.pInstance;
        Assert.Equal(7, user.SoftCurrency);
        Assert.Equal(0, user.GetPlayersTotalMatches());
        user.AddToOwnedItems("ball", 1, inSave: true);
        Restart();
        // The null for "ball" counts as none, so one more makes "1". Load stands first in the
        // tuple and is evaluated first, so pInstance beside it is already the reloaded profile.
        Assert.Equal((7, "1"), (UserData.Load().SoftCurrency, UserData.pInstance.PlayerOwnedItems["ball"]));
    }

    /// <summary>A reset used to keep everything.</summary>
    [Fact]
    public void A_reset_begins_anew()
    {
        UserData.Load().AddSoftCurrency(90);
        UserData.ResetPlayerData();
        Assert.Equal(10, UserData.pInstance.SoftCurrency);
        // The comma matters: before the reset the player had 10 + 90 = 100, and "SoftCurrency":10
        // alone would be found in that as well.
        Assert.Contains("\"SoftCurrency\":10,", Preferences.GetText("playerData.json"));
    }

    /// <summary>Uploads used to overtake each other, and the service kept the older one.</summary>
    [Fact]
    public void Saves_are_uploaded_one_at_a_time_and_the_newest_last()
    {
        var user = UserData.Load();
        UserData.Save();
        UserData.pLoggedIn = true;
        UserData.Save();
        Step();
        // Neither the save before the login nor the one after it has been sent at this point;
        // GuestAccCrtd is set only below.
        Assert.Empty(service.Calls);

        Preferences.Set("GuestAccCrtd", 1);
        // The reply takes five frames, so the changes that follow fall into the time when the
        // first upload is still under way.
        service.Replies.Enqueue(new TransferReply("""{"code":200,"data":true}""", frames: 5));
        user.SubtractSoftCurrency(5);
        user.AddHardCurrency(1);
        Step();
        user.AddHardCurrency(1);
        // Dropping all loads must neither end the running upload nor lose the one that waits
        // behind it.
        ResourceManager.KillAllLoads();
        Step(3);
        user.AddHardCurrency(1);
        Assert.Single(service.Calls);
        Step(5);
        // The two changes before the first step go out together: hard 10 + 1 = 11, soft 10 - 5 =
        // 5. The states with 12 and 13 arise during that upload and wait; only the newest, 13, is
        // sent. The range leaves out the opening brace and takes the 35 characters of the first
        // two fields.
        Assert.Equal(["\"HardCurrency\":11,\"SoftCurrency\":5,", "\"HardCurrency\":13,\"SoftCurrency\":5,"], service.Calls.ConvertAll(call => ScriptedService.Data(call)[1..36]));
    }

    [Fact]
    public void Pausing_saves_and_going_on_is_a_new_session()
    {
        var user = UserData.Load();
        user.Score = 5;
        UtBehaviour.OnAppPauseEvent.Raise(true);
        Assert.Contains("\"Score\":5", Preferences.GetText("playerData.json"));
        // Load counted session 1, and coming back from a pause makes it 2. Both events store the
        // profile without a call to Save here.
        UtBehaviour.OnAppPauseEvent.Raise(false);
        Assert.Contains("\"SessionCount\":2", Preferences.GetText("playerData.json"));
    }

    [Fact]
    public void Only_what_the_player_has_can_be_spent()
    {
        var user = UserData.Load();
        var told = 0;
        user.OnCurrencyUpdate.Add(() => told++);
        // The player has 10, so 11 is refused as a whole and no listener is called. Exactly 10 is
        // allowed and leaves zero.
        Assert.False(user.SubtractCurrency(CurrencyType.SoftCurrency, 11));
        Assert.Equal(0, told);
        Assert.True(user.SubtractCurrency(CurrencyType.SoftCurrency, 10));
        Assert.Equal((0, 1), (user.SoftCurrency, told));
    }

    /// <summary>One more would have left him in debt.</summary>
    [Theory]
    [InlineData(Money.Cash)]
    [InlineData(Money.Gold)]
    public void The_richest_player_stays_rich(CurrencyType money)
    {
        var user = UserData.Load();
        // The player starts with 10, so even the first of these sums is beyond an int. It has to
        // stop at the top instead of wrapping round to a negative number.
        for (var i = 0; i < 2; i++) user.AddCurrency(money, int.MaxValue);
        Assert.True(user.SubtractCurrency(money, int.MaxValue));
    }

    [Fact]
    public void Items_count_medals_stop_at_nothing_and_scores_average()
    {
        var user = UserData.Load();
        user.AddToOwnedItems("x", 2, inSave: false);
        user.AddToOwnedItems("x", 2, inSave: false);
        Assert.Equal("4", user.PlayerOwnedItems["x"]);
        user.CurrentMedals = 3;
        UserData.UpdateCurrentMedalCount(5, add: false);
        Assert.Equal(0, user.CurrentMedals);
        // The averages are 100, then 180 / 2 = 90, then 250 / 3 = 83.3, which is given as 83.
        Assert.Equal([100, 90, 83], new[] { 100, 80, 70 }.Select(score => user.UpdateMultiplayerAvgScore("Street", 0, score)));
        Assert.Equal(0, user.GetPlayersTotalMatchesForMode("Blitz"));
    }

    [Fact]
    public void An_average_doesnt_sink_with_the_number_of_matches()
    {
        var user = UserData.Load();
        // The true average is 200. If it were cut to a whole number after each match, then past a
        // hundred matches a 300 would no longer lift it (200.5 becomes 200), while a 100 would
        // still pull it down (199.5 becomes 199). Six hundred matches make such a drift plain.
        for (var i = 0; i < 600; i++) user.UpdateMultiplayerAvgScore("Street", 0, i % 2 == 0 ? 100 : 300);
        Assert.InRange(user.GetMultiplayerAvgScore("Street"), 190, 210);
    }

    /// <summary>A disk without room for the new file leaves the old one as it is.</summary>
    [Fact]
    public void A_full_disk_leaves_the_last_saved_profile_until_there_is_room()
    {
        if (!OperatingSystem.IsLinux()) return;
        using var data = new TemporaryData();
        UserData.Load().AddSoftCurrency(5);
        Preferences.Flush();
        // Linux refuses each write to /dev/full as if the disk had no room. The link stands where
        // the new file is written before it takes the old one's place, so the flush fails there
        // and the file with 15 has to survive.
        File.CreateSymbolicLink(Preferences.File + ".new", "/dev/full");
        UserData.pInstance.AddSoftCurrency(5);
        Preferences.Flush();
        // The backslash belongs to the text: the profile is a string within the JSON of the
        // preferences, so its quotation marks are escaped.
        Assert.Contains("""SoftCurrency\":15,""", File.ReadAllText(Preferences.File));

        File.Delete(Preferences.File + ".new");
        // Nothing has changed since the failed flush, so this one writes 20 only if the failure
        // left the data marked as unsaved.
        Preferences.Flush();
        Assert.Contains("""SoftCurrency\":20,""", File.ReadAllText(Preferences.File));
    }

    [Fact]
    public void Who_lost_the_id_of_his_device_keeps_what_is_his_under_a_code_of_his_own()
    {
        UserData.CreateDefaultUserData();
        UserData.pInstance.AddHardCurrency(500);
        var code = UserData.pInstance.BuddyCode;
        // Another device id with the same stored text: the 500 + 10 in hard currency stay, but the
        // buddy code has to be a new one.
        Restart(new string('a', 32));

        Assert.Equal(510, UserData.Load().HardCurrency);
        Assert.NotEqual(code, UserData.pInstance.BuddyCode);
    }

    /// <summary>Forgets all but what is stored.</summary>
    private static void Restart(string device = null)
    {
        // The text and the id must be read before the reset, which clears the state that they are
        // read from.
        var stored = Preferences.GetText("playerData.json");
        var id = device ?? Device.Id;
        ClassState.Reset();
        Log.ToConsole = false;
        Device.Id = id;
        Preferences.Set("playerData.json", stored);
    }
}
