/*
 * Checks how StageManager joins the matches of single cities into one career, counts the balls
 * earned there and keeps opened gates in the user's data. The constructor fills two cities before
 * each test, two matches for Street and three for Indoor, and the expected numbers rest on these
 * five.
 */
namespace Ostrelle.Game.Tests;

public sealed class StageManagerTests : MatchTest
{
    private static StageManager Levels => StageManager.Instance;

    public StageManagerTests()
    {
        // Given as 2, 1 but expected back as 1, 2: the list is put in order of id.
        Levels.SetMatches(Stage.Street, [new() { id = 2 }, new() { id = 1 }]);
        Levels.SetMatches(Stage.Indoor, [new() { id = 1 }, new() { id = 2 }, new() { id = 3 }]);
    }

    [Fact]
    public void The_career_is_one_list_of_all_cities()
    {
        Assert.Equal([1, 2, 1, 2, 3], StageManager.GetMatches(Stage.Career).Select(static level => level.id));
        // Indexes 0 and 1 fall to Street, 2 to 4 to Indoor; 5 and -1 lie outside and give 0.
        Assert.Equal([0, 0, 1, 1, 1, 0, 0], new[] { 0, 1, 2, 3, 4, 5, -1 }.Select(Levels.GetStageByIndex));
        Assert.Equal([0, 2, 5, 5, 0], new[] { -1, 0, 1, 3, 100 }.Select(static city => StageManager.GetMatchesTillStage((Stage)city)));
        Assert.Null(StageManager.GetMatches(Stage.National));
        Assert.Equal(2, StageManager.GetMatch(3).id);
        StageManager.CurrentMatchType = MatchData.Type.FREEKICK;
        Assert.Null(StageManager.GetMatch(3));
        StageManager.SetCustomMatchData(new() { id = -1 });
        Assert.Equal(-1, StageManager.GetMatch(3).id);
    }

    [Fact]
    public void Balls_are_counted_by_city()
    {
        UserData.pInstance.pCareerProgress.AddRange([Balls(3), new MatchInfo(), Balls(2), Balls(1)]);
        // Street takes the first two entries, 3 + 0, and Indoor the next two, 2 + 1.
        Assert.Equal((6, 3, 3, 0), (Levels.GetBallsEarned(), Levels.GetBallsEarnedInStage(Stage.Street), Levels.GetBallsEarnedInStage(Stage.Indoor), Levels.GetBallsEarnedInStage(Stage.National)));
        Assert.Equal([true, true, false], new[] { Stage.FTUE, Stage.Street, Stage.Indoor }.Select(Levels.IsStagePassed));
        StageManager.currentMatch = 2;
        // Index 2 counts from zero, so it reads the third entry, which has two balls.
        StageManager.UpdateOldMatchBalls();
        Assert.Equal(2, StageManager.OldMatchBalls);
        Assert.Equal([false, false, false], Levels.GetMatchBalls(Stage.Street, 9));
    }

    [Fact]
    public void Opened_gates_are_kept_in_the_profile()
    {
        Levels.UnlockedStageGates.Add("Indoor");
        Levels.SaveGates();
        Levels.UnlockedStageGates.Clear();
        Levels.OnUserLoggedIn();
        Assert.Equal(["Indoor"], Levels.UnlockedStageGates);
        Assert.Equal("[\"Indoor\"]", UserData.GetString("Gates"));
        UserData.AddData("Gates", "[broken");
        Levels.LoadSavedGates();
        Assert.Empty(Levels.UnlockedStageGates);
    }

    private static MatchInfo Balls(int count) => new() { matchBalls = [count > 0, count > 1, count > 2] };
}
