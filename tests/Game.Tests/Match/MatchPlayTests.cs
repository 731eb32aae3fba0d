namespace Ostrelle.Game.Tests;

/// <summary>Levels of the street from the first shot to the result.</summary>
public sealed class MatchPlayTests : MatchFlowTest
{
    private const int Goals = 1, Clock = 7, TwoRounds = 9;

    /// <summary>The second time everything is in memory, and the match used to miss what was told while it was set up.</summary>
    [Fact]
    public void ALevelIsWonTwiceInARow()
    {
        for (var i = 0; i < 2; i++)
        {
            Enter(Goals);
            Shoot(3, 0, 3);
            UntilSaid("climax");
            Shoot(3);
            UntilSaid(States.PostMatch);
            Assert.Equal([States.SinglePlayer, "shot", "shot", "shot", "climax", "end", States.PostMatch], Said);
            Assert.True(UserData.pInstance.pCareerProgress[Goals].highScore > 0);
        }
    }

    [Fact]
    public void ALostLevelLeadsBackWithoutAResult()
    {
        for (var i = 0; i < 2; i++)
        {
            Enter(Goals);
            Until(() => Said.Contains("shot"), "no shot");
            Shoot(new int[Match.ScenariosPerMatch]);
            UntilSaid(States.MainMenu);
            Assert.Equal(["out of kicks", "end", States.MainMenu], Said.TakeLast(3));
            Assert.Empty(UserData.pInstance.pCareerProgress);
        }
    }

    [Fact]
    public void RoundsFollowOneAnother()
    {
        Enter(TwoRounds);
        Shoot(3, 3);
        Until(() => StageManager.pCurrentRound == 1, "the second round never came");
        Shoot(0, 0);
        UntilSaid("shot");
    }

    /// <summary>Against the clock the shots come again when all have been played.</summary>
    [Fact]
    public void TimeEndsARound()
    {
        for (var i = 0; i < 2; i++)
        {
            Enter(Clock);
            Shoot(0, 0);
            UntilSaid("out of kicks");
            UntilSaid(States.MainMenu);
        }
    }
}
