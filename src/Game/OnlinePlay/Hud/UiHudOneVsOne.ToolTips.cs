namespace Ostrelle.Game;

/// <summary>In his first matches the player is told what his combo and his boosters do, one thing at a time.</summary>
public sealed partial class UiHudOneVsOne
{
    private const string LastComboTip = "ComboToolTipShownForMatch";
    private const string ComboTips = "TotalComboToolTipsShown";
    private const string BoosterTip = "BoosterToolTipShown_";

    private static readonly Dictionary<PowerupType, string> boosterTexts = new()
    {
        [PowerupType.MultiBall] = "multiball_tut_desc", [PowerupType.FreezeBall] = "freezeball_tut_desc", [PowerupType.FireBall] = "fireball_tut_desc",
    };

    /// <summary>They go by themselves.</summary>
    [Clips("Show")] public Anim3D _ComboToolTip;
    public Label _ComboToolTipText;
    [Clips("Show")] public Anim3D _BoosterToolTip;
    public Label _BoosterToolTipText;
    public int _MaxMatchesToShowToolTip = 4;

    /// <summary>The player's goals count double for the first time in this match. After the last shot there is none to make use of it.</summary>
    public void ShowComboToolTip()
    {
        if (mCurrentMatch.GetRemainingTime == 0) return;
        var (matches, shown) = (UserData.pInstance.GetPlayersTotalMatches(), Preferences.GetInt(ComboTips, 0));
        if (shown >= _MaxMatchesToShowToolTip || Preferences.Has(LastComboTip) && matches - Preferences.GetInt(LastComboTip, 0) < 2) return;
        Preferences.Set(LastComboTip, matches);
        Preferences.Set(ComboTips, shown + 1);
        Preferences.Save();
        Show(_ComboToolTip, _ComboToolTipText, $"match{shown}_combo_tooltip");
    }

    /// <summary>Beside the first button that the player has never had.</summary>
    private void ShowBoosterToolTip()
    {
        foreach (var slot in _PowerupPanel.PowerUpSlots)
        {
            if (!slot.Object.Active || !boosterTexts.TryGetValue(slot.type, out var text) || Preferences.Has(BoosterTip + slot.type)) continue;
            Preferences.Set(BoosterTip + slot.type, 1);
            Preferences.Save();
            _BoosterToolTip.Transform.Position = slot.Transform.Position;
            Show(_BoosterToolTip, _BoosterToolTipText, text);
            return;
        }
    }

    private static void Show(Anim3D tip, Label label, string text)
    {
        label.Text = Localization.Get(text);
        tip.Object.SetActive(true);
        tip.Play("Show");
    }

    private void HideToolTips()
    {
        _ComboToolTip.Object.SetActive(false);
        _BoosterToolTip.Object.SetActive(false);
    }
}
