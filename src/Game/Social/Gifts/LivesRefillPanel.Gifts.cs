/*
 * Opens the gifts panel for energy when there is internet, otherwise the no-internet pop-up.
 */
namespace Ostrelle.Game;

public sealed partial class LivesRefillPanel
{
    public void OnAskFriendsClick()
    {
        if (ConnectivityMonitor.pIsInternetAvailable) GiftsPanel.ShowUI(GiftsData.Energy);
        else GuiManager.ShowNoInternetPopUp();
    }
}
