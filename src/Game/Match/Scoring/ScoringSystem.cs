namespace Ostrelle.Game;

/// <summary>
/// The combo of one player: goals fill it, a miss empties it, and it multiplies what a goal brings. Before its setup is
/// loaded it stays at 1.
/// </summary>
public sealed class ScoringSystem
{
    private const int BestZone = 3;
    private const string SetupPath = "configassets.gpak/ScoringSystem";

    private static ScoringSetup mScoreSetup;
    private int mPreviousMultiplier;
    private float mPreviousShotMultiplayerProgress;

    /// <summary>In percent.</summary>
    private float mComboBonus;

    public ScoringSystem() => Init();

    public int pCurrentMultiplier { get; set; }

    /// <summary>The next step is reached when it is a whole one ahead.</summary>
    public float pMultiplierInProgress { get; set; }

    public static void LoadScoreSetup() => ResourceManager.Load<ScoringSetup>(SetupPath, OnSetupLoaded);

    public static int GetMaxComboAllowed()
    {
        if (mScoreSetup) return mScoreSetup._MaxCombo;
        ZVDebug.LogError("Scoring system is not yet ready");
        return 1;
    }

    /// <summary>The points of so many kicks into the corners.</summary>
    /// <param name="streak">Goals in a row before them.</param>
    public static int CountBest(int kicks, int streak)
    {
        var (combo, points) = (new ScoringSystem(), 0);
        for (var i = 0; i < streak + kicks; i++)
        {
            combo.OnGoal(BestZone);
            if (i >= streak) points += ScenarioScoreRecord._OuterGoalScore * combo.pCurrentMultiplier;
        }
        return points;
    }

    public void Init()
    {
        pCurrentMultiplier = mPreviousMultiplier = 1;
        pMultiplierInProgress = 1;
        mComboBonus = mPreviousShotMultiplayerProgress = 0;
    }

    public void ResetToDefault() => Init();

    /// <param name="pointIndex">The goal's zone, counted from 1.</param>
    public void OnGoal(int pointIndex)
    {
        if (!mScoreSetup) return;
        Remember();
        if (pCurrentMultiplier < mScoreSetup._MaxCombo && pMultiplierInProgress - pCurrentMultiplier >= 1) pCurrentMultiplier++;
        var fill = mScoreSetup._ScorePoints[pointIndex]._ComboProgress * (1 + mComboBonus / 100);
        pMultiplierInProgress = Math.Min(mScoreSetup._MaxCombo, pMultiplierInProgress + fill);
    }

    public void OnMiss()
    {
        Remember();
        pCurrentMultiplier = Math.Max(1, pCurrentMultiplier - (mScoreSetup ? mScoreSetup._PenaltyComboReduction : 0));
        pMultiplierInProgress = pCurrentMultiplier;
    }

    public void OnShotRetake() => (pCurrentMultiplier, pMultiplierInProgress) = (mPreviousMultiplier, mPreviousShotMultiplayerProgress);

    /// <summary>A booster fills the combo faster.</summary>
    public void SetComboBonus(float inPercentage)
    {
        if (inPercentage > 0) mComboBonus = inPercentage;
    }

    private void Remember() => (mPreviousMultiplier, mPreviousShotMultiplayerProgress) = (pCurrentMultiplier, pMultiplierInProgress);

    private static void OnSetupLoaded(ScoringSetup setup)
    {
        if (!setup)
        {
            Log.Error("Failed to loading scoring system");
            return;
        }
        mScoreSetup = setup;
        var zones = mScoreSetup._ScorePoints;
        (ScenarioScoreRecord._InnerGoalScore, ScenarioScoreRecord._MidGoalScore, ScenarioScoreRecord._OuterGoalScore) =
            (zones[1]._Points, zones[2]._Points, zones[3]._Points);
    }
}
