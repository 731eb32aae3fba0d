namespace Ostrelle.Game;

/// <summary>A plain panel that never counts as shown.</summary>
public class GenericGuiPanel : GuiPanel
{
    protected override void OnShown() { }
}
