namespace Ostrelle.Game;

/// <summary>Tells that a level is lost, and how close it was.</summary>
public partial class PostMatchFailPanel : GuiPanel;
