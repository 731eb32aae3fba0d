/*
 * Shows the shipped objective panel, round pop-up and count-down, and steps game time to see that
 * they close by themselves and how often their callbacks fire. Play sets up the rounds first, then
 * Make clones a panel under the root of the base class. Two tests look at a round's targets
 * instead: their words, their pictures and the room on the label.
 */
namespace Ostrelle.Game.Tests;

public sealed class MatchPanelTests : MatchScreenTest
{
    private static readonly QuestSagaRoundData asked = new() { _Type = Quest_Type.SHOOT, _NumberOfShots = 5, _Goals = 2, _Score = 500 };

    [Fact]
    public void The_targets_go_by_themselves_and_count_the_attempt()
    {
        Play(asked);
        StageManager.CurrentStageMatchInfo = [];
        var panel = Make<UiObjectivePanel>("ObjectivePanel");
        var closed = 0;
        UiObjectivePanel.OnObjectiveUIClosed.Add(() => closed++);
        panel.Show(true);
        Assert.Equal("Goals: 2. Points: 500.", panel._InfoWidget._Label.Text);
        // The panel stays for more than 2.9 and at most 3.9 seconds; the two steps close in on
        // that moment from both sides.
        StepSeconds(2.9f);
        Assert.Equal(0, closed);
        StepSeconds(1);
        // It has already gone by itself, and hiding it again must not report a second close: the
        // count stays at 1.
        panel.Hide(true);
        Assert.Equal((1, false), (closed, panel.isShown));
        panel.Show(true);
        Assert.Equal([2], Data.Persistent._LevelAttempts);
        StepSeconds(0.5f);
        // Half a second is too short for the panel to go by itself, so the second close can only
        // come from the key.
        ScriptedInput.Install().Hit(Key.Space);
        Step(2);
        Assert.Equal((2, false), (closed, panel.isShown));
    }

    /// <summary>"Put 3 in the net.", said a round that asked for bottles, too.</summary>
    [Theory]
    [InlineData(3, 0, 0, new int[0], "Put 3 in the net.")]
    [InlineData(0, 0, 7, new int[0], "Collect 7 stars.")]
    [InlineData(0, 0, 0, new[] { 1 }, "Hit this with the ball.")]
    [InlineData(0, 0, 0, new[] { 1, 2 }, "Hit them all with the ball.")]
    [InlineData(3, 0, 0, new[] { 2 }, "Goals: 3. Bottles: 2.")]
    [InlineData(1, 50, 0, new[] { 1 }, "Goals: 1. Points: 50. Bottles: 1.")]
    public void A_round_says_all_that_it_asks_for(int goals, int points, int stars, int[] items, string words)
    {
        // The place in items picks the kind: { 2 } asks for two bottles, { 1, 2 } for one bottle
        // and two studs. A third number would run past the end.
        var kinds = (CollectibleType[])[CollectibleType.DRINK_BOTTLE, CollectibleType.STUDS];
        var round = Play(new QuestSagaRoundData
        {
            _Type = Quest_Type.SHOOT, _Goals = goals, _Score = points, _CollectStarsCount = stars,
            _CollectData = [.. items.Select((count, i) => new QuestCollectData { _Type = kinds[i], _CollectCount = count })],
        });
        Assert.Equal(words, RoundTarget.Explain(round.Targets));
    }

    /// <summary>Also one that no level asks for yet: a forgotten picture showed only in play.</summary>
    [Fact]
    public void Every_sort_of_target_has_its_picture_and_words_that_fit()
    {
        QuestManager.Instance._BundlePaths = Bundle.Open(Path.Combine(ShippedData.Files, "main.gpak"), out _).Get<SceneObject>("Main").GetInChildren<QuestManager>(includeInactive: true)._BundlePaths;
        var everything = new QuestSagaRoundData();
        // Reflection fills each public int field with 9, so a count that is added later is tested
        // too. The words are searched for that 9 below.
        foreach (var number in typeof(QuestSagaRoundData).GetFields().Where(static field => field.FieldType == typeof(int))) number.SetValue(everything, 9);
        everything._Type = Quest_Type.SHOOT;
        everything._CollectData = [.. Enum.GetValues<CollectibleType>().Where(CollectibleKinds.IsTarget).Select(static kind => new QuestCollectData { _Type = kind, _CollectCount = 9 })];
        Assert.All(everything._CollectData, static item => Assert.True(QuestManager.Instance.GetBundlePathByType(item._Type) is { Length: > 0 } path && ShippedContent.Ships(path), $"{item._Type}"));

        var (targets, panel) = (Play(everything).Targets, Make<UiObjectivePanel>("ObjectivePanel"));
        Assert.All(targets, target => Assert.True(panel._Objective_1_Sprite.HasSprite(target.GetIcon(panel._Icons)), target.TellBesideOthers()));
        foreach (var language in Localization.Languages)
        {
            Localization.Language = language;
            Assert.All(targets, static target => Assert.Contains("9", target.Tell()));
            Assert.All(targets, static target => Assert.Contains("9", target.TellBesideOthers()));
            var label = panel._InfoWidget._Label;
            // The worst case for the label: the longest texts of this language, as many as
            // RoundTarget.Most lets through.
            label.Text = string.Join(' ', targets.Select(static target => target.TellBesideOthers()).OrderByDescending(static words => words.Length).Take(RoundTarget.Most));
            Assert.True(label.FittedSize >= 24, label.Text);
        }
    }

    [Fact]
    public void The_news_of_a_round_go_by_themselves()
    {
        Play(asked, asked);
        var panel = Make<BonusPopUp>("BonusPopUp");
        var shown = 0;
        panel.OnRoundBeginsShown.Add(() => shown++);
        panel.ShowRoundBegins();
        Assert.Equal("Round 1", panel._ObjectiveCompleted.Text);
        StepSeconds(4);
        Assert.Equal((1, false), (shown, panel.Object.Active));
        panel.Show(true);
        Assert.Equal(("Round 1 won!", "Round 2"), (panel._ObjectiveCompleted.Text, panel._NextObjectives.Text));
        StepSeconds(6);
        // Still 1: the callback belongs to the beginning of a round, not to the news of a won one.
        Assert.Equal((1, false), (shown, panel.Object.Active));
    }

    [Fact]
    public void The_count_down_runs_on_game_time_and_ends_once()
    {
        var panel = Make<CountDown>("CountDown");
        var (done, over) = (0, 0);
        panel.OnCountDownDone.Add(() => done++);
        panel.OnTimesUpDone.Add(() => over++);
        panel.ShowCountDown();
        PauseManager.Pause();
        // Longer than the four seconds that are enough below, so a count-down that ignored the
        // pause would be over by now.
        StepSeconds(5);
        PauseManager.Unpause();
        Assert.True(panel.IsCountingDown());
        StepSeconds(4);
        Assert.Equal((1, false), (done, panel.Object.Active));
        panel.ShowTimesUp();
        StepSeconds(2);
        // The first count stays at 1, as the end of time reports through its own callback.
        Assert.Equal((1, 1, false), (done, over, panel.Object.Active));
    }
}
