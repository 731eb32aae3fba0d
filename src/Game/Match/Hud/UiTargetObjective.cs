namespace Ostrelle.Game;

/// <summary>Shows during a round what it asks for.</summary>
public sealed class UiTargetObjective : GuiPanel
{
    public void SetObjectives(int inGoals, int inScore, int inStars, List<QuestCollectData> inCollectData) { }

    public void OnStarCollected(int inCount) { }

    /// <summary>A bonus shot has been set up.</summary>
    public void HandleOnClimaxActivated(bool status) { }
}
