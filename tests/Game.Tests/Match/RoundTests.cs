namespace Ostrelle.Game.Tests;

/// <summary>What a round asks for, and what kicks and retakes do to it.</summary>
public sealed class RoundTests : MatchTest
{
    private const int Goals = 1, Points = 2, Studs = 3, Clock = 7, TwoRounds = 9, Stars = 14;

    private static QuestManager Quests => QuestManager.Instance;

    [Theory]
    [InlineData(Goals, new[] { 1, 0 }, false)]
    [InlineData(Goals, new[] { 1, 0, 1 }, true)]
    [InlineData(Points, new[] { 1, 1, 2 }, false)]
    [InlineData(Points, new[] { 3, 2 }, true)]
    [InlineData(Stars, new[] { 3, 3, 3, 2 }, false)]
    [InlineData(Stars, new[] { 3, 3, 3, 0, 3 }, true)]
    public void ARoundIsWonByWhatItAsksFor(int level, int[] kicks, bool isWon)
    {
        var round = Play(level);
        Kick(kicks);
        Quests.QuestEventTotalGoals(Match.goals);
        Quests.QuestEventTotalScore(Quests.GetScore());
        Quests.UpdateQuestStatus();
        Assert.Equal((isWon, isWon, isWon), (round.IsRoundCompleted(), Quests.IsQuestCompleted(), Quests.GetCurrentQuestStatus()));
    }

    [Fact]
    public void ARetakeTakesBackWhatItsShotHasBrought()
    {
        var round = Play(Studs);
        ScenarioLogic.OnKick.Raise();
        Collect();
        Match.MissedKickResult(null);
        Match.currentScenario++;
        Assert.Equal(1, round.CollectData[0].GetCollectCount());
        Match.DoMulligan(kicked: false, goalMissHappened: false);
        Assert.Equal((0, 0, 0, 1), (round.CollectData[0].GetCollectCount(), Match.currentScenario, Match.misses, round.GetMulliganRecordCount()));
        Assert.False(Match.canMulligan);

        ScenarioLogic.OnKick.Raise();
        Collect();
        Match.GoalKickResult(1, Vector2.Zero, null, 3, 0);
        Match.currentScenario++;
        ScenarioLogic.OnKick.Raise();
        Match.DoMulligan(kicked: true, goalMissHappened: false);
        Assert.Equal((1, 1), (round.CollectData[0].GetCollectCount(), Match.goals));

        static void Collect() => Quests.ItemCollected(null, CollectibleType.STUDS, Vector3.Zero, null);
    }

    /// <summary>Stars used to be taken from the round for a shot that hadn't brought any.</summary>
    [Fact]
    public void ARetakeLeavesTheStarsOfEarlierShots()
    {
        var round = Play(Stars);
        Kick(3);
        ScenarioLogic.OnKick.Raise();
        Match.GoalKickResult(1, Vector2.Zero, null, 0, 0);
        Match.DoMulligan(kicked: true, goalMissHappened: true);
        Assert.Equal(3, round.pCollecedtStarsCount);
        Match.DoMulligan(kicked: false, goalMissHappened: false);
        Assert.Equal(0, Match.currentScenario);
    }

    [Fact]
    public void TheClockRunsFromTheFirstKickAndEndsOnce()
    {
        var ends = 0;
        QuestTimer.OnTimerFinished.Add(() => ends++);
        Play(Clock);
        ScenarioLogic.OnAcceptingSwipes.Raise(true);
        StepSeconds(1);
        var left = 0f;
        QuestTimer.OnTimerUpdate.Add((seconds, _, _, _) => left = seconds);
        QuestTimer.pStartTimer = true;
        StepSeconds(2);
        Assert.Equal(58, left, 0.1f);
        Quests.ItemCollected(null, CollectibleType.TIMER_10, Vector3.Zero, null);
        MatchLogic.OnClimaxActivated.Raise(true);
        StepSeconds(1);
        Assert.Equal(68, left, 0.1f);
        MatchLogic.OnClimaxActivated.Raise(false);
        Quests.OnTimerCollected(-67, false);
        StepSeconds(3);
        Assert.Equal((0, 1), (left, ends));
    }

    [Fact]
    public void ALevelCountsAllItsRounds()
    {
        Play(TwoRounds);
        Kick(3, 3, 0, 0, 0);
        Assert.True(Quests.CanStartNextRound());
        Play(TwoRounds, round: 1);
        Kick(2);
        Assert.Equal((80, 3, 20), (Match.matchScoreRecord.Score, Quests.GetAllGoals(), Quests.GetScore()));
        Assert.False(Quests.GetCurrentQuestStatus());
        Assert.False(Quests.CanStartNextRound());
        Play(TwoRounds);
        Assert.Equal(0, Match.matchScoreRecord.Score);
    }

    [Fact]
    public void RewardsOfItemsAddUp()
    {
        Play(Goals);
        Take(ItemListType.CASH, "5");
        Take(ItemListType.CASH, "7");
        Take(ItemListType.CASH, "much");
        Take(ItemListType.EQUIPMENT, "A");
        Take(ItemListType.EQUIPMENT, "B");
        Assert.Equal(("12", "A/B"), (Quests.GetRewards()[ItemListType.CASH], Quests.GetRewards()[ItemListType.EQUIPMENT]));

        static void Take(ItemListType type, string reward) =>
            Quests.ItemCollected([new() { _RewardType = type, _Reward = reward }], CollectibleType.GIFTBOX, Vector3.Zero, null);
    }
}
