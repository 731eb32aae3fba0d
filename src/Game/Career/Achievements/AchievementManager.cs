namespace Ostrelle.Game;

/// <summary>The feats of play.</summary>
public sealed class AchievementManager : Singleton<AchievementManager>
{
    /// <summary>Reports a feat. Feats are not given out for now; the callers stand ready.</summary>
    public static void Achieve(AchievementType type) { }

    public static AchievementData GetAchievementData(AchievementType type) => new() { Type = type };
}
