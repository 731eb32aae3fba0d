namespace Ostrelle.Game;

/// <summary>What lies over the pitch during a match.</summary>
public sealed class Hud : GuiPanel
{
    public PowerUpPanel powerUpPanel;
    public MulliganPanel mulliganPanel;
}
