using Xunit.Abstractions;

namespace Ostrelle.Game.Tests;

public sealed class KeeperCurveTests(ITestOutputHelper output) : PlayersTest
{
    private const int Shots = 600;

    /// <summary>Shots all over the goal: the worst keeper saves one in six, the best two in three.</summary>
    [Fact]
    [Trait("Category", "Slow")]
    public void TheBetterTheKeeperTheMoreHeSaves()
    {
        Prepare();
        var saved = new float[GoalieController.MAX_DIFFICULTY + 1];
        for (var difficulty = 1; difficulty < saved.Length; difficulty++) saved[difficulty] = SavedShare(difficulty);
        output.WriteLine(string.Join(' ', saved.Skip(1).Select(s => $"{s:0.00}")));
        Assert.InRange(saved[1], 0.12f, 0.21f);
        Assert.InRange(saved[^1], 0.61f, 0.72f);
        for (var difficulty = 2; difficulty < saved.Length; difficulty++)
            Assert.InRange(saved[difficulty] - saved[difficulty - 1], -0.03f, 0.13f);
    }

    private float SavedShare(int difficulty)
    {
        Shot.data.goalieDifficulty = difficulty;
        var saves = 0;
        for (var i = 0; i < Shots; i++)
        {
            Begin();
            Flick(Chance.Range(-3.5f, 3.5f), Chance.Range(0.1f, 2.45f));
            if (Play() == 0) saves++;
        }
        return saves / (float)Shots;
    }
}
