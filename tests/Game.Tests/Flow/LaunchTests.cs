/*
 * Starts the game under different connections and stored preferences, then checks which screen it
 * reaches and what the profile still holds. The first test talks to a real GameService and
 * therefore waits in real time; the other launches use an empty address or scripted replies and
 * step through frames. A second Launch within a test stands for a restart. States that must exist
 * before start-up begins, such as a forced reachability status, are set in the action handed to
 * Launch. The last test skips the launch and calls the start-up's event code directly.
 */
using Ostrelle.Backend;

namespace Ostrelle.Game.Tests;

/// <summary>From the launch to the main menu, with all kinds of web service.</summary>
public sealed class LaunchTests : FlowTest
{
    [Fact]
    public async Task A_profile_survives_a_restart_and_a_new_installation()
    {
        // The service shares the game's secret key and keeps one database for all three launches.
        // The country is set here so that the check below proves that the service's answer reached
        // the profile.
        await using var service = await GameService.StartAsync(
            new ServiceOptions { Secret = ProductSettings.pInstance._SecretKey, Database = Path.Combine(Folder, "service.db"), Country = "IN" });
        Launch(service.Address);
        PlayInRealTimeUntil(() => IsAtMenu);
        Assert.Equal("IN", UserData.pInstance.Country);
        UserData.pInstance.AddHardCurrency(25);
        var (gold, outfit) = (UserData.pInstance.HardCurrency, UserData.pInstance.GetCustomizationName(UserData.SHIRT_KEY));
        // Without this check, two missing outfits would compare as equal after the restarts.
        Assert.NotNull(outfit);

        Launch(service.Address);
        PlayInRealTimeUntil(() => IsAtMenu);
        Assert.Equal((gold, outfit), (UserData.pInstance.HardCurrency, UserData.pInstance.GetCustomizationName(UserData.SHIRT_KEY)));

        // With the local preferences deleted, the gold and the outfit can only come back from the
        // service.
        Launch(service.Address, Preferences.DeleteAll);
        PlayInRealTimeUntil(() => IsAtMenu);
        Assert.Equal((gold, outfit), (UserData.pInstance.HardCurrency, UserData.pInstance.GetCustomizationName(UserData.SHIRT_KEY)));
    }

    [Fact]
    public void Without_a_service_the_game_is_played_offline()
    {
        Launch("");
        PlayUntil(() => IsAtMenu, 5);
        UserData.pInstance.AddHardCurrency(25);
        var gold = UserData.pInstance.HardCurrency;

        Launch("");
        PlayUntil(() => IsAtMenu, 5);
        Assert.Equal(gold, UserData.pInstance.HardCurrency);
        Assert.DoesNotContain(Logged, l => l.Kind == LogKind.Exception);
    }

    [Fact]
    public void The_practice_pitch_leads_back_to_the_menu()
    {
        Launch("");
        PlayUntil(() => IsAtMenu, 5);
        ResourceManager.LoadLevel("Practice");
        // An open pitch is not enough: the loading screen must be gone too before the player
        // leaves.
        PlayUntil(() => Scenes.FindFirst<PracticeShot>() is { IsOpen: true } && !Scenes.FindFirst<UiLoadingScreen>(), 10);
        Scenes.FindFirst<PracticeHud>().Leave();
        PlayUntil(() => IsAtMenu, 5);
        Assert.DoesNotContain(Logged, l => l.Kind == LogKind.Exception);
    }

    [Fact]
    public void After_a_duel_with_the_bot_the_practice_pitch_is_as_before()
    {
        Launch("");
        PlayUntil(() => IsAtMenu, 5);
        ResourceManager.LoadLevel("Practice");
        PlayUntil(() => Scenes.FindFirst<PracticeShot>() is { IsOpen: true }, 10);
        var (round, duel) = (Scenes.FindFirst<PracticeRound>(), Scenes.FindFirst<BotDuel>());
        // Read before the duel, because the duel shortens the pause while it runs and must put
        // this value back.
        var pause = round.missPause;
        PracticeKeys.OnDuel.Raise(round);
        PlayUntil(() => duel.IsRunning, 2);
        Assert.True(duel._Cards.Active && round.missPause < pause);
        // Game time runs ten times as fast so that the duel can finish within the limit.
        Clock.Scale = 10;
        PlayUntil(() => !duel.IsRunning, 10);
        // The cards outlast the duel for a moment. The pause is compared only once they have gone.
        Assert.True(duel._Cards.Active);
        PlayUntil(() => !duel._Cards.Active, 1);
        Assert.Equal(pause, round.missPause);
    }

