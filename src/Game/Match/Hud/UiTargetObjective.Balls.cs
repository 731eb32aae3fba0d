using System.Diagnostics;
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The level's score counting up, the balls that it earns, and the sign of the bonus shot.</summary>
public sealed partial class UiTargetObjective
{
    /// <summary>Where along the bar the balls stand.</summary>
    private static readonly float[] ballMarks = [0.33f, 0.66f, 1];

    public Label _Score;

    /// <summary>Seconds in which the score counts up.</summary>
    public float _ScoreTimer = 1;

    /// <summary>Full when all three balls are earned.</summary>
    public ProgressBar _Bar;

    /// <summary>Lie over the balls that are earned; their clips bring them in and out.</summary>
    public ZVWidget _FirstBallCompletedWidget;
    public ZVWidget _SecondBallCompleted;
    public ZVWidget _ThirdBallCompleted;

    public ZVWidget _PowerShot;

    /// <summary>Seconds before the sign of the bonus shot comes or goes.</summary>
    public float _PowerShotWidgetDelay = 0.5f;

    /// <summary>For the developers' key that lets the stars play.</summary>
    public int _Stars = 3;

    /// <summary>What the bar shows, or is on its way to.</summary>
    private float progress;
    private int mCurrentScore;
    private int mIncrementalScore;
    private int shownScore = -1;
    private float countStart = float.MinValue;

    private ZVWidget[] EarnedBalls => field ??= [_FirstBallCompletedWidget, _SecondBallCompleted, _ThirdBallCompleted];

    /// <summary>A bonus shot has been set up.</summary>
    public void HandleOnClimaxActivated(bool status)
    {
        if (status) Delay(ShowPowerShot, _PowerShotWidgetDelay);
    }

    /// <summary>A level begins with no ball earned.</summary>
    public void ResetShields()
    {
        if (!Object.Active || StageManager.pCurrentRound != 0 || !QuestManager.Instance || QuestManager.Instance.GetTotalScenarioScore() != 0) return;
        FillBar(0);
        foreach (var ball in EarnedBalls) ball.PlayAnim("popOut");
    }

    private void ShowPowerShot()
    {
        _PowerShot.Object.SetActive(true);
        _PowerShot.PlayAnim("BonusIn");
    }

    private void EndPowerShot()
    {
        if (_PowerShot.Object.Active) _PowerShot.PlayAnim("Out");
        Delay(HidePowerShot, _PowerShotWidgetDelay);
    }

    private void HidePowerShot() => _PowerShot.Object.SetActive(false);

    private void CountUp(int score)
    {
        if (score == mCurrentScore) return;
        (mIncrementalScore, mCurrentScore, countStart) = (Math.Max(shownScore, 0), score, Clock.Time);
    }

    private void ShowScore()
    {
        PlayStarsAtKey();
        var share = _ScoreTimer > 0 ? Maths.Share((Clock.Time - countStart) / _ScoreTimer) : 1;
        var score = (int)Maths.Lerp(mIncrementalScore, mCurrentScore, share);
        if (score == shownScore) return;
        shownScore = score;
        _Score.Text = score.ToString("0000", CultureInfo.InvariantCulture).DimNoughts(_Score.Color);
    }

    /// <summary>Players pause with this key, so it is the developers' in their builds only.</summary>
    [Conditional("DEBUG")]
    private void PlayStarsAtKey()
    {
        if (Input.WasPressed(Key.P)) OnStarCollected(_Stars);
    }

    /// <summary>Each ball has a third of the bar, however far its score is from the last one's.</summary>
    private float GetProgress(List<int> range)
    {
        var balls = QuestManager.Instance.GetBallsCollected();
        if (balls == range.Count) return 1;
        var before = balls > 0 ? range[balls - 1] : 0;
        return (balls + Maths.Share((float)(mCurrentScore - before) / (range[balls] - before))) / range.Count;
    }

    private void UpdateBalls()
    {
        if (QuestManager.Instance.GetBallRange() is not { Count: > 0 } range) return;
        var before = progress;
        FillBar(GetProgress(range));
        for (var i = 0; i < ballMarks.Length; i++)
            if (before >= ballMarks[i] != progress >= ballMarks[i]) EarnedBalls[i].PlayAnim(progress >= ballMarks[i] ? "popIn" : "popOut");
    }

    private void FillBar(float value)
    {
        if (value == progress) return;
        progress = value;
        _Bar.Get<ZVProgressTweener>().PlayTween(_Bar.Value, value, inDuration: -1);
    }
}
