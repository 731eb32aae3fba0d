namespace Ostrelle.Game;

/// <summary>A feat and whether the player has done it.</summary>
public sealed class AchievementData
{
    public AchievementType Type;

    public bool Unlocked => Data.Persistent is { } data && data.achievements[(int)Type];
}
