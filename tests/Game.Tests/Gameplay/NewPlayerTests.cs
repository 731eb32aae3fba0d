using Xunit.Abstractions;

namespace Ostrelle.Game.Tests;

/// <summary>Somebody who has just seen the hint: roughly aimed, unsteady strokes from the ball toward a corner.</summary>
public sealed class NewPlayerTests(ITestOutputHelper output) : PlayersTest
{
    [Theory]
    [InlineData(1, 0.45f)]
    [InlineData(3, 0.3f)]
    [InlineData(6, 0.15f)]
    [InlineData(9, 0.15f)]
    public void Scores_often_enough_to_go_on(int difficulty, float leastShare)
    {
        Prepare();
        Shot.UseBall(PracticeRound.BallSpeed, PracticeRound.BallCurl);
        var ends = new Dictionary<string, int>();
        const int shots = 150;
        for (var i = 0; i < shots; i++)
        {
            Shot.data = PracticeRound.MakeShot(new Vector3(Chance.Range(-2f, 2f), 0, -18 - difficulty * 0.5f), difficulty, 2 + difficulty / 4);
            Begin();
            // Three of four see that the wall leaves one corner open.
            Stroke((Shot.ballPlace.X > 0.5f ? -1 : 1) * (Chance.Range(0, 4) == 0 ? -1 : 1));
            Play();
            var end = Goal.End == ShotEnd.Goal ? "Goal" + Shot.Stars : Goal.End.ToString();
            ends[end] = ends.GetValueOrDefault(end) + 1;
            Finger.Release();
            Step(2);
        }
        output.WriteLine($"{difficulty}: " + string.Join(", ", ends.OrderByDescending(e => e.Value).Select(e => $"{e.Key} {e.Value * 100 / shots} %")));
        Assert.True(ends.Where(e => e.Key.StartsWith("Goal")).Sum(e => e.Value) >= shots * leastShare);
    }

    private void Stroke(int side)
    {
        var from = BallOnScreen(Shot) + new Vector2(Chance.Range(-0.03f, 0.03f), Chance.Range(-0.03f, 0.02f));
        var to = OnScreen(new Vector3(side * Chance.Range(1.8f, 3.4f), Chance.Range(0.5f, 2.2f), 0));
        var bend = new Vector2(side * Chance.Range(-0.04f, 0.12f), 0);
        DrawByHand(from, to, Chance.Range(11, 22), bend);
    }
}
