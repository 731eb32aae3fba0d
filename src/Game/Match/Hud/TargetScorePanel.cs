namespace Ostrelle.Game;

/// <summary>Says in words what the target's number means where a round asks for nothing but a score.</summary>
public sealed class TargetScorePanel : Component
{
    public Label targetScoreLabel;

    [Runtime] public int _targetScore { get; private set; }

    /// <summary>Once it is reached there is nothing to say.</summary>
    public void ShowLeft(int points) =>
        targetScoreLabel.Text = points > 0 ? string.Format(Localization.Get("points_to_go"), Localization.Number(points)) : "";

    protected override void OnSwitchedOn() => ShowLeft(_targetScore = StageManager.Instance.GetMatchBallHighScoreTarget());
}
