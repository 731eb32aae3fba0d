/*
 * Init binds the slot to its feat and draws it; UpdateUI asks the feat again and has to be called
 * when its state may have changed.
 */
namespace Ostrelle.Game;

/// <summary>A feat in the list, grey until the player has done it.</summary>
public sealed class AchievementSlot : Component
{
    private static readonly Color earned = Color.White, locked = new(0.5f, 0.5f, 0.5f, 0.5f);

    public SpriteWidget icon;
    public Label title;
    public Label description;

    private AchievementData achievement;

    [Runtime] public bool isLocked { get; private set; } = true;

    public void Init(AchievementData feat)
    {
        (achievement, Object.Name, title.Text, description.Text) = (feat, feat.Title, feat.Title, feat.Description);
        UpdateUI();
    }

    /// <summary>
    /// Needs Init first, for the feat it reads. The lock is a copy taken here, not a live value.
    /// </summary>
    public void UpdateUI()
    {
        isLocked = !achievement.Unlocked;
        icon.Color = isLocked ? locked : earned;
    }
}
