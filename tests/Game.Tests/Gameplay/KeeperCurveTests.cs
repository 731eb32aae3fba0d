using Xunit.Abstractions;

namespace Ostrelle.Game.Tests;

public sealed class KeeperCurveTests(ITestOutputHelper output) : PlayersTest
{
    private const int Shots = 800;

    /// <summary>The same shots for all, from many places to all corners of the goal: the worst keeper saves one in six, the best two in three.</summary>
    [Fact]
    [Trait("Category", "Slow")]
    public void The_better_the_keeper_the_more_he_saves()
    {
        Prepare();
        var saved = new float[GoalieController.MAX_DIFFICULTY + 1];
        for (var difficulty = 1; difficulty < saved.Length; difficulty++) saved[difficulty] = SavedShare(difficulty);
        output.WriteLine(string.Join(' ', saved.Skip(1).Select(s => $"{s:0.00}")));
        Assert.InRange(saved[1], 0.12f, 0.21f);
        Assert.InRange(saved[^1], 0.61f, 0.72f);
        for (var difficulty = 2; difficulty < saved.Length; difficulty++)
            Assert.InRange(saved[difficulty] - saved[difficulty - 1], 0.01f, 0.1f);
    }

    /// <summary>He saw and met the ball only with each picture: at 15 pictures a second the best one let in half of the balls.</summary>
    [Theory]
    [Trait("Category", "Slow")]
    [InlineData(3)]
    [InlineData(GoalieController.MAX_DIFFICULTY)]
    public void A_slow_machine_makes_no_keeper_worse(int difficulty)
    {
        Prepare();
        Assert.Equal(SavedShare(difficulty), SavedShare(difficulty, frameTime: 1 / 15f), tolerance: 0.06f);
    }

    private float SavedShare(int difficulty, float frameTime = FrameTime)
    {
        var saves = 0;
        Chance.Seed(7);
        for (var i = 0; i < Shots; i++)
        {
            Shot.data = PracticeRound.MakeShot(new Vector3(Chance.Range(-6f, 6f), 0, -Chance.Range(17f, 24f)), difficulty, wall: 0);
            Begin();
            Flick(Chance.Range(-3.5f, 3.5f), Chance.Range(0.1f, 2.45f));
            if (Play(frameTime: frameTime) == 0) saves++;
        }
        return saves / (float)Shots;
    }
}
