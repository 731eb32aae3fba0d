/*
 * A raised feat fills the labels, pays its crowns, opens the panel with the game paused and starts
 * a timer. A press or the timer closes it, both through SetAchievementPanelOpen, which keeps
 * pausing and unpausing in pairs.
 */
using System.Collections;
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Tells of a feat that has just been earned, and pays for it. The game waits meanwhile.</summary>
public sealed class AchievementPanel : GuiPanel
{
    /// <summary>Real seconds until it goes by itself.</summary>
    private const float Duration = 5;

    public Label titleLabel;
    public Label bodyLabel;
    public Label crownLabel;
    public Button achievementButton;

    private bool _isOpen;

    /// <summary>Called by the screen manager when a scene starts.</summary>
    public void InitAchievementPanel() => AchievementManager.OnAchievementUnlocked.AddOnce(HandleOnAchievementUnlocked);

    public void HandleAchievementPress() => SetAchievementPanelOpen(false);

    protected override void OnRemoved()
    {
        AchievementManager.OnAchievementUnlocked.Remove(HandleOnAchievementUnlocked);
        // Removed while open, the panel would otherwise leave the game paused.
        if (_isOpen) PauseManager.Unpause();
        base.OnRemoved();
    }

    private void HandleOnAchievementUnlocked(AchievementData feat)
    {
        (titleLabel.Text, bodyLabel.Text) = (feat.Title, feat.Description);
        crownLabel.Text = feat.CrownReward.ToString(CultureInfo.InvariantCulture);
        PlayerIOManager.UserData.AddSoftCurrency(feat.CrownReward);
        SetAchievementPanelOpen(true);
        // A feat that comes while the panel is open gets its full time; the earlier timer would
        // cut it short.
        StopAllRoutines();
        StartRoutine(CloseLater());
    }

    private IEnumerator CloseLater()
    {
        // Real seconds, because the game is paused meanwhile.
        yield return Wait.RealSeconds(Duration);
        SetAchievementPanelOpen(false);
    }

    private void SetAchievementPanelOpen(bool isOpen)
    {
        // Lets a second feat, or a timer that ends after a press, change nothing, so Pause is not
        // called twice for one Unpause.
        if (_isOpen == isOpen) return;
        _isOpen = isOpen;
        if (isOpen)
        {
            PauseManager.Pause();
            Show(true);
        }
        else
        {
            PauseManager.Unpause();
            Hide(true);
        }
    }
}
