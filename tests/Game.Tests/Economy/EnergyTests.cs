/*
 * Plays through the life of the player's energy: refills with the game open or closed, energy
 * above the maximum, unlimited energy and the daily videos. The clock stands still until a test
 * calls Wait, and the manager notices the new time at the next Step or ReadEnergyData. A restart
 * is played by calling ReadEnergyData again, in some tests after sending the data through Json, so
 * that only what is saved survives.
 */
namespace Ostrelle.Game.Tests;

public class EnergyTests : EconomyTest
{
    private const double Day = 24 * 60 * 60;

    private readonly EnergyManager energy;
    private readonly List<string> heard = [];

    /// <summary>
    /// Fixes the maximum at 20 and a refill at 300 seconds, on which the numbers below rest. The
    /// data is cleared and read again after that, so that the new player is filled up by these
    /// rules. The listener comes last and hears nothing of this first filling.
    /// </summary>
    public EnergyTests()
    {
        energy = StartEnergy();
        energy._BaseMaxEnergy = 20;
        energy._RecoveryEnergyDuration = 300;
        Player.energyData = null;
        energy.ReadEnergyData();
        energy.OnEnergyFull.Add(() => heard.Add("full"));
    }

    [Fact]
    public void A_new_player_is_full_of_energy() => Assert.Equal((20, 20, true), (energy.EnergyCount, energy.MaxEnergy, energy.pHasFullEnergy));

    /// <summary>The refill is due 10 seconds after the game was closed.</summary>
    [Theory]
    [InlineData(5, 3, 5.0)]
    [InlineData(10.5, 4, 299.5)]
    [InlineData(1010.2, 7, 199.8)]
    [InlineData(7200, 20, null)]
    public void Energy_comes_back_while_the_game_is_closed(double away, int count, double? nextRefill)
    {
        // From 3 energy, refills fall due at 10, 310, 610 and 910 seconds. After 1010.2 seconds
        // that makes 7, with 199.8 left until 1210. After 7200 it would be 27, which stops at 20,
        // and no refill is due any more.
        Player.energyData.energyCount = 3;
        Player.energyData._NextEnergyRefillTime = ServerTime.pCurrentTime.AddSeconds(10);
        Wait(away);
        energy.ReadEnergyData();
        Assert.Equal(count, energy.EnergyCount);
        if (nextRefill is { } left) Assert.Equal(left, energy.pNextRefillTimeLeft, 0.01);
        else Assert.Equal((DateTime.UnixEpoch, "full"), (energy.pNextRefillTime, heard.Single()));
    }

    [Fact]
    public void Energy_comes_back_while_the_game_runs()
    {
        energy.LostEnergy(2);
        Step();
        Assert.Equal(300, energy.pNextRefillTimeLeft, 0.1);
        Wait(301);
        Step();
        Assert.Equal(19, energy.EnergyCount);
        Wait(301);
        Step();
        Assert.Equal((20, DateTime.UnixEpoch), (energy.EnergyCount, energy.pNextRefillTime));
    }

    /// <summary>Whoever had bought energy lost it five minutes after his next match.</summary>
    [Theory]
    [InlineData(20, 4, 38)]
    [InlineData(0, 1, 21)]
    [InlineData(0, 2, 20)]
    [InlineData(0, 3, 20)]
    [InlineData(0, 4, 19)]
    public void A_refill_adds_nothing_above_the_maximum_and_takes_nothing_away(int bought, int spent, int left)
    {
        // Starts from 20, so 2 more and 3 spent leave 19, which the refill lifts to 20. With 20
        // bought and 4 spent, 38 stay 38, both after the refill and after SetToFullEnergy.
        energy.AddEnergy(2 + bought, clamp: false);
        energy.LostEnergy(spent);
        Wait(301);
        Step();
        Assert.Equal(left, energy.EnergyCount);
        energy.SetToFullEnergy();
        Assert.Equal(Math.Max(left, 20), energy.EnergyCount);
    }

    /// <summary>The refill and the last catch-up were noted down while the clock was a year ahead.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_waits_longer_for_a_clock_that_once_ran_ahead(bool isRestarted)
    {
        Player.energyData.energyCount = 10;
        Player.energyData._NextEnergyRefillTime = Player.energyData._LatestEnergyRecoveredTime = ServerTime.pCurrentTime.AddYears(1);
        if (isRestarted) energy.ReadEnergyData();
        Step();
        // The wait is cut to one refill's length. Spending 5 after 200 seconds doesn't start it
        // again: 101 seconds later the refill has come, and 10 - 5 + 1 makes 6.
        Assert.Equal(300, energy.pNextRefillTimeLeft, 0.1);
        Wait(200);
        energy.LostEnergy(5);
        Wait(101);
        Step();
        Assert.Equal(6, energy.EnergyCount);
    }

