namespace Ostrelle.Game;

/// <summary>Runs one shot from its set-up to its goal or miss.</summary>
public sealed class ScenarioLogic : BaseBehaviour
{
    /// <summary>Added to the combo multiplier of the shot's goal, then 0 again.</summary>
    public static int mScoreMultiplier;

    public Transform _CollectibleParent;

    [Runtime] public bool GoalMissHappened { get; set; }

    /// <summary>Where collectibles go that are out of play.</summary>
    public Transform CollectibleParent => _CollectibleParent;
}
