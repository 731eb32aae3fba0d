namespace Ostrelle.Game;

/// <summary>Lists all feats. It stands ready for the day when feats are given out; until then only the console opens it: "dbg panel common.gpak/Achievements".</summary>
public sealed class AchievementsPanel : GuiPanel
{
    /// <summary>For the state that has opened the screen.</summary>
    public readonly Signal OnBackButtonPressed = new();

    public AchievementSlot slotTemplate;
    public Table container;

    public void HandleBackButton()
    {
        OnBackButtonPressed.Raise();
        Hide(true);
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        foreach (var feat in AchievementManager.Instance.availableAchievements)
        {
            var slot = Utilities.AddChild(container.Object, slotTemplate.Object).Get<AchievementSlot>();
            slot.Object.SetActive(true);
            slot.Init(feat);
        }
        container.Reposition();
    }
}
