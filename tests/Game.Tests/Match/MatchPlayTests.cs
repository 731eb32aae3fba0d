namespace Ostrelle.Game.Tests;

/// <summary>Levels of the street from the first shot to the result.</summary>
public sealed class MatchPlayTests : MatchFlowTest
{
    private const int Goals = 1, Studs = 3, Clock = 7, TwoRounds = 9;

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

    /// <summary>Play used to hang after more time had been bought, for a count-down that a career match never shows.</summary>
    [Theory]
    [InlineData(Goals)]
    [InlineData(Clock)]
    public void WhatIsBoughtIsPlayed(int level)
    {
        var offer = new SceneObject("Offer").Add<OutOfKicksPanel>();
        Scenes.FindFirst<SinglePlayerLogic>()._OutOfKicksPanel = offer;
        Enter(level);
        UntilSaid("shot");
        Shoot(new int[level == Goals ? Match.ScenariosPerMatch : 1]);
        UntilSaid("out of kicks");
        offer.SetKicks(level == Goals, level == Goals ? 2 : 15);
        Match.UndoMulligan();
        OutOfKicksPanel.OnStartKicks.Raise();
        Shoot(3, 3);
    }

    /// <summary>The retake of a last shot used to play one that didn't exist.</summary>
    [Fact]
    public void AShotIsTakenAgainUnlessItEndedTheMatch()
    {
        Enter(Goals);
        Shoot(0);
        Assert.True(Logic.CanMulligan());
        Logic.ActivateRetake(true);
        Assert.Equal((0, 0, false), (Match.currentScenario, Match.misses, Logic.MulliganInProgress));
        Shoot(new int[Match.ScenariosPerMatch]);
        Assert.False(Logic.CanMulligan());
        StepSeconds(0.5f);
        Assert.False(Logic.CanMulligan());
        UntilSaid("end");
    }

    /// <summary>The player may leave while the stadium is on its way; its answer used to begin a match in the menu.</summary>
    [Fact]
    public void AMatchThatIsLeftWhileItLoadsNeverBegins()
    {
        Enter(Goals);
        Machine.ChangeState(States.MainMenu);
        StepSeconds(5);
        Assert.DoesNotContain("shot", Said);
        Enter(Goals);
        UntilSaid("shot");
    }

    [Fact]
    public void AMissingStadiumLeadsBack()
    {
        StageManager.GetMatches(Stage.Street)[Goals].stageModel = "nowhere.gpak/Nowhere";
        Enter(Goals);
        UntilSaid(States.MainMenu);
        Assert.DoesNotContain("shot", Said);
        Enter(Studs);
        UntilSaid("shot");
    }
}
