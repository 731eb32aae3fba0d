namespace Ostrelle.Game;

/// <summary>The modes' cards as a panel of their own. The menu needs none; it follows a choice that is made here all the same.</summary>
public sealed class UiModeSelection : GuiSingleton<UiModeSelection>
{
    /// <summary>The name of the state that the player has chosen.</summary>
    public static readonly Signal<string> OnModeSelection = new();

    public static void ShowModeSelection() => GuiManager.Open<UiModeSelection>("modeselectionui.gpak/Panel-ModelTiles", name: "ModeSelection");

    public static void HideModeSelection()
    {
        if (HasInstance()) Instance.Hide(true);
    }

    /// <param name="tile">Has the name of the state that it stands for.</param>
    public void OnSelectingMode(SceneObject tile) => OnModeSelection.Raise(tile.Name);
}
