namespace Ostrelle.Game;

/// <summary>The button that takes a shot again.</summary>
public sealed class MulliganPanel : GuiPanel
{
    /// <summary>The powerup that the button asks for, and its price.</summary>
    public static readonly Signal<PowerupType, int> OnPowerUpActivated = new();

    public void AnimateMulliganIn() { }

    public void AnimateMulliganOut() { }

    public void DisableMulligan() { }

    public void UpdateUI() { }
}
