namespace Ostrelle.Game.Tests;

/// <summary>What a won level's score and balls come to, without a screen.</summary>
public sealed class LevelResultTests
{
    /// <summary>However the steps of the count fall, what is earned ends full and what isn't never looks so.</summary>
    [Theory]
    [InlineData(400, 3, "1 1 1")]
    [InlineData(300, 3, "1 1 1")]
    [InlineData(299, 2, "1 1 0.99")]
    [InlineData(150, 1, "1 0.5 0")]
    [InlineData(0, 1, "1 0 0")]
    [InlineData(0, 0, "0 0 0")]
    public void Balls_fill_one_after_the_other(int score, int earned, string atTheEnd)
    {
        var fill = new BallFill([100, 200, 300], score, earned);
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
        var fill = new BallFill([100, 200, 300], 400, earned: 3);
        Assert.Equal((0.5f, 0.5f, 0.5f), (fill.At(67, 0), fill.At(200, 1), fill.At(333, 2)), static (a, b) =>
            Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) + Math.Abs(a.Item3 - b.Item3) < 0.03f);
    }

    /// <param name="before">The balls that the level had, or nothing for a first try.</param>
    /// <param name="brings">Balls pay 1, 10 and 100, and the second one a shirt; 5 were picked up on the pitch.</param>
    [Theory]
    [InlineData("100", "000", "CROWNS 6", BallRewards.Advice.None)]
    [InlineData("111", "000", "CROWNS 116, EQUIPMENT 2", BallRewards.Advice.None)]
    [InlineData("111", "", "CROWNS 116, EQUIPMENT 2", BallRewards.Advice.None)]
    [InlineData("111", "110", "CROWNS 105", BallRewards.Advice.None)]
    [InlineData("110", "110", "CROWNS 5", BallRewards.Advice.ScoreMore)]
    [InlineData("100", "110", "CROWNS 5", BallRewards.Advice.ScoreMore)]
    [InlineData("000", "000", "CROWNS 5", BallRewards.Advice.ScoreMore)]
    [InlineData("111", "111", "CROWNS 5", BallRewards.Advice.AllEarned)]
    public void A_ball_pays_once(string earned, string before, string brings, BallRewards.Advice advice)
    {
        ArrayOfBallRewards[] prizes =
        [
            Ball((ItemListType.CROWNS, "1")),
            Ball((ItemListType.CROWNS, "10"), (ItemListType.EQUIPMENT, "Shirt_A"), (ItemListType.EQUIPMENT, "Shirt_B"), (ItemListType.CASH, "many")),
            Ball((ItemListType.CROWNS, "100")),
        ];
        List<Prize> rewards = [new(ItemListType.CROWNS, 5)];
        Assert.Equal(advice, BallRewards.Add(
            rewards, [.. earned.Select(static ball => (byte)(ball - '0'))], before.Length == 0 ? null : [.. before.Select(static ball => ball == '1')], prizes));
        Assert.Equal(brings, Tell(Prize.AddUp(rewards)));
        Assert.Equal(brings.Contains("EQUIPMENT") ? ["Shirt_A", "Shirt_B"] : [], rewards.Select(static prize => prize.Article).OfType<string>());
    }

    /// <summary>What a bonus shot adds to rewards that the player has already.</summary>
    [Theory]
    [InlineData("5 7 Shirt_B Shirt_A Shirt_A", "5 Shirt_A", "CROWNS 7, EQUIPMENT 1 Shirt_B, EQUIPMENT 1 Shirt_A")]
    [InlineData("5 5 Shirt_A", "5 Shirt_A", "CROWNS 5")]
    [InlineData("5 Shirt_A", "5 Shirt_A", "")]
    public void Rewards_are_given_once(string earned, string given, string rest)
    {
        Assert.Equal(rest, Tell(LevelRewards.Beyond(Read(earned), Read(given))));

        static List<Prize> Read(string prizes) =>
            [.. prizes.Split(' ').Select(static text => int.TryParse(text, out var crowns) ? new Prize(ItemListType.CROWNS, crowns) : new(ItemListType.EQUIPMENT, 1, text))];
    }

    private static string Tell(List<Prize> prizes) => string.Join(", ", prizes.Select(static prize => $"{prize.Kind} {prize.Amount} {prize.Article}".TrimEnd()));

    private static ArrayOfBallRewards Ball(params (ItemListType Kind, string Text)[] prizes) =>
        new() { _CollectibleRewards = [.. prizes.Select(static prize => new CollectibleRewards { _RewardType = prize.Kind, _Reward = prize.Text })] };
}
