using Xunit.Abstractions;

namespace Ostrelle.Game.Tests;

/// <summary>Thirty days of play by the shipped values; the output tells what comes in, what goes out and what is owned.</summary>
public class ThirtyDaysTests : EconomyTest
{
    private const int Lives = 12;

    private readonly ITestOutputHelper output;
    private readonly List<BallStyle> balls =
    [
        new() { ID = "ballStreet", _RequiredCards = 3 }, new() { ID = "ballBreeze", _RequiredCards = 5 },
        new() { ID = "ballRocket", _RequiredCards = 8 }, new() { ID = "ballSwerve", _RequiredCards = 10 },
        new() { ID = "ballComet", _RequiredCards = 12 }, new() { ID = "ballSilk", _RequiredCards = 15 },
        new() { ID = "ballOrbit", _RequiredCards = 20 }, new() { ID = "ballStorm", _RequiredCards = 25 },
    ];

    public ThirtyDaysTests(ITestOutputHelper output)
    {
        this.output = output;
        LockerRoomLogic.articleCat.balls = balls;
        StartServices();
    }

    [Theory]
    [Trait("Category", "Slow")]
    [InlineData(false, 20)]
    [InlineData(true, 20)]
    [InlineData(false, 90)]
    [InlineData(true, 90)]
    public void Nobody_is_stuck_and_nobody_has_everything_in_a_week(bool isCareless, int minutes)
    {
        var lives = Enumerable.Range(0, Lives).Select(seed => Live(isCareless, minutes, seed)).OrderBy(static life => life.Player.Income).ToList();
        foreach (var (luck, life) in new[] { ("bad", lives[0]), ("usual", lives[Lives / 2]), ("good", lives[^1]) })
            output.WriteLine($"{(isCareless ? "careless" : "careful")}, {minutes} minutes twice a day, {luck} luck\n{life.Text}");
        Assert.All(lives, life =>
        {
            Assert.Equal(0, life.Player.StuckSessions);
            Assert.InRange(life.Player.BallsOwned[6], 1, balls.Count - 1);
            Assert.InRange(life.Player.BallsOwned[29], balls.Count / 2, balls.Count);
        });
    }

    private (SimulatedPlayer Player, string Text) Live(bool isCareless, int minutes, int seed)
    {
        Chance.Seed(seed);
        UserData.CreateDefaultUserData();
        EnergyManager.GetInstance().ReadEnergyData();
        BagManager.AwardPlayersReward(BagManager.GetRewardsFor(BagManager.Prob_RuleKey_Default, BagManager.BagID_FTUE));
        var player = new SimulatedPlayer(isCareless, minutes * 60, Wait);
        return (player, player.Play(days: 30));
    }
}
