/*
 * Plays rounds through the helpers of MatchTest and checks what they count: goals, points, stars,
 * items, time and rewards. Play starts a round, Kick takes the zone of each shot with 0 for a
 * miss, and the results are read from Match, the round and QuestManager. These are shared between
 * rounds, so Play with a later round goes on with the level, while Play with only the level begins
 * it anew. Where a test needs a state between two kicks, it raises the events of a shot by hand.
 * Win goes further and books the finished match into the player's progress.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What a round asks for, and what kicks and retakes do to it.</summary>
public sealed class RoundTests : MatchTest
{
    private static QuestManager Quests => QuestManager.Instance;

    /// <summary>
    /// Goals in zones 1, 2 and 3 bring 10, 20 and 30 points here and as many stars as the zone's
    /// number. So 1, 1, 2 stops at 40 of 50 points, and 3, 3, 3, 2 at 11 of 12 stars. Where two
    /// things are asked for, both must be reached.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 0, new[] { 1, 0, 1 }, false)]
    [InlineData(3, 0, 0, new[] { 1, 0, 1, 1 }, true)]
    [InlineData(0, 50, 0, new[] { 1, 1, 2 }, false)]
    [InlineData(0, 50, 0, new[] { 3, 2 }, true)]
    [InlineData(0, 0, 12, new[] { 3, 3, 3, 2 }, false)]
    [InlineData(0, 0, 12, new[] { 3, 3, 3, 0, 3 }, true)]
    [InlineData(2, 50, 0, new[] { 3, 0 }, false)]
    public void A_round_is_won_by_what_it_asks_for(int goals, int points, int stars, int[] kicks, bool isWon)
    {
        var round = Play(Shoot(goals, points, stars));
        Kick(kicks);
        // The round and both questions to the manager must give the same answer.
        Assert.Equal((isWon, isWon, isWon), (round.IsRoundCompleted(), Quests.IsQuestCompleted(), Quests.GetCurrentQuestStatus()));
    }

    /// <summary>Never in the first two shots, and at most so often until its count begins anew.</summary>
    [Theory]
    [InlineData(1, 2, "001100")]
    [InlineData(1, 9, "001111")]
    [InlineData(1, 0, "000000")]
    [InlineData(0, 2, "000000")]
    public void An_extra_item_turns_up_within_its_rule(float chance, int most, string shots)
    {
        Play(Shoot(9, 0, 0));
        var rule = new BonusCollectData { ScenarioAppearance = chance, AppearanceCount = most };
        // The second pass must give the same string as the first, which shows that Reset begins
        // the count anew. Concat runs through the lazy Select before Reset is called.
        for (var time = 0; time < 2; time++, rule.Reset())
            Assert.Equal(shots, string.Concat(Enumerable.Range(0, shots.Length).Select(shot =>
            {
                // The rule takes the number of the shot from the match. With at most 2, shots 0
                // and 1 are barred, 2 and 3 use up the count, and 4 and 5 get nothing: "001100".
                Match.currentScenario = shot;
                return rule.CanShow() && rule.Show() ? '1' : '0';
            })));
    }

    [Fact]
    public void A_retake_takes_back_what_its_shot_has_brought()
    {
        var round = Play(new QuestSagaRoundData { _Type = Quest_Type.SHOOT, _CollectData = [new() { _Type = CollectibleType.STUDS, _CollectCount = 3 }] });
        // One shot by hand: kick, item, miss, then on to the next shot. The retake below has to
        // undo all of it.
        ScenarioLogic.OnKick.Raise();
        Collect();
        Match.MissedKickResult();
        Match.currentScenario++;
        Assert.Equal(1, round.CollectData[0].GetCollectCount());
        // With kicked false the shot now waiting hasn't been taken, so the retake goes back to the
        // one before: from 1 to 0, with its miss and its item undone.
        Match.DoMulligan(kicked: false, isOver: false);
        Assert.Equal((0, 0, 0, 1), (round.CollectData[0].GetCollectCount(), Match.currentScenario, Match.misses, round.GetMulliganRecordCount()));
        Assert.False(Match.canMulligan);

        ScenarioLogic.OnKick.Raise();
        Collect();
        Match.GoalKickResult(3);
        Match.currentScenario++;
        ScenarioLogic.OnKick.Raise();
        // Here the second shot is already kicked, so only that one is taken back. It has brought
        // nothing, and the first shot keeps its item and its goal.
        Match.DoMulligan(kicked: true, isOver: false);
        Assert.Equal((1, 1), (round.CollectData[0].GetCollectCount(), Match.goals));

        static void Collect() => Quests.ItemCollected(null, CollectibleType.STUDS, Vector3.Zero, null);
    }

    /// <summary>Stars used to be taken from the round for a shot that hadn't brought any.</summary>
    [Fact]
    public void A_retake_leaves_the_stars_of_earlier_shots()
    {
        var round = Play(Shoot(stars: 9));
        Kick(3);
        ScenarioLogic.OnKick.Raise();
        // A goal result of zone 0 brings no stars, so the three from the first kick must outlast
        // the retake.
        Match.GoalKickResult(0);
        Match.DoMulligan(kicked: true, isOver: true);
        Assert.Equal(3, round.pCollecedtStarsCount);
        Match.DoMulligan(kicked: false, isOver: false);
        Assert.Equal(0, Match.currentScenario);
    }

    [Fact]
    public void The_clock_runs_from_the_first_kick_and_ends_once()
    {
        var ends = 0;
        // Added before the round starts, so that any end of the clock is counted.
        QuestTimer.OnTimerFinished.Add(() => ends++);
        Play(new QuestSagaRoundData { _Type = Quest_Type.TIMER, _Timer = 60, _Goals = 4 });
        ScenarioLogic.OnAcceptingSwipes.Raise(true);
        // This second passes before the clock is started. If it counted, 57 would be left below,
        // not 58.
        StepSeconds(1);
        var left = 0f;
        QuestTimer.OnTimerUpdate.Add((seconds, _, _, _) => left = seconds);
        QuestTimer.pStartTimer = true;
        StepSeconds(2);
        Assert.Equal(58, left, 0.1f);
        Quests.ItemCollected(null, CollectibleType.TIMER_10, Vector3.Zero, null);
        // The ten seconds collected make 68 of 58, and the clock stands still during the climax,
        // so the second stepped next costs nothing.
        MatchLogic.OnClimaxActivated.Raise(true);
        StepSeconds(1);
        Assert.Equal(68, left, 0.1f);
        MatchLogic.OnClimaxActivated.Raise(false);
        // Leaves about one second. Stepping three goes well past the end, where the time must stay
        // at 0 and the event must not come again.
        Quests.OnTimerCollected(-67, false);
        StepSeconds(3);
        Assert.Equal((0, 1), (left, ends));
    }

    [Fact]
    public void A_level_counts_all_its_rounds()
    {
        Play(Shoot(goals: 2), Shoot(goals: 2));
        // Uses up all five shots of the first round with two goals and 60 points. The second round
        // adds one goal and 20 points: the match score and GetAllGoals cover both rounds, GetScore
        // only the current one.
        Kick(3, 3, 0, 0, 0);
        Assert.True(Quests.CanStartNextRound());
        Play(level: 0, round: 1);
        Kick(2);
        Assert.Equal((80, 3, 20), (Match.matchScoreRecord.Score, Quests.GetAllGoals(), Quests.GetScore()));
        Assert.False(Quests.GetCurrentQuestStatus());
        Assert.False(Quests.CanStartNextRound());
        Play(level: 0);
        Assert.Equal(0, Match.matchScoreRecord.Score);
    }

    /// <summary>He wins the level with all its balls, and then once more with one.</summary>
    [Fact]
    public void A_worse_try_takes_nothing_from_the_player()
    {
        // Four goals in zone 3 make 120 points, above the highest limit of 100 in Win, so all
        // three balls are won. The second try makes only 10, enough for one.
        Win(3, 3, 3, 3);
        var (level, score) = (UserData.pInstance.pCareerProgress[0], UserData.pInstance.Score);
        var best = level.highScore;
        Win(1);
        Assert.Equal([true, true, true], level.matchBalls);
        Assert.Equal((best, score), (level.highScore, UserData.pInstance.Score));
    }

    /// <summary>"New record!" also stood there when it was only equalled, and over a first win without a point.</summary>
    [Fact]
    public void A_record_is_better_than_the_best_score_before_the_level()
    {
        // The cases build on each other, as each leaves its best score for the next: 0, then 20 as
        // a record, 20 again, 10, and 60 as a record.
        foreach (var (zones, isRecord) in ((int[], bool)[])[([0], false), ([2], true), ([2], false), ([1], false), ([3, 3], true)])
        {
            Play(Shoot(goals: 1));
            // Has to come before Win, which books the new score. Afterwards the score would be
            // compared with itself.
            LevelRewards.Begin();
            Win(zones);
            Assert.Equal(isRecord, LevelRewards.IsRecord(Match.matchScoreRecord.Score));
        }
    }

    /// <summary>The only level of its city is its last one.</summary>
    [Fact]
    public void Only_the_first_win_of_a_citys_last_level_is_to_be_celebrated()
    {
        Win(1);
        Assert.True(CityVictory.IsWaiting);
        CityVictory.Forget();
        // A better score than the first win, which still must not bring the celebration back.
        Win(2);
        Assert.False(CityVictory.IsWaiting);
    }

    /// <summary>
    /// Plays one level to its end and books it. The ball limits are set after Play, on the match it
    /// has set up, and before MatchFinish. Nothing checks that the round was won: with a single 0
    /// it is a lost try.
    /// </summary>
    private static void Win(params ReadOnlySpan<int> zones)
    {
        Play(Shoot(goals: 1));
        StageManager.GetMatch()._QuestData.SetXMLQuestData(new() { _BallRange = [1, 50, 100] });
        Kick(zones);
        OfflineServerCalculations.MatchFinish(Match.matchScoreRecord);
    }

    [Fact]
    public void Rewards_of_items_add_up()
    {
        Play(Shoot(goals: 1));
        Take(ItemListType.CASH, "5");
        Take(ItemListType.CASH, "7");
        Take(ItemListType.CASH, "much");
        Take(ItemListType.EQUIPMENT, "A");
        Take(ItemListType.EQUIPMENT, "B");
        Take(ItemListType.SCORE, "50");
        Take(ItemListType.SCORE, "much");
        // Only equipment has an article here. OfType drops the nulls of the cash prizes.
        Assert.Equal(["A", "B"], Quests.GetRewards().Select(static prize => prize.Article).OfType<string>());
        // Cash adds up its amounts, 5 + 7, and "much", which is no number, adds nothing. Equipment
        // is counted by the piece. Points aren't among the prizes, they go to mScoreBonus.
        Assert.Equal([new(ItemListType.CASH, 12), new(ItemListType.EQUIPMENT, 2)], Prize.AddUp(Quests.GetRewards()));
        Assert.Equal(50, MatchLogic.mScoreBonus);

        static void Take(ItemListType type, string reward) =>
            Quests.ItemCollected([new() { _RewardType = type, _Reward = reward }], CollectibleType.GIFTBOX, Vector3.Zero, null);
    }

    [Fact]
    public void A_round_keeps_what_the_earlier_ones_have_brought_and_forgets_its_own_when_it_begins_again()
    {
        Play(Shoot(goals: 1), Shoot(goals: 1));
        Assert.Equal(5, Take("5"));
        Play(level: 0, round: 1);
        Assert.Equal(12, Take("7"));
        Play(level: 0, round: 1);
        // The 7 of the first attempt at this round is gone, the 5 of the round before stays: 5 +
        // 1.
        Assert.Equal(6, Take("1"));
        Play(level: 0);
        Assert.Empty(Quests.GetRewards());

        // Gives the total after the item. Single also demands that all crowns are merged into one
        // prize.
        static int Take(string amount)
        {
            Quests.ItemCollected([new() { _RewardType = ItemListType.CROWNS, _Reward = amount }], CollectibleType.GIFTBOX, Vector3.Zero, null);
            return Assert.Single(Prize.AddUp(Quests.GetRewards())).Amount;
        }
    }

    /// <summary>
    /// Five shots. A target left at 0 isn't asked for.
    /// </summary>
    private static QuestSagaRoundData Shoot(int goals = 0, int points = 0, int stars = 0) =>
        new() { _Type = Quest_Type.SHOOT, _NumberOfShots = 5, _Goals = goals, _Score = points, _CollectStarsCount = stars };
}
