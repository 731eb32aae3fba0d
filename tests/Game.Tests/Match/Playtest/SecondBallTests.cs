namespace Ostrelle.Game.Tests;

[Collection("game")]
public sealed class SecondBallTests
{
    private const int Tries = 200;

    /// <summary>Only experts got it, and everybody else stood before the gates of the cities for a week.</summary>
    [Theory]
    [InlineData(6)]
    [InlineData(14)]
    [InlineData(20)]
    [InlineData(33)]
    [InlineData(47)]
    [InlineData(58)]
    [InlineData(70)]
    public void One_of_three_wins_of_a_beginner_brings_the_second_ball(int level)
    {
        using var player = new LevelPlayer(PlayerSkill.Beginner);
        var wins = player.WinGames(level - 1, Tries);
        Assert.InRange(wins.Count(static win => win.Balls > 1) * 100 / wins.Count, 20, 48);
    }
}
