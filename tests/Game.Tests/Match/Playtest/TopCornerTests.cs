namespace Ostrelle.Game.Tests;

[Collection("game")]
public sealed class TopCornerTests
{
    private const int Shots = 100;

    /// <summary>It used to be the safest place of all: hardly any stroke toward it went over the bar.</summary>
    [Fact]
    public void The_better_a_player_draws_the_safer_the_top_corner_is()
    {
        var (corner, middle) = (PlayerSkill.All.Select(skill => Scored(skill, 2.3f)).ToList(), PlayerSkill.All.Select(skill => Scored(skill, 1.3f)).ToList());
        for (var i = 1; i < corner.Count; i++) Assert.InRange(corner[i], corner[i - 1] + 5, 100);
        Assert.All(corner.Zip(middle), static shares => Assert.InRange(shares.Second, shares.First + 5, 100));
    }

    /// <summary>Of a hundred shots close to both posts, past a keeper who reaches little.</summary>
    private static int Scored(PlayerSkill skill, float height)
    {
        using var player = new LevelPlayer(skill);
        var goals = 0;
        for (var i = 0; i < Shots; i++)
        {
            var shot = PracticeRound.MakeShot(new Vector3(Chance.Range(-4f, 4f), 0, -Chance.Range(18f, 22f)), difficulty: 3, wall: 0);
            if (player.Shoot(shot, new Vector3(i % 2 == 0 ? -3 : 3, height, 0)) > 0) goals++;
        }
        return goals;
    }
}
