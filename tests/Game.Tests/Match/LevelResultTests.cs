namespace Ostrelle.Game.Tests;

/// <summary>What a won level's score and balls come to, without a screen.</summary>
public sealed class LevelResultTests
{
    /// <summary>However the steps of the count fall, what is earned ends full and what isn't never looks so.</summary>
    [Theory]
    [InlineData(400, "1 1 1")]
    [InlineData(300, "1 1 1")]
    [InlineData(299, "1 1 0.99")]
    [InlineData(150, "1 0.5 0")]
    [InlineData(0, "0 0 0")]
    public void Balls_fill_one_after_the_other(int score, string atTheEnd)
    {
        var fill = new BallFill([100, 200, 300], score);
        var before = new float[3];
        for (var count = 0; count <= score; count++)
            for (var ball = 0; ball < 3; ball++)
            {
                var now = fill.At(count, ball);
                Assert.True(now >= before[ball] && (now == 0 || ball == 0 || before[ball - 1] >= 0.99f));
                before[ball] = now;
            }
        Assert.Equal(atTheEnd, string.Join(' ', before));
    }

    /// <summary>What lies above the last score is spread, so that the last ball fills up with the end of the count.</summary>
    [Fact]
    public void The_last_ball_is_full_when_the_count_ends()
    {
        var fill = new BallFill([100, 200, 300], 400);
        Assert.Equal((0.5f, 0.5f, 0.5f), (fill.At(67, 0), fill.At(200, 1), fill.At(333, 2)), static (a, b) =>
            Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) + Math.Abs(a.Item3 - b.Item3) < 0.03f);
    }

    /// <param name="before">The balls that the level had, or nothing for a first try.</param>
    /// <param name="brings">Balls pay 1, 10 and 100, and the second one a shirt; 5 were picked up on the pitch.</param>
    [Theory]
    [InlineData("100", "000", "CROWNS 6", BallRewards.Advice.None)]
    [InlineData("111", "000", "CROWNS 116, EQUIPMENT Shirt_A/Shirt_B", BallRewards.Advice.None)]
    [InlineData("111", "", "CROWNS 116, EQUIPMENT Shirt_A/Shirt_B", BallRewards.Advice.None)]
    [InlineData("111", "110", "CROWNS 105", BallRewards.Advice.None)]
    [InlineData("110", "110", "CROWNS 5", BallRewards.Advice.ScoreMore)]
    [InlineData("100", "110", "CROWNS 5", BallRewards.Advice.ScoreMore)]
    [InlineData("000", "000", "CROWNS 5", BallRewards.Advice.ScoreMore)]
    [InlineData("111", "111", "CROWNS 5", BallRewards.Advice.AllEarned)]
    public void A_ball_pays_once(string earned, string before, string brings, BallRewards.Advice advice)
    {
        ArrayOfBallRewards[] prizes =
        [
            Prize((ItemListType.CROWNS, "1")),
            Prize((ItemListType.CROWNS, "10"), (ItemListType.EQUIPMENT, "Shirt_A"), (ItemListType.EQUIPMENT, "Shirt_B"), (ItemListType.CASH, "many")),
            Prize((ItemListType.CROWNS, "100")),
        ];
        var rewards = new Dictionary<ItemListType, string> { [ItemListType.CROWNS] = "5" };
        Assert.Equal(advice, BallRewards.Add(
            rewards, [.. earned.Select(static ball => (byte)(ball - '0'))], before.Length == 0 ? null : [.. before.Select(static ball => ball == '1')], prizes));
        Assert.Equal(brings, string.Join(", ", rewards.Select(static reward => $"{reward.Key} {reward.Value}")));
        Assert.Equal(rewards.ContainsKey(ItemListType.EQUIPMENT) ? 2 : 0, RewardTable.ToRows(rewards).Find(static row => row.itemType == ItemListType.EQUIPMENT)?.quantity ?? 0);
    }

    /// <summary>What a bonus shot adds to rewards that the player has already.</summary>
    [Theory]
    [InlineData("12", "5", "Shirt_B/Shirt_A/Shirt_A", "Shirt_A", "CROWNS 7, EQUIPMENT Shirt_B/Shirt_A")]
    [InlineData("5", "5", "Shirt_A", "Shirt_A", "CROWNS 0")]
    public void Rewards_are_given_once(string crowns, string givenCrowns, string articles, string givenArticles, string rest) =>
        Assert.Equal(rest, string.Join(", ", RewardTable.Without(
            new() { [ItemListType.CROWNS] = crowns, [ItemListType.EQUIPMENT] = articles },
            new() { [ItemListType.CROWNS] = givenCrowns, [ItemListType.EQUIPMENT] = givenArticles }).Select(static reward => $"{reward.Key} {reward.Value}")));

    private static ArrayOfBallRewards Prize(params (ItemListType Kind, string Text)[] prizes) =>
        new() { _CollectibleRewards = [.. prizes.Select(static prize => new CollectibleRewards { _RewardType = prize.Kind, _Reward = prize.Text })] };
}
