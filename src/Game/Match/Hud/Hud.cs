namespace Ostrelle.Game;

/// <summary>What lies over the pitch during a match.</summary>
public sealed class Hud : GuiPanel
{
    [Optional] public PowerUpPanel powerUpPanel;
    [Optional] public LifeCountPanel lifeCountPanel;
    [Optional] public ShotFeedbackPanel shotFeedBackPanel;
    [Optional] public MulliganPanel mulliganPanel;
    [Optional] public UiTargetObjective _TargetObjective;
    [Optional] public SceneObject _PauseBtn;
    [Optional] public PauseMenu _PauseMenu;

    /// <summary>Moves the combo's meter after a goal, a miss or a retake.</summary>
    public void OnPlayerShotCompleted(ScoringSystem scoringSystem, bool isGoal) { }
}