    /// <summary>Nothing that a service says, or fails to say, costs the player the game or the profile.</summary>
    [Theory]
    [InlineData("<html>404</html>", 1, 10)]
    [InlineData("", 1, 10)]
    [InlineData("""{"code":200,"message":"Success","data":{"error":"no such thing"}}""", 1, 10)]
    [InlineData("""{"code":200,"message":"Success","data":"{\"HardCurrency\":"}""", 1, 10)]
    [InlineData("""{"code":500,"message":"Internal Error"}""", 1, 10)]
    [InlineData("too late", 1_000_000, 22)]
    public void A_service_that_answers_nonsense_or_never_leaves_the_profile_alone(string answer, int frames, float patience)
    {
        // An offline launch first makes a profile with a known amount of gold, which the bad
        // answers must not change.
        Launch("");
        PlayUntil(() => IsAtMenu, 5);
        UserData.pInstance.AddHardCurrency(25);
        var gold = UserData.pInstance.HardCurrency;

        // The bare address gets an empty reply, and every other web request gets the answer of the
        // case. With "too late" that answer is due after 1,000,000 frames, so the menu is reached
        // only if the game stops waiting for it.
        Launch("http://service", () => Transfer.Script = request =>
            !Transfer.IsWeb(request.Address) ? null : request.Address == "http://service" ? new TransferReply("") : new TransferReply(answer, frames));
        PlayUntil(() => IsAtMenu, patience);
        Assert.Equal(gold, UserData.pInstance.HardCurrency);
    }

    /// <summary>Start-up used to wait for the next change of a status that had come before it began.</summary>
    [Theory]
    [InlineData(ReachabilityStatus.NetVerified)]
    [InlineData(ReachabilityStatus.Error)]
    [InlineData(ReachabilityStatus.Mismatch)]
    [InlineData(ReachabilityStatus.Offline)]
    public void A_connection_that_was_checked_before_is_not_waited_for(ReachabilityStatus status)
    {
        Launch("", () => ReachabilityVerifier.ForcedStatus = status);
        // The short limit is the point of the test: each of the four statuses, failures included,
        // must let start-up go on at once.
        PlayUntil(() => Scenes.Current == "Transition", 1);
    }

    [Fact]
    public void A_check_that_takes_too_long_ends_offline()
    {
        Launch("", () => ReachabilityVerifier.ForcedStatus = ReachabilityStatus.PendingVerification);
        // Pins the wait from both sides: after 4.8 seconds start-up is still waiting, and within 3
        // more the menu must be there offline.
        StepSeconds(4.8f);
        Assert.Equal("Startup", Scenes.Current);
        PlayUntil(() => IsAtMenu, 3);
    }

    /// <summary>Every new connection used to start the services anew, and a powerup then took more than one charge.</summary>
    [Fact]
    public void Connections_that_come_and_go_leave_the_services_alone()
    {
        Launch("", () => ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified);
        // Blinks once during start-up and once more at the menu, since new connections could
        // restart the services at either time.
        Blink(3);
        PlayUntil(() => IsAtMenu, 5);
        Blink(3);
        BoosterManager.AddQuantityToInventory(5, PowerupType.FireBall, inSave: false);
        PowerupManager.OnPowerupActivated.Raise(PowerupType.FireBall);
        // One activation takes one charge, 5 - 1 = 4. A handler registered twice would leave 3.
        Assert.Equal(4, BoosterManager.GetQuantityForItem(PowerupType.FireBall));

        static void Blink(int times)
        {
            // Each pair of turns goes offline and then online again, so Blink(3) makes six changes
            // and ends with a verified connection.
            for (var i = 0; i < times * 2; i++)
            {
                Step(2);
                ReachabilityVerifier.ForcedStatus = i % 2 == 0 ? ReachabilityStatus.Offline : ReachabilityStatus.NetVerified;
            }
        }
    }

    /// <summary>A launch without a name of its own used to stop the game at the gate.</summary>
    [Theory]
    [InlineData("1,5", "first|x,fifth", 5, 0, "fifth", 5)]
    [InlineData("1,5", "first|x,fifth", 6, 0, null, 0)]
    [InlineData("1,5", "first|x,fifth", 5, 5, null, 5)]
    [InlineData("1,5", "first", 5, 0, null, 5)]
    [InlineData("x,5", ",|fifth", 5, 0, null, 5)]
    [InlineData("", "", 5, 0, null, 0)]
    public void Launches_that_count_are_told_once(string counts, string names, int launch, int told, string expected, int toldThen)
    {
        // Counts and names are matched by position: with "1,5" and "first|x,fifth", launch 5 sends
        // "fifth".
        GameDataConfig.Use("LaunchCounts:" + counts, "LaunchNameTokens:" + names);
        Preferences.Set(ZVAnalyticsManager.LaunchCount, launch);
        Preferences.Set("Adjust_SessionCount", told);
        new SceneObject().Add<UiStartup>().SendCustomEvents();
        Assert.Equal(expected is null ? [] : ["App event : " + expected], Logged.FindAll(l => l.Text.StartsWith("App event")).ConvertAll(l => l.Text));
        // A launch that counts is remembered even when it has no name: with "1,5" and only
        // "first", launch 5 logs nothing but stores 5. Launch 6 is not in the list and leaves the
        // 0.
        Assert.Equal(toldThen, Preferences.GetInt("Adjust_SessionCount"));
    }
}
