/*
 * Checks how unclaimed awards are kept with the player's profile until they are paid. The tests
 * share two awards and the sum in paid, which Collect raises through the callback it hands to
 * WaitingAwards. One test reloads the profile between adding and collecting; the other moves
 * awards out of the device's preferences. The constructor loads the profile first, since both
 * tests write into it.
 */
namespace Ostrelle.Game.Tests;

public sealed class WaitingAwardsTests : GameTest
{
    private static readonly ServerAwards prize = new() { id = "levels 739969", rewardName = "LeaderboardAwards", rewardsType = "Coins", rewardsValue = 1000, rank = 1 };
    private static readonly ServerAwards grant = new() { rewardName = "ServerAwards", rewardsType = "Cash", rewardsValue = 30 };

    private int paid;

    public WaitingAwardsTests() => UserData.Load();

    /// <summary>The service hands each out for a day. Two grants without ids are two.</summary>
    [Fact]
    public void An_award_waits_in_the_profile_and_is_collected_once()
    {
        WaitingAwards.Add([prize, grant, grant]);
        // An equal copy under a known id adds nothing; the two grants have no id and both stay.
        WaitingAwards.Add([prize with { }]);
        UserData.Load();
        Assert.Equal([prize, grant, grant], WaitingAwards.All);
        // Pays 1000 for the first prize, nothing for the second and 30 for one grant, together
        // 1030.
        foreach (var award in (ServerAwards[])[prize, prize, grant]) Collect(award);
        WaitingAwards.Add([prize]);
        Assert.Equal([grant], WaitingAwards.All);
        Assert.Equal(1030, paid);
    }

    /// <summary>"levels 739969" is the same id for all players, and the second one on a machine got nothing.</summary>
    [Fact]
    public void What_lay_on_the_device_belongs_to_the_profile_that_lies_there()
    {
        // The second settled id is that of prize, so the Add below has to be refused.
        Preferences.Set("SettledAwards", "levels 739962\nlevels 739969");
        Preferences.Set("LeaderboardAwards", "Coins|500|18250|2");
        Preferences.Set("LeagueRewardBag", "Rare");
        UserData.pInstance.Zone = "Novice";
        WaitingAwards.TakeFromDevice();
        WaitingAwards.Add([prize]);
        Assert.Equal([
            new() { rewardName = "LeaderboardAwards", rewardsType = "Coins", rewardsValue = 500, score = 18250, rank = 2 },
            new() { rewardName = "LeagueReward", rewardsType = "Rare", Zone = "Novice" },
        ], WaitingAwards.All);

        // The new profile knows no settled ids and finds nothing left on the device, so it accepts
        // the same prize.
        UserData.CreateDefaultUserData();
        WaitingAwards.TakeFromDevice();
        WaitingAwards.Add([prize]);
        Assert.Equal([prize], WaitingAwards.All);
    }

    private void Collect(ServerAwards award) => WaitingAwards.Collect(award, () => paid += award.rewardsValue);
}
