namespace Ostrelle.Game.Tests;

[Collection("game")]
public sealed class ThirdBallTests
{
    private const int Tries = 120;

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
        var wins = player.WinGames(level - 1, Tries);
        Assert.InRange(wins.Average(static win => win.Balls), 1.6, 2.4);
        Assert.InRange(wins.Count(static win => win.Balls == 3), Tries / 20, Tries * 2 / 5);
    }
}
