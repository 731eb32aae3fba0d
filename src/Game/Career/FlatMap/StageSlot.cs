namespace Ostrelle.Game;

/// <summary>How far the player has come in a city: the levels won, a trophy for all of them, or the lock before them.</summary>
public sealed class StageSlot : Component
{
    public Label challengeCountLabel;
    public SceneObject challengeGroup;
    public SceneObject trophySprite;
    public SceneObject stageLockedGroup;

    public void Show(Stage city)
    {
        var levels = StageManager.GetMatches(city).Length;
        var won = Math.Clamp(CareerMap.NextLevel - StageManager.GetMatchesTillStage(StageManager.GetPreviousStage(city)), 0, levels);
        var isOpen = CareerStage.HasOpenGate(city);
        challengeCountLabel.Text = $"{won}/{levels}";
        challengeGroup.SetActive(isOpen);
        trophySprite.SetActive(won == levels);
        stageLockedGroup.SetActive(!isOpen);
    }
}
