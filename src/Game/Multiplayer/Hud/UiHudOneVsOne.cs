namespace Ostrelle.Game;

/// <summary>What lies over the pitch in a match against others.</summary>
public sealed partial class UiHudOneVsOne : GuiSingleton<UiHudOneVsOne>
{
    /// <summary>The player has brought a booster that fills his combo faster.</summary>
    [Runtime] public bool pIsComboBoosterOn { get; set; }
}
