/*
 * Turns a match's progress into loyalty and excitement and writes both, along with the shirt's
 * colours, into the crowd's materials. MatchInitialized has to set the match type before
 * ScenarioInitialized, which skips modes without rounds and otherwise computes both values. Their
 * setters pass a changed value to the materials first and then to the signal's listeners. The
 * materials arrive through UpdateCrowdMaterials when a stadium begins.
 */
namespace Ostrelle.Game;

/// <summary>
/// How many fans are in the stands (loyalty) and how lively they are (excitement), both from 0 to 1. They follow the
/// career's shots; the fans wear the colours of the player's shirt.
/// </summary>
public sealed class CrowdManager : Singleton<CrowdManager>
{
    public const int MIN_CROWD_SPEED = 10;
    public const int MAX_CROWD_SPEED = 25;
    public const int COLOR_COUNT = 5;

    /// <summary>The shirt's colours, and where each goes on the crowd.</summary>
    public static readonly string[] SHIRT_PROPERTIES = ["_FanColor1", "_FanColor2", "_FanColor3", "_FanColor4", "_FanColor5"];
    /// <summary>
    /// Paired with SHIRT_PROPERTIES by index, so both need COLOR_COUNT entries in matching order.
    /// </summary>
    public static readonly string[] CROWD_PROPERTIES = ["_HeroColor", "_Color1", "_Color2", "_Color3", "_Color4"];

    public readonly Signal<float> OnExcitementUpdate = new();
    public readonly Signal<float> OnLoyaltyUpdate = new();

    /// <summary>For trying out: holds both values at those of the component.</summary>
    public bool testValues;
    public float testExcitement;
    public float testLoyalty;

    [Runtime] public List<Material> crowdMaterials = [];
    private float _excitement;
    private float _loyalty;

    public MatchData.Type currentMatchType { get; set; }

    public float Loyalty
    {
        get => _loyalty;
        set
        {
            // An equal value stops here, so setting it each frame neither rewrites materials nor
            // raises the signal.
            if (_loyalty != value) RefreshLoyalty(value);
        }
    }

    public float Excitement
    {
        get => _excitement;
        set
        {
            if (_excitement != value) RefreshExcitement(value);
        }
    }

    public void MatchInitialized(MatchData.Type matchType) => currentMatchType = matchType;

    /// <summary>A shot has been set up.</summary>
    public void ScenarioInitialized()
    {
        if (!MatchMode.Of(currentMatchType).HasRounds) return;
        var match = StageManager.matchStateData;
        // With currentScenario 4, one miss and a streak of 2 in a match of 10, the balance is 3:
        // loyalty becomes 0.3 and excitement 0.5.
        var balance = match.currentScenario - match.misses;
        Loyalty = ShareOf(balance, match.ScenariosPerMatch);
        Excitement = ShareOf(balance + match.goalStreak, match.ScenariosPerMatch);
        UpdateCrowdColors();
    }

    public void UpdateCrowdMaterials(List<Material> materials)
    {
        crowdMaterials = materials;
        UpdateCrowdColors();
    }

    public void UpdateCrowdColors()
    {
        var mannequin = Mannequin.HasInstance() ? Mannequin.Instance : null;
        // Without a shirt to read, the crowd keeps the colours it has.
        if (!mannequin || !mannequin.shirtRenderer) return;
        var shirt = mannequin.shirtRenderer.SharedMaterial;
        if (!shirt) return;
        foreach (var material in crowdMaterials)
            for (var i = 0; i < COLOR_COUNT && material; i++)
                if (shirt.Has(SHIRT_PROPERTIES[i]) && material.Has(CROWD_PROPERTIES[i]))
                    material.Set(CROWD_PROPERTIES[i], shirt.GetColor(SHIRT_PROPERTIES[i]));
    }

    protected override void OnWake() => RegisterSingleton(this);

    protected override void OnFrame()
    {
        if (!testValues) return;
        // Repeated each frame, so it overrides what a new shot has set.
        Excitement = testExcitement;
        Loyalty = testLoyalty;
        UpdateCrowdColors();
    }

    /// <summary>
    /// A match without shots gives 0 instead of a division by zero. The clamp catches a negative
    /// balance and a streak that lifts the sum above the number of shots.
    /// </summary>
    private static float ShareOf(int count, int shots) => shots > 0 ? Math.Clamp((float)count / shots, 0, 1) : 0;

    private void RefreshLoyalty(float value)
    {
        _loyalty = value;
        // The shader gets steps of a fifth, while listeners get the exact value: 0.5 gives 2.5,
        // which rounds to the even 2 and so to 0.4.
        SetAll("_Amount", MathF.Round(COLOR_COUNT * value) / COLOR_COUNT);
        OnLoyaltyUpdate.Raise(value);
    }

    private void RefreshExcitement(float value)
    {
        _excitement = value;
        // 0.5 gives 17.5. The clamp matters for test values, which arrive unchecked.
        SetAll("_Speed", MIN_CROWD_SPEED + (MAX_CROWD_SPEED - MIN_CROWD_SPEED) * Math.Clamp(value, 0, 1));
        OnExcitementUpdate.Raise(value);
    }

    private void SetAll(string property, float value)
    {
        foreach (var material in crowdMaterials)
            if (material) material.Set(property, value);
    }
}
