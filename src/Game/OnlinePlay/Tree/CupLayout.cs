namespace Ostrelle.Game;

/// <summary>The matches of a cup around what it brings. There is one layout for two rounds and one for three.</summary>
public sealed class CupLayout : Component
{
    /// <summary>From the first stage to the final.</summary>
    public List<KOStageMatchUI> _Matches = [];

    /// <summary>Grows with every player who comes.</summary>
    public CountLabelAnimator _RewardAmount;
    public Label _RunnersUpRewardAmount;

    /// <summary>Comes when the pot is full: before that the second prize would be the larger one.</summary>
    public SceneObject _RunnerUp;
}
