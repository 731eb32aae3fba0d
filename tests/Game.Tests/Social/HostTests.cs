/*
 * Follows the host friend's challenges and gifts over hours by moving a clock that the test holds.
 * The constructor sets that clock and the server's start time before the managers start, so that
 * everything counts from the same noon. Challenge and Gifts first prompt the host to do what is
 * due and then return what there is. A test alternates them with Wait, which moves the clock
 * without stepping the game.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The host friend by the shipped rules, at noon, for a player who has just begun.</summary>
public sealed class HostTests : GameTest
{
    private readonly SetClock clock = new();

    public HostTests()
    {
        Clock.Device = clock;
        clock.Now = new DateTimeOffset(2030, 6, 1, 12, 0, 0, TimeSpan.Zero);
        ServerTime.mStartTime = Clock.UtcNow;
        new UserData { PlayerName = "Ann" };
        Utilities.GetUniqueID();
        ResourceManager.Init();
        GameDataConfig.Init();
        new SceneObject("Shots").Add<ScenarioManager>();
        new SceneObject("Host").Add<HostSystem>();
        Step(5);
    }

    /// <summary>The first one is easy, the next one comes when the last one's time is over, answered or not.</summary>
    [Fact]
    public void The_host_has_one_challenge_at_a_time()
    {
        var first = Challenge();
        Assert.Equal((0, 0L, "host-friend", Device.Id), (first.MatchData._Stage, first.ChallengerScore % 10, first.ChallengeOwnerUUID, first.Receivers[0]));
        Assert.InRange(first.ChallengerScore, 80, 150);
        Assert.NotEmpty(first.MatchData._Scenarios);
        Assert.Single(ChallengeRules.FindWaiting([]));

        ChallengePost.Send(ChallengeRules.Reject(first));
        // After exactly four hours the rejected challenge is still the current one, though it is
        // no longer offered. One minute more brings the next.
        Wait(minutes: 240);
        Assert.Equal(first.ChallengeID, Challenge().ChallengeID);
        Assert.Empty(ChallengeRules.FindReceived([]));
        Wait(minutes: 1);
        var second = Challenge();
        Assert.NotEqual(first.ChallengeID, second.ChallengeID);
        Assert.Single(ChallengeRules.FindReceived([]));

        // The clock ran a year ahead until now.
        Wait(minutes: -525_600);
        // The last challenge now lies 365 days in the future. It has to be replaced at once
        // instead of blocking new ones until then.
        Assert.NotEqual(second.ChallengeID, Challenge().ChallengeID);
    }

    /// <summary>
    /// With two matches answered the host stays in the first city, with three he has two to choose
    /// from, with eleven six.
    /// </summary>
    [Theory]
    [InlineData(2, 1)]
    [InlineData(3, 2)]
    [InlineData(11, 6)]
    public void The_host_gets_further_about(int answered, int cities)
    {
        Preferences.Set("TotalHostChallengeMatches", answered);
        var seen = new HashSet<int>();
        for (var i = 0; i < 60; i++)
        {
            seen.Add(Challenge().MatchData._Stage);
            // A minute longer than a challenge lasts, so each of the sixty rounds gets a new one
            // and every open city has its chance to turn up.
            Wait(minutes: 241);
        }
        Assert.Equal(Enumerable.Range(0, cities), seen.Order());
    }

    /// <summary>The first gift is only promised, then there is always one.</summary>
    [Fact]
    public void The_hosts_gifts_come_in_their_time()
    {
        Assert.Equal("None None", Gifts());
        Wait(minutes: 6);
        Assert.Equal("Sent None", Gifts());
        Wait(minutes: 5);
        Assert.Equal("Sent Sent", Gifts());
        // Taking the cash empties only that place; the energy gift stays. Eight hours and a minute
        // later there is cash again.
        GiftContents.Take([HostGiftingSystem.GetHostCashGiftData()]);
        Assert.Equal(("None Sent", 10 + HostSystem.GetHostCashGift()), (Gifts(), UserData.pInstance.SoftCurrency));
        Wait(minutes: 481);
        Assert.Equal("Sent Sent", Gifts());

        // The clock ran a month ahead until now.
        GiftContents.Take([HostGiftingSystem.GetHostCashGiftData()]);
        Wait(minutes: -43200);
        // The next gift was set by a clock thirty days ahead, and must not keep the player waiting
        // that long.
        Assert.Equal("Sent Sent", Gifts());
    }

    /// <summary>
    /// Negative minutes turn the clock back.
    /// </summary>
    private void Wait(int minutes) => clock.Now = clock.Now.AddMinutes(minutes);

    private static ZVChallengeData Challenge()
    {
        HostSystem.InitiateHostChallenge();
        Step(5);
        return HostChallengeSystem.GetHostChallenge();
    }

    /// <summary>
    /// Cash stands first, then energy: "None" is a gift not yet there, "Sent" one that can be
    /// taken.
    /// </summary>
    private static string Gifts()
    {
        HostSystem.InitiateHostGifting();
        return $"{HostGiftingSystem.GetHostCashGiftData().RequestType} {HostGiftingSystem.GetHostEnergyGiftData().RequestType}";
    }
}
