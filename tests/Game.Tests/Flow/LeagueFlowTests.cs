/*
 * Runs the game against a GameService whose clock is moved by hand, so that weeks end without
 * waiting. The tests post a score, advance the clock and launch the game again, which must then
 * take over what the service decided meanwhile. Results are checked on both sides: in the
 * service's database, by the device's id, and in the game's UserData. Each step waits until the
 * service has stored the one before, because moving the clock too early would put a score into the
 * wrong week.
 */
using Ostrelle.Backend;
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.Storage;
using Ostrelle.Backend.Tests;

namespace Ostrelle.Game.Tests;

/// <summary>The game's launch, the invented players and a week's end together.</summary>
public sealed class LeagueFlowTests : FlowTest
{
    [Fact]
    public async Task Whoever_leads_on_Saturday_plays_in_the_next_league_on_Sunday()
    {
        // A Saturday at 20:00 UTC; the five hours added later lead to 01:00 on Sunday, in the next
        // week.
        var clock = new HandClock { Now = new(2026, 12, 26, 20, 0, 0, TimeSpan.Zero) };
        var options = new ServiceOptions
        {
            Secret = ProductSettings.pInstance._SecretKey, ScrambleKey = ProductSettings.pInstance._ScrambleKey, Database = Path.Combine(Folder, "service.db"),
            Leagues = LeagueRules.Default,
        };
        await using var service = await GameService.StartAsync(options, clock);
        Launch(service.Address);
        PlayInRealTimeUntil(() => IsAtMenu && Kept() == "Beginner 0");
        // 400 finals at 2800 make 1,120,000, more than the 1,000,000 in winnings that are added
        // next.
        for (var i = 0; i < 400; i++) service.Rooms.FinalEntered(UserData.pBudyCode, 5, 8); // he plays for 2800 each time
        WeeklyLeague.AddWinnings(1_000_000);
        UserData.Save();
        // The score must be in the database before the clock moves, or it would miss the week that
        // is about to end.
        PlayInRealTimeUntil(() => Kept() == "Beginner 1000000");

        clock.Now += TimeSpan.FromHours(5);
        Launch(service.Address);
        // Waits for the board entry and the profile together, as the service and the game do not
        // change at the same moment.
        PlayInRealTimeUntil(() => Kept() == "Novice 0" && UserData.pInstance.Zone == "Novice");
        Assert.Equal(("Novice", 0), (UserData.pInstance.Zone, UserData.pInstance.TotalWinningsLB));

        string Kept()
        {
            using var database = new Database(options.Database);
            return database.Read<string>("SELECT zone || ' ' || score FROM board_entries WHERE member = $0 AND board LIKE 'zoned/%'", Device.Id);
        }
    }

    /// <summary>He leads the board of all levels, which brings a prize each week. Of several he got one, and on his second machine all of them again.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(5)]
    public async Task Who_stays_away_gets_what_the_service_has_awarded_him_meanwhile(int weeks)
    {
        var clock = new HandClock { Now = new(2026, 12, 26, 20, 0, 0, TimeSpan.Zero) };
        var options = new ServiceOptions
        {
            Secret = ProductSettings.pInstance._SecretKey, ScrambleKey = ProductSettings.pInstance._ScrambleKey, Database = Path.Combine(Folder, "service.db"),
            Leagues = LeagueRules.Default, HasRivals = false,
        };
        await using var service = await GameService.StartAsync(options, clock);
        Play();
        var posted = false;
        // The flag is only ever raised, so events after the completion cannot clear it.
        WSLeague.PostToGlobalLeaderboardSafeOff((inEvent, _, _) => posted |= inEvent == WebServiceEvent.COMPLETE, CareerMap.LevelLBName + "0", 900, 1, 0, 0, null);
        PlayInRealTimeUntil(() => posted && UserData.pIsAgreed && Read("SELECT count(*) || '' FROM board_entries WHERE member = $0 AND board LIKE 'zoned/%'") == "1");
        UserData.Save();
        // Writes the preferences out before the file is copied. The copy is the second machine,
        // which knows of no awards yet.
        Preferences.Flush();
        var (file, second) = (Preferences.File, Path.Combine(Folder, "second machine"));
        File.Copy(file, second);

        await GameRequest.JoinAsync(service.Address, "somebody else", options.Secret);
        using var http = new HttpClient();
        for (var week = 0; week < weeks; week++)
        {
            // The player's game stands still during this loop; somebody else's request reaches the
            // service after each week instead.
            clock.Now += TimeSpan.FromDays(7);
            (await http.SendAsync(GameRequest.Make(service.Address + "/requestAwardStatus", "somebody else", null, options.Secret))).EnsureSuccessStatusCode();
        }
        // The texts suit Read<string>, and coalesce turns the missing sum of zero awards into 0.
        var (awards, cash) = (int.Parse(Read("SELECT count(*) || '' FROM awards WHERE account = $0")), int.Parse(Read("SELECT coalesce(sum(award ->> 'rewardsValue'), 0) || '' FROM awards WHERE account = $0")));
        // There is one award more than there are weeks, but the cash stays at 1000 a week: five
        // weeks give 6 awards and 5000.
        Assert.Equal((weeks > 0 ? weeks + 1 : 0, 1000 * weeks), (awards, cash));

        for (var machine = 0; machine < 2; machine++)
        {
            Play(machine == 0 ? null : () =>
            {
                // The preferences let go of their file while the older copy replaces it, then take
                // it up again before the game starts.
                Preferences.File = null;
                File.Copy(second, file, overwrite: true);
                Preferences.File = file;
            });
            var end = 0d;
            PlayInRealTimeUntil(() =>
            {
                ReadPopup();
                // Every missing award or open bag moves the end 3 seconds ahead, so the wait also
                // covers a quiet spell in which an award given twice would show up. With no awards
                // and no bag it ends at once.
                if (CountCollected() < awards || UIBagController.pIsBagShowing) end = Clock.PreciseRealTime + 3;
                return Clock.PreciseRealTime > end;
            });
            Assert.Equal((awards, cash), (CountCollected(), UserData.pInstance.TotalSCWinningsMisc));
            Assert.Empty(WaitingAwards.All);
        }

        void Play(Action prepare = null)
        {
            Launch(service.Address, () =>
            {
                // The game's device clock must agree with the service's, or the two would be in
                // different weeks.
                Clock.Device = clock;
                prepare?.Invoke();
            });
            PlayInRealTimeUntil(() => IsAtMenu);
        }

        string Read(string query)
        {
            using var database = new Database(options.Database);
            return database.Read<string>(query, Device.Id);
        }
    }

    /// <summary>
    /// Collected awards are the lines of this list that begin with "Award-"; a missing list counts
    /// as 0.
    /// </summary>
    private static int CountCollected() => UserData.GetString("SettledPurchases", "").Split('\n').Count(static id => id.StartsWith("Award-"));

    /// <summary>
    /// Closes at most one idle popup per call, so it is called on each poll. A panel without a back
    /// button is left alone.
    /// </summary>
    private static void ReadPopup()
    {
        var popup = Scenes.FindAll<GuiPanel>().Find(static panel => panel is { _CanSetToExclusive: true, isShown: true, isInteractive: true, currentState: GuiPanel.State.Idle });
        if (popup is UiRewardsBagScreen bag) bag.ExecuteBackButton();
        else if (popup && popup._BackButton) popup._BackButton.Object.Send("OnClick");
    }
}
