namespace Ostrelle.Game;

/// <summary>The feats of play.</summary>
public sealed class AchievementManager : Singleton<AchievementManager>
{
    /// <summary>Never raised for now.</summary>
    public static readonly Signal<AchievementData> OnAchievementUnlocked = new();

    public AchievementData[] availableAchievements = [];

    /// <summary>Who wears one of these names on his shirt has found something.</summary>
    public List<string> devNames = [];

    public static List<string> DevNames => Instance.devNames;

    /// <summary>Reports a feat. Feats are not given out for now; the callers stand ready.</summary>
    public static void Achieve(AchievementType type) { }

    public static AchievementData GetAchievementData(AchievementType type) => Array.Find(Instance.availableAchievements, feat => feat.type == type);

    /// <summary>Marks the feats of these names as done.</summary>
    public static void HandleGetAchievements(List<string> inNames)
    {
        foreach (var name in inNames)
            if (Enum.TryParse<AchievementType>(name, out var type) && Enum.IsDefined(type)) Data.Persistent.achievements[(int)type] = true;
            else ZVDebug.LogError("Server achievement not recognized. - " + name);
    }

    protected override void OnWake() => RegisterSingleton(this);
}
