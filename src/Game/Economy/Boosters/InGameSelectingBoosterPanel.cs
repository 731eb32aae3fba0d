namespace Ostrelle.Game;

/// <summary>Lets the player pick boosters before an online match.</summary>
public sealed class InGameSelectingBoosterPanel : GuiPanel
{
    /// <summary>What was picked for this match.</summary>
    public static List<BoosterRuleSet> mSelectedBoosters = [];
}
