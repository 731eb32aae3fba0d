namespace Ostrelle.Game;

/// <summary>Marks an object as a control of its panel.</summary>
public class GuiPanelControl : Component;
