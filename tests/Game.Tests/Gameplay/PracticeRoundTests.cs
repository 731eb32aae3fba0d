/*
 * Plays practice shots through PracticeRound and checks streak, score, difficulty and the change
 * to the next shot. PlayShot puts in new shot data, has the round repeat it, waits until the shot
 * is open, flicks, and reads the round's numbers one step after the end.
 */
namespace Ostrelle.Game.Tests;

public sealed class PracticeRoundTests : PlayersTest
{
    private readonly PracticeRound round;

    public PracticeRoundTests()
    {
        Prepare();
        round = Shot.Object.Add<PracticeRound>(r => (r.shot, r.difficulty) = (Shot, 0));
        Step();
    }

    [Fact]
    public void Goals_in_a_row_bring_more_and_make_the_next_shot_harder_a_miss_begins_anew()
    {
        Assert.Equal((1, 300), PlayShot(3, 2));
        // The second goal in a row brings 600 where the first brought 300. The miss after it
        // leaves the 900, but takes the streak to 0 and the difficulty from 2 to 1.
        Assert.Equal((2, 300 + 600), PlayShot(3, 2));
        Assert.Equal(2, round.difficulty);
        Assert.Equal((0, 900), PlayShot(6, 2));
        Assert.Equal((ShotEnd.Wide, 1), (Goal.End, round.difficulty));
        Assert.Equal((0, 900), PlayShot(0, 4));
        Assert.Equal(ShotEnd.Over, Goal.End);
    }

    [Fact]
    public void The_next_shot_comes_by_itself_and_a_press_brings_it_sooner()
    {
        PlayShot(6, 2);
        StepSeconds(round.missPause + 0.1f);
        Assert.False(Shot.IsDecided);
        PlayShot(6, 2);
        StepSeconds(0.8f);
        Finger.Press(new Vector2(0.5f, 0.5f) * Screen.Size).Release();
        Step(2);
        Assert.False(Shot.IsDecided);
    }

    /// <summary>Without a wall and a keeper in the way; gives goals in a row and the score.</summary>
    private (int Streak, int Score) PlayShot(float acrossGoal, float height)
    {
        Shot.data = PracticeRound.MakeShot(new Vector3(0, 0, -20), difficulty: 0, wall: 0);
        round.Repeat();
        // Bounded, so a shot that doesn't open ends in a failed check and not in an endless loop.
        for (var i = 0; i < 300 && !Shot.IsOpen; i++) Step();
        Flick(acrossGoal, height);
        Play();
        Step();
        return (round.Streak, round.Score);
    }
}