    /// <summary>A computer that wakes up doesn't always say so.</summary>
    [Fact]
    public void Energy_comes_back_while_the_computer_sleeps()
    {
        energy.LostEnergy(20);
        Wait(3000);
        // A single step has to make up for ten refills, 3000 / 300, without any notice of the
        // pause.
        Step();
        Assert.Equal(10, energy.EnergyCount);
    }

    [Fact]
    public void Unlimited_energy_fills_up_costs_nothing_and_ends()
    {
        energy.LostEnergy(15);
        energy.SetUnlimitedEnergyStatus(turnOn: true, 60);
        // The second purchase adds to the first, 60 + 30 = 90 minutes, so it is still on after 89
        // and over after 91.
        energy.SetUnlimitedEnergyStatus(turnOn: true, 30);
        energy.LostEnergy(4);
        Assert.Equal(20, energy.EnergyCount);
        Play(89);
        Assert.True(energy.pIsUnlimitedEnergyOn);
        Play(2);
        energy.LostEnergy(4);
        Assert.Equal((false, 16), (energy.pIsUnlimitedEnergyOn, energy.EnergyCount));
    }

    /// <summary>An hour that was bought while the clock was a year ahead lasted a year, and one from a year ago ended at once.</summary>
    [Theory]
    [InlineData(365, true, 50)]
    [InlineData(-365, true, 50)]
    [InlineData(365, false, 50)]
    [InlineData(0, false, 50)]
    [InlineData(-1.0 / 48, false, 20)]
    public void An_hour_of_unlimited_energy_is_an_hour_whatever_the_clock_says(double daysAhead, bool isSetRightInPlay, double minutesLeft)
    {
        Wait(daysAhead * Day);
        energy.SetUnlimitedEnergyStatus(turnOn: true, 60);
        Play(10);
        if (isSetRightInPlay) Wait(-daysAhead * Day);
        Step();
        // Stands for closing the game. A clock set right after this moves while the game is
        // closed: a jump back takes nothing off, but the half hour forward of the last case counts
        // as time gone by, 60 - 10 - 30 = 20.
        Player.energyData = Json.Read<PlayerEnergyData>(Json.Write(Player.energyData));
        if (!isSetRightInPlay) Wait(-daysAhead * Day);
        energy.ReadEnergyData();
        AssertLeft(minutesLeft);

        // He looks at his mail and comes back.
        Wait(Day);
        energy.ReadEnergyData();
        AssertLeft(minutesLeft);
    }

    [Theory]
    [InlineData(365, 24 * 60)]
    [InlineData(1.0 / 24, 60)]
    public void Of_an_older_versions_unlimited_energy_a_day_is_left_at_most(double daysToEnd, double minutesLeft)
    {
        // Only the end time is set here. A year is cut to 24 hours, while an hour stays an hour.
        Player.energyData._UnlimitedEnergyEndTime = ServerTime.pCurrentTime.AddDays(daysToEnd);
        energy.ReadEnergyData();
        AssertLeft(minutesLeft);
    }

    /// <summary>
    /// Moves the clock and the length of the frame together, as in real play. Wait alone moves only
    /// the clock.
    /// </summary>
    private void Play(float minutes)
    {
        Wait(minutes * 60);
        Step(delta: minutes * 60);
    }

    /// <summary>
    /// The countdown is told in seconds during a step, so the listener must be there before it.
    /// Without a call, left stays 0. The tolerance is 3 seconds.
    /// </summary>
    private void AssertLeft(double minutes)
    {
        var left = 0.0;
        energy.UnlimitedEnergyCountdown.Add(seconds => left = seconds);
        Step();
        Assert.Equal(minutes, left / 60, 0.05);
    }

    /// <summary>The settings allow five.</summary>
    [Fact]
    public void The_energys_own_videos_have_a_limit_that_ends_with_the_day()
    {
        energy.OnReachingMaxVideoCount.Add(() => heard.Add("enough"));
        // Leaves 5, so that five videos end at 10 and "full" never gets into the list that is
        // counted here.
        energy.LostEnergy(15);
        for (var video = 1; video <= 5; video++)
        {
            Assert.True(energy.CanShowFreeEnergyVideo);
            energy.RewardVideoAdEnergy();
            Assert.Equal((5 + video, video == 5 ? 1 : 0), (energy.EnergyCount, heard.Count));
        }
        Player.energyData = Json.Read<PlayerEnergyData>(Json.Write(Player.energyData));
        Assert.False(energy.CanShowFreeEnergyVideo);
        Wait(Day);
        Assert.True(energy.CanShowFreeEnergyVideo);
        // The count begins again at 1 on the new day, not at 6.
        energy.IncrementEnergyVidCount();
        Assert.Equal(1, Player.energyData._VideosWatchedCount);
    }

    [Fact]
    public void Nobody_can_spend_more_than_he_has()
    {
        energy.LostEnergy(25);
        Assert.Equal(0, energy.EnergyCount);
        Assert.Contains(Logged, static line => line.Text.Contains("You have 20 energy, but lost 25 energy"));
    }
}
