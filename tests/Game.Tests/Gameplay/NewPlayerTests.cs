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

    /// <summary>Seven pixels less of a curve, or a stroke a twentieth shorter, used to end at the outer man of the wall.</summary>
    [Theory]
    [InlineData("lessons.gpak", "ScenarioFlick", false)]
    [InlineData("lessons.gpak", "ScenarioCurl", true)]
    [InlineData("stage1.gpak", "Scenario_1_Flick", false)]
    [InlineData("stage1.gpak", "Scenario_2_Curl", true)]
    public void Who_copies_the_hand_scores_also_if_he_is_shorter_flatter_or_later(string bundle, string lesson, bool isBent)
    {
        Prepare();
        Shot.UseBall(PracticeRound.BallSpeed, PracticeRound.BallCurl);
        Shot.data = Bundle.Open(Path.Combine(ShippedData.Files, bundle), out _).Get<ScenarioData>(lesson);
        var misses = new List<string>();
        foreach (var length in (ReadOnlySpan<float>)[0.9f, 0.95f, 1, 1.1f])
            foreach (var bow in (ReadOnlySpan<float>)[0.8f, 0.9f, 1, 1.1f])
                foreach (var seconds in (ReadOnlySpan<float>)[0.15f, 0.4f, 0.55f])
                {
                    Begin();
                    Draw([.. Enumerable.Range(0, 11).Select(i => (i * seconds / 10, Copy(i / 10f, length, bow, isBent)))]);
                    if (Play() == 0) misses.Add($"length {length}, bow {bow}, {seconds} s: {Goal.End}");
                    Finger.Release();
                    Step(2);
                }
        Assert.Empty(misses);
    }

    /// <summary>Where the finger is after a share of a stroke that is so much longer than the hand's, and bent so much more.</summary>
    private static Vector2 Copy(float share, float length, float bow, bool isBent)
    {
        const float view = 1536;
        var (from, to) = (FlickHint.At(0, isBent), FlickHint.At(1, isBent));
        var place = Vector2.Lerp(from, Vector2.Lerp(Vector2.Lerp(from, to, share), FlickHint.At(share, isBent), bow), length);
        return new Vector2(0.5f) + place / view / new Vector2(Screen.Size.X / Screen.Size.Y, 1);
    }

    private void Stroke(int side)
    {
        var from = BallOnScreen(Shot) + new Vector2(Chance.Range(-0.03f, 0.03f), Chance.Range(-0.03f, 0.02f));
        var to = OnScreen(new Vector3(side * Chance.Range(1.8f, 3.4f), Chance.Range(0.5f, 2.2f), 0));
        var bend = new Vector2(side * Chance.Range(-0.04f, 0.12f), 0);
        DrawByHand(from, to, Chance.Range(11, 22), bend);
    }
}
