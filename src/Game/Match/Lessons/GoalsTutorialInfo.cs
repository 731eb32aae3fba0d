namespace Ostrelle.Game;

/// <summary>The strip that counts the goals of the first lessons.</summary>
public sealed class GoalsTutorialInfo
{
    public SceneObject _GoalsPanel;

    /// <summary>One for each goal.</summary>
    public List<Anim3D> _ActiveAnims = [];
}
