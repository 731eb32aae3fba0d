namespace Ostrelle.Game;

/// <summary>Praises a goal and comforts after a miss.</summary>
public sealed class ShotFeedbackPanel : GuiPanel
{
    /// <summary>Where the points of the next goal appear, and the combo that they show.</summary>
    public static void ShowScoreParticleAtPosition(Vector3 position, int multiplier) { }

    public void HandleOnGoal() { }

    public void HandleOnMiss() { }
}
