namespace Ostrelle.Game;

/// <summary>Asks the player to rate the game.</summary>
public sealed class UiRateUs : GuiPanel
{
    public readonly Signal OnClose = new();
    public readonly Signal OnRateUs = new();
}
