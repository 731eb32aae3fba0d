/*
 * Compares the match's goals and shots with the pair last shown in each frame, and rewrites both
 * labels when they differ. Init also starts a routine that waits one second before it plays the
 * entry tweens.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>Counts the goals among the shots of a match; where the clock ends it, among those taken.</summary>
public sealed class ShotRecordPanel : GuiPanel
{
    public Label scoreLabel;

    /// <summary>Its shadow.</summary>
    public Label scoreLabelDoop;

    public List<Tween> labelAnimateIn = [];

    /// <summary>
    /// No count is -1, so the first frame with a match writes the text even at 0 / 0.
    /// </summary>
    private (int Goals, int Shots) shown = (-1, -1);

    public override void Init()
    {
        base.Init();
        if (Object.Active) StartRoutine(ComeIn());
        else ZVDebug.LogWarning("Panel - Shots not active.");
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (StageManager.matchStateData is not { } match) return;
        var count = (match.goals, MatchMode.Current.HasClock ? match.matchScoreRecord.scenarioScores.Count : match.ScenariosPerMatch);
        if (shown == count) return;
        shown = count;
        scoreLabel.Text = scoreLabelDoop.Text = $"[ffffff]{shown.Goals} / {shown.Shots}";
    }

    private IEnumerator ComeIn()
    {
        yield return Wait.Seconds(1);
        GuiManager.PlayTweenArray(labelAnimateIn);
    }
}
