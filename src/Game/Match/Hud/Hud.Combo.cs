namespace Ostrelle.Game;

/// <summary>The combo: goals fill its meter, a full one counts every goal once more.</summary>
public sealed partial class Hud
{
    private const float Full = 0.999f;

    public UiHudOneVsOne.UiMultiplierAnim _Multiplier = new();

    /// <summary>How far the next step of the combo is.</summary>
    public ZVProgressTweener _OnFireProgress;

    /// <summary>What the full meter will make of every goal.</summary>
    public Label _NextMultiplier;

    private int mCurrentMultiplier = 1;
    private ScoringSystem mScoringSystem;

    private bool IsAtMaximum => mCurrentMultiplier >= ScoringSystem.GetMaxComboAllowed();

    /// <summary>Moves the meter after a goal, a miss or a retake.</summary>
    public void OnPlayerShotCompleted(ScoringSystem scoringSystem, bool isGoal)
    {
        if (!isShown) return;
        mScoringSystem = scoringSystem;
        if (isGoal && IsAtMaximum) return;
        var (from, to) = (_OnFireProgress.Value, isGoal ? scoringSystem.pMultiplierInProgress - scoringSystem.pCurrentMultiplier : 0);
        var isFull = to >= Full;
        if (isFull) AudioController.PlaySFX("Combo_Meter_Fill");
        ShowMultiplier(scoringSystem.pCurrentMultiplier + (isFull ? 1 : 0));
        if (from <= 0 && to <= 0) return;
        MoveMeter(from, to);
        if (isFull) _OnFireProgress.Finished.AddForNext(BeginNextStep);
    }

    public void ResetMultiplierInfo()
    {
        _OnFireProgress.Finished.Clear();
        _OnFireProgress.Enabled = false;
        _OnFireProgress.Reset();
        ShowMultiplier(1);
    }

    /// <summary>What went beyond the full meter counts for the next step.</summary>
    private void BeginNextStep(object tween)
    {
        if (IsAtMaximum) return;
        _OnFireProgress.Reset();
        MoveMeter(0, mScoringSystem.pMultiplierInProgress - mCurrentMultiplier);
    }

    private void MoveMeter(float from, float to)
    {
        _OnFireProgress.Finished.Clear();
        _OnFireProgress.PlayTween(from, to, -1);
    }

    private void ShowMultiplier(int multiplier)
    {
        mCurrentMultiplier = multiplier;
        _Multiplier.UpdateMultiplier(multiplier);
        _NextMultiplier.Text = IsAtMaximum ? "" : $"{multiplier + 1}x";
    }
}
