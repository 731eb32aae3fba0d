/*
 * Plays thirty simulated days for several seeds and checks that the shipped values neither starve
 * a player nor give him everything too early. The constructor starts the services, the
 * configuration and the host, which each life then uses. Live makes a new profile for a seed and
 * plays it; the test sorts the lives by income, prints three of them and holds all to the same
 * limits.
 */
using Xunit.Abstractions;

namespace Ostrelle.Game.Tests;

/// <summary>Thirty days of play by the shipped values; the output tells what comes in, what goes out and what is owned.</summary>
public class ThirtyDaysTests : EconomyTest
{
    private const int Lives = 12;

    private readonly ITestOutputHelper output;
    public ThirtyDaysTests(ITestOutputHelper output)
    {
        this.output = output;
        StartServices();
        GameDataConfig.Init();
        new SceneObject("Host").Add<HostSystem>();
        Step(3);
    }

    [Theory]
    [Trait("Category", "Slow")]
    [InlineData(false, 20)]
    [InlineData(true, 20)]
    [InlineData(false, 90)]
    [InlineData(true, 90)]
    public void Nobody_is_stuck_and_nobody_has_everything_in_a_week(bool isCareless, int minutes)
    {
        // ToList plays the lives here, once and one after another; they share the static profile,
        // and a lazy sequence would play them again at each use.
        var lives = Enumerable.Range(0, Lives).Select(seed => Live(isCareless, minutes, seed)).OrderBy(static life => life.Player.Income).ToList();
        foreach (var (luck, life) in new[] { ("bad", lives[0]), ("usual", lives[Lives / 2]), ("good", lives[^1]) })
            output.WriteLine($"{(isCareless ? "careless" : "careful")}, {minutes} minutes twice a day, {luck} luck\n{life.Text}");
        var balls = LockerRoomLogic.articleCat.balls;
        var clothes = LockerRoomLogic.articleCat.shirts.Count * 4;
        Assert.All(lives, life =>
        {
            Assert.Equal(0, life.Player.StuckSessions);
            // The lists count days from 0, so a FirstWeek of 6 is the seventh day and 29 the
            // thirtieth. The upper limit leaves at least one ball to be wanted.
            Assert.InRange(life.Player.BallsOwned[life.Player.FirstWeek], 1, balls.Count - 1);
            Assert.InRange(life.Player.BallsOwned[29], balls.Count / 2, balls.Count);
            Assert.InRange(life.Player.ClothesOwned[life.Player.FirstWeek], 5, clothes / 4);
        });
    }

    private (SimulatedPlayer Player, string Text) Live(bool isCareless, int minutes, int seed)
    {
        // The seed comes first, so that the opening bag is drawn from it too, and the new profile
        // comes before the bag whose rewards it receives.
        Chance.Seed(seed);
        UserData.CreateDefaultUserData();
        EnergyManager.GetInstance().ReadEnergyData();
        BagManager.AwardPlayersReward(BagManager.GetRewardsFor(BagManager.Prob_RuleKey_Default, BagManager.BagID_FTUE));
        var player = new SimulatedPlayer(isCareless, minutes * 60, Wait);
        return (player, player.Play(days: 30));
    }
}
