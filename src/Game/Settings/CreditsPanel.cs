namespace Ostrelle.Game;

/// <summary>Who made the game.</summary>
public sealed class CreditsPanel : GuiPanel
{
    public void OnClickBack() => Hide(true);
}
