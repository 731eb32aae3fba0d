namespace Ostrelle.Game;

/// <summary>What a goal brings.</summary>
public sealed class ScoringSetup : DataAsset
{
    /// <summary>By the goal's zone; the first entry is for a goal without one.</summary>
    public PointsAndComboFill[] _ScorePoints = [];

    public int _MaxCombo;

    /// <summary>So many steps of the combo a miss costs.</summary>
    public int _PenaltyComboReduction;

    public sealed class PointsAndComboFill
    {
        public int _Points;
        public float _ComboProgress;
    }
}
