/*
 * Shows one other game and launches it, or opens its store page if it isn't installed. SetGameData
 * has to come first, since the label and the button both look up the app through mInGame.
 */
namespace Ostrelle.Game;

/// <summary>The card of another game.</summary>
public sealed class MoreGameItem : BaseBehaviour
{
    /// <summary>Raised when the player has chosen a game.</summary>
    public static readonly Signal OnButtonClicked = new();

    public Label _Name;
    public Label _Description;
    public ZVWidget _GetButton;
    public ZVWidget _Bkg;

    private MoreGames mInGame;

    public void SetGameData(MoreGames game)
    {
        mInGame = game;
        (_Name.Text, _Description.Text) = (game.Name, game.Description);
        // Without an address the background stays as it was.
        if (game.AssetURL.Length > 0) _Bkg.SetTexture(game.AssetURL);
    }

    public void CheckIfAppInstalled() => _GetButton.SetText(Localization.Get(IsInstalled ? "launch" : "install"));

    public void HandleGetButton()
    {
        // Asked anew at the click, so a label set earlier may be out of step.
        if (IsInstalled) MobileUtilities.LaunchApp(mInGame.BundleIdentifier);
        else if (ConnectivityMonitor.pIsInternetAvailable) Application.OpenPage(mInGame.StoreLink);
        else
        {
            GuiManager.ShowNoInternetPopUp(showOk: true);
            // Nothing was opened, so OnButtonClicked isn't raised.
            return;
        }
        OnButtonClicked.Raise();
    }

    private bool IsInstalled => MobileUtilities.IsAppInstalled(mInGame.BundleIdentifier);
}
