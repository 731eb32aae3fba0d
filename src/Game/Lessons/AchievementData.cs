namespace Ostrelle.Game;

/// <summary>A feat and whether the player has done it.</summary>
public sealed class AchievementData
{
    /// <summary>Keys of the texts.</summary>
    public string title = "";
    public string description = "";

    public AchievementType type;
    public string rewardPackageName;

    /// <summary>What it pays in soft currency.</summary>
    public int? _crowns;

    public string Title => Localization.Get(title);

    public string Description => Localization.Get(description);

    public int CrownReward => _crowns ?? 0;

    public bool Unlocked => Data.Persistent is { } data && data.achievements[(int)type];
}
