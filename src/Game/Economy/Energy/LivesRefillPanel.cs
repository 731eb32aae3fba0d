namespace Ostrelle.Game;

/// <summary>Offers energy to a player who has run out of it.</summary>
public sealed class LivesRefillPanel : GuiPanel;
