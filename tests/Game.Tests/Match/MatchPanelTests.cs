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
        StepSeconds(2.9f);
        Assert.Equal(0, closed);
        StepSeconds(1);
        panel.Hide(true);
        Assert.Equal((1, false), (closed, panel.isShown));
        panel.Show(true);
        Assert.Equal([2], Data.Persistent._LevelAttempts);
        StepSeconds(0.5f);
        ScriptedInput.Install().Hit(Key.Space);
        Step(2);
        Assert.Equal((2, false), (closed, panel.isShown));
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
        StepSeconds(5);
        PauseManager.Unpause();
        Assert.True(panel.IsCountingDown());
        StepSeconds(4);
        Assert.Equal((1, false), (done, panel.Object.Active));
        panel.ShowTimesUp();
        StepSeconds(2);
        Assert.Equal((1, 1, false), (done, over, panel.Object.Active));
    }
}
