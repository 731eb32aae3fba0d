using System.Collections;

namespace Ostrelle.Game;

/// <summary>Names a feat in passing: nothing is paid, and the game goes on.</summary>
public sealed class AchievementFeedbackPanel : GuiPanel
{
    private const float HoldTime = 3;

    public Label title;
    public Label body;

    public static void Tell(AchievementData feat) => GuiManager.Open<AchievementFeedbackPanel>(
        "common.gpak/AchievementFeedback", panel => panel.HandleOnAchievementUnlocked(feat), isAwaited: false);

    protected override void OnBegin()
    {
        base.OnBegin();
        AchievementManager.OnAchievementUnlocked.Add(HandleOnAchievementUnlocked);
    }

    private void HandleOnAchievementUnlocked(AchievementData feat)
    {
        (title.Text, body.Text) = (feat.Title, feat.Description);
        StopAllRoutines();
        StartRoutine(LeaveLater());
    }

    private IEnumerator LeaveLater()
    {
        yield return Wait.Seconds(HoldTime);
        Hide(true);
    }
}
