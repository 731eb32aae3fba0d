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

    /// <summary>For whoever collects what there is to translate.</summary>
    public void AddLocStrings(List<string> inList) => inList.AddRange([title, description]);

    public bool Unlocked => Data.Persistent is { } data && data.achievements[(int)type];
}
