namespace Ostrelle.Game.Tests;

[Collection("game")]
public sealed class ThirdBallTests
{
    private const int Tries = 60;

    /// <summary>Either the best got all three at once and never came back, or nobody could get the third.</summary>
    [Theory]
    [InlineData(6)]
    [InlineData(10)]
    [InlineData(14)]
    [InlineData(20)]
    [InlineData(33)]
    [InlineData(47)]
    [InlineData(70)]
    public void A_very_good_player_gets_two_balls_and_comes_back_for_the_third(int level)
    {
        using var player = new LevelPlayer(PlayerSkill.Expert);
        var earned = new List<int>();
        for (var i = 0; i < Tries; i++)
        {
            Chance.Seed(i * 1000 + level);
            if (player.Wins(level - 1, out var balls)) earned.Add(balls);
        }
        Assert.InRange(earned.Average(), 1.6, 2.4);
        Assert.InRange(earned.Count(static balls => balls == 3), Tries / 20, Tries * 2 / 5);
    }
}
