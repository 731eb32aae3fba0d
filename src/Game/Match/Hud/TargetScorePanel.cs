namespace Ostrelle.Game;

/// <summary>Keeps the round's score to beat in sight: the target itself tells what is left of it.</summary>
public sealed class TargetScorePanel : Component
{
    public Label targetScoreLabel;

    [Runtime] public int _targetScore { get; private set; }

    protected override void OnSwitchedOn()
    {
        _targetScore = StageManager.Instance.GetMatchBallHighScoreTarget();
        targetScoreLabel.Text = string.Format(Localization.Get("score_to_beat"), Localization.Number(_targetScore));
    }
}
