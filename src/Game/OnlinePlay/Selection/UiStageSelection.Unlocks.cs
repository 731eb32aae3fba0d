using System.Collections;

namespace Ostrelle.Game;

/// <summary>The second kind of match has to be earned: says how far away it is, and once that it is there.</summary>
public sealed partial class UiStageSelection
{
    /// <summary>Begins the preference that says that a state's lock has sprung open.</summary>
    private const string Opened = "UnlockedGameType_";

    /// <summary>A word about the second kind of match, below its button.</summary>
    public Label _LockedToolTip;
    [Clips("Show", "Hide")] public Anim3D _ToolTipAnim;

    private Routine toolTip;

    private OnlineMode Reward => Choices[^1];

    private ref bool IsKnown => ref Reward.IsCup ? ref UserData.pInstance.ThreeRoundUnlocked : ref UserData.pInstance.FourPlayersUnlocked;

    private ref bool IsPlayed => ref Reward.IsCup ? ref UserData.pInstance.TournamentToggleClicked : ref UserData.pInstance.VsGlobalToggleClicked;

    public void OnLockedToggleClicked() => GuiManager.Instance.Popup.ShowPanel(
        new PopupData
        {
            title = string.Format(Localization.Get("medals_required"), MedalSystemManager.GetRequiredQuanitityToUnlockMode(Reward.Game)).InCapitals(),
            message = string.Format(Localization.Get("medals_req_desc"), Reward.MissingMedals, Localization.Get(Reward.Name)),
            okayText = Localization.Get("ok"), showOk = true,
        },
        localize: false);

    /// <summary>Says once more how far away the second kind is.</summary>
    public void OnClickShowToggleToolTip()
    {
        if (Reward.IsLocked) Tell("win_to_unlock");
    }

    /// <summary>The lock has sprung open. It is whole again when it locks the second kind of the other matches.</summary>
    public void OnUnlocked()
    {
        _RightSelection._UnLockedAnim3D.SilentReset("Unlock", toBeginning: true);
        _RightSelection._Locked.SetActive(false);
    }

    /// <summary>Who has played it needs no word about it.</summary>
    private void SetToggleClickedStatus(GameType game)
    {
        if (game != Reward.Game) return;
        IsPlayed = true;
        UserData.Save();
    }

    /// <summary>The news that the second kind is open comes once.</summary>
    public void ToggleToolTipWraper()
    {
        if (!isShown || Choices.Length < 2 || Reward.IsLocked) return;
        if (IsKnown || IsPlayed) return;
        IsKnown = true;
        UserData.Save();
        Tell("unlocked_play_now");
    }

    private void ShowUnlocks()
    {
        var isLocked = Reward.IsLocked;
        _RightSelection._Locked.SetActive(isLocked);
        if (isLocked) Tell("win_to_unlock");
        else if (isFirstLook) ToggleToolTipWraper();
        if (!isLocked) PlayGameTypeUnlockAnimation();
    }

    private void PlayGameTypeUnlockAnimation()
    {
        var key = Opened + mShowingForState;
        if (isBagShowing || Preferences.Has(key)) return;
        _RightSelection._Locked.SetActive(true);
        _RightSelection._UnLockedAnim3D.Play("Unlock");
        Preferences.Set(key, 0);
        Preferences.Save();
    }

    private void Tell(string text)
    {
        HideToolTip();
        toolTip = StartRoutine(ToggleToolTip(string.Format(Localization.Get(text), Reward.MissingMedals)));
    }

    /// <summary>It goes early when the player turns to the other kind.</summary>
    private IEnumerator ToggleToolTip(string text)
    {
        var choice = Choice;
        _LockedToolTip.Text = text;
        _ToolTipAnim.Object.SetActive(true);
        _ToolTipAnim.Play("Show");
        for (var left = GameDataConfig.GetFloat("ToolTipDelay", 5); left > 0 && choice == Choice; left -= Clock.Delta) yield return null;
        _ToolTipAnim.Play("Hide");
    }

    private void HideToolTip()
    {
        StopRoutine(toolTip);
        _ToolTipAnim.Object.SetActive(false);
    }
}
