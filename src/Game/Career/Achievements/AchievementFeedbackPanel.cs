/*
 * Tell opens the panel with its first feat; after that the panel listens to the signal itself, so
 * a feat that follows replaces the texts and starts the countdown anew.
 */
namespace Ostrelle.Game;

/// <summary>Names a feat in passing: nothing is paid, and the game goes on.</summary>
public sealed class AchievementFeedbackPanel : GuiPanel
{
    private const float HoldTime = 3;

    public Label title;
    public Label body;

    /// <summary>
    /// Set back to HoldTime, not added to: a second feat after one second makes four seconds in
    /// all.
    /// </summary>
    private float left;

    public static void Tell(AchievementData feat) => GuiManager.Open<AchievementFeedbackPanel>(
        "common.gpak/AchievementFeedback", panel => panel.HandleOnAchievementUnlocked(feat), isAwaited: false);

    protected override void OnBegin()
    {
        base.OnBegin();
        AchievementManager.OnAchievementUnlocked.Add(HandleOnAchievementUnlocked);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (isShown && (left -= Clock.Delta) < 0) Hide(true);
    }

    private void HandleOnAchievementUnlocked(AchievementData feat) => (title.Text, body.Text, left) = (feat.Title, feat.Description, HoldTime);
}
