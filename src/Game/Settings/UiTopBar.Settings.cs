/*
 * Leads from the top bar to the settings through SettingsPanel.
 */
namespace Ostrelle.Game;

public sealed partial class UiTopBar
{
    public void OnClickSettings() => SettingsPanel.ShowSettingsPanel();
}
